using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>A skin or pet in the wardrobe.</summary>
/// <param name="Def">The look itself.</param>
/// <param name="SpriteSet">How it looks.</param>
/// <param name="Color">Of its name and glow.</param>
/// <param name="Price">Free when it is not sold.</param>
/// <param name="Source">Where it can be had: "default", "shop", "pass", "achievement" or "secret"; empty for nowhere any more.</param>
/// <param name="IsOwned">The player may choose it.</param>
/// <param name="IsEquipped">It is chosen.</param>
internal sealed record WardrobeLook(Def Def, string SpriteSet, Color Color, CurrencyCost Price, string Source, bool IsOwned, bool IsEquipped)
{
    public const string Shop = "shop";
    public const string Pass = "pass";

    private const string Achievement = "achievement";

    /// <summary>Filled on first use: the content does not change while the game runs.</summary>
    private static Dictionary<string, string>? s_Earned;

    public bool IsForSale => !IsOwned && !Price.IsFree && Source == Shop;

    /// <summary>The achievement that pays it; none for one that is a secret itself.</summary>
    public AchievementDef? Deed => Source != Achievement ? null
        : ContentDB.Achievements.All.FirstOrDefault(deed => !deed.Hidden && deed.Rewards.Any(reward => reward.Id == Def.Id));

    /// <summary>The skins of a class, its own first clothes first.</summary>
    public static IEnumerable<WardrobeLook> SkinsOf(ClassDef hero)
    {
        string equipped = CoreRefs.Progression?.EquippedSkin(hero.Id) is { Length: > 0 } chosen ? chosen : hero.DefaultSkinId;
        return ContentDB.Skins.All
            .Where(skin => skin.ClassId == hero.Id || skin.ClassId.Length == 0)
            .OrderByDescending(skin => skin.Id == hero.DefaultSkinId).ThenBy(skin => skin.SortOrder).ThenBy(skin => skin.Id, StringComparer.Ordinal)
            .Select(skin =>
            {
                bool isFirst = skin.Id == hero.DefaultSkinId || skin.Source == "default";
                bool isOwned = isFirst || (CoreRefs.Progression?.OwnsSkin(skin.Id) ?? false);
                string set = skin.SpriteSet.Length > 0 ? skin.SpriteSet : hero.SpriteSet;
                return new WardrobeLook(
                    skin, set, RarityColors.Of(skin.Rarity), skin.Cost, SourceOf(skin.Id, skin.Source, isOwned), isOwned, isOwned && skin.Id == equipped);
            })
            .Where(look => look.IsToBeHad);
    }

    public static IEnumerable<WardrobeLook> Pets() => ContentDB.Pets.All
        .OrderBy(pet => pet.SortOrder).ThenBy(pet => pet.Id, StringComparer.Ordinal)
        .Select(pet =>
        {
            bool isOwned = CoreRefs.Progression?.OwnsPet(pet.Id) ?? false;
            return new WardrobeLook(
                pet, pet.SpriteSet, UITheme.Gold, pet.Cost, SourceOf(pet.Id, pet.Source, isOwned), isOwned,
                isOwned && CoreRefs.Progression!.EquippedPet == pet.Id);
        })
        .Where(look => look.IsToBeHad);

    internal static void ResetStatics() => s_Earned = null;

    /// <summary>What no player can get any more is not dangled before their eyes.</summary>
    private bool IsToBeHad => IsOwned || Source is Shop or Pass or Achievement or "secret";

    /// <summary>What the season pass names may be had in no season, and then for a deed, for a secret or not at all.</summary>
    private static string SourceOf(string id, string source, bool isOwned)
    {
        source = source.Length == 0 ? Shop : source.ToLowerInvariant();
        return source == Pass && !isOwned ? (s_Earned ??= FindEarned()).GetValueOrDefault(id, "") : source;
    }

    private static Dictionary<string, string> FindEarned()
    {
        var earned = new Dictionary<string, string>();
        Add(Pass, ContentDB.Seasons.All.SelectMany(season => season.Tiers).Select(tier => tier.Free));
        Add(Achievement, (GameServices.Get<IAchievementService>()?.All ?? ContentDB.Achievements.All).SelectMany(deed => deed.Rewards));
        Add("secret", ContentDB.Secrets.All.SelectMany(secret => secret.Rewards));
        return earned;

        void Add(string source, IEnumerable<RewardDef> rewards)
        {
            foreach (var reward in rewards)
            {
                if (reward is { Kind: RewardKind.Skin or RewardKind.Pet, Id.Length: > 0 })
                    earned.TryAdd(reward.Id, source);
            }
        }
    }
}
