/*
 * Derives progress from the general counters, flags and hero levels in the profile. Progress takes
 * the larger of this value and the achievement's own counter, so deeds recorded before that
 * counter existed still count. A goal without a matching record yields 0 and so leaves the own
 * counter to decide.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <content>What the profile has recorded by other ways than the achievements' own counters.</content>
public sealed partial class AchievementService
{
    /// <summary>Secret flags that do not stand for a found secret.</summary>
    private static readonly string[] s_OtherSecretFlags = ["secret.met.", "secret.slain.", "secret.relic."];

    private static long OlderProgress(AchievementDef def)
    {
        var data = Profile.Data;
        if (def.Param is { Length: > 0 } param)
        {
            // A parameter narrows the goal: PlayClass with "ranger" reads "runs.ranger". A named
            // secret is either found or not, so it gives 1 or 0, and its flag may be stored with
            // or without the prefix.
            return def.Type switch
            {
                MissionType.KillBosses when param is not ("nohit" or "miniboss") => data.Counter("boss." + param),
                MissionType.CompleteRuns when param == "win" => data.Counter("wins"),
                MissionType.CompleteRuns when ContentDB.Classes.Has(param) => data.Counter("runs." + param),
                MissionType.FindSecrets => data.HasFlag("secret." + param) || data.HasFlag(param) ? 1 : 0,
                MissionType.PlayClass => data.Counter("runs." + param),
                MissionType.LevelUp => data.Classes.GetValueOrDefault(param)?.Level ?? 0,
                MissionType.DailyChallenge => data.Counter("daily_runs"),
                _ => 0,
            };
        }

        // Abandoned runs do not count as completed: 10 runs with 3 abandoned give 7. The highest
        // level is taken as nullable, so a profile without heroes gives 0 where Max would
        // otherwise throw.
        return def.Type switch
        {
            MissionType.KillEnemies    => data.Counter("kills"),
            MissionType.KillElites     => data.Counter("elite_kills"),
            MissionType.KillBosses     => data.Counter("boss_kills"),
            MissionType.ClearFloors    => data.Counter("floors_cleared"),
            MissionType.ClearRooms     => data.Counter("rooms_cleared"),
            MissionType.CompleteRuns   => data.Counter("runs") - data.Counter("abandons"),
            MissionType.CollectGold    => data.Counter("earned.gold"),
            MissionType.FindSecrets    => data.Flags.Count(IsFoundSecret),
            MissionType.PlayClass      => data.Counter("runs"),
            MissionType.ReachFloor     => data.DeepestFloor(),
            MissionType.LevelUp        => data.Classes.Values.Max(hero => hero?.Level) ?? 0,
            MissionType.DailyChallenge => data.Counter("daily_runs"),
            _                          => 0,
        };
    }

    /// <summary>
    /// Needs the prefix and none of the excluded ones: "secret.abc" counts, "secret.met.abc" does
    /// not.
    /// </summary>
    private static bool IsFoundSecret(string flag) =>
        flag.StartsWith("secret.", StringComparison.Ordinal)
        && !s_OtherSecretFlags.Any(prefix => flag.StartsWith(prefix, StringComparison.Ordinal));
}
