/*
 * Forces, spawns and forgets the secret mini-bosses. The force lives in
 * DungeonService.DebugForceSecretMini, where null means off, and otherwise it is AnySecretMini or
 * a boss id; the label and the cycle read it back from there. SpawnSecretHere ignores the force:
 * it picks a template, builds it for the act and spawns it where ArenaHere says. ClearSecretFlags
 * edits the loaded profile directly.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Flow;

// The hidden mini-bosses.
public sealed partial class DebugTools
{
    /// <summary>
    /// Both the text shown and the argument that switches the force off, so the cycle can feed the
    /// name straight back in.
    /// </summary>
    private const string SecretForceOff = "off";

    private static readonly string[] s_SecretFlags = ["secret.met.", "secret.slain.", "secret.relic."];

    public static string SecretForceName =>
        string.IsNullOrEmpty(DungeonService.DebugForceSecretMini) ? SecretForceOff : DungeonService.DebugForceSecretMini;

    private static IEnumerable<BossDef> SecretBosses => ContentDB.Bosses.All.Where(static boss => boss.IsSecret);

    /// <summary>Lets every floor built from now on have a hunter: the one named, any, or by "off" none but those due.</summary>
    public string? ForceSecretNextFloor(string? id)
    {
        // Only "off" clears the force. An id for which there is no template, null included, falls
        // back to any secret boss.
        string? forced = id == SecretForceOff ? null : SecretMinis.Template(id)?.Id ?? DungeonService.AnySecretMini;
        DungeonService.DebugForceSecretMini = forced;
        Toast(forced is null ? "Secret force: off" : $"Secret force: {forced} (floors built from now on, 1st combat room, after wave 0)");
        return forced;
    }

    public void CycleSecretForce()
    {
        List<string> steps = [SecretForceOff, DungeonService.AnySecretMini, .. SecretBosses.Select(static boss => boss.Id)];
        int current = steps.IndexOf(SecretForceName);
        // With two secret bosses there are four steps, and from the last, (3 + 1) % 4 = 0 leads
        // back to off. A force that is not in the list also goes to off.
        ForceSecretNextFloor(current < 0 ? SecretForceOff : steps[(current + 1) % steps.Count]);
    }

    public bool SpawnSecretHere(string? id)
    {
        if (GameServices.Get<IBossService>() is not { } bosses)
        {
            Toast("No IBossService");
            return false;
        }

        // Never below the first act that has secrets, which is also the act used outside a run.
        int act = Math.Max(SecretMinis.FirstAct, Run?.Act ?? SecretMinis.FirstAct);
        // The named boss comes first, then one whose range of acts, both ends included, holds this
        // act, then any secret one.
        var template = SecretMinis.Template(id)
            ?? SecretBosses.FirstOrDefault(boss => boss.SecretActs.First <= act && act <= boss.SecretActs.Last)
            ?? SecretBosses.FirstOrDefault();
        if (template is null)
        {
            Toast("No secret mini-boss content");
            return false;
        }

        BossDef? built = null;
        FlowLog.Safe(() => built = SecretMinis.Build(template, act), "SecretMinis.Build");
        if (built is null)
            return false;

        IBoss? spawned = null;
        var (position, arena) = ArenaHere();
        FlowLog.Safe(() => spawned = bosses.Spawn(built, position, arena), "IBossService.Spawn(secret)");
        Toast(spawned.Exists()
            ? FormattableString.Invariant($"Secret {template.Id} (act {act}, HP {built.Health:0})")
            : $"Secret spawn failed: {template.Id}");
        return spawned.Exists();
    }

    /// <summary>The hunters become strangers again. Returns how many flags that took.</summary>
    public int ClearSecretFlags()
    {
        if (!Profile.IsLoaded)
        {
            Toast("Profile not loaded");
            return 0;
        }

        // The returned count covers these removed flags, not the counters reset below.
        int cleared = Profile.Data.Flags.RemoveAll(
            static flag => s_SecretFlags.Any(prefix => flag.StartsWith(prefix, StringComparison.Ordinal)));
        foreach (string counter in SecretBosses.Select(static boss => "boss." + boss.Id))
        {
            // Only counters that exist are set to 0, so no new entries get into the profile.
            if (Profile.Data.Counters.ContainsKey(counter))
                Profile.Data.Counters[counter] = 0;
        }

        Profile.MarkDirty();
        Toast($"Secret flags cleared ({cleared})");
        return cleared;
    }
}
