/*
 * Gives dungeon code static access to the game's services and to the values of the current run.
 * The service properties look their service up anew on each use and can return null, so callers
 * have to allow for that. Questions about the run go through AskRun, which gives a stated fallback
 * when no run is in progress, so that rooms also work outside one. HazardDamage and HazardHit are
 * meant to be used in turn: the first scales an amount, the second wraps it as it is.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>How all dungeon code reaches the rest of the game, on behalf of the acting seat.</summary>
public static partial class DRefs
{
    /// <summary>
    /// Keeps hazards from becoming harmless: with a run multiplier of 0.05, a base of 7 still deals
    /// 0.7.
    /// </summary>
    private const float LeastHazardMultiplier = 0.1f;

    public static IFxService? Fx => GameServices.Get<IFxService>();
    public static IAudioService? Audio => GameServices.Get<IAudioService>();
    public static IRunService? Run => GameServices.Get<IRunService>();
    public static IEnemyService? Enemies => GameServices.Get<IEnemyService>();
    public static IBossService? Bosses => GameServices.Get<IBossService>();
    public static ILootService? Loot => GameServices.Get<ILootService>();
    public static IUIService? UI => GameServices.Get<IUIService>();
    public static IProjectileService? Projectiles => GameServices.Get<IProjectileService>();
    public static IBlessingService? Blessings => GameServices.Get<IBlessingService>();
    public static IPotionService? Potions => GameServices.Get<IPotionService>();
    public static IProgressionService? Progression => GameServices.Get<IProgressionService>();
    public static IRewardService? Rewards => GameServices.Get<IRewardService>();
    public static IGameFlow? Flow => GameServices.Get<IGameFlow>();
    public static ITimeService? Time => GameServices.Get<ITimeService>();
    public static ICameraRig? Camera => GameServices.Get<ICameraRig>();

    /// <summary>The run's generator for loot, or the shared one outside a run.</summary>
    public static Rng LootRng => AskRun<Rng?>(static run => run.LootRng, outsideRun: null) ?? Rng.Shared;

    /// <summary>
    /// Zero outside a run, and never negative, so it can be used in sums without a check.
    /// </summary>
    public static int GloomTier => Math.Max(0, SharedRun?.GloomTier ?? 0);

    /// <summary>
    /// The source of the values that the party has in common. Null outside a run, which GloomTier
    /// and GlobalFloor each turn into a default of their own.
    /// </summary>
    private static ISharedRun? SharedRun => AskRun<ISharedRun?>(static run => run.HostRun, outsideRun: null);

    /// <summary>The run's own count from 0; the arguments serve only outside a run.</summary>
    public static int GlobalFloor(int act, int floorInAct) =>
        SharedRun is { } run ? Math.Max(0, run.GlobalFloor) : RunMath.GlobalFloorOf(act, floorInAct, bossFloor: false);

    /// <summary>Hazards grow with the enemies' damage.</summary>
    public static float HazardDamage(float baseAmount) =>
        baseAmount * MathF.Max(LeastHazardMultiplier, AskRun(static run => run.EnemyDamageMultiplier, outsideRun: 1f));

    /// <summary>A hit that harms every side, pushes nobody and always inflicts its status.</summary>
    public static DamageInfo HazardHit(
        float amount, SceneObject? source, Element element,
        StatusType status = StatusType.None, float statusPower = 0f, float statusDuration = 0f, bool dot = false) => new()
    {
        Amount = amount,
        Element = element,
        SourceTeam = Team.Neutral,
        Source = source,
        Status = status,
        StatusChance = status == StatusType.None ? 0f : 1f,
        StatusPower = statusPower,
        StatusDuration = statusDuration,
        Flags = DamageFlags.Hazard | DamageFlags.NoKnockback | (dot ? DamageFlags.DamageOverTime | DamageFlags.NoHitStop : 0),
    };

    /// <summary>
    /// Question and fallback travel as a tuple, so that the lambda can be static and needs no
    /// closure on each call. A missing service and one that is not in a run are treated alike: the
    /// question is not asked and outsideRun is the answer. The fallback is also the last argument
    /// to Guard.Ask, so it should be a value that every caller can work with.
    /// </summary>
    private static T AskRun<T>(Func<IRunService, T> question, T outsideRun) =>
        Guard.Ask((question, outsideRun), static it => Run is { InRun: true } run ? it.question(run) : it.outsideRun, "run", outsideRun);
}
