/*
 * Lets the player change a kit and hands each new version to a callback. The pattern pages, the
 * colour picker and the copy and swap buttons build an altered copy of Kit and pass it to Wear,
 * which stores it, refreshes the widgets and then calls changed. Pressing a swatch goes to Pick
 * instead, which chooses the cloth that the colour picker dyes and reports nothing. Both end in
 * UpdateColors, which derives what is shown from Kit and currentPick.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>Three cards to design a kit on: the jersey, the shorts, and the picker for whichever of their four colours is chosen.</summary>
public sealed class KitPicker : Row
{
    readonly Action<Kit> changed;
    readonly ColourPicker picker;
    readonly Label picked = new Label("", Styles.ListHeading).Squeezed();
    /// <summary>
    /// Filled by Swatch while the constructor builds the garment cards, one entry per Cloth;
    /// UpdateColors walks it.
    /// </summary>
    readonly Dictionary<Cloth, (Pressable Button, Widget Sample)> swatches = [];
    Cloth currentPick;

    public KitPicker(Kit kit, Action<Kit> changed) : base(16)
    {
        // Set before the pagers are made, because their lambdas read this property and not the
        // parameter.
        Kit = kit;
        this.changed = changed;
        // The lambda reads currentPick when it is called, so one picker serves all four cloths.
        picker = new(kit.Jersey1, colour => Wear(Dyed(currentPick, colour)));
        Fill(
            Garment("Jersey", T("txtJersey"), Cloth.Jersey1, Cloth.Jersey2,
                Patterns(Kit.JerseyPatterns, kit.JerseyPattern,
                    page => Kit with { JerseyPattern = page }, next => new JerseyBadge(next, 168)),
                new(T("txtCopyToShorts"), CopyMaillot, icon: "copy"), SwitchMaillot),
            Garment("Shorts", T("txtShorts"), Cloth.Shorts1, Cloth.Shorts2,
                Patterns(Kit.ShortsPatterns, kit.ShortsPattern,
                    page => Kit with { ShortsPattern = page }, next => new ShortsPicture(next, 148)),
                new(T("txtCopyToJersey"), CopyCulotte, icon: "copy"), SwitchCulotte),
            new Card(12, picked, picker.Grow()).Grow());
        // Comes last, as it refreshes the picker and swatches made above. It bypasses Wear, so
        // this first choice does not reach changed.
        Pick(Cloth.Jersey1);
    }

    /// <summary>
    /// The order matters: Pick takes anything up to Jersey2 for the jersey.
    /// </summary>
    enum Cloth { Jersey1, Jersey2, Shorts1, Shorts2 }

    public Kit Kit { get; private set; }

    static string Caption(Cloth cloth) => T(cloth is Cloth.Jersey1 or Cloth.Shorts1 ? "txtBaseColour" : "txtPatternColour");

    /// <summary>
    /// Copies the two colours; the shorts keep their own pattern.
    /// </summary>
    void CopyMaillot() => Wear(Kit with { Shorts1 = Kit.Jersey1, Shorts2 = Kit.Jersey2 });

    void CopyCulotte() => Wear(Kit with { Jersey1 = Kit.Shorts1, Jersey2 = Kit.Shorts2 });

    /// <summary>
    /// Both colours are read from the old Kit before Wear replaces it, so the swap needs no
    /// temporary.
    /// </summary>
    void SwitchMaillot() => Wear(Kit with { Jersey1 = Kit.Jersey2, Jersey2 = Kit.Jersey1 });

    void SwitchCulotte() => Wear(Kit with { Shorts1 = Kit.Shorts2, Shorts2 = Kit.Shorts1 });

    Card Garment(string name, string title, Cloth ground, Cloth pattern, Pager patterns, Button copy, Action swap) => new Card(8,
        Blocks.Heading(title),
        patterns.Grow(),
        Swatch(ground),
        Swatch(pattern),
        new Hairline(),
        new Button(T("txtSwapColours"), swap, icon: "arrows-exchange") { Name = "Swap", CountsEveryClick = true }.Small(),
        copy.Small().Named("Copy")).Named(name).Grow();

    /// <summary>
    /// A page's picture is the current Kit with just that page's pattern put in, and turning to the
    /// page wears the same combination.
    /// </summary>
    Pager Patterns(int pages, int first, Func<int, Kit> patterned, Func<Kit, KitPicture> picture) =>
        new(pages, first, page => new Column(16,
            new Stack(picture(patterned(page)).Pinned(Align.Centre, Align.Centre)).High(168),
            new Row(4, Enumerable.Range(0, pages).Select(dot => Signs.Dot(dot == page ? Colours.Ink : Colours.Line)))
            { Justify = Align.Centre })
        { Justify = Align.Centre }, page => Wear(patterned(page)));

    Pressable Swatch(Cloth cloth)
    {
        var sample = new Widget { Radius = 4 }.Sized(44, 28).Edged(Colours.Ink.Faint(0.28f));
        var button = new Pressable(() => Pick(cloth), sample, new Label(Caption(cloth), Styles.Strong).Squeezed().Grow())
        { Radius = 6, Gap = 12 };
        swatches[cloth] = (button, sample);
        return button.Named(cloth.ToString()).High(44).Pad(8, 0);
    }

    void Pick(Cloth cloth)
    {
        currentPick = cloth;
        picked.Text = $"{T(cloth <= Cloth.Jersey2 ? "txtJersey" : "txtShorts")} · {Caption(cloth)}";
        UpdateColors();
    }

    /// <summary>
    /// Kit is replaced before the refresh, which reads it, and the callback comes last, when the
    /// widgets already agree with the new kit.
    /// </summary>
    void Wear(Kit kit)
    {
        Kit = kit;
        UpdateColors();
        changed(kit);
    }

    void UpdateColors()
    {
        picker.Colour = ColourOf(currentPick);
        foreach (var (cloth, (button, sample)) in swatches)
        {
            button.IsSelected = cloth == currentPick;
            sample.Ground = ColourOf(cloth);
        }
        foreach (var picture in Descendants().OfType<KitPicture>())
            picture.Kit = Kit;
    }

    SKColor ColourOf(Cloth cloth) => cloth switch
    {
        Cloth.Jersey1 => Kit.Jersey1,
        Cloth.Jersey2 => Kit.Jersey2,
        Cloth.Shorts1 => Kit.Shorts1,
        _ => Kit.Shorts2,
    };

    Kit Dyed(Cloth cloth, SKColor colour) => cloth switch
    {
        Cloth.Jersey1 => Kit with { Jersey1 = colour },
        Cloth.Jersey2 => Kit with { Jersey2 = colour },
        Cloth.Shorts1 => Kit with { Shorts1 = colour },
        _ => Kit with { Shorts2 = colour },
    };
}
