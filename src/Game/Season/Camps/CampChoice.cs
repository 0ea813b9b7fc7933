/*
 * Shows every camp place as a card that can be pressed, and passes the code of the pressed one to
 * the callback. It neither changes the plan nor closes itself; Stage does both in AceptarStage.
 */
using Musette.Game.Club;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>The places that a camp can go to, the cheapest first.</summary>
sealed class CampChoice(ManagerControl hub, Action<int> chosen) : HubScreen(hub)
{
    /// <summary>
    /// The place's name is only the end of a text key, so a new place also needs a text under "txt"
    /// and that name. Stage uses this row too, in a larger setting.
    /// </summary>
    public static Row NameOf(StageItem place, TextStyle style) =>
        new(8,
            new Label(T("txt" + place.NombreStage), style).Squeezed().Grow(),
            Signs.StageType(place.Tipo),
            BikeBlocks.Stars(place.Nivel));

    public override void Refresh() => Fill(new Grid(4, 16, Store.GetCamps(Db).Select(PlaceCard)).Grow());

    Pressable PlaceCard(StageItem place) => new Pressable(() => chosen(place.CodigoStage), new Column(4,
            new CampPicture(place.Tipo, Hub.Kit).Grow(),
            NameOf(place, Styles.ListHeading),
            new Row(8,
                new Column(0, place.Abilities.Select(ability => new Label(T(Ability.TextKey(ability)), Styles.Small, Colours.Ink2))).Grow(),
                new Column(0,
                    new Label(Salaries.FormatDinero(place.CosteUnitario), Styles.Number).Right(),
                    new Label(T("txtAHeadAndDay"), Styles.Small, Colours.Ink2).Right()).AlignY(Align.End))).Grow().AlignY(Align.Stretch))
    { HoverGround = Colours.White }.Pad(12).On(Colours.Card, 8).Edged(Colours.Line).Named($"Place{place.CodigoStage}");
}
