/*
 * Finds the state of a save slot and draws it as a broken career, one to continue, an invitation
 * or a plain free slot. SaveSlot joins the catalogue entry with the fault of its file, and
 * SlotCard picks its form from these and from whether the page suggests the slot. Beginning,
 * continuing and deleting are all passed to the GameSelection screen with the entry's code.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>A slot of the catalogue, and what is wrong with its file, if anything.</summary>
sealed record SaveSlot(GameDataItem Entry, StorageException? Fault)
{
    public bool IsFree => Entry.Used == 0;
    /// <summary>
    /// A free slot has no fault either, so a missing fault alone does not make a slot playable.
    /// </summary>
    public bool IsPlayable => !IsFree && Fault is null;

    /// <summary>
    /// The file is examined only if the catalogue marks the slot as used; a free slot gets a null
    /// fault without a look.
    /// </summary>
    public static SaveSlot Read(SQLiteControl store, GameDataItem entry) =>
        new(entry, entry.Used == 0 ? null : store.FaultOfCareer(entry.Code));
}

/// <summary>One save slot beside its kilometre stone: free, a career to continue, or one that can't be opened.</summary>
sealed class SlotCard : Row
{
    public const float StoneWidth = 28;

    readonly GameDataItem entry;
    readonly GameSelection screen;

    /// <param name="isSuggested">The slot that the player most likely came for: it has the yellow button, and Enter.</param>
    public SlotCard(SaveSlot slot, bool isSuggested, GameSelection screen) : base(12)
    {
        // The methods that build the cards read this field, so it is set before any of them is
        // called.
        entry = slot.Entry;
        this.screen = screen;
        Name = $"Game{N(slot.Entry.Code)}";
        MaxHeight = 80;
        // The first match wins, and red is left for a used slot with a fault. TitlePage suggests
        // only playable or free slots, so yellow does not cover up a red one.
        var cap = isSuggested ? Colours.Yellow : slot.IsFree ? Colours.LineStrong : slot.IsPlayable ? Colours.Ink : Colours.Red;
        // The fault is tested first, so a broken career gets no card that continues it. A used
        // slot without a fault becomes a career whether suggested or not; for a free one, the
        // suggestion decides between the invitation and the plain card.
        Widget card = slot.Fault is { } fault ? Broken(fault) : !slot.IsFree ? Career(isSuggested) : isSuggested ? Invitation() : Free();
        Fill(new Stone(N(entry.Code), cap, StoneWidth), card.Grow().AlignY(Align.Stretch));
        Grow = 1;
    }

    static Card Sheet(params IEnumerable<Widget?> parts) => new Card(0, new Row(12, parts).Grow()).Pad(12, 0);

    static Column Lines(params IEnumerable<Widget?> lines) => new Column(1, lines).Grow();

    /// <summary>
    /// This button takes Enter, so only the suggested card may have one. Career and Invitation call
    /// it just for that card, and the page suggests one slot at most.
    /// </summary>
    static Button Leading(string name, string text, Action pressed) =>
        new Button(text, pressed, ButtonKind.Primary).Named(name).OnKey(Key.Enter).Pad(14, 0).With(button => button.MaxWidth = 150);

    /// <summary>
    /// A press on the card itself runs the same Continue as its button, which is large and labelled
    /// only on the suggested card.
    /// </summary>
    Pressable Career(bool isSuggested)
    {
        var resume = isSuggested
            ? Leading("Continue", T("txtContinue"), Continue)
            : new Button("", Continue, icon: "player-play").Named("Continue").Tip(T("txtContinue"));
        return new Pressable(Continue, Summary().Grow(), new Row(4, DeleteButton(), resume))
        { Name = "Career", Gap = 12, HoverGround = Colours.White }.Pad(12, 0).On(Colours.Card, 8).Edged(Colours.Line);
    }

    /// <summary>
    /// Builds new widgets from the catalogue entry at each call, without opening the career, so the
    /// card and the popup that asks about deletion each get their own.
    /// </summary>
    Row Summary()
    {
        var kit = Kit.FromStored(entry.MaillotType, entry.MaillotC1, entry.MaillotC2, entry.CulotteType, entry.CulotteC1, entry.CulotteC2);
        return new(12, new JerseyBadge(kit, 48), Lines(
            new Row(8, new Label(entry.TeamName, Styles.ListHeading).Squeezed(), Signs.Flag(entry.Country)),
            new Label($"{T("txtSeason")}: {N(entry.Season)}, {T("txtDia")}: {N(entry.Day)}", Styles.Body, Colours.Ink2),
            new Label(entry.LastSave, Styles.Small, Colours.Ink3)));
    }

    /// <summary>
    /// The team name comes from the catalogue, which is still readable when the career is not.
    /// Deleting is the only action offered.
    /// </summary>
    Card Broken(StorageException fault) => Sheet(
        new Icon("alert-triangle", 48, Colours.Red).Pad(10),
        Lines(new Label(entry.TeamName, Styles.Heading), new Label(Explain(fault), Styles.Small, Colours.Red).Wrapped(2)),
        DeleteButton()).On(Colours.Miss, 8);

    Card Invitation() => Sheet(
        new JerseyBadge(Kit.Neutral, 48),
        Lines(
            new Label(T("txtFirstCareer"), Styles.ListHeading).Squeezed(),
            new Label(T("txtFirstCareerHint"), Styles.Small, Colours.Ink2).Wrapped(2)),
        Leading("NewGame", T("txtNewCareer"), Begin));

    Pressable Free() =>
        new Pressable(Begin, new Icon("plus", 48, Colours.Ink3).Pad(14), new Label(T("txtNewCareer"), Styles.Button, Colours.Ink3))
        { Name = "NewGame", Gap = 12, Radius = 8, HoverGround = Colours.Card }.Pad(12, 0).Edged(Colours.Line, 1.5f);

    Button DeleteButton() =>
        new Button("", OpenDeleteConfirmation, ButtonKind.Quiet, "trash").Small().Named("Delete").Tip(T("txtDeleteCareer"));

    void Begin() => screen.NewGame(entry.Code);

    void Continue() => screen.StartMyGame(entry.Code);

    // With the day it has reached, since two careers can be with the same club.
    void OpenDeleteConfirmation() => new Popup(T("txtDeleteCareer"),
            Summary().Pad(12).On(Colours.Paper, 6),
            Blocks.Paragraph(T("txtDeleteCareerAsk", entry.TeamName)))
        .Safe(T("txtCancel")).Deciding(T("txtDelete"), () => screen.BorrarPartida(entry.Code), cannotBeUndone: true).Open();
}
