using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>What a gear item gives, what it is worth and what it costs to make it better.</summary>
public static class ItemMath
{
    public const int MaxUpgrade = 10;

    private const float GainPerUpgrade = 0.08f;
    private const int SafeUpgrades = 5;
    private const float UpgradesThatDoubleSalvage = 5f;
    private const float SalvageShare = 0.7f;
    private const float GoldExponent = 1.7f;
    private const float ShardsPerStep = 2.4f;
    private const float PowerPerAffix = 4f;
    private const float PowerOfUnique = 15f;
    private const float PowerOfSet = 8f;

    /// <summary>One number to compare items by.</summary>
    public static int Power(ItemInstance? item, ItemDef? def)
    {
        if (item is null)
            return 0;

        float power = (2 * Math.Max(1, item.ItemLevel) + 10) * MetaTuning.RarityFactor(MetaTuning.PowerRarityMult, item.Rarity)
            * ImplicitScale(item) + PowerPerAffix * item.Affixes.Count;
        if (!string.IsNullOrEmpty(def?.UniqueKey))
            power += PowerOfUnique;
        if (def is { IsSet: true })
            power += PowerOfSet;
        return Maths.RoundToInt(power);
    }

    /// <summary>Upgrades strengthen what the item gives by nature, not its affixes.</summary>
    public static float ImplicitScale(ItemInstance? item) => 1f + GainPerUpgrade * Math.Clamp(item?.Upgrade ?? 0, 0, MaxUpgrade);

    public static void AppendMods(ItemInstance? item, ItemDef? def, List<StatMod>? into)
    {
        if (item is null || into is null)
            return;

        float scale = ImplicitScale(item);
        foreach (var mod in def?.Implicit ?? [])
            into.Add(mod.Scaled(scale));
        foreach (var (affixId, value) in item.Affixes)
        {
            if (ContentDB.Affixes.TryGet(affixId, out var affix))
                into.Add(new StatMod(affix.Stat, value, affix.Op));
        }
    }

    /// <summary>The class into whose bag it goes: the only one that can wear it, or else that of the hero who has found it.</summary>
    public static string KeeperOf(ItemInstance item, string finderId) =>
        ContentDB.Items.TryGet(item.DefId, out var def) && def.ClassId is { Length: > 0 } wearerId ? wearerId : finderId;

    /// <summary>Nothing drops it a second time, so a full bag never costs the player such an item.</summary>
    public static bool IsIrreplaceable(ItemDef? def) =>
        def is not null && (def.IsExclusive || (def.DropWeight <= 0f && !string.IsNullOrEmpty(def.UniqueKey)));

    /// <summary>A piece of a set, a relic of a rift, or an item with a power of its own.</summary>
    public static bool IsSpecial(ItemDef? def) => def is { IsSet: true } or { IsExclusive: true } or { UniqueKey.Length: > 0 };

    public static bool CanUpgrade(ItemInstance? item) => item is { Upgrade: < MaxUpgrade };

    /// <summary>The price of the next upgrade, in steps of 5.</summary>
    public static int UpgradeGold(ItemInstance? item)
    {
        if (item is null || !CanUpgrade(item))
            return 0;

        float rarityFactor = MetaTuning.RarityFactor(MetaTuning.UpgradeRarityFactor, item.Rarity);
        return 5 * Maths.RoundToInt(100f * MathF.Pow(NextUpgrade(item), GoldExponent) * rarityFactor / 5f);
    }

    public static int UpgradeShards(ItemInstance? item) =>
        item is not null && CanUpgrade(item) ? Maths.RoundToInt(ShardsPerStep * NextUpgrade(item)) : 0;

    /// <summary>The chance of the step above the given upgrade, before the bonus for earlier failures.</summary>
    public static float BaseUpgradeChance(int currentUpgrade) => currentUpgrade switch
    {
        < SafeUpgrades => 1f,
        < MaxUpgrade => MetaTuning.RiskyUpgradeChance[currentUpgrade - SafeUpgrades],
        _ => 0f,
    };

    public static float RawSalvage(ItemInstance item) =>
        MetaTuning.RarityInt(MetaTuning.SalvageShards, item.Rarity) * (1f + Math.Max(0, item.Upgrade) / UpgradesThatDoubleSalvage);

    /// <summary>The shards that salvaging pays.</summary>
    public static int SalvageValue(ItemInstance? item) => item is null ? 0 : Math.Max(1, Maths.RoundToInt(RawSalvage(item) * SalvageShare));

    /// <summary>The shards paid for an item that the game itself takes away.</summary>
    public static int RefundValue(ItemInstance? item) => item is null ? 0 : Math.Max(1, Maths.RoundToInt(RawSalvage(item)));

    /// <summary>The profile counter of an item's failed upgrades.</summary>
    public static string PityKey(long uid) => FormattableString.Invariant($"pity.{uid}");

    private static int NextUpgrade(ItemInstance item) => Math.Max(0, item.Upgrade) + 1;
}
