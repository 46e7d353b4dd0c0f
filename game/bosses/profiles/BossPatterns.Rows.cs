/*
 * Lists the hand-written bullet patterns of bosses as a table and turns each row into a
 * BulletPatternDef. Map runs Rows on the first lookup that needs it and keeps the result by id
 * until ResetStatics clears it. Resolve asks ContentDB first, so content with the same id wins
 * over a row here, and an id found in neither place falls back to Generic.
 */
#nullable enable

using Veyldrift.Data;
using static Veyldrift.Data.PatternKind;

namespace Veyldrift.Bosses;

internal static partial class BossPatterns
{
    private static Color Bone  => new(0.93f, 0.89f, 0.76f);
    private static Color Soul  => new(0.55f, 1, 0.65f);
    /// <summary>
    /// The same numbers as the AttackColor of the poisonous BossProfile, but kept apart: a change
    /// to one doesn't reach the other.
    /// </summary>
    private static Color Bile  => new(0.55f, 0.95f, 0.3f);
    private static Color Frost => new(0.62f, 0.88f, 1);
    private static Color Fire  => new(1, 0.5f, 0.18f);
    private static Color Void  => new(0.72f, 0.38f, 1);
    private static Color Thorn => new(0.62f, 0.8f, 0.3f);
    private static Color Spore => new(0.72f, 0.95f, 0.4f);
    private static Color Halo  => new(1, 0.78f, 0.42f);
    private static Color Stone => new(0.8f, 0.66f, 0.48f);
    private static Color Blood => new(0.95f, 0.25f, 0.25f);

    /// <summary>
    /// Ids must differ: ToDictionary throws on a duplicate at the first lookup that needs Map. In
    /// the Radial and Ring rows the turn is about half the gap between shots, so that a volley aims
    /// between the shots of the one before: 16 shots lie 360 / 16 = 22.5 degrees apart, and the
    /// turn is 11.25; 14 shots give 12.86, written as 12.8. Change the shots and the turn must
    /// follow. A spiral turns a little over many volleys: 26 volleys at 13 degrees make 25 turns,
    /// 325 degrees in all.
    /// </summary>
    private static IEnumerable<BulletPatternDef> Rows() =>
    [
        //      id                              kind      shots vol.  spread pause   turn speed  warn. colour sprite
        Pattern("boss_osric_bone_ring",         Radial,      16,  2,   0,  0.35f, 11.25f, 5.5f, 0.35f, Bone,  "proj.bone"),
        Pattern("boss_osric_skull_spiral",      Spiral,       4, 26,   0,  0.09f,     13,    5,  0.3f, Soul,  "proj.shadow"),
        Pattern("boss_rotfather_vomit",         Spread,       9,  3,  70,  0.18f,      0,    6,  0.4f, Bile,  "proj.poison"),
        Pattern("boss_rotfather_gas_spiral",    Spiral,       3, 30,   0,  0.08f,     15, 4.5f, 0.35f, Bile,  "proj.poison"),
        Pattern("boss_blightroot_spores",       RandomSpray, 14,  2, 360,   0.4f,      0, 3.6f, 0.35f, Spore, "proj.spore", lifetime: 6),
        Pattern("boss_blightroot_thorn_ring",   Ring,        20,  2,   0,   0.5f,      9,    5,  0.4f, Thorn, "proj.enemy_orb"),
        Pattern("boss_blightroot_thorn_double", Ring,        22,  4,   0,  0.32f,   8.2f, 5.2f,  0.4f, Thorn, "proj.enemy_orb"),
        Pattern("boss_widow_scream",            Wave,        15,  4, 120,   0.2f,      0, 5.5f,  0.3f, Frost, "proj.ice_shard"),
        Pattern("boss_widow_fan",               Spread,       7,  3,  50,  0.25f,      0, 6.5f,  0.3f, Frost, "proj.ice_shard"),
        Pattern("boss_widow_blizzard",          Spiral,       5, 36,   0,  0.07f,      9,    5, 0.35f, Frost, "proj.ice_shard"),
        Pattern("boss_vharzul_fire_spread",     Spread,       7,  3,  50,   0.2f,      0,    7,  0.3f, Fire,  "proj.fireball"),
        Pattern("boss_vharzul_double_spiral",   Spiral,       4, 40,   0,  0.06f,     11,    6, 0.35f, Fire,  "proj.fireball"),
        Pattern("boss_caedric_holy_rings",      Ring,        18,  3,   0,  0.45f,     10,    5, 0.35f, Halo,  "proj.holy"),
        Pattern("boss_nhalgor_breath",          Spread,      11,  6,  60,  0.08f,      0,    7, 0.45f, Void,  "proj.shadow"),
        Pattern("boss_nhalgor_triple_spiral",   Spiral,       3, 45,   0, 0.065f,     12, 5.5f, 0.35f, Void,  "proj.shadow"),
        Pattern("boss_nhalgor_crystal_ring",    Radial,      20,  3,   0,   0.3f,      9, 4.5f,  0.3f, Void,  "proj.shadow"),
        Pattern("boss_vesk_bolts",              Burst,        3,  3,  24,  0.22f,      0,    7,  0.3f, Soul,  "proj.shadow"),
        Pattern("boss_vesk_ring",               Radial,      12,  3,   0,  0.35f,     15, 4.8f,  0.3f, Soul,  "proj.shadow"),
        Pattern("boss_sump_spray",              RandomSpray, 12,  2, 100,   0.3f,      0,    5,  0.3f, Bile,  "proj.poison"),
        Pattern("boss_sump_ring",               Radial,      12,  2,   0,  0.35f,     15, 4.5f,  0.3f, Bile,  "proj.poison"),
        Pattern("boss_gnarl_boulder",           Aimed,        1,  3,   0,  0.45f,      0, 7.5f,  0.4f, Stone, "proj.enemy_big",
            scale: 1.6f, damage: 1.4f),
        Pattern("boss_golem_ice_ring",          Radial,      14,  2,   0,   0.4f,  12.8f,    5, 0.35f, Frost, "proj.ice_shard"),
        Pattern("boss_brute_vent",              Radial,      18,  2,   0,   0.3f,     10, 5.5f, 0.25f, Fire,  "proj.fireball"),
        Pattern("boss_headsman_axes",           Spread,       3,  2,  30,  0.35f,      0,    8, 0.35f, Blood, "proj.throwing_axe",
            damage: 1.2f),
    ];

    /// <summary>
    /// Rows pass their arguments by position, in the order of the table's heading. Five
    /// neighbouring ones are floats, so two swapped values still compile. Scale, damage and
    /// lifetime are named at the end of the few rows that need them; the others get 1, 1 and 4.
    /// </summary>
    private static BulletPatternDef Pattern(
        string id, PatternKind kind, int count, int volleys, float spread, float interval, float turn, float speed, float telegraph,
        Color color, string sprite, float scale = 1f, float damage = 1f, float lifetime = 4f) => new()
    {
        Id = id,
        Kind = kind,
        Count = count,
        Volleys = volleys,
        SpreadDeg = spread,
        VolleyInterval = interval,
        RotationPerVolley = turn,
        Speed = speed,
        Telegraph = telegraph,
        Color = color,
        ProjectileKey = sprite,
        Scale = scale,
        Damage = damage,
        Lifetime = lifetime,
    };
}
