/*
 * Covers hiring, renewal, upgrade and dismissal of staff, partly through the screens and partly
 * through StaffContracts. Most tests on an existing member start from OpenMechanic, which writes a
 * single known mechanic into the store and opens his card. Moved then tells what an action did to
 * cash, tokens and the named cause, and TheMechanic reads the stored result. Wages show as a daily
 * figure of a 72nd of the salary, while cash stays untouched on the day of signing.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Rules;
using static Musette.Game.Store.StaffKind;

namespace Musette.Tests.Club;

public sealed class StaffTests : EquipmentTest
{
    [Fact]
    public void Hiring_takes_no_cash_and_todays_figure_is_the_daily_total()
    {
        var moved = Moved(Cause.StaffWages, () => Game.HireStaff([.. All]));

        var staff = All.Select(kind => Assert.Single(Store.GetStaff(Db, kind))).ToList();
        // The salary rule counts the kinds from 0 and the staff from 1.
        Assert.All(staff, member =>
            Assert.Equal((1, Salaries.ReturnSalaryStaff(member.Media, member.Kind - 1)), (member.Seasons, member.Salary)));
        // The salaries are summed before the division, so the fraction is dropped once and not for
        // each member.
        Assert.Equal((0, 0, -staff.Sum(member => member.Salary) / 72, 0), moved);
        Assert.Equal(Store.PlayerTeamCode(Db), Store.GetEntrenadores(Db)[0].Equipo);
        Game.Press("IndexStaff");
        // After one hire of each kind, these three can still take another; the remaining posts are
        // full.
        Assert.Equal([Trainer, Mechanic, Physio], All.Where(kind => Game.Has($"Hire{kind}")));
    }

    [Fact]
    public void The_homes_warning_leads_to_the_candidates_for_the_vacant_post()
    {
        Game.HireStaff(Trainer).Press("WarningStaff");
        // Candidate buttons count from 0, so Candidate1 is the second person in the stored list.
        var second = Store.GetStaffCandidates(Db, Mechanic)[1];
        Game.Press("Term/2 seasons").Press("Candidate1").Press("Accept");

        var hired = Assert.Single(Store.GetStaff(Db, Mechanic));
        Assert.Equal((second.Code, 2, Window.Staff), (hired.Code, hired.Seasons, OnShow));
    }

    /// <summary>
    /// The days left are counted to day 72: 71 leaves one, 72 is the last, and 62 is too early for
    /// a warning. A second season carries the contract past the end of this one and removes the
    /// words.
    /// </summary>
    [Theory]
    [InlineData(62, null)]
    [InlineData(71, "Days left: 1")]
    [InlineData(72, "Last day")]
    public void A_contract_that_ends_within_days_says_so_before_it_is_signed(int day, string? warning)
    {
        Run($"UPDATE catalogue.GameData SET Day = {day}");
        Game.Start(SceneId.Hub).Press("IndexStaff").Press($"Hire{Physio}").Press("Candidate0");
        string? Warning() => Game.Texts.Find(text => text.StartsWith("Days left", StringComparison.Ordinal) || text == "Last day");
        Assert.Equal(warning, Warning());
        Game.Press("Term/2 seasons");
        Assert.Null(Warning());
    }

    [Fact]
    public void Looking_again_brings_no_new_candidates_and_nobody_is_hired_twice()
    {
        var contracts = new StaffContracts(Store);
        var first = contracts.Candidates(Physio);
        contracts.Hire(first[0], 1);

        // The list keeps its order and merely loses the person hired. Hiring from the old list
        // must fail, since that copy still holds someone already under contract.
        Assert.Equal(first.Skip(1).Select(person => person.Code), contracts.Candidates(Physio).Select(person => person.Code));
        Assert.Throws<InvalidOperationException>(() => contracts.Hire(first[0], 2));
    }

    [Fact]
    public void Dismissal_costs_half_the_rest_of_the_season()
    {
        OpenMechanic("Salary = 60000");
        // The payment falls due at once, so cash, the day and the season all show the same amount.
        Assert.Equal((-30_852, 0, -30_852, -30_852), Moved(Cause.Severance, () => Game.Press("Dismiss").Press("Confirm")));
        Assert.Equal((0, Window.Staff), (Store.GetStaff(Db, Mechanic).Count, OnShow));
    }

    [Fact]
    public void The_busy_are_not_dismissed_and_long_contracts_not_renewed()
    {
        // One mechanic serves for both rules: being busy blocks the dismissal, and a second season
        // blocks the renewal.
        OpenMechanic("Status = 1, StatusDays = 3, Seasons = 2");
        Assert.Equal((false, false), (Game.Find("Dismiss").Enabled, Game.Find("Renew").Enabled));
    }

    [Theory]
    [InlineData("1 season", 1, 39_390)]
    [InlineData("3 seasons", 3, 40_170)]
    public void A_renewal_replaces_the_contract_and_the_card_shows_it(string term, int seasons, int salary)
    {
        OpenMechanic("Salary = 30000");
        // The day's figure holds the new wage without the old one. Integer division drops the
        // fraction towards zero: 40,170 / 72 is 557.9 and books -557.
        Assert.Equal((0, 0, -salary / 72, 0), Moved(Cause.StaffWages, () => Game.Press("Renew").Press($"Term/{term}").Press("Accept")));
        Assert.Equal((seasons, salary, Window.StaffCard), (TheMechanic.Seasons, TheMechanic.Salary, OnShow));
        Assert.Contains(Salaries.FormatDinero(salary), Game.Read("Contract"));
    }

    /// <summary>
    /// An average point costs 25 tokens and a speciality level 50, with one token less as the
    /// refused case. At level 6 neither upgrade is on sale, so all 99 tokens stay.
    /// </summary>
    [Theory]
    [InlineData("Average", 24, 1, 70, 1, 24)]
    [InlineData("Average", 25, 1, 71, 1, 0)]
    [InlineData("Speciality", 49, 1, 70, 1, 49)]
    [InlineData("Speciality", 50, 5, 70, 6, 0)]
    [InlineData("Speciality", 99, 6, 70, 6, 99)]
    [InlineData("Average", 99, 6, 70, 6, 99)]
    public void Upgrades_take_tokens_only_for_what_they_do(string upgrade, int tokens, int level, float average, int levelAfter, int left)
    {
        // Adds the difference to what the club holds, which brings the balance to exactly the
        // wanted number.
        Store.SumarPanoja(Db, tokens - Store.Tokens(Db), Cause.Tokens);
        OpenMechanic($"SpecAbility = {level}").Press("Upgrades");
        // A disabled button is not pressed; the comparison below then proves that the refusal left
        // mechanic and tokens alone.
        if (Game.Find($"{upgrade}/Buy").Enabled)
            Game.Press($"{upgrade}/Buy");
        Assert.Equal((average, levelAfter, left), (TheMechanic.Media, TheMechanic.SpecAbility, Store.Tokens(Db)));
    }

    [Fact]
    public void An_average_ends_at_100()
    {
        Store.SumarPanoja(Db, 100, Cause.Tokens);
        // A full point would make 100.5; the average stops at 100, and from there the button is
        // disabled.
        OpenMechanic("Media = 99.5").Press("Upgrades").Press("Average/Buy");
        Assert.Equal(100, TheMechanic.Media);
        Assert.False(Game.Press($"Member{StaffKind.Mechanic}-{TheMechanic.Code}").Press("Upgrades").Find("Average/Buy").Enabled);
    }

    [Fact]
    public void An_upgrade_leaves_an_average_above_100_as_it_is()
    {
        Store.SumarPanoja(Db, 50, Cause.Tokens);
        // The limit of 100 holds for buying an average, not for values already above it. Buying a
        // speciality level must not pull 109 down to 100, neither in the store nor in the preview.
        OpenMechanic("Media = 109").Press("Upgrades").Press("Speciality/Buy");
        Assert.Equal((109, 2), (TheMechanic.Media, TheMechanic.SpecAbility));
        Assert.Equal(109, StaffSkills.Of(TheMechanic).After(StaffUpgrade.Speciality).Average);
    }

    [Fact]
    public void Nothing_changes_where_the_ledger_fails()
    {
        OpenMechanic("Seasons = 1");
        // Candidates and member are fetched from a working store; each action then has to fail as
        // a whole. TheMechanic accepts a single row, so a hire left half done would show as well.
        var (contracts, member) = (new StaffContracts(Store), TheMechanic);
        JamLedger();

        Assert.ThrowsAny<Exception>(() => contracts.Hire(contracts.Candidates(Mechanic)[0], 1));
        Assert.ThrowsAny<Exception>(() => contracts.Upgrade(member, StaffUpgrade.Average));
        Assert.ThrowsAny<Exception>(() => contracts.Dismiss(member, 100));
        Assert.Equal((member.Code, 70), (TheMechanic.Code, TheMechanic.Media));
    }

    [Fact]
    public void A_surplus_loses_its_last_free_member_at_each_change()
    {
        // Trainers 1 to 3 are free, 4 and 5 are busy. One hire elsewhere counts as a change and
        // removes trainer 3, the last of the free ones, without severance. Both scouts are busy,
        // so that surplus stays for now.
        Run("""
            INSERT INTO Trainer (TrainerCode, Status, Jugador) VALUES (1, 0, 1), (2, 0, 1), (3, 0, 1), (4, 1, 1), (5, 2, 1);
            INSERT INTO Scout (Status, Jugador) VALUES (1, 1), (1, 1)
            """);
        Assert.Equal(0, Moved(Cause.Severance, () => Game.HireStaff(Doctor)).Cash);
        Assert.Equal([1, 2, 4, 5], Store.GetStaff(Db, Trainer).Select(trainer => trainer.Code));
        Assert.Equal(2, Store.GetStaff(Db, StaffKind.Scout).Count);
    }

    /// <summary>
    /// Effects grow with the average, but the psychologist's stops at −100%, so 113 does no more
    /// than 100 would.
    /// </summary>
    [Theory]
    [InlineData(Trainer, 70, 4, 1, "Sprint, Explosiveness")]
    [InlineData(Mechanic, 70, MechanicSpec.Races, 2, "+2.00%|6")]
    [InlineData(Mechanic, 40, MechanicSpec.Research, 2, "−0.50%|12")]
    [InlineData(Mechanic, 113, MechanicSpec.Research, 2, "+3.15%|1")]
    [InlineData(Physio, 65, 0, 1, "+6.5")]
    [InlineData(StaffKind.Scout, 70, 4, 3, "+6")]
    [InlineData(Psycho, 40, 0, 1, "−40%")]
    [InlineData(Psycho, 113, 0, 1, "−100%")]
    public void The_card_says_what_the_club_gets(int kind, float average, int spec, int level, string effects)
    {
        Begin("EN");
        Assert.Equal(effects, string.Join('|', new StaffSkills(kind, average, spec, level).Effects.Select(effect => effect.Value)));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_screen_has_room_for_its_words(string language)
    {
        Begin(language).Press("IndexStaff");
        Look("staff-empty");
        foreach (var kind in new[] { Trainer, Mechanic, Physio, StaffKind.Scout, Doctor, Psycho, Trainer, Trainer, Mechanic })
        {
            Game.Press($"Hire{kind}").Press("Candidate0");
            // The count is read before the new member signs: pictures are taken for the first and
            // second of a kind, and the third trainer is hired without one.
            if (Store.GetStaff(Db, kind).Count < 2)
                Look($"staff-hiring{kind}-{Store.GetStaff(Db, kind).Count}");
            Game.Press("Accept").Wait(4, 1);
        }
        Run("""
            UPDATE Mechanic SET Spec = 2, SpecAbility = 5, Name = 'Bastiaan', Surname = 'van der Heuvelink' WHERE MechanicCode = 1;
            UPDATE Trainer SET Status = 2, StatusDays = 4, Seasons = 2, Spec = 1 WHERE TrainerCode = 1
            """);
        Store.SumarPanoja(Db, 60, Cause.Tokens);
        foreach (var kind in new[] { Trainer, Doctor, Mechanic })
        {
            Game.Press($"Member{kind}-1");
            Look($"staff-card{kind}");
            Game.Press("Upgrades");
            Look($"staff-upgrades{kind}");
            Game.Key(Key.Escape).Key(Key.Escape);
        }
        Look("staff");
        Game.Press($"Member{Mechanic}-1").Press("Renew");
        Look("staff-renewal");
    }

    /// <summary>
    /// Single throws unless exactly one mechanic is employed, so each use also checks that none was
    /// added or lost.
    /// </summary>
    StaffItem TheMechanic => Store.GetStaff(Db, Mechanic).Single();

    TestGame OpenMechanic(string changes)
    {
        Run("INSERT INTO Mechanic (MechanicCode, Media, Spec, SpecAbility, Seasons, Jugador) VALUES (7, 70, 2, 1, 1, 1)");
        // Has no WHERE, so the changes reach each row of Mechanic. A test names just the columns
        // it cares about; the rest stay as inserted, with an average of 70, level 1 and one
        // season.
        Run($"UPDATE Mechanic SET {changes}");
        return Game.Press("IndexStaff").Press($"Member{Mechanic}-7");
    }
}
