/*
 * Subscribes to the game's events and passes them on as named facts with keys and values. Install
 * does the wiring; simple events are translated on the spot, while those that need a choice or a
 * second fact have their own handlers. All facts go through Send, which asks for the analytics
 * service anew each time and calls it through the guard. SetUserProperties stands apart and
 * reports the number of sessions.
 */
using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>Turns what happens in the game into named facts for the analytics.</summary>
internal static class AnalyticsBridge
{
    private static readonly Guard s_Guard = new("Monetization");

    public static void Install()
    {
        EventBus.Subscribe<RunStartedEvent>(static notice => Send("run_started",
            ("class_id", notice.Run.Config.ClassId), ("mode", notice.Run.Config.Mode), ("gloom", notice.Run.Config.GloomTier)));
        EventBus.Subscribe<RunEndedEvent>(static notice => OnRunEnded(notice.Result));
        EventBus.Subscribe<MissionCompletedEvent>(static notice => Send("mission_completed", ("mission", notice.MissionId)));
        EventBus.Subscribe<AchievementUnlockedEvent>(static notice => Send("achievement_unlocked", ("achievement", notice.AchievementId)));
        EventBus.Subscribe<LevelUpEvent>(static notice => Send("level_up", ("class_id", notice.ClassId), ("level", notice.NewLevel)));
        EventBus.Subscribe<BossDefeatedEvent>(OnBossDefeated);
        EventBus.Subscribe<BossSpawnedEvent>(static notice => OnBossSpawned(notice.Boss));
        EventBus.Subscribe<RiftOpenedEvent>(static notice => Send("rift_opened", ("biome", notice.BiomeId), ("floor", notice.GlobalFloor)));
        EventBus.Subscribe<RiftEnteredEvent>(static notice => Send("rift_entered", ("biome", notice.BiomeId), ("act", notice.Act)));
        EventBus.Subscribe<RiftClearedEvent>(static notice => Send("rift_cleared", ("biome", notice.BiomeId)));
        EventBus.Subscribe<RiftClosedEvent>(static notice => Send("rift_closed", ("biome", notice.BiomeId)));
        EventBus.Subscribe<CurrencyChangedEvent>(OnCurrencyChanged);
    }

    public static void SetUserProperties()
    {
        if (Profile.IsLoaded)
        {
            // The count is handed over as an argument because the static lambda cannot capture it.
            // The invariant culture keeps the text the same in every language.
            s_Guard.Tell(GameServices.Get<IAnalyticsService>(), Profile.Data.SessionCount.ToString(CultureInfo.InvariantCulture),
                static (analytics, count) => analytics.SetUserProperty("sessions", count), "analytics user props");
        }
    }

    /// <summary>
    /// Abandoned runs are reported too, marked by their own key. The cast cuts seconds down, so
    /// 59.9 becomes 59.
    /// </summary>
    private static void OnRunEnded(RunResult result) => Send("run_ended",
        ("class_id", result.ClassId), ("won", result.Won), ("abandoned", result.Abandoned), ("floor", result.GlobalFloorReached),
        ("biome", result.BiomeId), ("seconds", (int)result.Seconds), ("kills", result.Kills), ("gems", result.GemsEarned));

    private static void OnBossDefeated(BossDefeatedEvent notice)
    {
        Send("boss_defeated", ("boss", notice.Boss.Id), ("seconds", (int)notice.Seconds), ("no_hit", notice.NoHit));
        // A secret boss gives two facts, whose keys differ: "boss" and "no_hit" in the first, "id"
        // and "nohit" in the second.
        if (notice.Boss.IsSecret)
            Send("secret_mini_slain", ("id", notice.Boss.Id), ("seconds", (int)notice.Seconds), ("nohit", notice.NoHit));
    }

    private static void OnBossSpawned(BossDef boss)
    {
        if (!boss.IsSecret)
            return;

        // Without a service or a run, act and floor are sent as 0, which looks the same as a real
        // 0.
        var run = GameServices.Get<IRunService>()?.HostRun;
        Send("secret_mini_spawned", ("id", boss.Id), ("act", run?.Act ?? 0), ("gf", run?.GlobalFloor ?? 0));
    }

    private static void OnCurrencyChanged(CurrencyChangedEvent notice)
    {
        if (notice.Currency != CurrencyIds.Of(CurrencyType.Gems))
            return;

        // The name carries the direction, so the amount is always sent without a sign: a Delta of
        // -50 becomes "gems_spent" with 50.
        Send(notice.Delta < 0 ? "gems_spent" : "gems_earned",
            ("amount", Math.Abs(notice.Delta)), ("reason", notice.Reason), ("balance", notice.Amount));
    }

    /// <summary>
    /// Keys must differ within one fact, since ToDictionary throws on a duplicate. The dictionary
    /// is built inside the guarded call, and name and parameters travel as a tuple to keep the
    /// lambda static.
    /// </summary>
    private static void Send(string name, params (string Key, object? Value)[] parameters) => s_Guard.Tell(
        GameServices.Get<IAnalyticsService>(), (name, parameters),
        static (analytics, fact) => analytics.Event(fact.name, fact.parameters.ToDictionary(pair => pair.Key, pair => pair.Value)), "analytics");
}
