/*
 * Fills ContentDB.Chests with the five kinds of chest. Register lists them as rows, and the local
 * Chest helper turns each into a ChestDef and then stores its name under the same id. Reward
 * tables elsewhere refer to these chests by id, as in Chest("gold"), so renaming one breaks those
 * references.
 */
#nullable enable

using static Veyldrift.Data.Rarity;

namespace Veyldrift.Data;

internal static class ChestRows
{
    /// <summary>
    /// The odds in each row add up to 1, as in iron: 0.60 + 0.294 + 0.096 + 0.010. Leading zeros
    /// agree with the least rarity. They matter because that minimum covers the first item only,
    /// while the odds also bar lower rarities from the others.
    /// </summary>
    public static void Register()
    {
        //    id       name             items least     gold        shards    odds
        Chest("wood",  "Wooden Chest",     1, Common,   (20, 50),   (2, 6),   [0.6f, 0.28f, 0.100f, 0.020f, 0.000f, 0f]);
        Chest("iron",  "Iron Chest",       2, Uncommon, (60, 140),  (6, 14),  [0.0f, 0.60f, 0.294f, 0.096f, 0.010f, 0f]);
        Chest("gold",  "Golden Chest",     2, Rare,     (150, 300), (15, 30), [0.0f, 0.00f, 0.835f, 0.150f, 0.015f, 0f]);
        Chest("boss",  "Lord's Chest",     3, Rare,     (80, 200),  (20, 40), [0.0f, 0.00f, 0.550f, 0.330f, 0.120f, 0f]);
        Chest("mimic", "Mimic's Hoard",    2, Rare,     (100, 250), (10, 25), [0.0f, 0.00f, 0.400f, 0.420f, 0.180f, 0f]);
    }

    /// <summary>
    /// Not the RewardDef method of the same name: this one defines a chest, that one awards it. The
    /// icon key follows the id, so "wood" needs "icon.chest.wood".
    /// </summary>
    private static void Chest(string id, string name, int items, Rarity least, (int, int) gold, (int, int) shards, float[] odds)
    {
        ContentDB.Chests.Add(new()
        {
            Id = id,
            IconKey = "icon.chest." + id,
            Items = items,
            GuaranteedMin = least,
            Gold = gold,
            Shards = shards,
            Odds = odds,
        });
        ContentDB.Chests.Text(id, name);
    }
}
