/*
 * Maps a message's title key to the icon and colour that stand for it in the list and on the
 * postcard. The colour also steers the postcard's scenery, where red brings peaks and any other
 * colour hills.
 */
namespace Musette.Game.Club;

/// <summary>How a kind of message is signposted.</summary>
sealed record MessageTopic(string Icon, SKColor Colour)
{
    /// <summary>
    /// Constants, because they serve as patterns in the switch below. Other classes compare titles
    /// with them too, to choose sender, wording and buttons.
    /// </summary>
    public const string EntryAccepted = "msgTAceptadoEnCarrera", CampEnded = "msgTFinStage", MissionEnded = "msgTFinOjeo";

    /// <summary>
    /// Titles are matched exactly, and one not listed falls through to the plain shield, so a new
    /// kind of message still shows.
    /// </summary>
    public static MessageTopic Of(MessageItem message) => message.Title switch
    {
        EntryAccepted => new("calendar-month", Colours.Green),
        "msgTRechazadoEnCarrera" => new("calendar-month", Colours.Red),
        "msgTDiasNegativo" => new("report-money", Colours.Red),
        "msgTFinContratoPatrocinador" => new("signature", Colours.Red),
        "msgTComienzoFichajes" or "msgTFichajesImportantes" => new("arrows-exchange", Colours.Blue),
        "msgTMovimientosCiclistas" => new("users", Colours.Blue),
        "msgTEntrenado" => new("barbell", Colours.Green),
        "msgTMaterialInvestigado" => new("bike", Colours.Green),
        "msgTSubesNivel" => new("trophy", Colours.Green),
        MissionEnded => new("binoculars", Colours.Blue),
        CampEnded => new("tent", Colours.Green),
        _ => new("shield", Colours.Ink),
    };
}
