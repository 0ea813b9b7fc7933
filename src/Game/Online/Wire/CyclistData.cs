namespace Musette.Game.Online;

/// <summary>A rider of an online stage, as the race service lists him.</summary>
public sealed record CyclistData
{
    /// <summary>The teams up to this code are the computer's.</summary>
    public const int LastComputerTeam = 18;

    public int Codigo { get; init; }
    public string Nombre { get; init; } = "";
    public string Apellido { get; init; } = "";
    public float Condicion { get; init; }
    public int Equipo { get; init; }

    /// <summary>His form from day to day, joined by "!". So is the tiredness.</summary>
    public string Forma { get; init; } = "";
    public string Fatiga { get; init; } = "";

    public int Moral { get; init; }
    public float Regularidad { get; init; }
    public float Resistencia { get; init; }
    public float Recuperacion { get; init; }
    public float MediaMontana { get; init; }
    public float Llano { get; init; }
    public float Contrareloj { get; init; }
    public float AltaMontana { get; init; }
    public float Colocacion { get; init; }
    public float Paves { get; init; }
    public float Descenso { get; init; }
    public float Sprint { get; init; }
    public float Explosividad { get; init; }
    public float Combatividad { get; init; }
    public int PropLesion { get; init; }
    public int PropCaidas { get; init; }
    public int Ambicion { get; init; }

    /// <summary>His overall rating.</summary>
    public int Media { get; init; }

    public int Especialidad { get; init; }

    /// <summary>1 in a computer team, whatever the service says.</summary>
    public int isBot => Equipo <= LastComputerTeam ? 1 : 0;
}
