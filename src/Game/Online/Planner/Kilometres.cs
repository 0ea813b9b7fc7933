namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A whole kilometre of the stage, fixed or drawn. The rules name it in percent of the stage's length.</summary>
    delegate int Kilometre(Planning stage);

    /// <summary>The start may lie after the end. The rider then meets the stop first, and nothing ends the action.</summary>
    readonly record struct Stretch(int Start, int End)
    {
        /// <summary>An end at the line or beyond it comes back to two kilometres before it.</summary>
        public static Stretch Draw(Planning stage, Kilometre start, Kilometre end) =>
            new(start(stage), end(stage) is var last && last < stage.Length ? last : stage.Length - 2);
    }

    static Kilometre At(int percent) => stage => stage.Percent(percent);

    /// <summary>Up to a tenth earlier or later.</summary>
    static Kilometre Around(int percent) => Between(percent, percent);

    static Kilometre Between(int from, int to) => Drawn(0.9f, from, to);

    static Kilometre SoonAfter(int percent) => Drawn(1, percent, percent);

    static Kilometre UpTo(int percent) => Between(0, percent);

    /// <summary>Any whole kilometre before it, and 0 where there is none.</summary>
    static Kilometre Before(int percent) => stage => stage.Dice.Below(Math.Max(1, stage.Percent(percent)));

    static Kilometre Drawn(float share, int from, int to) =>
        stage => (int)stage.Dice.Between(share * stage.Percent(from), 1.1f * stage.Percent(to));
}
