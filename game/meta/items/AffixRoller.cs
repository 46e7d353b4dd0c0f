using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>Rolls the random bonuses of gear and weapons. The order of the draws is part of what a seed means.</summary>
public static class AffixRoller
{
    private const float StepsPerPercentage = 200f;
    private const float StepsPerAmount = 10f;
    private const float WholeFrom = 5f;

    /// <summary>Gives the item new affixes. Items with a fixed roll always get the same ones.</summary>
    public static void Roll(ItemInstance? item, ItemDef? def, Rng? rng)
    {
        if (item is null)
            return;

        item.Affixes.Clear();
        if (def?.FixedAffixes is { } fixedAffixes)
        {
            item.Affixes.AddRange(fixedAffixes);
            return;
        }

        var slot = def?.Slot ?? GearSlot.Ring;
        Fill(item.Affixes, item.Rarity, item.ItemLevel, affix => !affix.WeaponOnly && FitsSlot(affix, slot), rng);
    }

    /// <param name="into">It is emptied first.</param>
    /// <param name="fits">What the weapon itself can use; none lets every weapon affix in.</param>
    public static void RollWeapon(List<AffixRoll> into, Rarity rarity, int itemLevel, Func<AffixDef, bool>? fits, Rng? rng)
    {
        into.Clear();
        Fill(into, rarity, itemLevel, affix => FitsSlot(affix, GearSlot.Weapon) && (fits is null || fits(affix)), rng);
    }

    /// <summary>Makes rolls that another player claims into some that could have been rolled.</summary>
    public static void Limit(List<AffixRoll> rolls, Rarity rarity, int itemLevel)
    {
        AffixRoll[] claimed = [.. rolls];
        int most = MetaTuning.RarityInt(MetaTuning.AffixCount, rarity);
        rolls.Clear();
        foreach (var (id, value) in claimed.Where(static roll => float.IsFinite(roll.Value)).DistinctBy(static roll => roll.AffixId))
        {
            if (rolls.Count < most && ContentDB.Affixes.TryGet(id, out var affix))
                rolls.Add(new AffixRoll(id, Math.Clamp(value, ValueAt(affix, itemLevel, share: 0f), ValueAt(affix, itemLevel, share: 1f))));
        }
    }

    public static bool FitsSlot(AffixDef affix, GearSlot slot) => affix.Slots.Count == 0 || affix.Slots.Contains(slot);

    /// <summary>To what the player reads: half a percent, a tenth, or a whole number from 5 on.</summary>
    public static float RoundValue(StatType stat, ModOp op, float value)
    {
        if (MetaText.ShowsAsPercent(stat, op))
            return MathF.Round(value * StepsPerPercentage) / StepsPerPercentage;
        return MathF.Abs(value) >= WholeFrom ? MathF.Round(value) : MathF.Round(value * StepsPerAmount) / StepsPerAmount;
    }

    private static void Fill(List<AffixRoll> into, Rarity rarity, int itemLevel, Func<AffixDef, bool> fits, Rng? rng)
    {
        rng ??= Rng.Shared;
        int count = MetaTuning.RarityInt(MetaTuning.AffixCount, rarity);
        var candidates = ContentDB.Affixes.All.Where(affix => affix.Weight > 0f && fits(affix)).ToList();
        while (into.Count < count && rng.PickWeighted(candidates, static affix => affix.Weight) is { } picked)
        {
            into.Add(new AffixRoll(picked.Id, RollValue(picked, rarity, itemLevel, rng)));
            candidates.RemoveAll(affix => affix.Stat == picked.Stat);
        }
    }

    /// <summary>Above Rare the better of two draws counts.</summary>
    private static float RollValue(AffixDef affix, Rarity rarity, int itemLevel, Rng rng)
    {
        float share = rng.Value();
        if (rarity > Rarity.Rare)
            share = MathF.Max(share, rng.Value());
        return ValueAt(affix, itemLevel, share);
    }

    /// <param name="share">Between the affix's least and its greatest value.</param>
    private static float ValueAt(AffixDef affix, int itemLevel, float share)
    {
        float value = affix.Min + (affix.Max - affix.Min) * share + affix.PerItemLevel * Math.Max(0, itemLevel - 1);
        return RoundValue(affix.Stat, affix.Op, value);
    }
}
