namespace Musette.Game.Race;

/// <summary>
/// The race of the 3D simulator, on a road drawn by chance. The player's riders go for the finish from the last half kilometre, also
/// alone; everybody else rides to the line.
/// </summary>
public sealed class Experimental3DRace(SQLiteControl store, StageField field, Dice dice)
    : RaceController(store, field, dice, StreamedRoad.MakeRoadXP(field.stageData, dice))
{
    /// <summary>An attack holds nothing up.</summary>
    public override bool CanPopUpExit => !scenario.special && !paused;

    protected override bool ClosesOrders(int cell) => base.ClosesOrders(cell) && cell <= FinishCell;

    protected override void ReachFinish(GroupItem group, int cell)
    {
        var ahead = groupData[..(group.Group - 1)];
        if (group.YourRiders > 0 && ahead.Sum(other => other.Riders) < Finish.competitors)
        {
            // Those ahead would be at the line before it.
            ahead.FindAll(other => !other.Finished).ForEach(FinishOnPaper);
            HandOver(group, group.Members, Finish);
        }
        else if (cell > FinishCell)
        {
            FinishOnPaper(group);
        }
    }

    /// <summary>With the ticks that the rest of the way would take, and never less than that of those before it.</summary>
    protected override int TimeOf(GroupItem group)
    {
        var front = group.Members.MaxBy(rider => rider.Position)!;
        var metres = Math.Max(0, Finish.pointInDB * RaceItem.MetresApart - front.Position);
        var speed = group.Speed > 0 ? group.Speed + group.ExtraSpeed : front.Speed;
        return Math.Max(front.TotalTime + x1 * (int)MathF.Ceiling(metres / speed / x1), finishedRiders.LastOrDefault()?.TotalTime ?? 0);
    }

    /// <summary>A winner who was booked short of the line leaves the road there, but gaps are still taken over the rest of it.</summary>
    protected override void EndOfTick(int seconds)
    {
        if (finishedRiders is [var winner, ..])
            Peloton.NotePassing(Finish.pointInDB * RaceItem.MetresApart, winner.TotalTime);
        base.EndOfTick(seconds);
    }

    /// <summary>The first tick after a zone moves nobody.</summary>
    protected override void Resumed() => Race(seconds: 0);
}
