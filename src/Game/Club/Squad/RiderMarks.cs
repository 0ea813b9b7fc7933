namespace Musette.Game.Club;

/// <summary>Where a rider is and what he works on, each as an icon with its words.</summary>
public static class RiderMarks
{
    /// <summary>Whether the manager of a club may see a rider's abilities.</summary>
    public static bool IsKnownTo(this RiderItem rider, int teamCode) =>
        rider.TeamCode == teamCode || ScoutingMark.IsKnown(rider.Scouted);

    /// <summary>For a row: the words are in the tooltips.</summary>
    public static Row Icons(RiderItem rider, bool isOwn) =>
        new(4, Of(rider, isOwn).Select(mark => new Icon(mark.Icon, 18, Colours.Ink2).Named(mark.Name).Tip(mark.Text)));

    /// <summary>For a card. Only one's own riders are called available: of a rival it would sound like "for sale".</summary>
    public static Row Spelled(RiderItem rider, bool isOwn) => new(12,
        (isOwn ? Of(rider, isOwn).DefaultIfEmpty(new("Free", "check", T("txtAvailable"))) : Of(rider, isOwn))
            .Select(mark => new Row(4, new Icon(mark.Icon, 16, Colours.Ink2), new Label(mark.Text, Styles.Small, Colours.Ink2))));

    static IEnumerable<Mark> Of(RiderItem rider, bool isOwn)
    {
        if (rider.Status.Status == RiderStatus.AtRace)
            yield return new("AtRace", "flag", T("txtRiderAtRace"));
        if (rider.Status.Status == RiderStatus.AtCamp)
            yield return new("AtCamp", "tent", T("txtRiderAtCamp"));
        if (isOwn && Ability.Exists(rider.Status.CurrentTraining))
            yield return new("InTraining", "barbell", T(Ability.TextKey(rider.Status.CurrentTraining)));
    }

    sealed record Mark(string Name, string Icon, string Text);
}
