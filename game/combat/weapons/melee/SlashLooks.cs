/*
 * Chooses the picture, colours, size and flying bits for a weapon's swing. Of looks for a row
 * under the weapon's id first and falls back to a row for its archetype, so a new weapon needs no
 * entry here to be drawn. The result is plain data: SlashLook turns its colours into real ones
 * once the glow is known, and the picture keys used here also have a row in SlashSheet, which
 * tells how each drawing lies. A new key needs a row there as well, or TryGet finds none.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using static Veyldrift.Data.WeaponArchetype;

namespace Veyldrift.CombatSystems;

/// <summary>How the swings of each weapon look; a weapon without a row of its own looks like its family.</summary>
internal static class SlashLooks
{
    /// <summary>
    /// Keys must match the weapon's id exactly, upper and lower case included; a misspelt one
    /// raises no error, and the weapon just takes its family's look. Entering an id twice is silent
    /// too, as the later row replaces the earlier. Where UsesGlow is set, both colours are written
    /// as white, since Tint and Trail return the glow without reading them.
    /// </summary>
    private static readonly Dictionary<string, SlashLook> s_ById = new()
    {
        ["w_rusty_sword"]      = new("fx.qo.slash_rust",          0xffffff, 1f,    0xffb482, HitExtra.None),
        ["w_regular_sword"]    = new("fx.qo.slash03",             0xe1f5ff, 1f,    0xc8ebff, HitExtra.None),
        ["w_knight_sword"]     = new("fx.qo.slash_arc",           0xffffff, 1f,    0xbeebff, HitExtra.None),
        ["w_falchion"]         = new("fx.qo.slash01",             0xfffaeb, 0.85f, 0xdcf0ff, HitExtra.Chips),
        ["w_katana"]           = new("fx.qo.slash_katana",        0xffffff, 1.1f,  0xcde4ff, HitExtra.None),
        ["w_scimitar"]         = new("fx.qo.slash_thin_white",    0xf0cd96, 0.75f, 0xffe1aa, HitExtra.None),
        ["w_saw_sword"]        = new("fx.qo.claw",                0xff7d70, 1f,    0xff6e64, HitExtra.Blood),
        ["w_red_gem_sword"]    = new("fx.qo.slash_white",         0xffffff, 1.05f, 0xffffff, HitExtra.Embers, UsesGlow: true),
        ["w_golden_sword"]     = new("fx.qo.slash_arc_white",     0xffffff, 1.1f,  0xffffff, HitExtra.Sparkle, UsesGlow: true),
        ["w_hexed_blade"]      = new("fx.qo.slash_white",         0xffffff, 1f,    0xffffff, HitExtra.Hex, UsesGlow: true),
        ["w_claymore"]         = new("fx.qo.slash_arc",           0xd7e6f0, 1.2f,  0xc8dceb, HitExtra.None),
        ["w_lavish_sword"]     = new("fx.qo.slash02",             0xffffff, 1f,    0xdcf0ff, HitExtra.Sparkle),
        ["w_anime_sword"]      = new("fx.qo.slash02",             0xffffff, 1f,    0xffffff, HitExtra.Hex, UsesGlow: true),
        ["w_machete"]          = new("fx.qo.slash_thin_white",    0xe1d7c3, 0.7f,  0xf0e6d2, HitExtra.None),
        ["w_hatchet"]          = new("fx.qo.claw",                0xffd7a0, 0.9f,  0xffd296, HitExtra.Chips),
        ["w_iron_axe"]         = new("fx.qo.slash_broad_white",   0xf0decd, 1f,    0xffc8aa, HitExtra.Dust),
        ["w_cleaver"]          = new("fx.qo.slash_broad_white",   0xff8c80, 0.95f, 0xff8c80, HitExtra.Blood),
        ["w_double_axe"]       = new("fx.qo.slash_twin",          0xd7eeff, 1.25f, 0xd2ebff, HitExtra.None),
        ["w_greataxe"]         = new("fx.qo.slash02",             0xffd7d7, 1.05f, 0xffbebe, HitExtra.Blood),
        ["w_waraxe"]           = new("fx.qo.slash_broad_white",   0xffffff, 1.05f, 0xffffff, HitExtra.Embers, UsesGlow: true),
        ["w_hammer"]           = new("fx.qo.whoosh",              0xebdcc3, 1f,    0xebdcc3, HitExtra.Dust),
        ["w_mace"]             = new("fx.qo.whoosh",              0xffeec8, 1f,    0xffeec8, HitExtra.Sparkle),
        ["w_spiked_baton"]     = new("fx.qo.whoosh",              0xe6dcd2, 0.9f,  0xe1d7c8, HitExtra.Chips),
        ["w_warclub"]          = new("fx.qo.whoosh",              0xd7b48c, 1f,    0xcdac82, HitExtra.Dust),
        ["w_morningstar"]      = new("fx.qo.whoosh",              0xf0ebe1, 1f,    0xebe4d7, HitExtra.Chips),
        ["w_bonebreaker"]      = new("fx.qo.whoosh",              0xf5f0e1, 1.05f, 0xf5f0e1, HitExtra.Chips),
        ["w_thunderhead_maul"] = new("fx.qo.whoosh",              0xffffff, 1.05f, 0xffffff, HitExtra.Thunder, UsesGlow: true),
        ["w_crimson_harvest"]  = new("fx.qo.slash_reap",          0xffffff, 1.3f,  0xffffff, HitExtra.Blood, UsesGlow: true),
    };

    /// <summary>
    /// The element decides about the glow only for a family look. A row of its own is taken as it
    /// stands, so a weapon listed above without UsesGlow keeps its fixed colours even if it has an
    /// element. A greatsword with the fire element and no row gets the greatsword picture, with
    /// both colours replaced by its glow. The id must not be null, or the lookup throws.
    /// </summary>
    public static SlashLook Of(WeaponDef weapon) =>
        s_ById.TryGetValue(weapon.Id, out var own) ? own : Of(weapon.Archetype) with { UsesGlow = weapon.Element != Element.Physical };

    /// <summary>
    /// These rows leave UsesGlow off, because the caller sets it from the element. An archetype
    /// without an arm, such as a bow, gets the same look as the regular sword.
    /// </summary>
    private static SlashLook Of(WeaponArchetype family) => family switch
    {
        Greatsword => new("fx.qo.slash02",             0xffffff, 1f,    0xdcf0ff, HitExtra.None),
        Axe        => new("fx.qo.slash_broad_white",   0xf0decd, 1f,    0xffc8aa, HitExtra.Dust),
        Spear      => new("fx.qo.slash01",             0xffffff, 1f,    0xdcf0ff, HitExtra.None),
        Dagger     => new("fx.qo.slash_thin_white",    0xe1d7c3, 0.7f,  0xf0e6d2, HitExtra.None),
        Hammer     => new("fx.qo.whoosh",              0xebdcc3, 1f,    0xebdcc3, HitExtra.Dust),
        Scythe     => new("fx.qo.slash_reap",          0xffffff, 1.25f, 0xffffff, HitExtra.None),
        Fist       => new("fx.qo.slash_thin_white",    0xffffff, 0.6f,  0xffffff, HitExtra.None),
        _          => new("fx.qo.slash03",             0xe1f5ff, 1f,    0xc8ebff, HitExtra.None),
    };
}
