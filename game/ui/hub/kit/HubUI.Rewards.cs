/*
 * Turns currencies and rewards into icons, colours and text for the hub, and presents a list of
 * rewards. For a reward's text and icon the reward service is asked first, and a choice by kind
 * fills in where it gives nothing usable. ShowRewards hands the list to the UI service if there is
 * one and otherwise builds a message per reward from RewardText and RewardIcon.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// Money, and what the game pays out.
public static partial class HubUI
{
    private const string StarKey = "ui.icon_star";

    /// <summary>
    /// A currency without its own case gets the gold icon; CurrencyColor falls back to gold in the
    /// same way, so icon and colour stay matched.
    /// </summary>
    public static string CurrencyIconKey(CurrencyType currency) => currency switch
    {
        CurrencyType.Gems   => "ui.icon_gem",
        CurrencyType.Shards => "ui.icon_shard",
        CurrencyType.Embers => "ui.icon_embers",
        CurrencyType.Sigils => "ui.icon_sigil",
        _                   => "ui.icon_gold",
    };

    public static Color CurrencyColor(CurrencyType currency) => currency switch
    {
        CurrencyType.Gems   => UITheme.Gem,
        CurrencyType.Shards => UITheme.Shield,
        CurrencyType.Embers => UITheme.Ember,
        CurrencyType.Sigils => UITheme.Veyl,
        _                   => UITheme.Gold,
    };

    public static Sprite CurrencyIcon(CurrencyType currency) => Art.Sprite(CurrencyIconKey(currency));

    public static string CurrencyName(CurrencyType currency) => Loc.T("ui.hub.currency." + CurrencyIds.Of(currency));

    /// <summary>
    /// A free cost is settled first, without asking the profile.
    /// </summary>
    public static bool CanAfford(CurrencyCost cost) => cost.IsFree || Profile.CanAfford(CurrencyIds.Of(cost.Currency), cost.Amount);

    /// <summary>"12.5K" of what is counted, "×3" of things; nothing for a single thing.</summary>
    public static string RewardAmount(RewardDef reward) => reward.Kind switch
    {
        RewardKind.Currency or RewardKind.PassXp or RewardKind.Xp => Loc.Short(reward.Amount),
        _ => reward.Amount < 2 ? "" : "×" + reward.Amount,
    };

    public static string RewardText(RewardDef reward)
    {
        // The service's wording wins. Null or empty text, also when no answer comes, leads to the
        // wording by kind below, where only currency and the two kinds of experience name their
        // amount.
        string? described = CoreRefs.Ask(CoreRefs.Rewards, rewards => rewards.Describe(reward), "IRewardService.Describe");
        return !string.IsNullOrEmpty(described) ? described : reward.Kind switch
        {
            RewardKind.Currency    => Loc.T("ui.hub.reward.currency", Loc.Num(reward.Amount), CurrencyName(reward.Currency)),
            RewardKind.Item        => Loc.T($"item.{reward.Id}.name"),
            RewardKind.Skin        => Loc.T($"skin.{reward.Id}.name"),
            RewardKind.Pet         => Loc.T($"pet.{reward.Id}.name"),
            RewardKind.Chest       => Loc.T($"chest.{reward.Id}.name"),
            RewardKind.ClassUnlock => Loc.T($"class.{reward.Id}.name"),
            RewardKind.PassXp      => Loc.T("ui.hub.reward.pass_xp", Loc.Num(reward.Amount)),
            RewardKind.Xp          => Loc.T("ui.hub.reward.xp", Loc.Num(reward.Amount)),
            _                      => Loc.T("ui.hub.reward.gear"),
        };
    }

    /// <summary>Gear that is not rolled yet is shown by a piece of its rarity, rather than by the star that stands for anything.</summary>
    public static Sprite? RewardIcon(RewardDef reward)
    {
        var icon = CoreRefs.Ask(CoreRefs.Rewards, rewards => rewards.Icon(reward), "IRewardService.Icon");
        // A missing icon, the empty slot and the star all count as saying nothing about the
        // reward. This matters for random gear alone; other kinds keep the slot or star if the
        // service returned it.
        bool isStandIn = !icon.Exists() || icon == Art.TrySprite("ui.slot") || icon == Art.TrySprite(StarKey);
        var gear = reward.Kind == RewardKind.RandomGear && isStandIn ? CoreRewardsPopup.GearIcon(reward.MinRarity) : null;
        // The order is gear piece, service icon, icon by kind. Random gear for which the service
        // gives the star shows a piece of its lowest rarity; if no such piece is found, the star
        // stays.
        return gear.OrNone() ?? icon.OrNone() ?? IconByKind(reward);
    }

    /// <summary>The signs of money and the stars are drawn in white; everything else has its own colours.</summary>
    public static Color RewardTint(RewardDef reward) => reward.Kind switch
    {
        RewardKind.Currency                => CurrencyColor(reward.Currency),
        RewardKind.PassXp or RewardKind.Xp => UITheme.Gold,
        _                                  => Color.White,
    };

    /// <summary>Reveals the rewards in a popup, or names them one by one where there is none.</summary>
    public static void ShowRewards(string? title, IReadOnlyList<RewardDef>? rewards, Action? onClose = null)
    {
        // The service also takes over onClose, so this path must return before the code below
        // calls it a second time.
        if (GameServices.Get<IUIService>() is { } ui)
        {
            ui.ShowRewards(title, rewards, onClose);
            return;
        }

        // A null list counts as empty: nothing is told, but onClose still runs.
        foreach (var reward in rewards ?? [])
            Cue.Tell(RewardText(reward), RewardIcon(reward), UITheme.Gold);
        // Without a popup there is no closing to wait for, so the caller goes on as soon as the
        // messages are handed over.
        onClose?.Invoke();
    }

    /// <summary>
    /// The last resort of RewardIcon, which may still be null. An id that the content does not know
    /// yields a null key or sprite set instead of an exception; a potion then takes the red flask,
    /// and a chest without a picture of its own takes the open one.
    /// </summary>
    private static Sprite? IconByKind(RewardDef reward) => reward.Kind switch
    {
        RewardKind.Currency    => CurrencyIcon(reward.Currency),
        RewardKind.Item        => CoreSprites.Try(ContentDB.Items.Get(reward.Id)?.IconKey),
        RewardKind.RandomGear  => CoreSprites.Or("icon.item.random", CoreSprites.Try(StarKey)),
        RewardKind.Skin        => CoreSprites.Character(ContentDB.Skins.Get(reward.Id)?.SpriteSet),
        RewardKind.Pet         => CoreSprites.Character(ContentDB.Pets.Get(reward.Id)?.SpriteSet),
        RewardKind.ClassUnlock => CoreSprites.Character(ContentDB.Classes.Get(reward.Id)?.SpriteSet),
        RewardKind.Chest       => CoreSprites.Or("icon.chest." + reward.Id, CoreSprites.Try("prop.chest_full_open")),
        RewardKind.Potion      => CoreSprites.Try(ContentDB.Potions.Get(reward.Id)?.IconKey ?? "item.flask_red"),
        _                      => CoreSprites.Try(StarKey),
    };
}
