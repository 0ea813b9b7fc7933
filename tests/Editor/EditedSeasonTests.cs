/*
 * Puts a world with extreme values through the game, to show that whatever the editor allows can
 * also be played. EditToTheBounds writes such a world into the first custom slot, which careers
 * then open as world 2. One test plays it past the end of a season, the other founds a new club in
 * it. In both the edit comes before the career is created.
 */
using Musette.Game.Avatars;
using Musette.Game.Career;
using Musette.Game.Editor;
using Musette.Game.Look;

namespace Musette.Tests.Editor;

public sealed class EditedSeasonTests
{
    const int FirstCustom = 2;

    // The player's club and one rival at the lowest of every value, another at the highest; each is cut down to twenty.
    static void EditToTheBounds(SQLiteControl store)
    {
        var world = WorldDraft.New(store, slot: 1, women: false);
        foreach (var (code, high) in new[] { (IdleCareer.OwnClub, false), (2, true), (CareerStart.CreatedClub, false) })
        {
            // Picks one end of a range for the club at hand: Bound((0, 5)) is 5 for club 2 and 0
            // for the other two.
            int Bound((int Lowest, int Highest) bounds) => high ? bounds.Highest : bounds.Lowest;
            var club = world.Club(code);
            club.Name = "Rueda Libre";
            world.SaveTeamData(club, Kit.Neutral with { JerseyPattern = Bound((0, Kit.JerseyPatterns - 1)) });
            world.Squad(code).Skip(WorldDraft.SmallestSquad).ToList().ForEach(world.DeleteRider);
            // The squad is read again, so that the riders just deleted are not saved back.
            foreach (var rider in world.Squad(code))
            {
                rider.Age = Bound(WorldDraft.Ages);
                rider.Spec = Bound((Speciality.TimeTrial, Speciality.Rouleur));
                rider.Contract.Seasons = Bound(WorldDraft.Seasons);
                // The inner assignment runs first and hands on its value, so ability and potential
                // end up equal and neither breaks the bounds of the other.
                foreach (var ability in Ability.All)
                    rider.Stats.SetPotential(ability, rider.Stats[ability] = Bound(WorldDraft.Abilities));
                foreach (var trait in Trait.Kinds.SelectMany(kind => kind))
                    trait.Set(rider.Stats, Bound(WorldDraft.Traits));
                world.SaveRider(rider);
                // A face is a string of 27 digits, each with a range of its own that depends on
                // its place.
                world.SaveRiderFace(rider, string.Concat(Enumerable.Range(0, 27).Select(Avatar.DigitsAt).Select(Bound)));
            }
        }
        world.Save();
    }

    [Fact]
    public void A_world_edited_to_every_bound_plays_a_whole_season()
    {
        using var career = new IdleCareer(FirstCustom, prepare: EditToTheBounds);
        var first = career.Clock.Season;
        // Shows that the edit reached the career, before passing days can change a rider.
        Assert.Equal(20, career.Number("SELECT count(*) FROM Rider WHERE TeamCode = 2 AND Average = 100"));

        career.PassDays(72);

        Assert.Equal(first + 1, career.Clock.Season);
        Assert.Empty(career.Log.Errors);
    }

    [Fact]
    public void A_club_can_be_founded_in_an_edited_world()
    {
        using var game = new TestGame().Start();
        EditToTheBounds(game.Store);

        game.Press("NewGame").Press("CreatedTeam").Press("World2").Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau")
            .Type("TeamName", "Viento Norte").Type("Abbreviation", "VIN").Press("Country").Press("Confirm").Press("Onward").Press("Onward")
            .Type("RiderName", "Jon").Type("RiderSurname", "Arana").Press("Onward");

        Assert.Equal(CareerStart.CreatedClub, game.User.TeamID);
        // The founded club takes the created club's code, so club 2 must still bear its edited
        // name.
        Assert.Equal("Rueda Libre", game.Store.ObtenerNombreEquipo(game.Store.Db, 2));
    }
}
