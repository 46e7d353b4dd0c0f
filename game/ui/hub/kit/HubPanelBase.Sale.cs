using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The shop's looks can be bought wherever they are shown.
public abstract partial class HubPanelBase
{
    /// <summary>Asks before the purse is opened; what cannot be paid is refused at once.</summary>
    /// <param name="look">A skin or a pet.</param>
    /// <param name="price">As the player sees it.</param>
    /// <param name="at">The control that is shaken when nothing comes of it.</param>
    /// <param name="onBought">Celebrates.</param>
    protected void OfferLook(Def look, CurrencyCost price, UIRect at, Action onBought)
    {
        if (CoreRefs.Shop is not { } shop)
        {
            HubUI.Error(Loc.T("ui.hub.shop.unavailable"));
            return;
        }

        if (!Profile.CanAfford(CurrencyIds.Of(price.Currency), price.Amount))
        {
            Deny(at, Loc.T(price.Currency == CurrencyType.Gems ? "ui.hub.not_enough_gems" : "ui.hub.not_enough_gold"));
            return;
        }

        string body = Loc.T("ui.hub.shop.confirm_body", CoreText.Name(look), Loc.Num(price.Amount), HubUI.CurrencyName(price.Currency));
        Confirm(Loc.T("ui.hub.shop.confirm_title"), body, Loc.T("ui.hub.shop.buy"), () =>
        {
            if (shop.BuyWithCurrency(price, look is PetDef ? "pet" : "skin", look.Id))
                onBought();
            else
                Deny(at);
            MarkDirty();
        });
    }
}
