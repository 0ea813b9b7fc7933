/*
 * Draws the day card for the point the day has reached. Show reads pasodia.Stop and goes one of
 * two ways: GetNextRaceData for a stage that is up today, ShowPause for the other stops. Both set
 * the button's caption and take the picture from ShowRoad, but ShowPause turns to LookBack when
 * NextStage finds nothing. Move calls Show after a step, unless the day itself changed and the
 * scene is reloaded.
 */
using Musette.Game.Look;

namespace Musette.Game.Season;

public sealed partial class DayCard
{
    static readonly TextStyle Line = Styles.Text;

    SQLiteControl Store => hub.sqLite;

    void Show()
    {
        // Set on each call, so the lock goes as soon as the stop is no longer InTheRed.
        ProximoEstado.IsLocked = pasodia.Stop is DayStop.InTheRed;
        switch (pasodia.Stop)
        {
            case DayStop.AtStage(var today, var riding):
                GetNextRaceData(today, riding);
                break;
            // Looks like any stage to ride; what the club lacks is told by the popup that Answer
            // opens.
            case DayStop.NotReady(var today, _):
                GetNextRaceData(today, riding: true);
                break;
            case DayStop.Launch(var today):
                GetNextRaceData(today, riding: true);
                break;
            case DayStop.Welcome:
                ShowPause(T("txtWelcomeManager", hub.UserData.ManagerName), T("txtStartSeason"));
                break;
            case DayStop.InTheRed:
                ShowPause(T("msgTDiasNegativo"), PassCaption);
                break;
            // Evening and EntriesClosing both end here.
            default:
                ShowPause(EveningTitle, PassCaption);
                break;
        }
    }

    string PassCaption => T(pasodia.Day == PasoDia.LastDay ? "txtProximaTemporada" : "txtPassDay");

    /// <summary>
    /// The first match wins, so the store is asked for today's races only when neither season title
    /// applies.
    /// </summary>
    string EveningTitle => T(
        pasodia.Day == PasoDia.LastDay ? "txtSeasonOver"
        : pasodia.Day == 1 && hub.Season > 1 ? "InicioTemporadaT"
        : Store.RacesRunningOn(hub.Db, pasodia.Day) is [] ? "txtNoRaceToday"
        : "txtRacingOver");

    void GetNextRaceData(RaceStage today, bool riding)
    {
        var (race, stage) = today;
        // Draws the profile as well as fetching it. The list needs at least one point, since its
        // first and last are read below.
        var road = ShowRoad(today);
        ProximoEstado.Text = !riding ? T("txtSeeResult") : race.Stages == 1 ? T("txtPrepareRace") : T("txtPrepareStage", stage);
        title.Fill(new Row(10, Signs.Category(race.Category, 26), Signs.Flag(race.Country, 28), Title(race.Name)));
        facts.Fill(new Row(16,
            new Row(8, Signs.StageType(race.StageType(stage)), new Label(Signs.StageName(race, stage), Styles.Strong)),
            new Label($"{road[0].Name} – {road[^1].Name}", Line, Colours.Ink2).Squeezed(),
            Distance(road),
            riding ? null : WithoutUs()));
    }

    /// <summary>Between races the card looks ahead: to the club's own next stage, or else to the next race of all.</summary>
    void ShowPause(string headline, string caption)
    {
        ProximoEstado.Text = caption;
        title.Fill(new Row(0, Title(headline)));
        if (NextStage() is not var (race, stage))
        {
            LookBack();
            return;
        }
        // Stage 1 falls on StartDate. On day 37, a race starting on day 40 gives 40 + 1 - 1 - 37 =
        // 3.
        var days = race.StartDate + stage - 1 - pasodia.Day;
        facts.Fill(new Row(10,
            new Label(days == 1 ? T("txtTomorrow") : T("txtInDays", days), Line, Colours.Ink2),
            Signs.Category(race.Category),
            Signs.Flag(race.Country),
            new Label(race.Name, Styles.Strong).Squeezed(),
            Signs.StageType(race.StageType(stage)),
            race.Stages == 1 ? null : new Label(Signs.StageName(race, stage), Line, Colours.Ink2),
            Distance(ShowRoad(new(race, stage))),
            race.IsEntered ? null : WithoutUs()));
    }

    void LookBack()
    {
        facts.Fill(new Label(T("txtNoMoreRaces"), Line, Colours.Ink2));
        picture.Fill(new Column(12,
            new Panorama(new Outfit(hub.Kit)).Grow(),
            new ClubResults(Store, Store.GetClubData(hub.Db, hub.TeamCode)),
            new Hairline(),
            Blocks.Paragraph(T("txtNoMoreRacesText"))).Pad(0, 4, 0, 8));
    }

    /// <summary>
    /// Only the picture changes; title and facts stay until Show runs again.
    /// </summary>
    void ShowSeasonChange() =>
        picture.Fill(Blocks.EmptyState(T("txtSeasonChanging", hub.Season + 1), T("txtSeasonChangingText")).Named("SeasonChanging"));

    RaceStage? NextStage()
    {
        var tomorrow = pasodia.Day + 1;
        // An entered race wins even over one that starts sooner. After that the nearest start
        // counts, with a race under way taken as starting tomorrow: if that is day 42, a race
        // begun on day 40 ties with one starting on 42. Ties go first to races whose category
        // admits the club.
        return Store.GetRaces(hub.Db)
            .Where(race => race.EndDate >= tomorrow)
            .OrderByDescending(race => race.IsEntered)
            .ThenBy(race => Math.Max(race.StartDate, tomorrow))
            .ThenByDescending(race => RaceCategories.Admits(race.Category, hub.clubItem.Category)).ThenBy(race => race.Category)
            .Select(race => new RaceStage(race, Math.Max(1, race.StageOn(tomorrow))))
            .FirstOrDefault();
    }

    List<RaceItem> ShowRoad(RaceStage stage)
    {
        var road = Store.GetStageProfile(hub.Db, stage.Race.RaceCode, stage.Stage);
        picture.Fill(new ProfileGraph().DrawProfile(road));
        return road;
    }

    static Label Title(string text) => new Label(text, Styles.Title).Squeezed();

    static Label WithoutUs() => new(T("txtWithoutYourTeam"), Styles.Small, Colours.Ink3);

    static Label Distance(List<RaceItem> road) => new(InKm(road[^1].Km), Line, Colours.Ink2);
}
