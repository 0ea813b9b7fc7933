using Musette.Game.Race;

namespace Musette.Game.Online;

/// <summary>A rider during an online stage. Distances are metres, times race seconds, and an effort of 1 is flat out.</summary>
public sealed class CyclistStatus(CyclistData data, float[] strengths, float fatigue)
{
    public const float EasyEffort = 0.7f;

    public int Codigo { get; } = data.Codigo;
    public int CodigoEquipo { get; } = data.Equipo;
    public bool IsHuman { get; } = data.isBot == 0;
    public string Nombre => data.Nombre;
    public string Apellido => data.Apellido;

    /// <summary>His strength on each kind of slope today, about 0 to 100.</summary>
    public float[] MultAtributos => strengths;

    /// <summary>Multiplies the condition that he spends.</summary>
    public float MultFatiga => fatigue;

    public float MultMontana => data.MediaMontana * 0.5f + data.Sprint * 0.2f + data.Explosividad * 0.3f;
    public float MultSprint => data.Sprint * 0.5f + data.Colocacion * 0.2f + data.Explosividad * 0.2f + data.Llano * 0.1f;

    /// <summary>How well he leads out a sprint.</summary>
    public float MultLanzador => data.Colocacion * 0.6f + data.Sprint * 0.3f + data.Explosividad * 0.1f;

    /// <summary>Positioning and ambition: whether he goes with an attack when team-mates want to as well.</summary>
    public float ColocAmbicion => data.Colocacion * 0.7f + data.Ambicion * 0.15f;

    public float ExplosividadAtributo => data.Explosividad;
    public int PropLesion => data.PropLesion;

    public float Position { get; set; }
    public float OldPosition { get; set; }
    public float Speed { get; set; }
    public float TotalTime { get; set; }
    public int Pendiente { get; set; }

    public int Group { get; set; } = 1;
    public int PosicionEnGrupo { get; set; } = 1;

    /// <summary>His lane, 1 to 9.</summary>
    public int Offset { get; set; }

    public float Condicion { get; set; } = data.Condicion;

    /// <summary>The punch that he has left for attacks, 0 to 100.</summary>
    public float Explosividad { get; set; } = 100;

    /// <summary>The effort that he rides at.</summary>
    public float Esfuerzo { get; set; } = EasyEffort;

    /// <summary>His effort at the head of a group.</summary>
    public float EsfuerzoTirar { get; set; } = EasyEffort;

    /// <summary>The effort above which he lets his group go.</summary>
    public float EsfuerzoMaximo { get; set; } = 1;

    /// <summary>He is being dropped.</summary>
    public bool Descuelgue { get; set; }

    /// <summary>He takes turns at the head.</summary>
    public bool TiroActivo { get; set; }

    /// <summary>How hard he pulls; 0 if he doesn't.</summary>
    public int PotencialTiro { get; set; }

    /// <summary>The gap that he is to hold, in seconds.</summary>
    public int tiempoTiro { get; set; } = -1;

    public Order OrderStatus { get; set; }

    /// <summary>The orders that wait for their kilometre.</summary>
    public List<AccionItem> acciones { get; } = [];

    // His roles: to contest the stage, the race, the sprints and the climbs; to guard the leader; to lead out.
    public bool DisputarEtapa { get; set; }
    public bool DisputarGeneral { get; set; }
    public bool DisputarRegularidad { get; set; }
    public bool DisputarMontana { get; set; }
    public bool ProtegerLider { get; set; }
    public bool LanzarSprint { get; set; }

    public int PuntosMontana { get; set; }
    public int PuntosRegularidad { get; set; }

    /// <summary>Despite its name: what he goes back to doing after a crash.</summary>
    public Order KMCaida { get; set; }

    /// <summary>How long a crash keeps him on the ground.</summary>
    public int segundosCaida { get; set; } = 40;

    /// <summary>His crash ends in an injury.</summary>
    public bool lesion { get; set; }

    public bool HasFinished => OrderStatus is >= Order.Finished and <= Order.FinishedThird;

    float KmRidden => (Position - OldPosition) / 1000;

    /// <summary>Spends the condition that his last move cost.</summary>
    public void actualizarCondicion()
    {
        Condicion -= WearPerKm(Esfuerzo) * MultFatiga * KmRidden;
        if (Condicion > 0)
            return;
        Condicion = 0;
        OrderStatus = Order.Exhausted;
    }

    /// <summary>Regains or spends the punch of his last move.</summary>
    public void actualizarExplosividad()
    {
        if (Explosividad < 100)
            Explosividad = Math.Clamp(Explosividad + RaceTables.RecoveryPerKm(Esfuerzo) * KmRidden, 0, 100);
    }

    public void Ride(int seconds)
    {
        OldPosition = Position;
        Position += Speed * seconds;
        TotalTime += seconds;
    }

    static float WearPerKm(float effort) => effort switch
    {
        <= 0.5f => 0,
        <= 0.6f => 0.3f,
        <= 0.7f => 0.5f,
        <= 0.8f => 0.75f,
        <= 0.9f => 1,
        <= 1 => 1.25f,
        _ => 0,
    };
}
