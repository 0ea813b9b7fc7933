/*
 * Builds the settings screen from three cards: the languages, the on/off switches and the ways out
 * of the career. Refresh composes them from the current texts and preferences. The switches write
 * to the preferences from their own callbacks, while a new language goes through the hub's Redraw,
 * which calls Refresh again. Switches and Line are static and reach the app through App.Current,
 * so they work without a hub.
 */
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Hub;

/// <summary>The settings, and the ways out of a career. Every choice is stored at once.</summary>
public sealed class Ajustes(ManagerControl hub) : HubScreen(hub)
{
    public const string MusicKey = "Musika";

    public override void Refresh() => Fill(new Row(16, Languages().Grow(), new Column(16, Options().Grow(), WaysOut()).Grow()).Grow());

    /// <summary>A line for each thing that is on or off. They hold for every career, so the title offers them too.</summary>
    public static Row[] Switches() =>
    [
        Line("music", T("txtMusic"), MusicToggle(), T(App.Current.Device.HasMusic ? "txtMusicHint" : "txtNoMusic")),
        Line("stethoscope", T("txtAutoStaff"), Automatic(Automatics.StaffKey), T("txtAutoStaffHint")),
        Line("shirt-sport", T("txtAutoMerch"), Automatic(Automatics.MerchandiseKey), T("txtAutoMerchHint")),
    ];

    public static Row Line(string icon, string name, Widget control, string? hint = null) => new(16,
        new Icon(icon, 24),
        new Column(2, new Label(name, Styles.Heading), hint is null ? null : Blocks.Paragraph(hint)).Grow(),
        control);

    /// <summary>
    /// Stored as 1 or 0 under the key, and only a stored 1 reads as on. The key also names the
    /// widget.
    /// </summary>
    static Toggle Automatic(string key) =>
        new Toggle(App.Current.Preferences.GetInt(key) == 1, isOn => App.Current.Preferences.SetInt(key, isOn ? 1 : 0)).Named(key);

    static Toggle MusicToggle()
    {
        var hasMusic = App.Current.Device.HasMusic;
        // Music counts as on until the player turns it off, hence the default of 1. Without music
        // on the device the toggle shows off and is disabled, and the stored choice stays as it
        // was.
        return new Toggle(hasMusic && App.Current.Preferences.GetInt(MusicKey, 1) == 1, MusicaOnOff).Named("Music").EnabledIf(hasMusic);
    }

    /// <summary>
    /// Sets the device for the present and the preference for later readings; with only one of the
    /// two, sound and toggle would disagree.
    /// </summary>
    static void MusicaOnOff(bool isOn)
    {
        App.Current.Device.Music = isOn;
        App.Current.Preferences.SetInt(MusicKey, isOn ? 1 : 0);
    }

    void ChangeLanguageDrop(int value)
    {
        App.Log.Write($"Cambiando a {N(value)}");
        // The language changes before the redraw, because labels fetch their text through T while
        // they are being built.
        App.Texts.ChangeLang(value);
        // Redraw replaces the button that was just pressed, so the focus is given to its
        // successor, found by name. The name has to match the one that Offer composes; if none is
        // found, nothing is focused.
        Hub.Redraw();
        (Find("Language" + App.Texts.Lang) as Widget)?.Focus();
    }

    Card Languages() => new(12, Blocks.Heading(T("txtLanguage")), new Grid(2, 8, Language.All.Select(Offer)).Grow());

    Pressable Offer(Language language)
    {
        // Read once while building, so the tick and the thicker edge move only when the screen is
        // refreshed.
        var isChosen = language == App.Texts.Current;
        return new Pressable(() => ChangeLanguageDrop(language.Number),
            new Label(language.Name, Styles.ListHeading).Grow(),
            isChosen ? new Icon("check", 22) : null)
        { Name = "Language" + language.Tag, IsSelected = isChosen, Radius = 6 }
            .Pad(16, 0).Edged(isChosen ? Colours.Ink : Colours.Line, isChosen ? 2 : 1);
    }

    static Card Options() => new(4, Blocks.Heading(T("txtGameOptions")), Blocks.Ruled(Switches().Select(line => line.Grow())).Grow());

    Card WaysOut() => new(12,
        Blocks.Heading(T("txtLeaveCareer")),
        Blocks.Paragraph(T("txtSavedAsYouPlay")),
        new Row(12,
            new Button(T("txtToCareers"), ToCareers, icon: "list").Named("Careers").Grow(),
            new Button(T("txtQuit"), App.Quit, icon: "power").Named("Quit").Grow()).Pad(0, 8, 0, 0));

    void ToCareers()
    {
        Store.LeaveCareer();
        App.GoTo(SceneId.Careers);
    }
}
