using Veyldrift.Stats;

namespace Veyldrift.Run;

/// <summary>The gloom that weighs on the hero itself. Foes, loot and rooms ask <see cref="IsActive"/> for the rest.</summary>
public static class GloomModifiers
{
    public static object Source { get; } = "gloom";

    public static bool IsActive(int tier, GloomModifier modifier) => tier >= (int)modifier;

    public static void ApplyToPlayer(StatSheet? stats, int tier)
    {
        var penalties = new List<StatMod>();
        if (IsActive(tier, GloomModifier.BrittleHearth))
            penalties.Add(StatMod.Flat(StatType.PotionPower, -0.3f));
        if (IsActive(tier, GloomModifier.StarvingFlame))
            penalties.Add(StatMod.Mult(StatType.MaxEnergy, -0.25f));
        if (IsActive(tier, GloomModifier.AshenWounds))
            penalties.Add(StatMod.Flat(StatType.ShieldRegenDelay, 1f));

        if (penalties.Count > 0)
            stats?.SetMods(Source, penalties);
        else
            stats?.RemoveSource(Source);
    }
}
