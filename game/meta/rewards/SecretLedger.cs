/*
 * Keeps in the profile's flags which secrets are found and which are settled, and pays their
 * rewards through IRewardService. Install listens for found secrets and picked-up sigils; both
 * handlers resolve an id to a secret and pass it to Record. Reconcile goes through all secrets and
 * sends there those that are found but not settled. The flag for the reward is set before paying,
 * so a repeated event or call does not pay twice.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>Which secrets the profile has found. Each pays its rewards once, even if one of them fails.</summary>
public static class SecretLedger
{
    private const string RescuePrefix = "npc.";

    private static readonly Color s_RewardColor = new(1f, 0.85f, 0.5f);
    private static readonly Color s_CodexColor = new(0.8f, 0.6f, 1f);

    /// <summary>The sigils of the first three acts.</summary>
    private static readonly string[] s_Sigils = ["sigil_crypts", "sigil_wood", "sigil_cinder"];

    /// <summary>Older names, under which events and profiles know some of the secrets.</summary>
    private static readonly (string Id, string OldId)[] s_Renamed = [("hearth_coins", "hearth_wisp"), ("saints_altars", "saints_ember")];

    /// <summary>What pays where it is found, and is only noted here.</summary>
    private static readonly string[] s_PaidElsewhere = ["beaked_mask", "saints_altars", "hearth_coins"];

    public static void Install()
    {
        EventBus.Subscribe<SecretFoundEvent>(static secret => MetaRefs.Guard.Safe(() => OnSecretFound(secret), "a found secret"));
        EventBus.Subscribe<LootPickedEvent>(static pickup => MetaRefs.Guard.Safe(() => OnLootPicked(pickup), "a found sigil"));
    }

    public static bool IsFound(SecretDef? secret)
    {
        if (secret is null || !Profile.IsLoaded)
            return false;

        var data = Profile.Data;
        // Any one of four signs is enough: the secret's own flag, the ledger's flag, a rescue flag
        // such as "npc.pilgrim", or the ledger's flag under an older name. So "hearth_coins"
        // counts as found in a profile that holds "secret.hearth_wisp".
        return (secret.Flag.Length > 0 && data.HasFlag(secret.Flag))
            || data.HasFlag(FoundFlag(secret.Id))
            || (secret.Id is "pilgrim" or "gravedigger" or "caged_imp" && data.HasFlag(RescuePrefix + secret.Id))
            || s_Renamed.Any(name => name.Id == secret.Id && data.HasFlag(FoundFlag(name.OldId)));
    }

    /// <summary>Pays what was found and never rewarded, and returns how many secrets that were.</summary>
    public static int Reconcile()
    {
        if (!Profile.IsLoaded)
            return 0;

        int paid = 0;
        ContentDB.EnsureInitialized();
        foreach (var secret in ContentDB.Secrets.All)
        {
            // Secrets that pay elsewhere are settled here as well, but do not add to the count.
            if (!Profile.Data.HasFlag(RewardFlag(secret.Id)) && IsFound(secret))
                paid += Record(secret, announce: true) ? 1 : 0;
        }

        return paid;
    }

    private static string FoundFlag(string id) => "secret." + id;

    private static string RewardFlag(string id) => "reward.secret." + id;

    private static void OnSecretFound(SecretFoundEvent found)
    {
        if (Profile.IsLoaded && Resolve(found.SecretId) is { } secret)
            Record(secret, announce: true);
    }

    private static void OnLootPicked(LootPickedEvent pickup)
    {
        // Acts count from 1 and the array from 0, so act 2 gives "sigil_wood". An act outside the
        // three gives null, which Resolve turns down. A sigil found before ends here too, so its
        // message is not repeated.
        if (pickup.Kind != LootKind.Sigil || !Profile.IsLoaded || RunRef.Current is not { } run
            || Resolve(s_Sigils.ElementAtOrDefault(run.Act - 1)) is not { } sigil || IsFound(sigil))
            return;

        using var host = Party.ActUnheard();
        // Not announced, because the codex message below takes the place of a reward message.
        Record(sigil, announce: false);
        Cue.Tell(Loc.T("msg.npcx.codex_added", MetaText.Name(sigil)), Art.TrySprite("pickup.sigil"), s_CodexColor);
    }

    /// <summary>From an id as events have it: the secret's own, an older one, or the flag of a rescue.</summary>
    private static SecretDef? Resolve(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return null;

        ContentDB.EnsureInitialized();
        // Without a match, Find returns an empty tuple whose Id is null, and the id is kept as it
        // came.
        string today = Array.Find(s_Renamed, name => name.OldId == id).Id ?? id;
        if (ContentDB.Secrets.TryGet(today, out var secret))
            return secret;
        if (!id.StartsWith(RescuePrefix, StringComparison.Ordinal))
            return null;
        // "npc.pilgrim" is first tried as the secret "pilgrim". If there is none, a secret whose
        // own flag is the whole id is taken.
        return ContentDB.Secrets.TryGet(id[RescuePrefix.Length..], out secret)
            ? secret
            : ContentDB.Secrets.All.FirstOrDefault(rescue => rescue.Flag == id);
    }

    /// <summary>Notes that it is found. True when that has just paid its rewards.</summary>
    private static bool Record(SecretDef secret, bool announce)
    {
        using var host = Party.ActUnheard();
        var data = Profile.Data;
        // SetFlag tells whether the flag is new. Both flags are set even if the first was there
        // already, as |= does not skip its right side.
        bool isNew = data.SetFlag(FoundFlag(secret.Id));
        if (secret.Flag.Length > 0)
            isNew |= data.SetFlag(secret.Flag);

        bool paysHere = !PaysItself(secret);
        var rewards = GameServices.Get<IRewardService>();
        // The order matters: with rewards to pay and no service to pay them, the flag stays unset
        // and a later Reconcile can still pay. A secret that pays elsewhere needs no service and
        // is settled at once.
        bool isDue = (!paysHere || rewards is not null) && data.SetFlag(RewardFlag(secret.Id));
        if (isNew || isDue)
            Profile.MarkDirty();
        if (!isDue || !paysHere)
            return false;

        // Each reward has its own guard, so one that fails does not keep back the rest. The
        // service cannot be null here, since a secret that pays here is not due without it.
        foreach (var reward in secret.Rewards)
            MetaRefs.Guard.Safe(() => Pay(rewards!, secret, reward, announce), $"the reward of secret '{secret.Id}'");
        return true;
    }

    /// <summary>
    /// A secret without rewards belongs here too, as there is nothing for the ledger to pay.
    /// </summary>
    private static bool PaysItself(SecretDef secret) =>
        secret.Rewards.Count == 0 || s_Sigils.Contains(secret.Id) || s_PaidElsewhere.Contains(secret.Id);

    private static void Pay(IRewardService rewards, SecretDef secret, RewardDef reward, bool announce)
    {
        // The found flag doubles as the reason, so the grant can be traced to its secret, as in
        // "secret.pilgrim".
        rewards.Grant(reward, FoundFlag(secret.Id));
        if (announce)
        {
            string text = Loc.T("msg.npcx.secret_reward", MetaText.Name(secret), rewards.Describe(reward));
            Cue.Tell(text, rewards.Icon(reward), s_RewardColor);
        }
    }
}
