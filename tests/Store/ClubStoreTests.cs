namespace Musette.Tests.Store;

public sealed class ClubStoreTests : EconomyTest
{
    public ClubStoreTests() => Test.Run("""
        DELETE FROM Team; DELETE FROM Rider;
        INSERT INTO Team (TeamCode, Player, Name, Abb, Level, Points) VALUES (1, 0, 'Rivals', 'RIV', 40, 0), (2, 1, 'Ours', 'OUR', 60, 12);
        INSERT INTO Rider (RiderCode, TeamCode, Average) VALUES (1, 2, 60), (2, 2, 80), (3, 2, 50), (4, 2, 70), (5, 1, 55);
        REPLACE INTO RiderStats (RiderCode) VALUES (1);
        REPLACE INTO RiderContract (RiderCode) VALUES (1)
        """);

    [Fact]
    public void Names_and_kit_reach_the_club_and_its_slot_and_an_empty_name_changes_nothing()
    {
        Store.ActualizarDatosManager(Db, "L'Étape", "", "Ines", "O'Hara", 1);
        Store.ActualizarDatosManager(Db, "", "", "", "Roux", 1);
        Store.CambiarEquipacion(Db, 4, 2, "112233", "445566", "778899", "AABBCC");

        var (club, slot) = (Store.GetClubData(Db, 2), Store.GetUserBasicData()[0]);
        Assert.Equal(("L'Étape", "OUR", 4, "AABBCC", 12), (club.Name, club.Abb, club.Maillot, club.C2, club.Results.Points));
        Assert.Equal(("L'Étape", 2, "445566"), (slot.TeamName, slot.CulotteType, slot.MaillotC2));
        Assert.Equal(["Ines", "Roux"], Store.GetManagerNS(1));
        Assert.Equal(("Rivals", 0), (Store.GetClubData(Db, 1).Name, Store.GetClubData(Db, 1).Maillot));
        Assert.Equal(["Manager", "ManagerSurname"], Store.GetManagerNS(2));
    }

    [Fact]
    public void Cards_show_the_strongest_club_first_and_three_riders_of_each()
    {
        Store.CambiarDatosEquipo(Db, "D'Or", "DOR", 3, 4, 5, "111111", "222222", "333333", "444444", 1);

        Assert.Equal([(2, "Ours", 0), (1, "D'Or", 4)], Store.GetTeamData(Db).Select(club => (club.Code, club.Name, club.Maillot)));
        Assert.Equal([5, 2, 4, 1], Store.GetBestRiderData(Db).Select(rider => rider.Code));
        Assert.Equal("", Store.ObtenerNombreEquipo(Db, 3));
    }

    [Fact]
    public void An_edited_rider_is_rated_by_the_plain_mean_and_a_deleted_one_leaves_no_rows()
    {
        var rider = new SQLiteControl.RiderItem { RiderCode = 1, Surname = "D'Amico", Spec = 4, Stats = { Frio = 3 } };
        foreach (var ability in Ability.All)
        {
            rider.Stats[ability] = 59 + ability;
            rider.Stats.SetPotential(ability, 90);
        }

        Store.UpdateRiderData(Db, rider);

        var stored = Store.GetRiderData(Db, 2, free: false).Single(other => other.RiderCode == 1);
        Assert.Equal(("D'Amico", 4, 64f, 90f), (stored.Surname, stored.Spec, stored.Average, stored.AveragePot));
        Assert.Equivalent(rider.Stats, stored.Stats);

        Store.DeleteRider(Db, 1);
        Assert.All(["Rider", "RiderStats", "RiderContract"],
            table => Assert.Empty(Test.Rows<int>($"SELECT 1 FROM {table} WHERE RiderCode = 1")));
    }
}
