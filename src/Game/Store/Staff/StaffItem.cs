namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>What the six kinds of staff have in common.</summary>
    public abstract class StaffItem(int kind)
    {
        /// <summary>A <see cref="StaffKind"/>.</summary>
        public int Kind => kind;
        public int Code { get; set; }
        public string Name { get; set; } = "";
        public string Surname { get; set; } = "";
        public int Age { get; set; }
        public int Country { get; set; }
        public float Media { get; set; }
        public int Spec { get; set; }
        public int SpecAbility { get; set; }

        /// <summary>A <see cref="StaffStatus"/>.</summary>
        public int Status { get; set; }
        public int StatusDays { get; set; }
        public int Seasons { get; set; }
        public int Salary { get; set; }

        /// <summary>1 on the player's staff, 0 a candidate.</summary>
        public int Jugador { get; set; }

        public string FullName => $"{Name} {Surname}";
    }

    public sealed class EntrenadorItem() : StaffItem(StaffKind.Trainer)
    {
        public int CodigoEntrenador => Code;
        public int StatusType { get; set; }

        /// <summary>The employing club, 0 for none.</summary>
        public int Equipo { get; set; }
    }

    public sealed class MechanicItem() : StaffItem(StaffKind.Mechanic)
    {
        public int MechanicCode => Code;
        public int StatusType { get; set; }
    }

    public sealed class PhysioItem() : StaffItem(StaffKind.Physio)
    {
        public int PhysioCode => Code;
        public int StatusType { get; set; }
    }

    public sealed class ScoutItem() : StaffItem(StaffKind.Scout)
    {
        public int ScoutCode => Code;

        /// <summary>The mission as category-speciality-nation-region, "0" without one.</summary>
        public string StatusType { get; set; } = "0";
    }

    public sealed class DoctorItem() : StaffItem(StaffKind.Doctor)
    {
        public int DoctorCode => Code;
        public int StatusType { get; set; }
    }

    public sealed class PsychoItem() : StaffItem(StaffKind.Psycho)
    {
        public int PsychoCode => Code;
        public int StatusType { get; set; }
    }

    /// <summary>The mechanic that a club takes to a race; all zeros without one.</summary>
    public sealed class RaceMechanicItem
    {
        public int MechanicCode { get; set; }
        public float Media { get; set; }
        public int Spec { get; set; }
        public int SpecAbility { get; set; }
    }
}
