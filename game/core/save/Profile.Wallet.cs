/*
 * Balances live in the profile record by currency id, and a missing id counts as 0. Gains and
 * spending both end in Change, which stores the balance, marks the profile dirty and then
 * publishes the event.
 */
using Veyldrift.Data;

namespace Veyldrift.Save;

public static partial class Profile
{
    public static long Get(string currency) => Data.Currencies.GetValueOrDefault(currency);

    public static long Get(CurrencyType currency) => Get(CurrencyIds.Of(currency));

    public static bool CanAfford(string currency, long amount) => Get(currency) >= amount;

    /// <summary>A negative amount takes away, down to 0 at most.</summary>
    public static void Add(string currency, long amount, string reason)
    {
        // Only gains count as earned, so undoing a floor's sales lowers the balance but not this
        // total.
        if (amount > 0)
            Data.AddCounter("earned." + currency, amount);
        if (amount != 0)
            Change(currency, amount, reason);
    }

    public static void Add(CurrencyType currency, long amount, string reason) => Add(CurrencyIds.Of(currency), amount, reason);

    public static bool TrySpend(string currency, long amount, string reason)
    {
        // Without this, a negative price would be negated below and raise the balance.
        if (amount <= 0)
            return true;
        if (!CanAfford(currency, amount))
            return false;

        Data.AddCounter("spent." + currency, amount);
        Change(currency, -amount, reason);
        return true;
    }

    public static bool TrySpend(CurrencyType currency, long amount, string reason) => TrySpend(CurrencyIds.Of(currency), amount, reason);

    private static void Change(string currency, long delta, string reason)
    {
        // Holding 30 with a delta of -50 leaves 0, while the event still carries -50.
        long balance = Data.Currencies[currency] = Math.Max(0, Get(currency) + delta);
        MarkDirty();
        EventBus.Publish(new CurrencyChangedEvent(currency, balance, delta, reason));
    }
}
