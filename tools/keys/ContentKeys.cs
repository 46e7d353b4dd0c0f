/*
 * Turns the rows of the content tables into requests for pictures, figures, sounds and texts. Each
 * group lists tables with a function that picks the keys of a row; Of pairs these keys with the
 * row, and On makes the pairs into requests for one shelf, with the row as the asker. The tables
 * must be filled before All is read, which Program sees to. The requests claim no fallback, so a
 * missing key is a fault unless Gap or the catalogue excuses it.
 */
using Veyldrift.Data;
using static Veyldrift.Data.ContentDB;

namespace Veyldrift.Keys;

/// <summary>The keys that the rows of the filled content database name.</summary>
internal static class ContentKeys
{
    public static IEnumerable<Request> All => [.. Pictures, .. Figures, .. Sounds, .. Texts];

    /// <summary>
    /// A single key may be null, since Of drops it. A list that may be null needs the empty one in
    /// its place, because spreading null throws.
    /// </summary>
    private static IEnumerable<Request> Pictures => On(Shelf.Art,
        Of(Skills,            row => [row.IconKey, row.FxKey]),
        Of(Nodes,             row => [row.IconKey]),
        Of(Items,             row => [row.IconKey]),
        Of(Potions,           row => [row.IconKey]),
        Of(Blessings,         row => [row.IconKey]),
        Of(Chests,            row => [row.IconKey]),
        Of(Achievements,      row => [row.IconKey]),
        Of(Patterns,          row => [row.ProjectileKey]),
        Of(Weapons,           row => [row.SpriteKey, row.ProjectileKey, row.HitFxKey]),
        Of(ContentDB.Enemies, row => [row.DeathFxKey]),
        Of(ContentDB.Bosses,  row => AttacksOf(row).Select(attack => attack.FxKey)),
        Of(Biomes,            row => [.. row.PropKeys, .. row.FloorKeys ?? [], .. row.AccentFloorKeys ?? [], .. row.BannerKeys ?? []]));

    /// <summary>
    /// A figure is asked for by its idle clip, so "pet.owl" becomes "pet.owl.idle". A boss with
    /// HeroSpriteSet asks for none.
    /// </summary>
    private static IEnumerable<Request> Figures => On(Shelf.Art,
        Of(Classes,           row => [Request.IdleClipOf(row.SpriteSet)]),
        Of(Skins,             row => [Request.IdleClipOf(row.SpriteSet)]),
        Of(Pets,              row => [Request.IdleClipOf(row.SpriteSet)]),
        Of(ContentDB.Enemies, row => [Request.IdleClipOf(row.SpriteSet)]),
        Of(ContentDB.Bosses,  row => row.SpriteSet == BossDef.HeroSpriteSet ? [] : [Request.IdleClipOf(row.SpriteSet)]));

    private static IEnumerable<Request> Sounds => On(Shelf.Sound,
        Of(Skills,            row => [row.SfxKey]),
        Of(Weapons,           row => [row.SfxKey]),
        Of(ContentDB.Bosses,  row => [row.MusicKey, .. AttacksOf(row).Select(attack => attack.SfxKey)]),
        Of(Biomes,            row => [row.MusicKey, row.BossMusicKey]));

    /// <summary>
    /// The key of a branch name is put together from the branch's id. An item without a UniqueKey
    /// yields null there, which Of drops.
    /// </summary>
    private static IEnumerable<Request> Texts => On(Shelf.Texts,
        Of(WeaponOptions,     NameAndDesc),
        Of(Classes,           row => [row.NameKey, row.DescKey, row.RoleKey, row.PassiveNameKey, row.PassiveDescKey]),
        Of(Classes,           row => row.BranchIds.Select(branch => $"branch.{branch}.name")),
        Of(Skills,            NameAndDesc),
        Of(Nodes,             NameAndDesc),
        Of(Weapons,           NameAndDesc),
        Of(Items,             row => [row.NameKey, row.UniqueKey is { } power ? EffectKeys.DescKey(power) : null]),
        Of(Affixes,           row => [row.NameKey]),
        Of(Sets,              row => [row.NameKey, .. row.Bonuses.Select(bonus => bonus.DescKey)]),
        Of(Potions,           NameAndDesc),
        Of(Blessings,         NameAndDesc),
        Of(Pets,              NameAndDesc),
        Of(Skins,             NameAndDesc),
        Of(ContentDB.Enemies, row => [row.NameKey]),
        Of(ContentDB.Bosses,  row => [row.NameKey, row.TitleKey, row.IntroKey]),
        Of(Biomes,            NameAndDesc),
        Of(Chests,            row => [row.NameKey]),
        Of(Missions,          NameAndDesc),
        Of(Achievements,      NameAndDesc),
        Of(Seasons,           row => [row.NameKey]),
        Of(Secrets,           row => [row.NameKey, row.DescKey, row.HintKey]),
        Of(Lore,              NameAndDesc));

    private static IEnumerable<Request> On(Shelf shelf, params IEnumerable<(Def Row, string Key)>[] tables) =>
        tables.SelectMany(table => table, (_, named) => new Request(shelf, named.Key, named.Row.ToString()));

    /// <summary>
    /// OfType drops null keys but keeps empty ones. The cast to Def gives all tables the same tuple
    /// type; tuples have no variance, so On could not take them in one call without it.
    /// </summary>
    private static IEnumerable<(Def Row, string Key)> Of<T>(Table<T> table, Func<T, IEnumerable<string?>> keys) where T : Def =>
        table.All.SelectMany(row => keys(row).OfType<string>(), (row, key) => ((Def)row, key));

    private static string[] NameAndDesc(Def row) => [row.NameKey, row.DescKey];

    /// <summary>
    /// An attack that stands in two phases comes twice, but Gap groups by key and reports it once.
    /// </summary>
    private static IEnumerable<BossAttackDef> AttacksOf(BossDef boss) => boss.Phases.SelectMany(phase => phase.Attacks);
}
