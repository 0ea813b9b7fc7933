/*
 * Runs the showroom screen: a 3D view drawn anew each frame, with a panel that follows the
 * camera's target. A tap, a panel button, Back or Reset changes the target in Camera, and
 * ShowPanel must then be called to rebuild the panel from Camera.nextPos. Update glides the camera
 * and turns the mannequin towards wantedTurn. The livery is shared by the hall, the designer and
 * the sponsor panel, so all show the same colours and brands.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Scenery;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>The club's car, bike, mannequin and props, with one panel for whatever the camera is bound for.</summary>
public sealed class ShowroomScene : ShowcaseScreen
{
    const float TurnRate = 5;

    static readonly Tint Plaster = 0xB4B7BE;

    readonly View3D view = new();
    readonly Livery livery;
    readonly Hall hall;
    readonly Stack panel = new Stack().Pinned(Align.Start, Align.Start);
    readonly string clubName;
    /// <summary>
    /// Radians about the upright axis. Only Update changes turn; the rest of the code sets
    /// wantedTurn and lets it catch up.
    /// </summary>
    float turn, wantedTurn;

    public ShowroomScene() : base(T("txtShowroom"))
    {
        var store = App.Store;
        var club = store.GetClubData(store.Db, store.PlayerTeamCode(store.Db));
        var sponsors = store.CargarPatrocinadoresContratados(store.Db).ConvertAll(signed => SponsorTerms.OfSigned(signed).Brand);
        clubName = App.Kept<TempUserData>()?.teamName ?? "";
        livery = new(Kit.Of(club), clubName, sponsors);
        hall = new(livery);
        Designer = new(livery, store.IsWomensWorld(store.Db));
        Tools.Fill(new Button(T("txtShowroomOverview"), Reset, ButtonKind.OnInk, "arrow-back-up").Named("Reset"));
        Panels.Fill(new Floor(Tap), panel);
        App.View = view;
        // Reset comes first, so that the camera has its target and the panel its content; an
        // update of 0 seconds then fills the view before the first frame.
        Reset();
        Update(0);
        EveryFrame(Update);
    }

    public CamPositionController Camera { get; } = new();

    public KitDesigner Designer { get; }

    protected override void Back()
    {
        App.Log.Write(Camera.lastLevel.ToString());
        // From the main level Back leaves the screen; from a deeper one it only takes the camera
        // back.
        if (Camera.lastLevel == whereFrom.main)
        {
            base.Back();
            return;
        }
        Camera.Back();
        ShowPanel();
    }

    void Reset()
    {
        Camera.ResetCameraMode();
        ShowPanel();
    }

    void Go(whereTo place)
    {
        Camera.nextPos = place;
        ShowPanel();
    }

    void Tap(SKPoint point)
    {
        // The point is passed on as a share of the screen, 0 to 1 each way. A tap on nothing, or
        // on the place already aimed at, leaves the panel as it is.
        if (Camera.ObjectAt(new(point.X / Bounds.Width, point.Y / Bounds.Height), view.Aspect) is { } place && place != Camera.nextPos)
            Go(place);
    }

    void ShowPanel()
    {
        var anchor = Anchor.Of(Camera.nextPos);
        // Every rebuild drops a turn made by hand: gloves are shown from 60 degrees, the rest from
        // the front.
        wantedTurn = anchor.Place == whereTo.guantes ? MathF.PI / 3 : 0;
        // The first match wins: the bike's maker, a garment's switches, a part's sponsor, or else
        // buttons for the places under this one.
        var content = anchor switch
        {
            { Place: whereTo.bikeG } => BikeMaker(),
            { Parent: whereTo.manG } => Toggles(anchor.Place),
            { Parent: whereTo.carG or whereTo.propG } => Sticker(livery.SponsorOn(anchor.Place)),
            _ => new Column(8, Anchor.All.Where(entry => entry.Parent == anchor.Place)
                .Select(entry => new Button(T(entry.Title), () => Go(entry.Place)).Onward("chevron-right").Named($"{entry.Place}"))),
        };
        var heading = new Label(anchor.Parent is null ? clubName : T(anchor.Title), Styles.ListHeading).Squeezed().Named("Heading");
        panel.Fill(new Card(12, heading, content).Wide(anchor.Parent == whereTo.manG ? 300 : 250).Named("Panel").FadeIn());
    }

    /// <summary>
    /// The pattern fails on null as well as on a Seleccionado of 0, and both lead to the text.
    /// </summary>
    Widget BikeMaker() => App.Store.CargarPatrocinadoresMaterialContratados(App.Store.Db) is { Seleccionado: > 0 } maker
        ? new BrandLogo(MaterialDeal.BrandOf(maker))
        : Blocks.Paragraph(T("txtLacksBikeSponsor"));

    static Widget Sticker(Brand? sponsor) => sponsor is null ? Blocks.Paragraph(T("txtShowroomNoSponsor")) : new BrandLogo(sponsor);

    Column Toggles(whereTo garment) => new(6,
    [
        .. KitDesigner.Areas.Where(area => area.Garment == garment).Select(area => new Row(8,
            Designer.SponsorOf(area) is { } sponsor ? BrandLogo.Mark(sponsor, 22) : null,
            new Label(TitleOf(area)).Squeezed().Grow(),
            new Toggle(Designer.Shows(area), isOn => Switch(area, isOn)).Named(area.Name)).High(28)),
        new Spacer(2),
        new Button(T("txtTurnMannequin"), () => wantedTurn += MathF.PI / 2).Named("Turn"),
    ]);

    /// <summary>
    /// The count includes the area itself, so the slot is added only where another area shares its
    /// region.
    /// </summary>
    static string TitleOf(SponsorArea area) =>
        KitDesigner.Areas.Count(other => other.Region == area.Region) > 1 ? $"{T(area.Title)} {area.Slot}" : T(area.Title);

    /// <summary>The mannequin turns what was switched towards the camera; a side not fully, or the arm would hide it.</summary>
    void Switch(SponsorArea area, bool isOn)
    {
        Designer.Switch(area, isOn);
        // The first patch alone decides: well past Cloth.Left turns the back to the camera, within
        // 0.1 of it gives 60 degrees, anything less the front. Switching off turns the figure too.
        var around = area.Patches[0].Around;
        wantedTurn = around > Cloth.Left + 0.1f ? MathF.PI : around > Cloth.Left - 0.1f ? MathF.PI / 3 : 0;
    }

    void Update(float seconds)
    {
        Camera.Glide(seconds);
        // The remainder takes the shorter way round: with 270 degrees to go it turns back by 90. A
        // frame of 0.02 seconds covers a tenth of the rest, and the cap at 1 stops a long frame
        // from overshooting.
        turn += MathF.IEEERemainder(wantedTurn - turn, MathF.Tau) * MathF.Min(1, TurnRate * seconds);
        view.Clear();
        view.Camera = Camera.cam;
        hall.Show(view);
        // The turn is multiplied in first, so the figure spins on its own axis and not around the
        // hall.
        Designer.Figure.Show(view, Matrix4x4.CreateRotationY(turn) * Exhibit.Man.Place, Plaster);
    }

    /// <summary>Lies under the panel and takes the clicks that are meant for the scene.</summary>
    sealed class Floor(Action<SKPoint> tapped) : Widget
    {
        public override bool IsInteractive => true;

        public override bool IsTabStop => false;

        public override Cursor Cursor => Cursor.Arrow;

        protected override void OnPointerDown(SKPoint point) => tapped(point);
    }
}
