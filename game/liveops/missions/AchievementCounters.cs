/*
 * Turns progress signals into lasting counters in the profile. The constructor makes the keys for
 * the watched achievements, Count advances those that match a signal's type or tags, and Read
 * looks up the counter of one achievement. Types and tags that no achievement asks for have no key
 * and leave the profile untouched.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>
/// The profile's counters behind the achievements, one for each kind of goal and tag that an achievement asks for. All keys are made
/// once: kills and coins are counted too often for that.
/// </summary>
internal sealed class AchievementCounters
{
    private readonly Dictionary<MissionType, string> m_Keys = [];
    private readonly Dictionary<MissionType, Dictionary<string, string>> m_TagKeys = [];

    public AchievementCounters(IEnumerable<AchievementDef> watched)
    {
        foreach (var def in watched)
        {
            string key = "mz.prog." + def.Type;
            if (string.IsNullOrEmpty(def.Param))
            {
                m_Keys[def.Type] = key;
                continue;
            }

            if (!m_TagKeys.TryGetValue(def.Type, out var keys))
                m_TagKeys[def.Type] = keys = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            // The lookup ignores case and the key is in lower case, so "Win" and "win" share one
            // counter, such as mz.prog.CompleteRuns.win.
            keys[def.Param] = $"{key}.{def.Param.ToLowerInvariant()}";
        }
    }

    /// <summary>True if a counter changed.</summary>
    public bool Count(in ProgressSignal signal)
    {
        bool hasCounted = !signal.RequiresParam && Bump(m_Keys.GetValueOrDefault(signal.Type), signal);
        if (m_TagKeys.TryGetValue(signal.Type, out var keys))
        {
            // The operator |= does not stop at the first success, so the later tags are counted as
            // well.
            hasCounted |= Bump(KeyOf(keys, signal.Tag0), signal);
            hasCounted |= Bump(KeyOf(keys, signal.Tag1), signal);
            hasCounted |= Bump(KeyOf(keys, signal.Tag2), signal);
            hasCounted |= Bump(KeyOf(keys, signal.Tag3), signal);
        }

        return hasCounted;
    }

    /// <summary>
    /// Levels are not counted here, hence 0. Other achievements must be among those given to the
    /// constructor, or the indexers throw.
    /// </summary>
    public long Read(AchievementDef def) =>
        def.Type == MissionType.LevelUp ? 0
        : Profile.Data.Counter(string.IsNullOrEmpty(def.Param) ? m_Keys[def.Type] : m_TagKeys[def.Type][def.Param]);

    private static string? KeyOf(Dictionary<string, string> keys, string? tag) => keys.GetValueOrDefault(tag ?? "");

    private static bool Bump(string? key, in ProgressSignal signal)
    {
        if (key is null)
            return false;

        long before = Profile.Data.Counter(key);
        long after = signal.Advance(before);
        Profile.Data.Counters[key] = after;
        return after != before;
    }
}
