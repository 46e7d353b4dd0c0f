/*
 * Holds the gift tables that the daily login reads by a day index from 0: seven newcomer days and
 * a monthly round of 28. The two checks mark the big days, which in the monthly table are the last
 * of each week: 6, 13, 20 and 27.
 */
using Veyldrift.Data;
using static Veyldrift.Data.RewardDef;

namespace Veyldrift.Monetization;

/// <summary>The gifts for coming back.</summary>
internal static class LoginCalendars
{
    private const int DaysPerWeek = 7;

    public static readonly RewardDef[] Newcomer =
        [Gold(500), Gems(50), Chest("wood"), Gear(Rarity.Epic), Shards(80), Chest("iron"), UnlockClass("ranger")];

    /// <summary>
    /// The profile saves only an index, so moving an entry changes what players receive next.
    /// </summary>
    public static readonly RewardDef[] Monthly =
    [
        Gold( 300), Shards( 30), Gems(10), Gold( 500), Chest("wood"), Shards( 50), Gems(50),
        Gold( 600), Shards( 40), Gems(15), Gold( 800), Chest("wood"), Shards( 60), Chest("iron"),
        Gold( 900), Shards( 50), Gems(20), Gold(1000), Chest("iron"), Shards( 80), Gems(80),
        Gold(1200), Shards( 60), Gems(25), Gold(1500), Chest("iron"), Shards(100), Chest("gold"),
    ];

    /// <param name="index">The first day is 0.</param>
    public static bool IsNewcomerBig(int index) => index is 3 or 6;

    /// <inheritdoc cref="IsNewcomerBig"/>
    public static bool IsMonthlyBig(int index) => (index + 1) % DaysPerWeek == 0;
}
