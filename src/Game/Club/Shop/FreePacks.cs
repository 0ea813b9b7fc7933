/*
 * Serves the shop's purchases without payment: confirming the popup calls bought, and dismissing
 * it calls failed.
 */
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>No store reaches a desktop: a pack costs a confirmation.</summary>
sealed class FreePacks : IPurchases
{
    public string PriceOf(string product) => T("txtFreeOfCharge");

    public void Buy(string product, Action bought, Action<string> failed)
    {
        // Single throws unless exactly one pack has this product name.
        var pack = TokenTrade.Packs.Single(pack => pack.Product == product);
        new Popup(T("txtTakePackAsk", pack.Tokens), Values.Fact(T("txtCost"), PriceOf(product))) { Dismissed = () => failed("cancelled") }
            .Across(360).Safe(T("txtCancel")).Deciding(T("txtTakePack"), bought).Open();
    }
}
