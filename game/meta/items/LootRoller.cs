using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>
/// Decides what drops. All chance comes from the generator that is handed in, so a run's loot repeats with its seed: the order of
/// the draws is part of that.
/// </summary>
public static partial class LootRoller
{
    private const float MagicFindPerRank = 0.5f;
    private const float GloomPerRank = 0.06f;
    private const int TopGloomTier = 10;
    private const float LeastWeight = 0.0001f;
    private const float UnseenExclusiveFactor = 3f;
    private const string MimicMark = "mimic";

    /// <param name="min">Promised, but never above what the act has.</param>
    /// <param name="tables">Weights by act, then rarity; those of gear when left out.</param>
    public static Rarity RollRarity(Rng rng, int act, float magicFind, Rarity min, int gloomTier, float[][]? tables = null)
    {
        float[] row = (tables is { Length: > 0 } ? tables : MetaTuning.GearRarityWeights).AtAct(act);
        var ceiling = MetaTuning.RollCeiling(act);
        var lowest = Min(Max(min, MetaTuning.GloomRarityFloor(gloomTier)), ceiling);
        var highest = Max(Min(MetaTuning.ActRarityCap(act), ceiling), lowest);

        float magicFindPerRank = MagicFindPerRank * MathF.Max(0f, magicFind);
        float gloomPerRank = GloomPerRank * Math.Clamp(gloomTier, 0, TopGloomTier);
        var rarity = PickRarity(lowest, rank => rank > (int)highest || rank >= row.Length
            ? 0f
            : row[rank] * (1f + magicFindPerRank * rank) * (1f + gloomPerRank * rank), rng);
        return gloomTier >= TopGloomTier && rarity < ceiling ? rarity + 1 : rarity;
    }

    /// <summary>By a chest's own weights, one for each rarity. Chests hold nothing above Legendary.</summary>
    public static Rarity RollFromOdds(IReadOnlyList<float>? odds, Rarity min, Rng? rng) =>
        Min(PickRarity(min, rank => odds is not null && rank < odds.Count ? odds[rank] : 0f, rng ?? Rng.Shared), Rarity.Legendary);

    /// <summary>A new item, ready for a bag.</summary>
    public static ItemInstance? CreateItem(ItemDef? def, Rarity rarity, int itemLevel, Rng? rng)
    {
        if (def is null)
            return null;

        if (rarity > Rarity.Legendary && def.Rarity < Rarity.Mythic)
            rarity = Rarity.Legendary;
        var item = new ItemInstance
        {
            DefId = def.Id,
            Rarity = def.FixedRarity ? def.Rarity : rarity,
            ItemLevel = Math.Max(1, def.IsFixedRoll ? def.MinItemLevel : Math.Max(itemLevel, def.MinItemLevel)),
            AcquiredUtc = Profile.UtcNow,
        };
        AffixRoller.Roll(item, def, rng);
        return item;
    }

    /// <summary>Relics of a rift that the player has not found yet come three times as often.</summary>
    public static float ExclusiveWeight(string id, float dropWeight)
    {
        bool isFound = OnceMarks.Has(RiftTuning.FlagFound(id)) || OnceMarks.IsInBag(id);
        return MathF.Max(dropWeight, LeastWeight) * (isFound ? 1f : UnseenExclusiveFactor);
    }

    /// <summary>A weapon that some class starts with never drops.</summary>
    public static bool IsExcludedWeapon(string? id) =>
        !string.IsNullOrEmpty(id) && ContentDB.Classes.All.Any(heroClass => heroClass.StartingWeaponId == id);

    public static WeaponDef? MimicWeapon() =>
        ContentDB.Weapons.All.FirstOrDefault(weapon => weapon.Id.Contains(MimicMark, StringComparison.OrdinalIgnoreCase));

    public static PotionDef? RollPotion(Rng? rng)
    {
        rng ??= Rng.Shared;
        var droppable = ContentDB.Potions.All.Where(potion => potion.DropWeight > 0f).ToList();
        return droppable.Count > 0 ? rng.PickWeighted(droppable, static potion => potion.DropWeight) : rng.Pick(ContentDB.Potions.All);
    }

    public static Rarity Max(Rarity a, Rarity b) => a > b ? a : b;

    private static Rarity Min(Rarity a, Rarity b) => a < b ? a : b;

    /// <summary>The lowest one when nothing has weight; that takes no draw.</summary>
    private static Rarity PickRarity(Rarity lowest, Func<int, float> weight, Rng rng)
    {
        var possible = Enum.GetValues<Rarity>().Where(rarity => rarity >= lowest && weight((int)rarity) > 0f).ToList();
        return possible.Count == 0 ? lowest : rng.PickWeighted(possible, rarity => weight((int)rarity));
    }
}
