/*
 * Lays out the fights of the rift guardians as data: each `Fight` call takes an id, a name, a
 * title, a line of lore and the phases, and each `Phase` holds its own weighted attacks. Phases
 * run from full health downwards, and each one shortens the pause and raises the move speed.
 * Attacks don't carry over, so a phase has only what its own list names. Health, rewards and biome
 * are not given in these calls. Pattern and summon ids are plain strings, so a misspelt one still
 * compiles.
 */
#nullable enable

using static Veyldrift.Data.BossAttackKind;

namespace Veyldrift.Data;

internal static partial class BossRows
{
    /// <summary>
    /// `pause` and `speed` are named but followed by unnamed arguments, which C# allows only while
    /// they stand in their declared positions; swapping the two does not compile. The arguments
    /// after an attack's weight are all named and may come in any order.
    /// </summary>
    private static void AddGuardianFights()
    {
        // A weight counts against the sum of its phase: the opening has 1.0 + 1.2 + 1.0 = 3.2, so
        // the triple volley holds 37.5 percent of it. On a teleport `radius` is the distance from
        // the hero, so going from 3 to 3.5 in the last phase brings the boss back farther away,
        // not with a larger blast.
        Fight("rift_mirrorborn", "The Mirrorborn", "Rift Guardian",
            "Every hero who looked into the rift left a reflection behind. It kept them all.",
            Phase(1.00f, pause: 1.40f, speed: 2.6f, NoTint, "It wears your face. It has had longer to practice.",
                Attack(Teleport, 1.0f, damage: 8, radius: 3, pattern: "radial_8_rime"),
                Attack(Pattern,  1.2f, count: 3, damage: 8, pattern: "line_4"),
                Attack(Charge,   1.0f, damage: 16)),
            Phase(0.60f, pause: 1.25f, speed: 2.8f, 0xD8F6FF, "Your reflections step out of the glass.",
                Attack(Summon,   0.8f, count: 2, summon: "rift_reflection"),
                Attack(Laser,    1.0f, damage: 6),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_rime_ring")),
            Phase(0.30f, pause: 1.05f, speed: 3.0f, 0xA8E4FF, "The mirror cracks, and so does its smile.",
                Attack(Teleport, 0.9f, damage: 8, radius: 3.5f, pattern: "ring_slow"),
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_veyl_spiral"),
                Attack(Rain,     1.0f, count: 9, damage: 15, radius: 1.4f),
                Attack(Laser,    0.8f, count: 2, damage: 7)));

        // Escaped quotes inside an enter line mark the boss as speaking, while lines without them
        // narrate. The hazard of the second phase leaves its radius to the default of `Attack`,
        // but the last phase sets 2.4, so a change to that default alters only the earlier one.
        Fight("rift_searing_eye", "The Searing Eye", "Rift Guardian",
            "The wound in the world looked back. This is the eye it looked with.",
            Phase(1.00f, pause: 1.45f, speed: 2.0f, NoTint, "An eye opens in the wound. It has never blinked.",
                Attack(Laser,    1.0f, damage: 6),
                Attack(Pattern,  1.1f, count: 2, damage: 8, pattern: "spread_5"),
                Attack(Charge,   1.0f, damage: 18)),
            Phase(0.60f, pause: 1.25f, speed: 2.2f, 0xFFD0E8, "The ground splits and bleeds violet fire.",
                Attack(Hazard,   1.0f, count: 4, damage: 7),
                Attack(Rain,     1.0f, count: 8, damage: 15, radius: 1.5f),
                Attack(Summon,   0.8f, count: 4, summon: "rift_wound_imp")),
            Phase(0.30f, pause: 1.05f, speed: 2.4f, 0xFF90C8, "\"LOOK AT ME.\"",
                Attack(Laser,    1.1f, count: 2, damage: 7),
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_spray_ember"),
                Attack(Jump,     1.0f, damage: 20, radius: 2.8f),
                Attack(Hazard,   0.8f, count: 5, damage: 8, radius: 2.4f)));

        // The bile wave appears in two phases with separate weights: 1.1 of 2.9 in the second,
        // about 38 percent, and 1.2 of 3.9 in the last, about 31 percent. Its larger number there
        // still means a smaller share, because the last phase lists four attacks. The closing
        // shield names no minion to bring along.
        Fight("rift_weeping_maw", "The Weeping Maw", "Rift Guardian",
            "A grove of flesh that weeps for everything it eats.",
            Phase(1.00f, pause: 1.45f, speed: 1.6f, NoTint, "The grove draws breath through a single mouth.",
                Attack(Pattern,  1.2f, count: 2, damage: 8, pattern: "spore_burst"),
                Attack(Hazard,   1.0f, count: 4, damage: 6, radius: 1.8f),
                Attack(Summon,   0.8f, count: 3, summon: "rift_weepcap")),
            Phase(0.60f, pause: 1.25f, speed: 1.8f, 0xFFD0DC, "Its tears take root wherever they fall.",
                Attack(Pattern,  1.1f, damage: 8, pattern: "boss_wave_bile"),
                Attack(Charge,   1.0f, damage: 17),
                Attack(Summon,   0.8f, count: 2, summon: "rift_rootgnawer")),
            Phase(0.30f, pause: 1.05f, speed: 2.0f, 0xFF9AB0, "\"STAY. GROW. STAY.\"",
                Attack(Rain,     1.1f, count: 10, damage: 15, radius: 1.5f),
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_wave_bile"),
                Attack(Hazard,   1.0f, count: 6, damage: 8, radius: 2.2f),
                Attack(Shield,   0.6f)));

        // The id and the shown name differ, so look this boss up by `rift_grand_teddy`. The jump
        // is missing from the second phase and returns in the last with radius 3 instead of 2.6,
        // which covers about a third more ground (9 against 6.76 when squared).
        Fight("rift_grand_teddy", "Mister Snuggles", "Rift Guardian",
            "Every toy lost in the dark ends up here. He hugs them all, too hard.",
            Phase(1.00f, pause: 1.40f, speed: 2.4f, NoTint, "A giant plush sits up. Its button eyes have seen everything.",
                Attack(Charge,   1.2f, damage: 17),
                Attack(Pattern,  1.0f, count: 2, damage: 8, pattern: "radial_8"),
                Attack(Jump,     0.9f, damage: 18, radius: 2.6f)),
            Phase(0.60f, pause: 1.25f, speed: 2.6f, 0xFFD8F0, "\"Group hug!\"",
                Attack(Summon,   0.9f, count: 3, summon: "rift_teddy_pink"),
                Attack(Pattern,  1.1f, count: 2, damage: 8, pattern: "spread_5"),
                Attack(Charge,   1.0f, damage: 18)),
            Phase(0.30f, pause: 1.05f, speed: 2.9f, 0xFFB0E0, "Its stitches pop. Something that is not stuffing pours out.",
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_spiral_double"),
                Attack(Rain,     1.0f, count: 9, damage: 15, radius: 1.5f),
                Attack(Jump,     1.0f, damage: 20, radius: 3),
                Attack(Summon,   0.7f, count: 4, summon: "rift_gumdrop")));

        // The thresholds are 0.55 and 0.25 here, not the 0.60 and 0.30 of the four guardians
        // above. At 1200 health the phases would start at 660 and 300 instead of 720 and 360, so
        // the opening lasts longer and the last phase is shorter. No phase has a charge, slam or
        // jump.
        Fight("ll_star_eater", "The Star-Eater", "Rift Guardian",
            "It ate the sky over Vaelmoor one star at a time.",
            Phase(1.00f, pause: 1.50f, speed: 2.2f, NoTint, "A pale fire uncurls. Somewhere inside it, stars are still screaming.",
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_spiral"),
                Attack(Teleport, 0.8f, damage: 8, radius: 3, pattern: "radial_8"),
                Attack(Rain,     1.0f, count: 8, damage: 14, radius: 1.4f)),
            Phase(0.55f, pause: 1.30f, speed: 2.4f, 0xD8E6FF, "It calls down the little lights it has not eaten yet.",
                Attack(Summon,   0.8f, count: 4, summon: "ll_starling"),
                Attack(Laser,    1.0f, damage: 6),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_radial_16")),
            Phase(0.25f, pause: 1.10f, speed: 2.6f, 0xB0C8FF, "The orrery spins backwards, and the sky falls with it.",
                Attack(Rain,     1.1f, count: 10, damage: 15, radius: 1.5f),
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_spiral_double"),
                Attack(Teleport, 0.8f, damage: 8, radius: 3.5f, pattern: "ring_slow")));

        // Uses the same later thresholds as the Star-Eater. The charge is in the first two phases
        // only, and the last phase replaces it with a radial pattern, so removing the jump there
        // would leave the boss without a body attack at low health.
        Fight("ll_hoardmaw", "Hoardmaw", "Rift Guardian",
            "It has counted its gold every night for a thousand years. It is never enough.",
            Phase(1.00f, pause: 1.45f, speed: 2.3f, NoTint, "A drake of living gold lifts its head from the hoard. It counts you.",
                Attack(Charge,   1.1f, damage: 17),
                Attack(Pattern,  1.0f, count: 2, damage: 8, pattern: "spread_5"),
                Attack(Jump,     0.9f, damage: 18, radius: 2.6f)),
            Phase(0.55f, pause: 1.25f, speed: 2.5f, 0xFFF0C0, "Coins take wing and swarm to their master.",
                Attack(Summon,   0.8f, count: 4, summon: "ll_coin_bat"),
                Attack(Rain,     1.0f, count: 9, damage: 14, radius: 1.4f),
                Attack(Charge,   1.0f, damage: 18)),
            Phase(0.25f, pause: 1.05f, speed: 2.7f, 0xFFD890, "\"MINE. ALL OF IT. YOU TOO.\"",
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_radial_16"),
                Attack(Jump,     1.0f, damage: 20, radius: 3),
                Attack(Rain,     1.0f, count: 10, damage: 15, radius: 1.5f)));
    }
}
