using Musette.Game.Club;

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
        public void OpenUltimoDiaInscripcion(IEnumerable<FullRaceItem> races, Action passDay) =>
            new Popup(T("txtLastDayForEntries"), Blocks.Ruled(races.Select(race => hub.ClosingRace(race))), Blocks.Paragraph(T("txtLastDayForEntriesText")))
                .Across(Wide).Named("UltimoDiaInscripcionPopUp")
                .Safe(T("txtBack")).Deciding(T("txtPassDay"), passDay).With(popup => popup.Dismissed = hub.Screen.Refresh).Open();

        Row ClosingRace(FullRaceItem race)
        {
            var answer = new Row(6);
            void ShowRequested() => answer.Fill(new Icon("clock"), new Label(T("txtRequested"), Styles.Strong.Sized(14)));

            if (race.Estado != EntryStates.Open)
                ShowRequested();
            else
                answer.Fill(new Button(T("txtRequest"), () =>
                {
                    hub.sqLite.solicitarCarrera(hub.Db, race.RaceCode);
                    ShowRequested();
                }).Small().Named($"Request{race.RaceCode}"));

            var length = race.Stages == 1 ? T("txtOneDayRace") : T("txtDaysFromTo", race.StartDate, race.EndDate);
            var stay = T("txtStayAbout", Salaries.ParseDinero(UsualStay(race.Stages, race.Category)));
            var lack = hub.LackFor(race.RaceCode);
            return new Row(10,
                Signs.Category(race.Category),
                Signs.Flag(race.Country),
                new Column(0,
                    new Label(race.Name, Styles.Strong),
                    new Label($"{length} · {stay}", Styles.Small, Colours.Ink2).Squeezed(),
                    lack is null ? null : new Label(lack, Styles.Small, Colours.Red).Squeezed().Named($"Lack{race.RaceCode}")).Grow(),
                answer).Pad(0, 10);
        }

        /// <summary>What would keep the club from the start of a race whose stay it has to pay all the same.</summary>
        string? LackFor(int raceCode)
        {
            var calendar = hub.sqLite.GetRaces(hub.Db);
            return new EntryOutlook(hub, calendar, calendar.Single(race => race.RaceCode == raceCode)) switch
            {
                { FreeVehicles: 0 } => T("txtNoFreeVehicle"),
                { FreeRiders: < RaceRequirements.FewestRiders } => T("txtFewRiders"),
                { HasBikes: false } => T("txtLacksBikeSponsor"),
                _ => null,
            };
        }

        Button LinkFrom(Popup popup, Window where) => Blocks.Link(T(HubWindows.Of(where).TitleKey), () =>
        {
            popup.Close();
            hub.Open(where);
        }).Named($"Mend{where}");
    }
}
