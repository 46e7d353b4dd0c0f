/*
 * Holds the built-in fights of the full bosses, as opposed to the mini bosses, as one table from
 * boss id to phases. Phases in the other part of this class picks this table when the boss is not
 * a mini boss, then fills in the health threshold and entry line of the second and third phase.
 * The entries here therefore set just pace, speed, tint and attacks. Phase is the helper of this
 * class, while Attack and the attack kinds come from the static imports, and an argument left out
 * of an attack takes the default declared there.
 */
using Veyldrift.Data;
using static Veyldrift.Data.BossAttackKind;
using static Veyldrift.Data.BossRows;

namespace Veyldrift.Bosses;

internal static partial class BossDefaults
{
    /// <summary>
    /// Every arm must give three phases: Phases compares that number with its table of thirds, so
    /// the second begins at 0.66 of health and the third at 0.33. Four would fall back to the
    /// two-entry table and run past its end. The array is built anew on each call, which matters
    /// because Phases writes into it. Pauses shrink from phase to phase, as from 1.4 to 1.25 to
    /// 1.05 for "nhalgor". "blightroot" has speed 0 throughout and so no charge, jump or teleport.
    /// Unknown ids get the last arm, whose third phase borrows a pattern key of "osric": rename it
    /// in both.
    /// </summary>
    private static BossPhaseDef[] PhasesOfLord(string bossId) => bossId switch
    {
        "osric" =>
        [
            Phase(interval: 1.5f, speed: 2, Color.White,
                Attack(Slam, 3, count: 2, damage: 1.6f, radius: 1.9f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_osric_bone_ring")),
            Phase(interval: 1.3f, speed: 2.3f, new(0.9f, 0.86f, 1),
                Attack(Summon, 2, count: 3, recovery: 0.6f),
                Attack(Charge, 3, count: 2, damage: 1.8f, telegraph: 0.65f, speed: 13, recovery: 1),
                Attack(Slam, 1, count: 2, damage: 1.6f, telegraph: 0.55f, radius: 1.9f),
                Attack(Pattern, 1, damage: 1, telegraph: 0.3f, recovery: 0.6f, pattern: "boss_osric_bone_ring")),
            Phase(interval: 1.1f, speed: 2.5f, new(0.78f, 1, 0.84f),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_osric_skull_spiral"),
                Attack(Rain, 3, count: 10, damage: 1.3f, telegraph: 0.8f, radius: 1.1f),
                Attack(Charge, 1, damage: 1.8f, speed: 14, recovery: 1),
                Attack(Summon, 1, count: 2, recovery: 0.5f)),
        ],
        "rotfather" =>
        [
            Phase(interval: 1.6f, speed: 1.6f, Color.White,
                Attack(Pattern, 3, damage: 1, telegraph: 0.45f, pattern: "boss_rotfather_vomit"),
                Attack(Hazard, 2, count: 3, damage: 0.35f, radius: 1.3f, recovery: 0.7f),
                Attack(Charge, 1, damage: 1.6f, telegraph: 0.75f, speed: 8, recovery: 1.1f)),
            Phase(interval: 1.4f, speed: 1.8f, new(0.85f, 1, 0.8f),
                Attack(Summon, 2, count: 2, recovery: 0.6f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.4f, recovery: 0.7f, pattern: "boss_rotfather_vomit"),
                Attack(Hazard, 1, count: 3, damage: 0.35f, radius: 1.3f, recovery: 0.6f),
                Attack(Slam, 1, damage: 1.8f, telegraph: 0.75f, radius: 2.2f, recovery: 1)),
            Phase(interval: 1.2f, speed: 2, new(0.72f, 1, 0.62f),
                Attack(Slam, 3, telegraph: 0.9f, radius: 3.2f, recovery: 1.1f),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_rotfather_gas_spiral"),
                Attack(Hazard, 1, count: 4, damage: 0.35f, radius: 1.2f, recovery: 0.6f),
                Attack(Summon, 1, count: 2, recovery: 0.5f)),
        ],
        "blightroot" =>
        [
            Phase(interval: 1.5f, speed: 0, Color.White,
                Attack(Hazard, 3, count: 4, damage: 0.4f, telegraph: 0.75f, radius: 1, recovery: 0.6f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.4f, recovery: 0.7f, pattern: "boss_blightroot_spores"),
                Attack(Pattern, 1, damage: 1, telegraph: 0.4f, recovery: 0.7f, pattern: "boss_blightroot_thorn_ring")),
            Phase(interval: 1.3f, speed: 0, new(0.9f, 0.82f, 1),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.6f, pattern: "boss_blightroot_spores"),
                Attack(Summon, 2, count: 3, recovery: 0.6f),
                Attack(Hazard, 2, count: 5, damage: 0.4f, telegraph: 0.7f, radius: 1, recovery: 0.6f)),
            Phase(interval: 1.1f, speed: 0, new(0.8f, 0.68f, 1),
                Attack(Pattern, 3, damage: 1, telegraph: 0.45f, pattern: "boss_blightroot_thorn_double"),
                Attack(Laser, 2, count: 2, damage: 1.2f, telegraph: 0.85f, speed: 6, recovery: 1),
                Attack(Hazard, 1, count: 5, damage: 0.4f, telegraph: 0.7f, radius: 1, recovery: 0.6f),
                Attack(Summon, 1, count: 2, recovery: 0.5f)),
        ],
        "pale_widow" =>
        [
            Phase(interval: 1.4f, speed: 2.2f, Color.White,
                Attack(Teleport, 3, damage: 1, telegraph: 0.35f, radius: 3.5f, recovery: 0.7f, pattern: "boss_widow_scream"),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_widow_scream"),
                Attack(Teleport, 1, damage: 1, telegraph: 0.35f, radius: 7, recovery: 0.4f)),
            Phase(interval: 1.25f, speed: 2.4f, new(0.85f, 0.95f, 1),
                Attack(Teleport, 2, damage: 1, telegraph: 0.35f, radius: 3.5f, recovery: 0.6f, pattern: "boss_widow_fan"),
                Attack(Hazard, 2, count: 3, damage: 0.3f, telegraph: 0.7f, radius: 1.4f, recovery: 0.6f),
                Attack(Summon, 1, count: 2, recovery: 0.6f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.3f, recovery: 0.6f, pattern: "boss_widow_fan")),
            Phase(interval: 1.1f, speed: 2.6f, new(0.72f, 0.88f, 1),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_widow_blizzard"),
                Attack(Slam, 2, damage: 1.4f, telegraph: 0.9f, radius: 2.6f, recovery: 0.9f),
                Attack(Teleport, 2, damage: 1, telegraph: 0.35f, radius: 4, recovery: 0.6f, pattern: "boss_widow_scream")),
        ],
        "vharzul" =>
        [
            Phase(interval: 1.5f, speed: 2.2f, Color.White,
                Attack(Charge, 3, count: 2, damage: 1.8f, speed: 14, recovery: 1),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_vharzul_fire_spread"),
                Attack(Slam, 1, damage: 1.7f)),
            Phase(interval: 1.3f, speed: 2.4f, new(1, 0.85f, 0.75f),
                Attack(Rain, 3, count: 9, damage: 1.5f, telegraph: 0.9f, radius: 1.4f),
                Attack(Summon, 2, count: 4, recovery: 0.6f),
                Attack(Charge, 1, count: 2, damage: 1.8f, telegraph: 0.55f, speed: 15, recovery: 0.9f)),
            Phase(interval: 1.1f, speed: 2.6f, new(1, 0.68f, 0.55f),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_vharzul_double_spiral"),
                Attack(Laser, 2, damage: 1.3f, telegraph: 0.9f, recovery: 1),
                Attack(Rain, 1, count: 8, damage: 1.5f, telegraph: 0.85f, radius: 1.4f, recovery: 0.7f),
                Attack(Charge, 1, damage: 1.8f, telegraph: 0.5f, speed: 16, recovery: 0.9f)),
        ],
        "caedric" =>
        [
            Phase(interval: 1.5f, speed: 2.2f, Color.White,
                Attack(Slam, 3, count: 3, damage: 1.5f, telegraph: 0.5f, radius: 1.7f, recovery: 0.9f),
                Attack(Shield, 1, count: 0, telegraph: 0.5f, recovery: 0.5f)),
            Phase(interval: 1.3f, speed: 2.4f, new(0.95f, 0.9f, 1),
                Attack(Shield, 1, count: 3, telegraph: 0.5f, recovery: 0.5f),
                Attack(Charge, 3, count: 2, damage: 1.9f, speed: 15, recovery: 1),
                Attack(Slam, 2, count: 3, damage: 1.5f, telegraph: 0.45f, radius: 1.7f)),
            Phase(interval: 1.1f, speed: 2.6f, new(0.9f, 0.75f, 1),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_caedric_holy_rings"),
                Attack(Laser, 2, count: 4, damage: 1.2f, telegraph: 0.9f, speed: 5, recovery: 1),
                Attack(Slam, 1, count: 3, damage: 1.5f, telegraph: 0.45f, radius: 1.7f),
                Attack(Charge, 1, damage: 1.9f, telegraph: 0.55f, speed: 16, recovery: 0.9f)),
        ],
        "nhalgor" =>
        [
            Phase(interval: 1.4f, speed: 2, Color.White,
                Attack(Pattern, 3, damage: 1, telegraph: 0.5f, pattern: "boss_nhalgor_breath"),
                Attack(Slam, 2, count: 2, damage: 1.8f, telegraph: 0.55f, radius: 2.2f),
                Attack(Pattern, 1, damage: 1, telegraph: 0.35f, recovery: 0.6f, pattern: "boss_nhalgor_crystal_ring")),
            Phase(interval: 1.25f, speed: 2.2f, new(0.9f, 0.82f, 1),
                Attack(Jump, 3, count: 2, damage: 2.2f, telegraph: 0.5f, radius: 2.6f),
                Attack(Rain, 2, count: 10, damage: 1.4f, telegraph: 0.85f, radius: 1, recovery: 0.7f),
                Attack(Pattern, 1, damage: 1, telegraph: 0.45f, recovery: 0.7f, pattern: "boss_nhalgor_breath")),
            Phase(interval: 1.05f, speed: 2.4f, new(0.78f, 0.62f, 1),
                Attack(Hazard, 2, count: 3, damage: 0.4f, telegraph: 0.7f, radius: 1.4f, recovery: 0.6f),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_nhalgor_triple_spiral"),
                Attack(Summon, 1, count: 3, recovery: 0.6f),
                Attack(Jump, 1, damage: 2.2f, telegraph: 0.5f, radius: 2.8f)),
        ],
        _ =>
        [
            Phase(interval: 1.5f, speed: 2.2f, Color.White,
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f),
                Attack(Slam, 2, damage: 1.6f, recovery: 0.9f)),
            Phase(interval: 1.3f, speed: 2.4f, new(0.92f, 0.88f, 1),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f),
                Attack(Summon, 2, count: 3, recovery: 0.6f),
                Attack(Charge, 2, count: 2, damage: 1.8f, speed: 13, recovery: 1)),
            Phase(interval: 1.1f, speed: 2.6f, new(0.85f, 0.75f, 1),
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f, pattern: "boss_osric_skull_spiral"),
                Attack(Rain, 2, count: 9, damage: 1.4f, telegraph: 0.85f, radius: 1.2f),
                Attack(Charge, 1, damage: 1.8f, telegraph: 0.55f, speed: 14, recovery: 0.9f)),
        ],
    };
}
