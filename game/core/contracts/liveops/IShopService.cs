using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Sells skins, pets, classes and run keys for gold or gems.</summary>
public interface IShopService
{
    /// <summary>A purchase is complete; the argument is the item's id, or its kind if it has none.</summary>
    event Action<string>? Purchased;

    /// <param name="cost">The price that the player was shown.</param>
    /// <returns>Whether the purchase happened.</returns>
    bool BuyWithCurrency(CurrencyCost cost, string? itemKind, string? itemId);
}
