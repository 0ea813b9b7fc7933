/*
 * Keeps a slider and its printed number in step, by sending both the player's moves and values set
 * by code through Value.
 */
namespace Musette.Game.Editor;

/// <summary>A slider with its number at the right, on one line.</summary>
sealed class NumberSlider : Row
{
    readonly Slider slider;
    readonly Label number = new Label("", Styles.Number.Sized(19)).Right().Wide(32);

    public NumberSlider(string name, (int Lowest, int Highest) bounds, int value, Action<int> changed) : base(4)
    {
        // Value is assigned first, so the callback finds the new number already shown.
        slider = new(bounds.Lowest, bounds.Highest, value, next => changed(Value = next)) { Name = name };
        Value = value;
        Grow = 1;
        Fill(slider.Grow(), number);
    }

    public int Value
    {
        get => slider.Value;
        set
        {
            slider.Value = value;
            number.Text = N(value);
        }
    }
}
