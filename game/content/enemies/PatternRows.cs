/*
 * Fills ContentDB.Patterns with the bullet patterns, each stored under a string id. Register is
 * the entry point: it calls Pattern once per row, and Pattern turns the row's numbers into one
 * definition and adds it at once. The colour properties are a small palette shared by the rows. No
 * state is kept here, so the patterns exist only after Register has run, and running it again
 * would add every row a second time.
 */
#nullable enable

using static Veyldrift.Data.PatternKind;

namespace Veyldrift.Data;

internal static class PatternRows
{
    /// <summary>
    /// The palette entries are properties, not fields: each read builds the colour from its red,
    /// green and blue parts, so Register does not depend on static fields being set up first.
    /// </summary>
    private static Color Blood => new(1.00f, 0.32f, 0.32f);
    private static Color Bile  => new(0.55f, 1.00f, 0.35f);
    private static Color Rime  => new(0.50f, 0.85f, 1.00f);
    private static Color Ember => new(1.00f, 0.55f, 0.18f);
    private static Color Veyl  => new(0.75f, 0.40f, 1.00f);
    private static Color Bone  => new(0.95f, 0.92f, 0.80f);
    private static Color Soul  => new(0.55f, 0.95f, 1.00f);

    /// <summary>
    /// Shots and volleys are both int and the five numbers after them are all float, so two values
    /// swapped within a group still compile; check them against the column heads. In these rows a
    /// pause is non-zero exactly when there is more than one volley, and a spread is given just for
    /// the Spread, Wave and RandomSpray kinds.
    /// </summary>
    public static void Register()
    {
        //      id                    kind         shots volleys  pause  spread   turn  speed  warning colour
        Pattern("aimed_1",            Aimed,          1,      1, 0.000f,     0,  0.00f,  6.5f,  0.35f, Blood);
        Pattern("aimed_bone",         Aimed,          1,      1, 0.000f,     0,  0.00f,  7.0f,  0.35f, Bone,  "proj.enemy_shard");
        // A Burst row has one shot per volley and gets its length from the volleys: three volleys
        // with 0.14 between them put the last one 0.28 after the first.
        Pattern("burst_3",            Burst,          1,      3, 0.140f,     0,  0.00f,  7.5f,  0.35f, Blood);
        Pattern("spread_3",           Spread,         3,      1, 0.000f,    30,  0.00f,  6.0f,  0.35f, Blood);
        Pattern("spread_3_bile",      Spread,         3,      1, 0.000f,    26,  0.00f,  5.5f,  0.35f, Bile);
        Pattern("spread_5",           Spread,         5,      1, 0.000f,    50,  0.00f,  6.0f,  0.35f, Ember);
        Pattern("radial_6",           Radial,         6,      1, 0.000f,     0,  0.00f,  4.5f,  0.50f, Veyl);
        Pattern("radial_8",           Radial,         8,      1, 0.000f,     0,  0.00f,  4.5f,  0.50f, Blood);
        Pattern("radial_8_rime",      Radial,         8,      1, 0.000f,     0,  0.00f,  4.2f,  0.50f, Rime);
        Pattern("ring_slow",          Ring,          14,      1, 0.000f,     0,  0.00f,  3.2f,  0.60f, Veyl);
        Pattern("wave_5",             Wave,           5,      2, 0.250f,    60,  0.00f,  5.5f,  0.35f, Bile);
        Pattern("spray_8",            RandomSpray,    8,      2, 0.120f,    70,  0.00f,  6.0f,  0.40f, Ember);
        Pattern("line_4",             Line,           4,      1, 0.000f,     0,  0.00f,  7.0f,  0.35f, Rime);
        // Naming scale and damage skips the projectile argument, so this bolt keeps the default
        // orb.
        Pattern("sniper_bolt",        Aimed,          1,      1, 0.000f,     0,  0.00f, 15.0f,  0.70f, Veyl,  scale: 1.2f, damage: 1.6f);
        Pattern("spiral_small",       Spiral,         3,      6, 0.120f,     0, 18.00f,  5.0f,  0.40f, Ember);
        Pattern("arrow_aimed",        Aimed,          1,      1, 0.000f,     0,  0.00f, 11.0f,  0.30f, Bone,  "proj.arrow");
        Pattern("arrow_volley",       Spread,         3,      2, 0.200f,    18,  0.00f, 10.0f,  0.35f, Bone,  "proj.arrow");
        Pattern("spore_burst",        Radial,         6,      1, 0.000f,     0,  0.00f,  3.5f,  0.45f, Bile,  "proj.spore");
        Pattern("flask_toss",         Spread,         2,      1, 0.000f,    24,  0.00f,  5.0f,  0.40f, Bile,  "proj.flask");
        // Twenty shots spaced evenly round a circle stand 18 degrees apart, so a turn of 9 aims
        // the second volley at the gaps of the first. Change the shot count and the turn together.
        Pattern("boss_ring_bones",    Ring,          20,      2, 0.350f,     0,  9.00f,  4.2f,  0.70f, Bone,  "proj.enemy_shard");
        Pattern("boss_spiral",        Spiral,         4,     18, 0.100f,     0, 11.00f,  5.2f,  0.60f, Blood);
        // The minus sign makes this spiral turn the opposite way to the other spirals.
        Pattern("boss_spiral_double", Spiral,         6,     22, 0.090f,     0, -9.00f,  5.5f,  0.60f, Ember);
        Pattern("boss_spread_wide",   Spread,         9,      3, 0.300f,   110,  0.00f,  6.0f,  0.60f, Blood);
        // The turn is half the gap again: 360 / 16 = 22.5, and half of that is 11.25. After two
        // turns the third volley lines up with the first.
        Pattern("boss_radial_16",     Radial,        16,      3, 0.450f,     0, 11.25f,  4.6f,  0.60f, Veyl);
        Pattern("boss_burst_big",     Burst,          1,      6, 0.120f,     0,  0.00f,  9.0f,  0.50f, Blood,
            "proj.enemy_big", scale: 1.4f, damage: 1.3f);
        Pattern("boss_wave_bile",     Wave,           9,      4, 0.220f,   120,  0.00f,  5.0f,  0.60f, Bile);
        Pattern("boss_spray_ember",   RandomSpray,   14,      4, 0.150f,   160,  0.00f,  6.5f,  0.60f, Ember);
        Pattern("boss_rime_ring",     Ring,          24,      3, 0.500f,     0,  7.50f,  3.6f,  0.70f, Rime);
        Pattern("wyrm_frost_breath",  RandomSpray,   10,      4, 0.130f,    64,  0.00f,  6.2f,  0.60f, Rime,  "proj.ice_shard");
        Pattern("shade_fan",          Spread,         5,      2, 0.280f,    46,  0.00f,  7.0f,  0.45f, Veyl,  "proj.shadow");
        Pattern("shade_burst",        Burst,          1,      4, 0.120f,     0,  0.00f,  8.5f,  0.40f, Veyl,  "proj.shadow");
        // The largest row by total: 8 shots times 26 volleys is 208 projectiles.
        Pattern("boss_veyl_spiral",   Spiral,         8,     26, 0.080f,     0,  7.00f,  5.8f,  0.70f, Veyl);
        Pattern("boss_breath",        Spread,        11,      6, 0.100f,    70,  0.00f,  8.0f,  0.60f, Veyl,  damage: 0.8f);
        Pattern("reaper_scythes",     Spread,         5,      3, 0.200f,    62,  0.00f,  8.4f,  0.40f, Soul,  "proj.shadow");
        Pattern("reaper_souls",       Ring,          18,      2, 0.300f,     0, 10.00f,  4.8f,  0.45f, Soul,  "proj.shadow");
        Pattern("reaper_harvest",     Spiral,         5,     26, 0.075f,     0,  8.50f,  6.2f,  0.60f, Soul,  "proj.shadow");
    }

    /// <summary>
    /// The optional arguments hold the common case, an orb at normal scale and damage, so a row
    /// names only what differs. Changing a default here changes every row that leaves it out.
    /// </summary>
    private static void Pattern(
        string id, PatternKind kind, int shots, int volleys, float pause, float spread, float turn, float speed, float warning,
        Color color, string projectile = "proj.enemy_orb", float scale = 1f, float damage = 1f) =>
        ContentDB.Patterns.Add(new()
        {
            Id = id,
            Kind = kind,
            Count = shots,
            Volleys = volleys,
            VolleyInterval = pause,
            SpreadDeg = spread,
            RotationPerVolley = turn,
            Speed = speed,
            Telegraph = warning,
            Color = color,
            ProjectileKey = projectile,
            Scale = scale,
            Damage = damage,
        });
}
