/*
 * Turns a reward into the text and the sprite that stand for it, reading content, texts and art
 * without changing the profile. Describe and Icon both switch on the kind of the reward and look
 * its id up in the table for that kind. Where the id is unknown, names fall back to a readable
 * form of the id or a general text, and pictures to a more general one.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

// How a reward reads and looks in a list.
public sealed partial class RewardService
{
    private const string Star = "ui.icon_star";

    public string Describe(RewardDef reward)
    {
        // A minimum of Common promises nothing, as it is the lowest that gear can have, so such
        // gear reads without a rarity.
        string text = reward.Kind switch
        {
            RewardKind.Currency    => Loc.T("ui.meta.reward.currency", Loc.Num(reward.Amount), CurrencyName(reward)),
            RewardKind.Item        => ItemName(reward),
            RewardKind.RandomGear  => reward.MinRarity == Rarity.Common
                ? Loc.T("ui.meta.reward.gear")
                : Loc.T("ui.meta.reward.gear_min", InRarityColor(MetaText.RarityName(reward.MinRarity), reward.MinRarity)),
            RewardKind.Skin        => Loc.T("ui.meta.reward.skin", NameIn(ContentDB.Skins, reward.Id)),
            RewardKind.Pet         => Loc.T("ui.meta.reward.pet", NameIn(ContentDB.Pets, reward.Id)),
            RewardKind.Chest       => ContentDB.Chests.TryGet(reward.Id, out var chest)
                ? MetaText.Name(chest)
                : Loc.T("ui.meta.chest_name." + ChestTiers.Normalize(reward.Id)),
            RewardKind.PassXp      => Loc.T("ui.meta.reward.pass_xp", Loc.Num(reward.Amount)),
            RewardKind.Xp          => Loc.T("ui.meta.reward.xp", Loc.Num(reward.Amount)),
            RewardKind.ClassUnlock => Loc.T("ui.meta.reward.class", NameIn(ContentDB.Classes, reward.Id)),
            RewardKind.Potion      => ContentDB.Potions.TryGet(reward.Id, out var potion) ? MetaText.Name(potion) : Loc.T("ui.meta.reward.potion"),
            _                      => "",
        };
        // These kinds can be granted several times over, and their text has no number yet: a chest
        // with amount 3 is wrapped in the "times" text, one with amount 1 is not. Currency and
        // both kinds of XP already carry their amount, and a skin, pet, class or potion is granted
        // once whatever the amount.
        bool isCounted = reward is { Kind: RewardKind.Item or RewardKind.RandomGear or RewardKind.Chest, Amount: > 1 };
        return isCounted ? Loc.T("ui.meta.reward.times", text, reward.Amount) : text;
    }

    /// <summary>
    /// Where a case has several choices, they run from the reward's own picture to a general one.
    /// OrNone lets the ?? move on when a lookup has brought no picture, and FirstOf takes null
    /// among its keys, as for a chest that the content does not know.
    /// </summary>
    public Sprite Icon(RewardDef reward) => reward.Kind switch
    {
        RewardKind.Currency    => CurrencyIcon(reward.Currency),
        RewardKind.Item        => ItemDescriber.Icon(ContentDB.Items.TryGet(reward.Id, out var item) ? item : null, reward.Id),
        RewardKind.RandomGear  => FirstOf("icon.item.random", "ui.slot", Star),
        RewardKind.Skin        => SkinIcon(reward.Id),
        RewardKind.Pet         => FigureOf(ContentDB.Pets.TryGet(reward.Id, out var pet) ? pet.SpriteSet : null).OrNone()
            ?? FirstOf($"pet.{reward.Id}.idle", Star),
        RewardKind.Chest       => FirstOf(
            "icon.chest." + ChestTiers.Normalize(reward.Id),
            ContentDB.Chests.TryGet(reward.Id, out var chest) ? chest.IconKey : null, "prop.chest_full_open", "ui.icon_key"),
        RewardKind.ClassUnlock => ClassFigure(reward.Id).OrNone() ?? Art.Sprite("ui.icon_lock"),
        RewardKind.Potion      => PotionVisuals.Icon(ContentDB.Potions.TryGet(reward.Id, out var potion) ? potion : null),
        _                      => Art.Sprite(Star),
    };

    /// <summary>
    /// Takes the higher of the item's own rarity and the reward's minimum, by the same rule as
    /// GrantItems, so that the colour matches what is created: a Common item with a minimum of Rare
    /// reads as Rare.
    /// </summary>
    private static string ItemName(RewardDef reward) => ContentDB.Items.TryGet(reward.Id, out var item)
        ? MetaText.ColoredName(item, LootRoller.Max(item.Rarity, reward.MinRarity))
        : InRarityColor(MetaText.Humanize(reward.Id), reward.MinRarity);

    private static string InRarityColor(string text, Rarity rarity) => MetaText.Colored(text, MetaText.RarityHex(rarity));

    /// <summary>
    /// An id missing from the table is made readable, so "emerald_fox" becomes "Emerald Fox", and a
    /// null or empty id reads as "?".
    /// </summary>
    private static string NameIn<T>(ContentDB.Table<T> table, string? id) where T : Def =>
        table.TryGet(id, out var def) ? MetaText.Name(def) : MetaText.Humanize(id);

    /// <summary>Of all currencies only sigils and shards are given singly.</summary>
    private static string CurrencyName(RewardDef reward) => reward switch
    {
        { Currency: CurrencyType.Sigils, Amount: 1 } => Loc.T("ui.meta.currency.sigils_one"),
        { Currency: CurrencyType.Shards, Amount: 1 } => Loc.T("ui.meta.currency.shards_one"),
        _                                            => MetaText.CurrencyName(reward.Currency),
    };

    /// <summary>
    /// Gold has no case of its own and shares the last one with any currency not named here. Embers
    /// and sigils can borrow the picture of a pickup.
    /// </summary>
    private static Sprite CurrencyIcon(CurrencyType currency) => currency switch
    {
        CurrencyType.Gems   => Art.Sprite("ui.icon_gem"),
        CurrencyType.Shards => Art.Sprite("ui.icon_shard"),
        CurrencyType.Embers => FirstOf("ui.icon_embers", "pickup.shard"),
        CurrencyType.Sigils => FirstOf("ui.icon_sigil", "pickup.sigil"),
        _                   => Art.Sprite("ui.icon_gold"),
    };

    private static Sprite SkinIcon(string? id)
    {
        // The result can be ignored, because an unknown skin leaves null here and both lookups
        // below then come to nothing, which ends in the star. A known skin without a figure is
        // shown as its class.
        ContentDB.Skins.TryGet(id, out var skin);
        return FigureOf(skin?.SpriteSet).OrNone() ?? ClassFigure(skin?.ClassId).OrNone() ?? Art.Sprite(Star);
    }

    private static Sprite? ClassFigure(string? id) => FigureOf(ContentDB.Classes.TryGet(id, out var hero) ? hero.SpriteSet : null);

    /// <summary>Somebody standing still; none for a set without pictures.</summary>
    private static Sprite? FigureOf(string? spriteSet) =>
        string.IsNullOrEmpty(spriteSet) ? null : Art.FirstSprite(spriteSet + ".idle", spriteSet);

    /// <summary>The first key that has a picture, else the placeholder.</summary>
    private static Sprite FirstOf(params ReadOnlySpan<string?> keys) => Art.FirstSprite(keys).OrNone() ?? Art.Sprite(keys[^1]);
}
