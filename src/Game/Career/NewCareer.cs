using Musette.Game.Avatars;
using Musette.Game.Rules;

namespace Musette.Game.Career;

/// <summary>What the player has chosen and typed for a new career so far. It outlasts every step back, down to the title.</summary>
public sealed class NewCareer
{
    public int GameSlot { get; set; }
    public bool CreatesClub { get; set; }
    public int OriginalDB { get; set; }

    /// <summary>The code of the club to take over; 0 while none is chosen.</summary>
    public int Club { get; set; }

    public TypedName ManagerName { get; } = new(NameRule.FirstName);
    public TypedName ManagerSurname { get; } = new(NameRule.Surname);
    public TypedName TeamName { get; } = new(NameRule.TeamName);
    public TypedName Abbreviation { get; } = new(rule: null);
    public int Country { get; set; }
    public Kit Kit { get; set; } = Kit.FromStored(1, "12355B", "F2EBD8", 2, "12355B", "F2EBD8");
    public TypedName RiderName { get; } = new(NameRule.FirstName);
    public TypedName RiderSurname { get; } = new(NameRule.Surname);

    /// <summary>0 leaves it to chance.</summary>
    public int Especialidad { get; set; }

    public UserTeam Start(SQLiteControl store) => CreatesClub
        ? new CareerStart(store).StartCreatedGame(
            GameSlot, OriginalDB, CreatedClub(), new(RiderName.Value, RiderSurname.Value, Especialidad))
        : new CareerStart(store).StartDelayedGame(GameSlot, OriginalDB, Club, ManagerName.Value, ManagerSurname.Value);

    TeamData CreatedClub() => new()
    {
        teamName = TeamName.Value,
        abb = Abbreviation.Value,
        managerName = ManagerName.Value,
        managerSurname = ManagerSurname.Value,
        country = Country,
        mStyle = Kit.JerseyPattern,
        mColor1 = Kit.ColorToHexidecimal(Kit.Jersey1),
        mColor2 = Kit.ColorToHexidecimal(Kit.Jersey2),
        cStyle = Kit.ShortsPattern,
        cColor1 = Kit.ColorToHexidecimal(Kit.Shorts1),
        cColor2 = Kit.ColorToHexidecimal(Kit.Shorts2),
    };
}
