using Veyldrift.Bosses;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Run;

namespace Veyldrift.Tests;

/// <summary>Whatever the codex counts can be met, or nobody could ever complete it.</summary>
public sealed class CodexReachTests : ContentTest
{
    [Fact]
    public void EveryBeastLivesWhereARunCanCome()
    {
        HashSet<EnemyDef> met = [];
        foreach (var biome in ContentDB.Biomes.All)
        {
            foreach (int floor in FloorsOf(biome))
            {
                met.UnionWith(EnemyPicker.Pool(biome, floor, elites: false));
                met.UnionWith(EnemyPicker.Pool(biome, floor, elites: true));
            }
        }

        foreach (var boss in ContentDB.Bosses.All)
        {
            foreach (var attack in boss.Phases.SelectMany(phase => phase.Attacks).Where(attack => attack.Kind == BossAttackKind.Summon))
                met.UnionWith(BossSummons.Candidates(boss, BossProfile.For(boss.Id, boss.BiomeId), attack.SummonId));
        }

        // The one is a chest that bites, the other a rift's curse.
        Assert.Equal(["mimic", "rift_torment"], ContentDB.Enemies.All.Except(met).Select(enemy => enemy.Id));
    }

    [Fact]
    public void EveryBossAndEveryPageHasItsPlace()
    {
        var homes = ContentDB.Biomes.All.SelectMany(biome => (string?[])[biome.BossId, biome.MiniBossId]).ToHashSet();
        var wanderers = ContentDB.Bosses.All.Where(boss => !boss.IsSecret && !homes.Contains(boss.Id));
        Assert.Equal("hoard_wyrm mirror_shade veyl_reaper", string.Join(' ', wanderers.Select(boss => boss.Id)));
        Assert.All(ContentDB.Lore.All, page => Assert.True(ContentDB.Biomes.Has(page.BiomeId), page.Id));
    }

    /// <summary>Counted over the whole run. A rift may open on any of them.</summary>
    private static IEnumerable<int> FloorsOf(BiomeDef biome) => biome.IsRift
        ? [RunMath.GlobalFloorOf(7, 1, bossFloor: false)]
        : Enumerable.Range(1, RunMath.BossFloorIndex(biome, biome.Act) - 1).Select(floor => RunMath.GlobalFloorOf(biome.Act, floor, bossFloor: false));
}
