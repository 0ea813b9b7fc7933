/*
 * Keeps a rider's abilities and potentials in two arrays, where the training code less one is the
 * index. The named properties hold nothing themselves but lead to the same slots, so a value set
 * by code is at once seen by name, and the other way round. RiderRow fills the item by code, and
 * RiderRating reads it by code to work out the ratings. The traits are plain properties with no
 * code, and the ratings leave them out.
 */
namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>Ten abilities of 0 to 100, each with the potential that it can grow to, and nine traits of 1 to 4.</summary>
    public sealed class StatItem
    {
        /// <summary>
        /// Recovery has the highest ability code and so gives the length. An ability with a higher
        /// code would need a longer array here and in the potentials; a code of 0 is out of range.
        /// </summary>
        readonly float[] values = new float[Ability.Recovery];
        readonly float[] potentials = new float[Ability.Recovery];

        /// <summary>An ability by its training code.</summary>
        public float this[int ability] { get => values[ability - 1]; set => values[ability - 1] = value; }

        public float Resistencia { get => this[Ability.Endurance]; set => this[Ability.Endurance] = value; }
        public float Recuperacion { get => this[Ability.Recovery]; set => this[Ability.Recovery] = value; }
        public float MediaMontana { get => this[Ability.MidMountain]; set => this[Ability.MidMountain] = value; }
        public float Llano { get => this[Ability.Flat]; set => this[Ability.Flat] = value; }
        /// <summary>
        /// Contra is the time trial, as in the column order of RiderRow.
        /// </summary>
        public float Contra { get => this[Ability.TimeTrial]; set => this[Ability.TimeTrial] = value; }
        public float AltaMontana { get => this[Ability.HighMountain]; set => this[Ability.HighMountain] = value; }
        public float Paves { get => this[Ability.Cobbles]; set => this[Ability.Cobbles] = value; }
        public float Descenso { get => this[Ability.Descending]; set => this[Ability.Descending] = value; }
        public float Sprint { get => this[Ability.Sprint]; set => this[Ability.Sprint] = value; }
        public float Explosividad { get => this[Ability.Explosiveness]; set => this[Ability.Explosiveness] = value; }

        /// <summary>
        /// The potentials go through methods because the one indexer by code is taken by the
        /// abilities.
        /// </summary>
        public float ResistenciaPot { get => Potential(Ability.Endurance); set => SetPotential(Ability.Endurance, value); }
        public float RecuperacionPot { get => Potential(Ability.Recovery); set => SetPotential(Ability.Recovery, value); }
        public float MediaMontanaPot { get => Potential(Ability.MidMountain); set => SetPotential(Ability.MidMountain, value); }
        public float LlanoPot { get => Potential(Ability.Flat); set => SetPotential(Ability.Flat, value); }
        public float ContraPot { get => Potential(Ability.TimeTrial); set => SetPotential(Ability.TimeTrial, value); }
        public float AltaMontanaPot { get => Potential(Ability.HighMountain); set => SetPotential(Ability.HighMountain, value); }
        public float PavesPot { get => Potential(Ability.Cobbles); set => SetPotential(Ability.Cobbles, value); }
        public float DescensoPot { get => Potential(Ability.Descending); set => SetPotential(Ability.Descending, value); }
        public float SprintPot { get => Potential(Ability.Sprint); set => SetPotential(Ability.Sprint, value); }
        public float ExplosividadPot { get => Potential(Ability.Explosiveness); set => SetPotential(Ability.Explosiveness, value); }

        /// <summary>
        /// A new item has 0 in each trait, below the range of 1 to 4, until a row or a caller fills
        /// it.
        /// </summary>
        public int Lealtad { get; set; }
        public int Profesionalidad { get; set; }
        public int Ambicion { get; set; }
        public int Caidas { get; set; }
        public int Enfermedad { get; set; }
        public int Lesion { get; set; }
        public int Calor { get; set; }
        public int Lluvia { get; set; }
        public int Frio { get; set; }

        /// <summary>
        /// RiderRating passes this method itself as the source of values for OfPotential and
        /// PlainMean, so it must keep taking a code and returning a float.
        /// </summary>
        public float Potential(int ability) => potentials[ability - 1];

        /// <summary>
        /// Stores the value as given: keeping it within 0 to 100, and not below the ability, is up
        /// to the caller.
        /// </summary>
        public void SetPotential(int ability, float value) => potentials[ability - 1] = value;
    }
}
