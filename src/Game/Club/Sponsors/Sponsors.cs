using Musette.Game.Avatars;

namespace Musette.Game.Club;

/// <summary>The five sponsors' slots, the kit that carries their logos, and the terms of one contract.</summary>
public sealed class Sponsors(ManagerControl hub) : HubScreen(hub)
{
    int shownSlot;

    public override void Refresh() => CargarPatrocinadores();

    void CargarPatrocinadores()
    {
        var signed = Store.CargarPatrocinadoresContratados(Db).ConvertAll(SponsorTerms.OfSigned);
        var shown = signed.Find(terms => terms.Slot == shownSlot) ?? signed.FirstOrDefault();
        var mannequin = new Maniqui(Hub.Kit).Pad(12).On(Colours.Sky, 6);
        mannequin.UpdateManiqui(signed.Select(terms => terms.Brand));
        Fill(new Row(16,
            CargarPanelIzquierda(shown).Named("Contract").Wide(372),
            new Card(0, mannequin.Grow()).Grow(),
            Slots(signed, shown).Wide(420)).Grow());
    }

    static Card CargarPanelIzquierda(SponsorTerms? terms) => terms is not null
        ? new(8, SponsorBlocks.Terms(terms).Grow(), new Hairline(), Blocks.Paragraph(T("txtSponsorBonusNote")))
        : new(12,
            new Hoarding(null).High(200),
            new Label(T("txtNoSponsorYet"), Styles.Screen.Sized(24)).Squeezed(),
            Blocks.Paragraph(T("txtNoSponsorYetText")),
            Blocks.Paragraph(T("txtSponsorOfferNote")),
            Blocks.Paragraph(T("txtSponsorBonusNote")));

    Card Slots(List<SponsorTerms> signed, SponsorTerms? shown)
    {
        var slots = Enumerable.Range(1, ClubSurvey.SponsorSlots).ToList();
        var firstEmpty = slots.Find(slot => !signed.Exists(terms => terms.Slot == slot));
        Widget Line(int slot) =>
            signed.Find(terms => terms.Slot == slot) is { } terms ? Taken(terms, terms == shown) : Empty(slot, slot == firstEmpty);

        return new Card(8,
            Blocks.Ruled(slots.Select(slot => Line(slot).Pad(8, 0).Grow().Named($"Slot{slot}"))).Grow(),
            new Hairline(),
            new Row(8,
                new Label(T("txtAllSponsorsADay"), Styles.Strong).Squeezed().Grow(),
                new Label(SponsorBlocks.Income(signed.Sum(terms => terms.Daily)), Styles.Screen, Colours.Green)).Pad(8, 0).High(44).Named("Total"))
            .Pad(8);
    }

    Pressable Taken(SponsorTerms terms, bool isShown)
    {
        var (left, length) = (terms.Sponsor.DiaFinContrato, terms.Sponsor.TiempoContrato);
        return new(() => Show(terms.Slot),
            BrandLogo.Mark(terms.Brand, 56),
            new Column(2,
                new Row(8,
                    new Label(terms.Sponsor.Nombre, Styles.ListHeading).Squeezed().Grow(),
                    new Label(SponsorBlocks.Income(terms.Daily), Styles.Heading, Colours.Green)),
                new Row(8,
                    new Label(SponsorBlocks.SlotName(terms.Slot), Styles.Small, Colours.Ink2).Squeezed().Grow(),
                    new Label(T("txtDaysToGo", left), Styles.Small, Colours.Ink2)),
                new Spacer(2),
                new Bar((float)left / length, height: 5)).Grow().AlignY(Align.Centre))
        { IsSelected = isShown, Gap = 12, Radius = 6 };
    }

    Pressable Empty(int slot, bool isNext)
    {
        var offers = new Button(T("txtSeeOffers"), () => OpenSponsorSelection(slot), isNext ? ButtonKind.Primary : ButtonKind.Secondary);
        return new(() => OpenSponsorSelection(slot),
            new Stack(new Icon("plus", 24, Colours.Ink3).Pinned(Align.Centre, Align.Centre)).Sized(56, 56).On(Colours.Well, 11),
            new Column(2,
                new Label(SponsorBlocks.SlotName(slot), Styles.ListHeading).Squeezed(),
                new Label(T("txtSlotFree"), Styles.Small, Colours.Ink2)).Grow().AlignY(Align.Centre),
            (isNext ? offers.OnKey(Key.Enter) : offers).Named("Offers"))
        { Gap = 12, Radius = 6 };
    }

    void Show(int slot)
    {
        shownSlot = slot;
        CargarPatrocinadores();
    }

    void OpenSponsorSelection(int slot)
    {
        shownSlot = slot;
        Hub.Open(Window.SponsorOffers, new SponsorOffers(Hub, slot));
    }
}
