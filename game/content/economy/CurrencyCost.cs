/*
 * Pairs a currency with an amount to form a price, with shortcuts for gold and gems.
 */
namespace Veyldrift.Data;

/// <summary>A price.</summary>
public readonly record struct CurrencyCost(CurrencyType Currency, int Amount)
{
    /// <summary>
    /// Zero and negative amounts both count as free, and so does a default value, which is 0 gold.
    /// </summary>
    public bool IsFree => Amount < 1;

    public static CurrencyCost Gold(int amount) => new(CurrencyType.Gold, amount);
    public static CurrencyCost Gems(int amount) => new(CurrencyType.Gems, amount);
}
