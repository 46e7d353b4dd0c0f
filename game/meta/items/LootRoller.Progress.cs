using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What the profile's progress lets drop.
public static partial class LootRoller
{
    private const int FloorsPerAct = 4;
    private const int DeepestUsualFloor = 31;
    private const int MaxProfileItemLevel = 63;

    /// <summary>The act of loot that is given outside a run.</summary>
    public static int ProfileAct() => Math.Clamp(BestFloor() / FloorsPerAct + 1, 1, RunMath.SecretAct);

    /// <summary>The level of loot that is given outside a run.</summary>
    public static int ProfileItemLevel(string? classId)
    {
        int level = string.IsNullOrEmpty(classId) ? 1 : MetaRefs.Progression?.Level(classId) ?? 1;
        return Math.Clamp(Math.Max(RunMath.ItemLevel(Math.Min(DeepestUsualFloor, BestFloor()), tier: 0), level), 1, MaxProfileItemLevel);
    }

    public static int BossAct(BossDef? boss) => Math.Clamp(BossTuning.ActOfBiome(boss?.BiomeId), 1, RunMath.SecretAct);

    /// <summary>The level of what drops on the boss's own floor, without gloom.</summary>
    public static int BossItemLevel(BossDef? boss)
    {
        if (boss is null)
            return 1;

        int act = BossAct(boss);
        int floorInAct = RunMath.BossFloorIndex(RunBiomes.ResolveOrFallback(boss.BiomeId, act), act);
        return RunMath.ItemLevel(RunMath.GlobalFloorOf(act, floorInAct, bossFloor: true), tier: 0);
    }

    /// <summary>No class means the selected one.</summary>
    public static bool ClassUnlockedSets(string? classId)
    {
        if (string.IsNullOrEmpty(classId))
            classId = Profile.Data.SelectedClass;
        return Profile.Data.GetClass(classId).MaxGloomUnlocked > 0;
    }

    /// <summary>Notes for good that a secret boss's relic is in a bag; true when that is new.</summary>
    public static bool MarkSecretRelicKept(ItemDef? item) =>
        Profile.IsLoaded && SecretRelicBoss(item) is { } bossId && Profile.Mark(SecretRelicFlag(bossId));

    internal static string SecretRelicFlag(string bossId) => "secret.relic." + bossId;

    private static string? SecretRelicBoss(ItemDef? item) =>
        item is null ? null : ContentDB.Bosses.All.FirstOrDefault(boss => boss.IsSecret && IsBossLinked(item, boss.Id))?.Id;

    /// <summary>Sets drop in a run with gloom, and outside runs for a class that has unlocked some.</summary>
    private static bool SetsUnlocked(in LootContext context, int gloomTier) =>
        context.SetsAllowed && (gloomTier > 0 || (Party.Run is null && ClassUnlockedSets(context.ClassId)));

    private static int BestFloor() =>
        (int)Math.Clamp(Math.Max(Profile.Data.DeepestFloor(), Profile.Data.Record("deepest_floor")), 0, int.MaxValue);
}
