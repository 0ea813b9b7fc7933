namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>A rider or a junior. Code 0 means that nobody was found.</summary>
    public sealed class RiderItem
    {
        public int RiderCode { get; set; }
        public string Name { get; set; } = "";
        public string Surname { get; set; } = "";
        public string Alias { get; set; } = "";
        public int Age { get; set; }
        public int Country { get; set; }
        public int Region { get; set; }
        public int TeamCode { get; set; }
        public int Height { get; set; }
        public int Weight { get; set; }
        public string Face { get; set; } = "";
        public int Spec { get; set; }
        public float Average { get; set; }

        /// <summary>Never below the rating: some abilities have outgrown their potentials.</summary>
        public float AveragePot { get => Math.Max(Average, field); set; }
        public StatusItem Status { get; set; } = new();
        public ResultsItem Results { get; set; } = new();
        public StatItem Stats { get; set; } = new();

        /// <summary>All zeros for a junior.</summary>
        public ContractItem Contract { get; set; } = new();

        /// <summary>The place in the list that the rider was loaded with.</summary>
        public int IndexUMA { get; set; }

        /// <summary>The rating expected on race day; never stored.</summary>
        public float EstimatedAverage { get; set; }

        /// <summary>A <see cref="ScoutingMark"/>; for a junior, 1 once signed.</summary>
        public int Scouted { get; set; }

        public string FullName => $"{Name} {Surname}";

        public string ShortName => Name.Length == 0 ? Surname : $"{Name[0]}. {Surname}";
    }

    public sealed class StatusItem
    {
        /// <summary>A <see cref="RiderStatus"/>.</summary>
        public int Status { get; set; }

        /// <summary>The code of the race that the rider is at.</summary>
        public int StatusType { get; set; }
        public int StatusDays { get; set; }
        public float Condition { get; set; }
        public float Morale { get; set; }
        public float Satisfaction { get; set; }
        public int[] FormArray { get; set; } = new int[FormBlock.Count];
        public int[] TirednessArray { get; set; } = new int[FormBlock.Count];
        public string Form { get => EncodeForm(FormArray); set => FormArray = DecodeForm(value); }
        public string Tiredness { get => EncodeForm(TirednessArray); set => TirednessArray = DecodeForm(value); }

        /// <summary>An <see cref="Ability"/>.</summary>
        public int CurrentTraining { get; set; }

        public int FormOn(int day) => FormArray[FormBlock.Of(day)];

        public int TirednessOn(int day) => TirednessArray[FormBlock.Of(day)];
    }

    /// <summary>A contract or an offer. An offer starts as a copy: <c>contract with { }</c>.</summary>
    public sealed record ContractItem
    {
        public ContractRole Role { get; set; }
        public int Seasons { get; set; }
        public int StartSeason { get; set; }
        public int Salary { get; set; }
        public int Bonus { get; set; }

        /// <summary>A <see cref="ContractStatus"/>; in an offer, the code of the club that makes it.</summary>
        public int Status { get; set; }
        public int Objetivo1 { get; set; }
        public int Objetivo2 { get; set; }
        public int Objetivo3 { get; set; }

        /// <summary>Three race codes, 0 for none.</summary>
        public int[] Objectives => [Objetivo1, Objetivo2, Objetivo3];
    }
}
