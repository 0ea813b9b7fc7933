/*
 * Shows which sponsor fills each of the club's slots, previews the kit with the signed brands on
 * it and details one contract. Each Refresh reads the signed contracts again and rebuilds all
 * three parts. Slots records a line in taken for each signed contract, and CargarPanelIzquierda
 * then uses taken to highlight the chosen line while it refills the contract card. Pressing an
 * empty slot leads to the offers for it instead.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The five sponsors' slots, the kit that carries their logos, and the terms of one contract.</summary>
public sealed class Sponsors(ManagerControl hub) : HubScreen(hub)
{
    /// <summary>
    /// Signed lines by slot number; empty slots have no entry, so the highlight passes them over.
    /// </summary>
    readonly Dictionary<int, Pressable> taken = [];
    Card contract = new();
    /// <summary>
    /// Outlasts a refresh, so the same contract stays on show. The starting value 0 matches no
    /// slot, as these count from 1, and the first signed contract is shown instead.
    /// </summary>
    int shownSlot;

    public override void Refresh() => CargarPatrocinadores();

    void CargarPatrocinadores()
    {
        var signed = Store.CargarPatrocinadoresContratados(Db).ConvertAll(SponsorTerms.OfSigned);
        var mannequin = new Maniqui(Hub.Kit).Pad(12).On(Colours.Sky, 6);
        mannequin.UpdateManiqui(signed.Select(terms => terms.Brand));
        // Must come before Slots adds the new lines; otherwise a slot that has since become empty
        // would keep its old one.
        taken.Clear();
        contract = new Card(8, NoSponsor()).Named("Contract").Wide(372);
        Fill(new Row(16, contract, new Card(0, mannequin.Grow()).Grow(), Slots(signed).Wide(420)).Grow());
        // With no contract signed, the card keeps the NoSponsor text it was built with.
        if (signed.Count > 0)
            CargarPanelIzquierda(signed.Find(terms => terms.Slot == shownSlot) ?? signed[0]);
    }

    void CargarPanelIzquierda(SponsorTerms terms)
    {
        shownSlot = terms.Slot;
        foreach (var (slot, line) in taken)
            line.IsSelected = slot == shownSlot;
        contract.Fill(SponsorBlocks.Terms(terms).Grow(), new Hairline(), Blocks.Paragraph(T("txtSponsorBonusNote")));
    }

    static Column NoSponsor() => new Column(12,
        new Hoarding(null).Grow(),
        new Label(T("txtNoSponsorYet"), Styles.Screen.Sized(24)).Squeezed(),
        Blocks.Paragraph(T("txtNoSponsorYetText")),
        Blocks.Paragraph(T("txtSponsorOfferNote")),
        Blocks.Paragraph(T("txtSponsorBonusNote"))).Grow();

    Card Slots(List<SponsorTerms> signed)
    {
        var slots = Enumerable.Range(1, ClubSurvey.SponsorSlots).ToList();
        var total = signed.Sum(terms => terms.Daily);
        // Find returns 0 when no slot is empty, and then no line gets the leading button. With
        // slots 1 and 3 signed it returns 2.
        var firstEmpty = slots.Find(slot => !signed.Exists(terms => terms.Slot == slot));
        Widget Line(int slot) =>
            signed.Find(terms => terms.Slot == slot) is { } terms ? (taken[slot] = Taken(terms)) : Empty(slot, slot == firstEmpty);

        return new Card(8,
            Blocks.Ruled(slots.Select(slot => Line(slot).Pad(8, 0).Grow().Named($"Slot{slot}"))).Grow(),
            new Hairline(),
            new Row(8,
                new Label(T("txtAllSponsorsADay"), Styles.Strong).Squeezed().Grow(),
                new Label(SponsorBlocks.Income(total), Styles.Screen, Values.ColourOf(total))).Pad(8, 0).High(44).Named("Total"))
            .Pad(8);
    }

    Pressable Taken(SponsorTerms terms)
    {
        // Days left are divided by the full term as floats: 30 of 120 days fill a quarter of the
        // bar, where whole numbers would give 0.
        var left = terms.Sponsor.DiaFinContrato;
        var length = terms.Sponsor.TiempoContrato;
        return new(() => CargarPanelIzquierda(terms),
            BrandLogo.Mark(terms.Brand, 56),
            new Column(2,
                new Row(8,
                    new Label(terms.Sponsor.Nombre, Styles.ListHeading).Squeezed().Grow(),
                    new Label(SponsorBlocks.Income(terms.Daily), Styles.Heading, Colours.Green)),
                new Row(8,
                    new Label(SponsorBlocks.SlotName(terms.Slot), Styles.Small, Colours.Ink2).Squeezed().Grow(),
                    new Label(SeasonEnd.DaysToGo(left), Styles.Small, Colours.Ink2)),
                new Spacer(2),
                new Bar((float)left / length, height: 5)).Grow().AlignY(Align.Centre))
        { Gap = 12, Radius = 6 };
    }

    Pressable Empty(int slot, bool isNext)
    {
        var offers = new Button(T("txtSeeOffers"), () => OpenSponsorSelection(slot)).Leading(isNext);
        return new(() => OpenSponsorSelection(slot),
            new Stack(new Icon("plus", 24, Colours.Ink3).Pinned(Align.Centre, Align.Centre)).Sized(56, 56).On(Colours.Well, 11),
            new Column(2,
                new Label(SponsorBlocks.SlotName(slot), Styles.ListHeading).Squeezed(),
                new Label(T("txtSlotFree"), Styles.Small, Colours.Ink2)).Grow().AlignY(Align.Centre),
            offers.Named("Offers"))
        { Gap = 12, Radius = 6 };
    }

    void OpenSponsorSelection(int slot)
    {
        // Remembered before leaving, so that the next refresh shows this slot's terms if a
        // contract was signed meanwhile.
        shownSlot = slot;
        Hub.Open(Window.SponsorOffers, new SponsorOffers(Hub, slot));
    }
}
