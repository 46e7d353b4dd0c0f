/*
 * Answers what a hero of a given class looks like, fights with and is worth in stats, by asking
 * the game's services first and falling back on content data and the saved profile. It keeps no
 * state, so each call reflects the services, content, party and profile of that moment. Call
 * ResolveClass first: it may replace the id, and the other methods should get the id and class
 * that it settles on.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>What a hero starts with, as far as the game can tell: every answer has a fallback.</summary>
public static class PlayerLoadout
{
    public const string DefaultSpriteSet = "hero.knight_m";

    private const string FirstClass = "knight";
    private const int PiecesOfASet = 5;

    private static IHeroBuilder? Builder => GameServices.Get<IHeroBuilder>();

    /// <summary>An unknown id is changed into that of the first class.</summary>
    public static ClassDef? ResolveClass(ref string? classId)
    {
        if (ContentDB.Classes.TryGet(classId, out var heroClass))
            return heroClass;

        heroClass = ContentDB.Classes.All.FirstOrDefault();
        if (heroClass is not null)
            Log.Warning($"[Player] Unknown class '{classId}', falling back to '{heroClass.Id}'.");
        // With no classes loaded the given id is kept, and only a null or empty one becomes
        // "knight"; the returned class is then null.
        classId = heroClass?.Id ?? (string.IsNullOrEmpty(classId) ? FirstClass : classId);
        return heroClass;
    }

    /// <summary>
    /// The hero builder's sheet counts learnt skills and gear as far as it does so itself;
    /// PlainStats steps in only when no sheet comes back.
    /// </summary>
    public static StatSheet BuildStats(string? classId, ClassDef? heroClass) =>
        PlayerServices.Ask(Builder, builder => builder.BuildStats(classId), "heroBuilder.BuildStats", null) ?? PlainStats(heroClass);

    /// <summary>That of the equipped skin, else of the default skin, else of the class; a skin without art is passed over.</summary>
    public static string ResolveSpriteSet(string? classId, ClassDef? heroClass)
    {
        string? skin = PlayerServices.Ask(
            PlayerServices.Progression, progression => progression.EquippedSkin(classId), "progression.EquippedSkin", null);
        if (DrawnSetOf(skin) is { } equipped)
            return equipped;
        if (heroClass is null)
            return DefaultSpriteSet;
        // The class's own set is taken without a check for art, and DefaultSpriteSet only if its
        // name is empty.
        return DrawnSetOf(heroClass.DefaultSkinId) ?? (heroClass.SpriteSet.Length > 0 ? heroClass.SpriteSet : DefaultSpriteSet);
    }

    /// <summary>Two heroes of one class wear different skins, if the player has another.</summary>
    public static string ResolveFriendSpriteSet(string? classId, ClassDef? heroClass)
    {
        string usual = ResolveSpriteSet(classId, heroClass);
        // Needs the own hero to be in Party already. If there is none, or it is of another class,
        // the usual set will do.
        if (Party.Own.Hero.OrNone()?.ClassId != classId)
            return usual;

        foreach (var skin in ContentDB.Skins.All)
        {
            // The first match in content order wins: same class, another sprite set, owned and
            // drawn.
            if (skin.ClassId == classId && skin.SpriteSet != usual && IsOwned(skin.Id) && HasSpriteSet(skin.SpriteSet))
                return skin.SpriteSet;
        }

        return usual;
    }

    /// <summary>
    /// The idle sprite alone stands for the whole set.
    /// </summary>
    public static bool HasSpriteSet(string? set) => !string.IsNullOrEmpty(set) && Art.HasSprite(set + ".idle");

    /// <summary>The colour of the first full set that has one, else white.</summary>
    public static Color ResolveSetTint(string? classId)
    {
        var sets = PlayerServices.Ask(
            GameServices.Get<IInventoryService>(), inventory => inventory.ActiveSets(classId), "inventory.ActiveSets", null);
        foreach (var (set, pieces, _) in sets ?? [])
        {
            // A set that lists its pieces is full at that count, so three ids need three pieces;
            // one that lists none needs five. The tint is made opaque before it is compared with
            // white, so alpha plays no part.
            if (pieces >= (set.PieceIds.Count > 0 ? set.PieceIds.Count : PiecesOfASet) && set.Tint.WithAlpha(1f) != Color.White)
                return set.Tint.WithAlpha(1f);
        }

        return Color.White;
    }

    /// <summary>
    /// The run's first slot wins, so a resumed hero keeps its weapon; then come the guest's, the
    /// builder's and the class's starting weapon. An id that content does not know gives null and
    /// passes the turn on.
    /// </summary>
    public static WeaponDef? ResolveSignatureWeapon(string? classId, ClassDef? heroClass, RunState? run, GuestLoadout? remote = null) =>
        WeaponOf(run, 0) ??
        Weapon(remote?.WeaponId) ??
        PlayerServices.Ask(Builder, builder => builder.SignatureWeapon(classId), "heroBuilder.SignatureWeapon", null) ??
        Weapon(heroClass?.StartingWeaponId);

    /// <summary>
    /// The run's second slot. It has no fallback, so null means an empty slot.
    /// </summary>
    public static WeaponDef? ResolveFoundWeapon(RunState? run) => WeaponOf(run, 1);

    public static string? EquippedPetId()
    {
        // If there is a progression service its answer is final, even null; the profile is read
        // only without one.
        if (PlayerServices.Progression is { } progression)
            return PlayerServices.Ask(progression, static progression => progression.EquippedPet, "progression.EquippedPet", null);
        return Profile.IsLoaded ? Profile.Data.EquippedPet : null;
    }

    public static PetDef? ResolvePet(string? petId) => ContentDB.Pets.TryGet(petId, out var pet) ? pet : null;

    private static WeaponDef? WeaponOf(RunState? run, int slot) => Weapon(run?.WeaponIds.ElementAtOrDefault(slot));

    private static WeaponDef? Weapon(string? id) => ContentDB.Weapons.TryGet(id, out var weapon) ? weapon : null;

    private static bool IsOwned(string skinId) => PlayerServices.Ask(
        PlayerServices.Progression, progression => progression.OwnsSkin(skinId), "progression.OwnsSkin", false);

    private static string? DrawnSetOf(string? skinId) =>
        ContentDB.Skins.TryGet(skinId, out var skin) && HasSpriteSet(skin.SpriteSet) ? skin.SpriteSet : null;

    /// <summary>The class at its level, without anything that its hero has learnt or wears.</summary>
    private static StatSheet PlainStats(ClassDef? heroClass)
    {
        var stats = new StatSheet();
        if (heroClass is null)
            return stats;

        stats.AddMods("class", heroClass.BaseStats);
        // Base stats are those of level 1, so level 4 adds the per-level mods scaled by 3 and
        // level 1 adds nothing.
        if (Profile.IsLoaded && Profile.Data.Classes.GetValueOrDefault(heroClass.Id) is { Level: > 1 } saved)
            stats.AddMods("level", heroClass.PerLevel.Select(mod => mod.Scaled(saved.Level - 1)));
        return stats;
    }
}
