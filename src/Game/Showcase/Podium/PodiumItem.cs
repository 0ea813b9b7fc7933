using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>A rider of the podium as the server describes him. The names are the keys of its reply.</summary>
public sealed record PodiumItem(
    int Codigo, string Cara = "", string Nombre = "", string Apellido = "",
    int Maillot = 0, string MaillotColor1 = "", string MaillotColor2 = "",
    int Culote = 0, string CuloteColor1 = "", string CuloteColor2 = "",
    int Equipo = 0, string Nombre1 = "")
{
    const string Grey = "808080";

    public Kit ToKit() => Kit.FromStored(Maillot, Dye(MaillotColor1), Dye(MaillotColor2), Culote, Dye(CuloteColor1), Dye(CuloteColor2));

    static string Dye(string colour) => Kit.TryParse(colour, out _) ? colour : Grey;
}
