/*
 * Defines the first season, with its start, its length and 30 reward tiers, and adds it to
 * ContentDB.Seasons. Register builds the whole season in one expression, calling Tier for each
 * step; Tier works out the experience needed from the tier's number and the two constants. The
 * name is stored afterwards under the season's id.
 */
#nullable enable

using static Veyldrift.Data.RewardDef;

namespace Veyldrift.Data;

internal static class SeasonRows
{
    /// <summary>
    /// The cost of tier 1, and the base cost of each later step. Raising it by 10 raises the total
    /// for tier 30 by 300.
    /// </summary>
    private const int FirstTierXp = 120;
    /// <summary>
    /// How much more each step costs than the one before: 120 for the first, 132 for the second,
    /// 144 for the third.
    /// </summary>
    private const int ExtraXpPerTier = 12;

    public static void Register()
    {
        // The zero offset sets the start at midnight UTC, so it is the same instant whatever the
        // machine's time zone. Tier numbers are typed by hand and must run from 1 without gaps,
        // because the cost depends on the number and not on the place in the list.
        var season = ContentDB.Seasons.Add(new()
        {
            Id = "s1_embers",
            StartUtc = new DateTimeOffset(2026, 10, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(),
            DurationDays = 42,
            Tiers =
            [
                //   no  free           premium
                Tier( 1, Gold(500),     Gems(50)),
                Tier( 2, Shards(40),    Gold(1500)),
                Tier( 3, Gems(10),      Shards(150)),
                Tier( 4, Gold(800),     Skin("skin_ranger_ember_warden")),
                Tier( 5, Chest("wood"), Chest("iron")),
                Tier( 6, Shards(60),    Gems(50)),
                Tier( 7, Gold(1000),    Gold(2500)),
                Tier( 8, Gems(15),      Shards(200)),
                Tier( 9, Shards(80),    Gems(60)),
                Tier(10, Chest("iron"), Skin("skin_witch_cinder_oracle")),
                Tier(11, Gold(1200),    Gold(3000)),
                Tier(12, Shards(100),   Chest("gold")),
                Tier(13, Gems(20),      Shards(250)),
                Tier(14, Gold(1500),    Gems(60)),
                Tier(15, Chest("iron"), Pet("pet_ember_fox")),
                Tier(16, Shards(120),   Gold(3500)),
                Tier(17, Gold(1800),    Shards(300)),
                Tier(18, Gems(25),      Gems(70)),
                Tier(19, Shards(140),   Chest("gold")),
                Tier(20, Chest("gold"), Skin("skin_stalker_ashveil")),
                Tier(21, Gold(2000),    Gold(4000)),
                Tier(22, Shards(160),   Shards(350)),
                Tier(23, Gems(30),      Gems(80)),
                Tier(24, Gold(2500),    Chest("gold")),
                Tier(25, Chest("iron"), Skin("skin_berserker_emberforged")),
                Tier(26, Shards(200),   Gold(5000)),
                Tier(27, Gold(3000),    Shards(400)),
                Tier(28, Gems(40),      Gems(100)),
                Tier(29, Shards(250),   Skin("skin_plague_ash_mourner")),
                Tier(30, Chest("gold"), Skin("skin_knight_ashen_saint")),
            ],
        });
        // Uses the id of the season that Add returned, so the id is written only once.
        ContentDB.Seasons.Text(season.Id, "Season 1: Embers");
    }

    /// <summary>
    /// The total is the base cost for each tier plus the growing extras, 0 + 1 + ... + (tier - 1)
    /// times 12. Tier 1 needs 120, tier 2 needs 240 + 12 = 252, tier 3 needs 360 + 36 = 396 and
    /// tier 30 needs 3600 + 5220 = 8820. The division loses nothing, since one of tier and tier - 1
    /// is even.
    /// </summary>
    private static PassTierDef Tier(int tier, RewardDef free, RewardDef premium) => new()
    {
        Tier = tier,
        XpRequired = FirstTierXp * tier + ExtraXpPerTier * tier * (tier - 1) / 2,
        Free = free,
        Premium = premium,
    };
}
