/*
 * Sells skins, pets, classes and run keys for gold or gems. BuyWithCurrency chooses by kind, and
 * the checks come before any money is spent. A sale ends in Bought, which saves and announces it;
 * a refusal ends in Fail, which shows the reason and returns false. Looks and classes are handed
 * over through RewardGranter, except that a registered progression service unlocks classes itself.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>The rules of a purchase. The panels only show prices and results.</summary>
public sealed class ShopService : IShopService
{
    private const string Reason = "store";
    private const string NotForSale = "msg.monetization.not_for_sale";
    private const string AlreadyOwned = "msg.monetization.already_owned";

    public event Action<string>? Purchased;

    public bool BuyWithCurrency(CurrencyCost cost, string? itemKind, string? itemId)
    {
        if (!Profile.IsLoaded || string.IsNullOrEmpty(itemKind))
            return Fail(NotForSale);

        switch (itemKind)
        {
            case "skin":
                // An unknown id gives a null cost, which BuyLook refuses as not for sale.
                return BuyLook(ContentDB.Skins.TryGet(itemId, out var skin) ? skin.Cost : null, RewardDef.Skin, Profile.Data.OwnedSkins);
            case "pet":
                return BuyLook(ContentDB.Pets.TryGet(itemId, out var pet) ? pet.Cost : null, RewardDef.Pet, Profile.Data.OwnedPets);
            case "class":
                return BuyClass(cost, itemId);
            case "key":
                return BuyKey(cost);
            default:
                Log.Warning($"[Monetization] BuyWithCurrency: kind '{itemKind}' is not sold.");
                return Fail(NotForSale);
        }

        bool BuyLook(CurrencyCost? ownCost, Func<string, RewardDef> reward, List<string> owned)
        {
            if (ownCost is null || itemId is null)
                return Fail(NotForSale);
            if (owned.Contains(itemId))
                return Fail(AlreadyOwned);
            // The price is settled after the ownership check, so an owned item is reported as
            // owned even if it has no valid price.
            if (PriceOf(ownCost.Value, cost) is not { } price)
                return Fail(NotForSale);
            if (!Spend(price, itemKind))
                return false;

            RewardGranter.Grant(reward(itemId), Reason);
            // Grant logs exceptions instead of passing them on, so the owned list is what proves
            // the delivery. Without the item there, the same amount is paid back and no purchase
            // is announced.
            if (owned.Contains(itemId))
                return Bought(itemKind, itemId);

            // Nobody pays for what did not arrive.
            Profile.Add(price.Currency, price.Amount, "store.refund");
            return Fail(NotForSale);
        }
    }

    private static bool Fail(string messageKey)
    {
        Mz.Toast(Loc.T(messageKey), "ui.icon_lock");
        Cue.UiSound("sfx.ui_error");
        return false;
    }

    private static bool FailFor(CurrencyType currency) =>
        Fail(currency == CurrencyType.Gems ? "msg.monetization.not_enough_gems" : "msg.monetization.not_enough_gold");

    private static bool IsPrice(CurrencyCost cost) => !cost.IsFree && cost.Currency is (CurrencyType.Gold or CurrencyType.Gems);

    /// <summary>The item's own price comes before the one that was asked; none means that it has neither.</summary>
    private static CurrencyCost? PriceOf(CurrencyCost own, CurrencyCost asked)
    {
        // With an own price of 500 gold and 300 asked, 500 is charged and the mismatch logged. A
        // free item takes the asked price, so for it the two cannot differ.
        var price = own.IsFree ? asked : own;
        if (!IsPrice(price))
            return null;

        if (price != asked)
        {
            Log.Warning($"[Monetization] Price mismatch (asked {asked.Amount} {asked.Currency}, def {own.Amount} {own.Currency}); using the def.");
        }

        return price;
    }

    /// <summary>
    /// FailFor runs only when the spending fails; it names the missing currency and returns false.
    /// </summary>
    private static bool Spend(CurrencyCost price, string kind) =>
        Profile.TrySpend(price.Currency, price.Amount, $"{Reason}.{kind}") || FailFor(price.Currency);

    private bool BuyClass(CurrencyCost cost, string? classId)
    {
        if (!ContentDB.Classes.Has(classId))
            return Fail(NotForSale);
        if (RewardGranter.IsClassUnlocked(classId))
            return Fail(AlreadyOwned);

        if (GameServices.Get<IProgressionService>() is { } progression)
        {
            // It knows the class's price, whatever was asked here.
            return progression.TryUnlockClass(classId, cost.Currency == CurrencyType.Gems) ? Bought("class", classId) : FailFor(cost.Currency);
        }

        if (!IsPrice(cost))
            return Fail(NotForSale);
        if (!Spend(cost, "class"))
            return false;

        // Reached only without a progression service, so UnlockClass writes to the profile and
        // publishes the event itself.
        RewardGranter.UnlockClass(classId, Reason);
        return Bought("class", classId);
    }

    private bool BuyKey(CurrencyCost cost)
    {
        // The key goes to the host's run, so there must be one under way, and only gold is taken.
        if (GameServices.Get<IRunService>() is not { InRun: true, HostRun: { } run } || cost.IsFree || cost.Currency != CurrencyType.Gold)
            return Fail(NotForSale);
        if (!Spend(cost, "key"))
            return false;

        run.Keys++;
        return Bought("key", null);
    }

    private bool Bought(string kind, string? id)
    {
        // The profile is saved before the tracker and the listeners of Purchased hear of the sale.
        Profile.SaveNow();
        Cue.UiSound("sfx.ui_purchase");
        ProgressTracker.Instance?.EmitStorePurchase(kind, id);
        // A key has no id, so listeners receive its kind, "key", instead.
        Mz.Invoke(Purchased, id ?? kind, "Shop.Purchased");
        return true;
    }
}
