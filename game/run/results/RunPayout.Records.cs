/*
 * Writes what a run leaves in the profile besides its loot: counters, records, opened gloom tiers
 * and, where a platform service exists, leaderboard scores. PayPurseAndRecords calls CountRun,
 * first with sign -1 if an earlier part was already counted, and outside the tutorial also
 * StoreRecords and ReportLeaderboards. StoreRecords sends its values through Submit, which lists
 * those worth announcing in result.NewRecords. Runs in a friend's game keep their records under
 * keys prefixed with Profile.AmongFriends.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Run;

public static partial class RunPayout
{
    private static readonly Color s_Gloom = new(0.75f, 0.5f, 1f);

    /// <param name="sign">-1 takes back what was counted.</param>
    private static void CountRun(SaveData data, RunState run, RunResult result, int sign = 1)
    {
        var config = run.Config;
        void Count(string key, long amount = 1)
        {
            // The amount is tested before the sign is applied, so taking back 3 kills adds -3,
            // while zero and negative amounts touch no counter.
            if (amount > 0)
                data.AddCounter(key, sign * amount);
        }

        foreach (var (boss, embers) in run.EmberShards)
        {
            if (boss.Length > 0)
                Count("embershard." + boss, embers);
        }

        Count("runs");
        Count("runs." + config.ClassId);
        if (result.Won && config.Mode != RunMode.Tutorial)
        {
            Count("wins");
            Count("wins." + config.ClassId);
        }
        else if (!result.Won && result.Abandoned)
        {
            // An abandoned run is no death, and a won tutorial raises neither wins, abandons nor
            // deaths.
            Count("abandons");
        }
        else if (!result.Won)
        {
            if (config.Mode != RunMode.Tutorial)
                Lifeline.CountDeath();
            Count("deaths");
        }

        Count("kills", result.Kills);
        Count("elite_kills", result.EliteKills);
        Count("boss_kills", result.BossKills);
        Count("rooms_cleared", run.RoomsCleared);
        Count("sigils_found", run.Sigils);
        Count("run_seconds", (long)result.Seconds);
        Count("revives", run.ReviveUsed ? 1 : 0);
        Count("daily_runs", config.Mode == RunMode.Daily && !result.Abandoned ? 1 : 0);
    }

    private static void StoreRecords(SaveData data, RunState run, RunResult result, bool isFriends)
    {
        var (mode, tier) = (run.Config.Mode, run.Config.GloomTier);
        string among = isFriends ? Profile.AmongFriends : "";
        Submit(data, result, among, "best_floor", result.GlobalFloorReached);
        if (result.Won)
        {
            // Whole seconds, and at least 1: a win in 0.4 seconds would otherwise round to 0.
            Submit(data, result, among, "fastest_win_s", Math.Max(1, (long)MathF.Round(result.Seconds)));
            var hero = ClassSaveOf(data, run.Config.ClassId);
            hero.RunsCompleted++;
            if (mode == RunMode.Normal)
            {
                Submit(data, result, among, "max_gloom_cleared", tier);
                // Clearing tier 2 opens tier 3, within the limits of ClampTier.
                OpenGloom(hero, RunMath.ClampTier(tier + 1));
            }
        }

        if (mode == RunMode.Daily)
        {
            if (!isFriends)
                data.Daily.DailyChallengeBest = Math.Max(data.Daily.DailyChallengeBest, result.DailyScore);
            Submit(data, result, among, "daily", result.DailyScore);
        }
    }

    /// <summary>The gate chooses it until the player does, which should surprise nobody.</summary>
    private static void OpenGloom(ClassSave hero, int tier)
    {
        // Tiers only ever rise here, so winning on a lower one neither resets the player's choice
        // nor shows the message.
        if (tier <= hero.MaxGloomUnlocked)
            return;

        hero.MaxGloomUnlocked = tier;
        hero.ChosenGloom = null;
        Cue.Tell(Loc.T("msg.run.gloom_open", RunText.Gloom(tier)), color: s_Gloom);
    }

    /// <summary>A first record of 0 is nothing to boast of, nor is one that the player has beaten before as a friend's guest, or alone.</summary>
    private static void Submit(SaveData data, RunResult result, string among, string key, long value)
    {
        // Has to be read before SubmitRecord, which may create the key.
        bool hadRecord = data.Records.ContainsKey(among + key);
        // Looks at the opposite list: a solo value is held against the record among friends, and
        // the reverse. A solo best that does not beat the friends' record is still submitted, but
        // not announced.
        bool isBest = data.BeatsRecord(among.Length > 0 ? key : Profile.AmongFriends + key, value);
        if (data.SubmitRecord(among + key, value) && isBest && (value > 0 || hadRecord))
            result.NewRecords.Add(key);
    }

    private static void ReportLeaderboards(RunResult result, bool isFriends)
    {
        if (GameServices.Get<IPlatformService>() is not { } platform)
            return;

        platform.ReportScore("best_floor", result.GlobalFloorReached);
        // In milliseconds, unlike the stored record: 90.5 seconds is reported as 90500.
        if (result.Won && !isFriends)
            platform.ReportScore("fastest_win", (long)Math.Round(result.Seconds * 1000.0));
        if (result.Won && result.Mode == RunMode.Normal)
            platform.ReportScore("highest_gloom", result.GloomTier);
        if (result.Mode == RunMode.Daily && !isFriends)
            platform.ReportScore("daily", result.DailyScore);
    }
}
