/*
 * Shows a rewarded advert and credits what it promised. ShowRewardedZervaAd hands the advert
 * service a callback; Ended then sorts the result and runs the reward for an advert that was
 * neither skipped nor failed.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>
/// The order counts: the shop passes these on to SponsorBoards.Board as 0 and 1.
/// </summary>
public enum AdvertReward
{
    Token,
    Money,
}

/// <summary>Shows an advert, and pays for one that was watched to its end.</summary>
sealed class Ads(ManagerControl hub, IAdverts adverts)
{
    const string Placement = "rewardedVideo";

    readonly TokenTrade trade = new(hub.sqLite);

    ILog Log => hub.App.Log;

    /// <summary>Shows an advert for that reward, if one is ready.</summary>
    public void ShowRewardedZervaAd(AdvertReward tipo)
    {
        // The reward is chosen here but runs later, from Ended.
        if (adverts.IsReady(Placement))
            adverts.Show(Placement, result => Ended(result, tipo == AdvertReward.Token ? HandleObtenerToken : HandleObtenerDinero));
        else
            Log.Write("AD NOT READY?");
    }

    void Ended(AdvertResult result, Action reward)
    {
        switch (result)
        {
            case AdvertResult.Failed:
                Log.Write($"Error en {nameof(ShowRewardedZervaAd)}: The ad failed to be shown.");
                new Popup(T("txtFaultTitle"), Blocks.Paragraph(T("txtAdvertFailed"))).Named("ErrorVideo").Deciding(T("txtClose")).Open();
                break;
            case AdvertResult.Skipped:
                Log.Write("The ad was skipped before reaching the end.");
                break;
            // Whatever is neither Failed nor Skipped is paid, so a new kind of result would earn
            // the reward unless it gets a case of its own.
            default:
                Log.Write("The ad was successfully shown.");
                reward();
                // Comes after the reward, so that the top bar shows the new balance.
                hub.ActualizarBarraSuperior();
                break;
        }
    }

    void HandleObtenerToken()
    {
        trade.GrantTokens(TokenTrade.AdvertTokens);
        Notices.Good($"{T("txtTokens")} {Signed(TokenTrade.AdvertTokens)}");
    }

    void HandleObtenerDinero()
    {
        // Money can be refused, unlike tokens, and a refusal is told as full cash.
        if (trade.GrantMoney(TokenTrade.AdvertMoney) == TradeResult.Done)
            Notices.Good($"{T("txtCash")} +{Salaries.FormatDinero(TokenTrade.AdvertMoney)}");
        else
            Notices.Bad(T("txtCashIsFull"));
    }
}
