using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>What can stand between a press of the day button and what it promised.</summary>
public static class DayPopups
{
    const float Wide = 480, RowHeight = 56;

    extension(ManagerControl hub)
    {
        /// <summary>Says what the club lacks for a start and where to get it; the other way on is to withdraw.</summary>
        public void ShowRaceBlockPanel(DayStop.NotReady notReady, Action withdraw)
        {
            var has = notReady.Requirements;
            var popup = new Popup(T("txtNotReadyFor", notReady.Today.Race.Name)).Across(Wide).Named("RaceBlockPanel");
            Row Lack(string what, string how, Window where) => new Row(12,
                new Icon(HubWindows.Of(where).Entry!.Icon, 22, Colours.Red),
                new Column(0, new Label(what, Styles.Strong), new Label(how, Styles.Small, Colours.Ink2).Wrapped(2)).Grow(),
                hub.LinkFrom(popup, where)).High(RowHeight);

            popup.Body.Fill(
                Blocks.Ruled(
                    has.FreeVehicles > 0 ? null : Lack(T("txtNoFreeVehicle"), T("txtVehiclesFree", 0, has.Vehicles), Window.Transport),
                    !has.ShortOfRiders ? null
                        : Lack(T("txtFewRiders"), T("txtRidersFree", has.FreeRiders, RaceRequirements.FewestRiders), Window.Squad),
                    has.HasMaterialSponsor ? null : Lack(T("txtLacksBikeSponsor"), T("txtLacksBikeSponsorText"), Window.Material)),
                Blocks.Paragraph(T("txtWithdrawText")));
            popup.Safe(T("txtClose")).Deciding(T("txtWithdraw"), withdraw, cannotBeUndone: true).Open();
        }

        /// <summary>Tells the player that the club has been in the red for too long, and where money can be found.</summary>
        public void ShowNegativoBlockPanel(int days)
        {
            var popup = new Popup(T("msgTDiasNegativo")).Across(Wide).Named("NegativoBlockPanel");
            Window[] remedies = [Window.Sponsors, Window.MoneyShop, Window.Finances];
            popup.Body.Fill(
                Blocks.Paragraph(T("txtInTheRedText")),
                Blocks.Ruled(
                    Values.Fact(T("txtCash"), Salaries.ParseDinero(hub.sqLite.Cash(hub.Db)), Colours.Red),
                    Values.Fact(T("txtDaysInTheRed"), N(days))),
                new Row(24, remedies.Select(where => hub.LinkFrom(popup, where))));
            popup.Deciding(T("txtClose")).Open();
        }

        /// <summary>The last chance to ask for a place in the races that start the day after tomorrow.</summary>
        public void OpenUltimoDiaInscripcion(IReadOnlyList<FullRaceItem> races, Action passDay)
        {
            var list = new Stack();
            // One request may take the vehicle that the next race would need.
            void ShowRaces()
            {
                var calendar = hub.sqLite.GetRaces(hub.Db);
                list.Fill(Blocks.Ruled(races.Select(race =>
                    ClosingRace(new(hub, calendar, calendar.Single(known => known.RaceCode == race.RaceCode)), ShowRaces))));
            }

            ShowRaces();
            new Popup(T("txtLastDayForEntries"), list, Blocks.Paragraph(T("txtLastDayForEntriesText")))
                .Across(Wide).Named("UltimoDiaInscripcionPopUp")
                .Safe(T("txtBack")).Deciding(T("txtPassDay"), passDay).With(popup => popup.Dismissed = hub.Screen.Refresh).Open();
        }

        Button LinkFrom(Popup popup, Window where) => Blocks.Link(T(HubWindows.Of(where).TitleKey), () =>
        {
            popup.Close();
            hub.Open(where);
        }).Named($"Mend{where}");
    }

    static Row ClosingRace(EntryOutlook outlook, Action requested)
    {
        var hub = outlook.Hub;
        var race = outlook.Race;
        void Request()
        {
            if (Calendario.solicitarCarreraDesdePanel(hub.sqLite, race.RaceCode))
                requested();
        }

        var length = race.Stages == 1 ? T("txtOneDayRace") : T("txtDaysFromTo", race.StartDate, race.EndDate);
        var stay = T("txtStayAbout", Salaries.ParseDinero(UsualStay(race.Stages, race.Category)));
        return new Row(10,
            Signs.Category(race.Category),
            Signs.Flag(race.Country),
            new Column(0,
                new Label(race.Name, Styles.Strong),
                new Label($"{length} · {stay}", Styles.Small, Colours.Ink2).Squeezed(),
                LackFor(outlook) is { } lack
                    ? new Label(lack, Styles.Small, Colours.Red).Squeezed().Named($"Lack{race.RaceCode}")
                    : null).Grow(),
            race.Estado == EntryStates.Open
                ? new Button(T("txtRequest"), Request).Small().Named($"Request{race.RaceCode}")
                : new Row(6, new Icon("clock"), new Label(T("txtRequested"), Styles.Strong.Sized(14)))).Pad(0, 10);
    }

    /// <summary>What would keep the club from the start: a sure refusal, or a lack for which it pays the stay all the same.</summary>
    static string? LackFor(EntryOutlook outlook) => outlook switch
    {
        { Refusal: { } refusal } => refusal,
        { FreeVehicles: 0 } => T("txtNoFreeVehicle"),
        { FreeRiders: < RaceRequirements.FewestRiders } => T("txtFewRiders"),
        { HasBikes: false } => T("txtLacksBikeSponsor"),
        _ => null,
    };
}
