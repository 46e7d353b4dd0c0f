/*
 * Holds the built-in fights of the mini bosses, as one table from boss id to phases. Phases in the
 * other part of this class comes here when the boss is flagged as a mini boss, and afterwards sets
 * the health threshold and the entry line of the second phase. The flag alone decides which table
 * is asked, so the id of a full boss looked up here would get the general fight at the end.
 * Patterns are named by plain strings, so a misspelt key is not noticed when the game is built.
 */
using Veyldrift.Data;
using static Veyldrift.Data.BossAttackKind;
using static Veyldrift.Data.BossRows;

namespace Veyldrift.Bosses;

internal static partial class BossDefaults
{
    /// <summary>
    /// Every arm gives two phases, so Phases takes its table of halves and the second begins at 0.5
    /// of health. Adding a third phase to an arm moves that boss to the table of thirds: its second
    /// phase then begins at 0.66 already, and the third at 0.33. The second phase is faster in both
    /// ways, as for "glacier_golem", whose pause falls from 1.7 to 1.4 while its speed rises from
    /// 1.6 to 1.9. The result is a new array on each call, since Phases changes it in place. The
    /// last arm serves any id without an entry, and its pattern attacks name no pattern.
    /// </summary>
    private static BossPhaseDef[] PhasesOfMini(string bossId) => bossId switch
    {
        "vesk" =>
        [
            Phase(interval: 1.6f, speed: 2, Color.White,
                Attack(Pattern, 3, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_vesk_bolts"),
                Attack(Summon, 2, count: 2, recovery: 0.7f),
                Attack(Teleport, 1, damage: 1, telegraph: 0.35f, radius: 6, recovery: 0.4f)),
            Phase(interval: 1.35f, speed: 2.3f, new(0.8f, 1, 0.85f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_vesk_ring"),
                Attack(Summon, 2, count: 3, recovery: 0.6f),
                Attack(Teleport, 1, damage: 1, telegraph: 0.35f, radius: 5, recovery: 0.5f, pattern: "boss_vesk_bolts"),
                Attack(Rain, 1, count: 5, damage: 1.2f, telegraph: 0.85f, radius: 1, recovery: 0.6f)),
        ],
        "sump_mother" =>
        [
            Phase(interval: 1.6f, speed: 1.8f, Color.White,
                Attack(Jump, 3, damage: 1.8f, telegraph: 0.45f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_sump_spray")),
            Phase(interval: 1.35f, speed: 2, new(0.85f, 1, 0.75f),
                Attack(Jump, 3, count: 2, damage: 1.8f, telegraph: 0.4f, recovery: 0.7f),
                Attack(Hazard, 1, count: 3, damage: 0.35f, radius: 1.2f, recovery: 0.6f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.3f, recovery: 0.6f, pattern: "boss_sump_ring")),
        ],
        "gnarl" =>
        [
            Phase(interval: 1.6f, speed: 2, Color.White,
                Attack(Slam, 3, damage: 1.7f, telegraph: 0.65f, radius: 2.2f, recovery: 0.9f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.45f, pattern: "boss_gnarl_boulder"),
                Attack(Charge, 1, damage: 1.7f, telegraph: 0.7f, speed: 11, recovery: 1)),
            Phase(interval: 1.35f, speed: 2.3f, new(1, 0.88f, 0.8f),
                Attack(Charge, 2, count: 2, damage: 1.7f, speed: 12, recovery: 0.9f),
                Attack(Slam, 2, count: 2, damage: 1.7f, telegraph: 0.55f, radius: 2.2f),
                Attack(Pattern, 1, damage: 1, telegraph: 0.4f, recovery: 0.7f, pattern: "boss_gnarl_boulder"),
                Attack(Summon, 1, count: 2, recovery: 0.6f)),
        ],
        "glacier_golem" =>
        [
            Phase(interval: 1.7f, speed: 1.6f, Color.White,
                Attack(Slam, 3, damage: 1.8f, telegraph: 0.7f, radius: 2.4f, recovery: 1),
                Attack(Pattern, 2, damage: 1, telegraph: 0.4f, pattern: "boss_golem_ice_ring")),
            Phase(interval: 1.4f, speed: 1.9f, new(0.8f, 0.92f, 1),
                Attack(Slam, 2, count: 2, damage: 1.8f, radius: 2.4f, recovery: 0.9f),
                Attack(Rain, 2, count: 7, damage: 1.3f, telegraph: 0.85f, radius: 1.1f, recovery: 0.7f),
                Attack(Pattern, 1, damage: 1, telegraph: 0.35f, recovery: 0.7f, pattern: "boss_golem_ice_ring"),
                Attack(Charge, 1, damage: 1.7f, telegraph: 0.8f, speed: 9, recovery: 1.1f)),
        ],
        "furnace_brute" =>
        [
            Phase(interval: 1.6f, speed: 2, Color.White,
                Attack(Charge, 3, damage: 1.8f, telegraph: 0.65f, speed: 12, recovery: 1),
                Attack(Slam, 2, damage: 1.8f, telegraph: 0.65f, radius: 2.3f, recovery: 0.9f)),
            Phase(interval: 1.35f, speed: 2.3f, new(1, 0.8f, 0.7f),
                Attack(Charge, 2, count: 2, damage: 1.8f, telegraph: 0.55f, speed: 13, recovery: 0.9f),
                Attack(Slam, 2, damage: 1.8f, radius: 2.3f),
                Attack(Hazard, 2, count: 3, damage: 0.4f, radius: 1.2f, recovery: 0.6f)),
        ],
        "headsman" =>
        [
            Phase(interval: 1.6f, speed: 2.1f, Color.White,
                Attack(Slam, 3, telegraph: 0.75f, radius: 1.9f, recovery: 1),
                Attack(Charge, 2, damage: 1.8f, telegraph: 0.65f, speed: 13, recovery: 1),
                Attack(Pattern, 1, damage: 1, telegraph: 0.4f, recovery: 0.7f, pattern: "boss_headsman_axes")),
            Phase(interval: 1.35f, speed: 2.4f, new(1, 0.82f, 0.82f),
                Attack(Slam, 2, count: 2, radius: 1.9f, recovery: 0.9f),
                Attack(Charge, 2, count: 2, damage: 1.8f, telegraph: 0.55f, speed: 14, recovery: 0.9f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.6f, pattern: "boss_headsman_axes")),
        ],
        _ =>
        [
            Phase(interval: 1.6f, speed: 2, Color.White,
                Attack(Pattern, 3, damage: 1, telegraph: 0.4f),
                Attack(Slam, 2, damage: 1.6f, telegraph: 0.65f, recovery: 0.9f)),
            Phase(interval: 1.35f, speed: 2.3f, new(1, 0.85f, 0.85f),
                Attack(Pattern, 2, damage: 1, telegraph: 0.35f, recovery: 0.7f),
                Attack(Charge, 2, damage: 1.7f, speed: 12, recovery: 1),
                Attack(Summon, 1, count: 2, recovery: 0.6f)),
        ],
    };
}
