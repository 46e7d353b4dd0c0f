/*
 * Pays reward definitions one after another and collects what was received. GrantOne chooses by
 * kind: a registered service does the work where there is one, and for currency, looks, classes
 * and chests the profile is changed directly where there is none. Something already owned goes to
 * Compensate, which pays gems instead. ShopService relies on the same class for handing over looks
 * and unlocking classes.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>
/// Pays the rewards of the live operations and returns what the player really received: a second copy of something lasting is worth
/// gems, and a chest is what was in it.
/// </summary>
public static class RewardGranter
{
    /// <summary>
    /// Paid for a chest that has no definition, or whose highest gold is zero, when no reward
    /// service opens it.
    /// </summary>
    private const int PlainChestGold = 50;

    public static List<RewardDef> Grant(RewardDef reward, string reason) => Grant([reward], reason);

    public static List<RewardDef> Grant(IReadOnlyList<RewardDef> rewards, string reason)
    {
        List<RewardDef> granted = [];
        foreach (var reward in rewards)
        {
            // The try stands inside the loop so that one failing reward does not cost the player
            // the rest. What it had already added to the list stays there.
            try
            {
                GrantOne(reward, reason, granted);
            }
            catch (Exception exception)
            {
                Log.Error($"[Monetization] Reward grant failed ({reward.Kind} {reward.Id}): {exception}");
            }
        }

        // Also reached after a failure, since other rewards may have changed the profile.
        Profile.MarkDirty();
        return granted;
    }

    public static bool IsClassUnlocked(string classId) =>
        GameServices.Get<IProgressionService>() is { } progression
            ? progression.IsClassUnlocked(classId)
            : Profile.Data.Classes.GetValueOrDefault(classId) is { Unlocked: true };

    public static void UnlockClass(string classId, string reason)
    {
        if (GameServices.Get<IProgressionService>() is { } progression)
        {
            progression.UnlockClassFree(classId, reason);
            return;
        }

        var hero = Profile.Data.GetClass(classId);
        // Leaving here keeps ClassUnlockedEvent from being published again for a class that is
        // already open.
        if (hero.Unlocked)
            return;

        hero.Unlocked = true;
        Profile.Data.SetFlag("unlock." + classId);
        Profile.MarkDirty();
        EventBus.Publish(new ClassUnlockedEvent(classId));
    }

    private static void GrantOne(RewardDef reward, string reason, List<RewardDef> granted)
    {
        bool isNamed = !string.IsNullOrEmpty(reward.Id);
        switch (reward.Kind)
        {
            // An amount of zero or less matches no case, so nothing is paid and nothing is listed.
            case RewardKind.Currency when reward.Amount > 0:
                if (!Forward(reward, reason))
                    Profile.Add(reward.Currency, reward.Amount, reason);
                granted.Add(reward);
                break;

            case RewardKind.Skin when isNamed:
                GrantLook(Profile.Data.OwnedSkins, MonetizationConfig.DuplicateSkinGems);
                break;

            case RewardKind.Pet when isNamed:
                GrantLook(Profile.Data.OwnedPets, MonetizationConfig.DuplicatePetGems);
                break;

            // This case must stay before the next one, which would match an unlocked class as well
            // and list it without any gems.
            case RewardKind.ClassUnlock when isNamed && IsClassUnlocked(reward.Id!):
                Compensate(MonetizationConfig.DuplicateClassGems, granted);
                break;

            case RewardKind.ClassUnlock when isNamed:
                UnlockClass(reward.Id!, reason);
                granted.Add(reward);
                break;

            case RewardKind.Chest when isNamed:
                // An amount of 0 still opens one chest, and 3 opens three, each with its own
                // contents in the list.
                for (int i = 0; i < Math.Max(1, reward.Amount); i++)
                    granted.AddRange(OpenChest(reward.Id!, reason));
                break;

            case RewardKind.PassXp when reward.Amount > 0:
                GameServices.Get<ISeasonPassService>()?.AddXp(reward.Amount, reason);
                granted.Add(reward);
                break;

            // These kinds have no fallback in the profile. The service's own result is listed
            // instead of the reward, because only it knows what came of it.
            case RewardKind.Item or RewardKind.RandomGear or RewardKind.Xp or RewardKind.Potion:
                if (GameServices.Get<IRewardService>() is { } rewards)
                    granted.AddRange(rewards.Grant(reward, reason));
                else
                    Log.Warning($"[Monetization] IRewardService missing: cannot grant {reward.Kind} '{reward.Id}'.");
                break;
        }

        void GrantLook(List<string> owned, int duplicateGems)
        {
            if (owned.Contains(reward.Id!))
            {
                Compensate(duplicateGems, granted);
                return;
            }

            // The owned list is written here only when no reward service took the reward;
            // otherwise that is left to the service.
            if (!Forward(reward, reason))
                owned.Add(reward.Id!);
            granted.Add(reward);
        }
    }

    /// <summary>
    /// False means only that there is no service. If the service throws, the exception passes to
    /// Grant, and the caller's fallback does not run.
    /// </summary>
    private static bool Forward(RewardDef reward, string reason)
    {
        if (GameServices.Get<IRewardService>() is not { } rewards)
            return false;

        rewards.Grant(reward, reason);
        return true;
    }

    private static void Compensate(int gems, List<RewardDef> granted)
    {
        const string Reason = "duplicate";

        // The gems take the place of the duplicate in the list, and are booked under "duplicate"
        // instead of the caller's reason.
        var reward = RewardDef.Gems(gems);
        if (!Forward(reward, Reason))
            Profile.Add(CurrencyType.Gems, gems, Reason);
        granted.Add(reward);
        Mz.Toast(Loc.T("msg.monetization.duplicate_converted", gems), "ui.icon_gem");
    }

    private static List<RewardDef> OpenChest(string chestId, string reason)
    {
        if (GameServices.Get<IRewardService>() is { } rewards)
            return rewards.OpenChest(chestId, reason);

        // The lower bound is raised to at least 1: a chest with 0 to 20 gold passes 1 and 21 to
        // Range.
        int gold = ContentDB.Chests.TryGet(chestId, out var chest) && chest.Gold.Max > 0
            ? Rng.Shared.Range(Math.Max(1, chest.Gold.Min), chest.Gold.Max + 1)
            : PlainChestGold;
        Profile.Add(CurrencyType.Gold, gold, reason);
        ProgressTracker.Instance?.EmitChestOpened(chestId);
        return [RewardDef.Gold(gold)];
    }
}
