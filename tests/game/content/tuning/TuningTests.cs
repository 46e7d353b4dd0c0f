/*
 * Pins the tuning formulas and the rules that tell rifts, their guardians and the reaper's state
 * apart, partly by setting static hooks and flags before asking.
 */
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class TuningTests : ContentTest
{
    /// <summary>
    /// The rows fit a gear share held between 0 and 1 and an act capped at 8: the last one is act 8
    /// without gear, 0.36 and 0.4, plus 0.1 and 0.08 for full gear.
    /// </summary>
    [Theory]
    [InlineData(0,  0.5f, 0.05f, 0.16f)]
    [InlineData(4,  -2f,  0.15f, 0.24f)]
    [InlineData(12, 5f,   0.46f, 0.48f)]
    public void AggressionGrowsWithActAndGear(int act, float gear, float enemy, float boss)
    {
        Difficulty.GearShareSource = () => gear;

        Assert.Equal(enemy, Difficulty.Enemy(act), 1e-5f);
        Assert.Equal(boss, Difficulty.Boss(act), 1e-5f);
    }

    [Fact]
    public void AFailingGearMeasureCountsAsNoGearAndIsReportedOnce()
    {
        Difficulty.GearShareSource = () => throw new InvalidOperationException("no hero");

        Assert.Equal((0.36f, 0.4f), (Difficulty.Enemy(8), Difficulty.Boss(8)));
        // Both calls above hit the failing source, but only one warning is allowed.
        Assert.Single(Warnings);
    }

    [Theory]
    [InlineData(1, 0.8f)]
    [InlineData(20, 0.93f)]
    [InlineData(60, 1.22f)]
    public void ARiftWeaponGrowsWithItsItemLevel(int level, float scale) => Assert.Equal(scale, RiftTuning.WeaponScale(level), 1e-5f);

    [Fact]
    public void RiftsAndTheirGuardiansAreToldApart()
    {
        // Compared in order, so guardians must stand in the boss table in the same order as their
        // rifts among the biomes.
        Assert.Equal(
            ContentDB.Biomes.All.Where(biome => RiftTuning.IsRiftBiome(biome.Id)).Select(biome => biome.MiniBossId),
            ContentDB.Bosses.All.Where(RiftTuning.IsRiftGuardian).Select(boss => boss.Id));
        Assert.Equal(["rift_astral", "rift_gilded"], ContentDB.Biomes.All.Select(biome => biome.Id).Where(RiftTuning.IsLifeline));
        Assert.False(RiftTuning.IsRiftGuardian(new() { BiomeId = "rift_veil", IsMiniBoss = true, IsSecret = true }));
        Assert.False(RiftTuning.IsRiftGuardian(new() { BiomeId = "rift_veil" }) || RiftTuning.IsRiftBiome(null));
    }

    [Fact]
    public void ARunFellToTheReaperOnlyWhileItIsMetAndUnbeaten()
    {
        ReaperRule.MetThisRun = ReaperRule.DebugForce = true;
        Assert.True(ReaperRule.FellToIt);

        ReaperRule.BeatenThisRun = true;
        Assert.False(ReaperRule.FellToIt);

        ReaperRule.ResetRun();
        // ResetRun clears what belongs to the run but leaves DebugForce on.
        Assert.Equal((false, false, true), (ReaperRule.MetThisRun, ReaperRule.BeatenThisRun, ReaperRule.DebugForce));
    }
}
