/*
 * Shows the settings in a popup, the language first and then the switches of Ajustes. Texts are
 * fetched when a widget is built, so a new language needs everything visible built again: the
 * popup closes, translate rewrites the page behind it, and a new popup opens over that.
 */
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The settings, over the title page.</summary>
sealed class TitleSettings : Popup
{
    /// <param name="translate">Writes the screen behind it anew.</param>
    public TitleSettings(Action translate) : base(T("txtSettings"))
    {
        void ChangeLanguage(int index)
        {
            // The drop-down reports a place in Language.All, from which the language's own number
            // is taken.
            App.Texts.ChangeLang(Language.All[index].Number);
            Destroy();
            translate();
            new TitleSettings(translate).OpenAtOnce();
        }

        var languages = Language.All.Select(language => new DropDownOption(language.Name));
        var choice = new DropDown(languages, App.Texts.Current.Number, ChangeLanguage).Named("Language").Wide(200);
        Across(560);
        Body.Fill(Blocks.Ruled(
            Ajustes.Switches().Prepend(Ajustes.Line("language", T("txtLanguage"), choice)).Select(line => line.High(84))));
    }
}
