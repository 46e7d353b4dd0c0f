using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Bosses;

/// <summary>What boss code asks of the rest of the game. Sights and sounds are plain lines through <see cref="Cue"/>.</summary>
internal static class BossSvc
{
    public static Guard Guard { get; } = new("Bosses");

    public static IUIService? UI => GameServices.Get<IUIService>();
    public static ICameraRig? Camera => GameServices.Get<ICameraRig>();
    public static IRunService? Run => GameServices.Get<IRunService>();
    public static IProjectileService? Projectiles => GameServices.Get<IProjectileService>();
    public static IPatternService? Patterns => GameServices.Get<IPatternService>();
    public static IAreaDamage? Area => GameServices.Get<IAreaDamage>();
    public static IEnemyService? Enemies => GameServices.Get<IEnemyService>();
    public static ILootService? Loot => GameServices.Get<ILootService>();
    public static IDungeonService? Dungeon => GameServices.Get<IDungeonService>();

    public static bool IsPaused => Time is { IsPaused: true };

    /// <summary>0 outside a run.</summary>
    public static int GloomTier => Run?.HostRun?.Config?.GloomTier ?? 0;

    private static IFxService? Fx => GameServices.Get<IFxService>();
    private static ITimeService? Time => GameServices.Get<ITimeService>();

    /// <summary>False when nothing can darken the world.</summary>
    public static bool SetGloom(float amount, float seconds) =>
        Guard.Tell(Fx, (amount, seconds), static (fx, it) => fx.SetEncounterGloom(it.amount, it.seconds), "fx.gloom");

    public static void SlowMo(float scale, float realSeconds) =>
        Guard.Tell(Time, (scale, realSeconds), static (time, it) => time.SlowMo(it.scale, it.realSeconds), "time.slowmo");

    /// <summary>Felt by both players of a hosted game.</summary>
    public static void Rumble(float strength, float seconds)
    {
        NetHooks.Raise(new RumbleCue(strength, seconds));
        Cue.Vibrate(strength, seconds);
    }
}
