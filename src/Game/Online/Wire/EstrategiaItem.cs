namespace Musette.Game.Online;

/// <summary>A team's strategy for an online stage: the code of the rider who has each role.</summary>
public sealed record EstrategiaItem
{
    public const int Nobody = -1;

    public int CodigoEquipo { get; set; }
    public int Codigo { get; set; }
    public int DisputarGeneral { get; set; } = Nobody;
    public int ProtegerLider1 { get; set; } = Nobody;
    public int ProtegerLider2 { get; set; } = Nobody;
    public int ProtegerLider3 { get; set; } = Nobody;
    public int DisputarEtapa { get; set; } = Nobody;
    public int LanzarSprint1 { get; set; } = Nobody;
    public int LanzarSprint2 { get; set; } = Nobody;
    public int LanzarSprint3 { get; set; } = Nobody;
    public int PuntosMontaña { get; set; } = Nobody;
    public int PuntosReg { get; set; } = Nobody;

    /// <summary>All that a time trial's strategy says: the codes of those who ride flat out, joined by "!".</summary>
    public string DisputarContrarreloj { get; set; } = "";
}
