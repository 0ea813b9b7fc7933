using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The settings that make sense without a career: language and music.</summary>
sealed class TitleSettings : Popup
{
    /// <param name="translate">Writes the screen behind it anew.</param>
    public TitleSettings(Action translate) : base(T("txtSettings"))
    {
        void ChangeLanguage(int index)
        {
            App.Texts.ChangeLang(Language.All[index].Number);
            Destroy();
            translate();
            new TitleSettings(translate).OpenAtOnce();
        }

        var languages = Language.All.Select(language => new DropDownOption(language.Name));
        Body.Fill(Blocks.Ruled(
            Line("language", T("txtLanguage"),
                new DropDown(languages, App.Texts.Current.Number, ChangeLanguage).Named("Language").Wide(200)),
            Line("music", T("txtMusic"), Ajustes.MusicToggle(), Ajustes.MusicHint)));
    }

    static Row Line(string icon, string name, Widget control, string? hint = null) => new Row(12,
        new Icon(icon, 22),
        new Column(2, new Label(name, Styles.Heading), hint is null ? null : Blocks.Paragraph(hint)).Grow(),
        control).High(60);
}
