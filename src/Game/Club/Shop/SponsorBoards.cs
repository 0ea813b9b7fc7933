/*
 * Plays an advert as a popup that shows the club's signed sponsors for a few seconds. Show reads
 * the brands and hands them to Play, which builds the popup, opens it and then starts the progress
 * animation and the countdown. The caller learns the outcome through its callback: Finished when
 * the count runs out, Skipped from the popup's dismissal, Failed when the attempt to play does not
 * succeed. The latest popup stays in a field, so that IsReady can answer no while it is open.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>No advert network reaches a desktop: an advert is a few seconds of the club's own sponsors.</summary>
sealed class SponsorBoards(ManagerControl hub) : IAdverts
{
    const int Seconds = 5;

    Popup? showing;

    public static List<Brand> BrandsOf(ManagerControl hub) =>
        hub.sqLite.CargarPatrocinadoresContratados(hub.Db).ConvertAll(sponsor => SponsorTerms.OfSigned(sponsor).Brand);

    /// <summary>The sponsors take turns. A club without any advertises itself.</summary>
    public static Hoarding Board(ManagerControl hub, List<Brand> brands, int turn) =>
        new(brands.Count > 0 ? brands[turn % brands.Count] : new(hub.TeamCode, hub.clubItem.Name));

    public bool IsReady(string placement) => showing is not { IsOpen: true };

    public void Show(string placement, Action<AdvertResult> ended)
    {
        if (!hub.App.Log.Try(nameof(SponsorBoards), () => Play(BrandsOf(hub), ended)))
            ended(AdvertResult.Failed);
    }

    void Play(List<Brand> brands, Action<AdvertResult> ended)
    {
        var board = new Stack().High(320);
        var progress = new Bar(0);
        var countdown = new Label("", Styles.Number).Right().Wide(20).Named("Countdown");
        var popup = new Popup(T("txtAdverts"), board, new Row(12, progress.Grow(), countdown))
        { Dismissed = () => ended(AdvertResult.Skipped) };

        IEnumerable<float> Count()
        {
            for (var second = 0; second < Seconds; second++)
            {
                // Integer division spreads the brands over the seconds: three brands give the
                // turns 0, 0, 1, 1, 2. With more brands than seconds some are passed over, and
                // with none the turn stays 0.
                board.Fill(Board(hub, brands, second * brands.Count / Seconds));
                countdown.Text = N(Seconds - second);
                yield return 1;
            }
            // Skipped in the last moment, it is still closing.
            if (!popup.IsOpen)
                yield break;
            popup.Close();
            ended(AdvertResult.Finished);
        }

        showing = popup.Across(640).Named("Advert").Safe(T("txtSkipAdvert"));
        popup.Open();
        popup.Animate(Seconds, share => progress.Share = share);
        popup.Run(Count());
    }
}
