/*
 * Lays out the fights of the mini-bosses, each with two phases that split at half health. The
 * second phase has a shorter pause and a higher move speed, and its attack list replaces the first
 * one instead of adding to it. Most phases pass `NoLine`, so they begin without a spoken or
 * narrated line; only the last two fights announce their second half. Several fights share pattern
 * ids, so a change to one pattern can alter more than one boss.
 */
#nullable enable

using static Veyldrift.Data.BossAttackKind;

namespace Veyldrift.Data;

internal static partial class BossRows
{
    /// <summary>
    /// Half health is 0.50 as a share, not a number of points: a boss with 1200 health changes
    /// phase at 600, and scaling its health moves that point along with it.
    /// </summary>
    private static void AddMiniBossFights()
    {
        // The second half doubles the minions from two to four and also changes which foe is
        // called. Its teleport gives neither pattern nor damage, unlike those of the mirror fight
        // below, so it names nothing to fire on arrival. It holds 0.6 of 2.6, about 23 percent of
        // the weight.
        Fight("vesk", "Grave-Caller Vesk", "Mini-Boss",
            "He calls the dead by name. Most of them still answer.",
            Phase(1.00f, pause: 1.60f, speed: 2.0f, NoTint, NoLine,
                Attack(Summon,   1.2f, count: 2, summon: "skeleton"),
                Attack(Pattern,  1.0f, damage: 6, pattern: "radial_8")),
            Phase(0.50f, pause: 1.30f, speed: 2.2f, 0xB0FFD0, NoLine,
                Attack(Summon,   1.0f, count: 4, summon: "tiny_zombie"),
                Attack(Pattern,  1.0f, damage: 6, pattern: "boss_ring_bones"),
                Attack(Teleport, 0.6f)));

        // The first phase has a tint of its own instead of `NoTint`, so this boss is coloured from
        // the start and the second phase only changes the shade.
        Fight("sump_mother", "The Sump Mother", "Mini-Boss",
            "Everything the city washed away, she kept.",
            Phase(1.00f, pause: 1.60f, speed: 1.6f, 0xC8FFA0, NoLine,
                Attack(Jump,     1.2f, damage: 12, radius: 2.2f),
                Attack(Pattern,  1.0f, damage: 6, pattern: "spread_3_bile")),
            Phase(0.50f, pause: 1.30f, speed: 1.8f, 0xA0FF70, NoLine,
                Attack(Summon,   1.0f, count: 4, summon: "tiny_slug"),
                Attack(Jump,     1.0f, damage: 14, radius: 2.6f),
                Attack(Pattern,  1.0f, damage: 6, pattern: "boss_wave_bile")));

        // Fights only at close range until half health, when the spore pattern joins in. The slam
        // then falls from 1.2 of 2.2, about 55 percent of the weight, to 1.0 of 3.0, a third,
        // though each slam hits harder and wider.
        Fight("gnarl", "Old Gnarl", "Mini-Boss",
            "He has guarded the same bridge so long the bridge is gone.",
            Phase(1.00f, pause: 1.60f, speed: 1.8f, NoTint, NoLine,
                Attack(Slam,     1.2f, damage: 14, radius: 2.2f),
                Attack(Charge,   1.0f, damage: 14)),
            Phase(0.50f, pause: 1.30f, speed: 2.0f, 0xD0FFC0, NoLine,
                Attack(Pattern,  1.0f, damage: 7, pattern: "spore_burst"),
                Attack(Slam,     1.0f, damage: 16, radius: 2.6f),
                Attack(Charge,   1.0f, damage: 16)));

        // The shield comes only in the second half and names no minion. Its 0.6 of 2.6 keeps it to
        // about 23 percent of the weight, so raising it makes the fight longer rather than
        // deadlier.
        Fight("glacier_golem", "Glacier Golem", "Mini-Boss",
            "Carved from a glacier that refused to melt. It still refuses.",
            Phase(1.00f, pause: 1.60f, speed: 1.5f, 0xBFE6FF, NoLine,
                Attack(Slam,     1.2f, damage: 15, radius: 2.4f),
                Attack(Pattern,  1.0f, damage: 7, pattern: "radial_8_rime")),
            Phase(0.50f, pause: 1.30f, speed: 1.7f, 0xA0D0FF, NoLine,
                Attack(Pattern,  1.0f, damage: 7, pattern: "boss_rime_ring"),
                Attack(Shield,   0.6f),
                Attack(Slam,     1.0f, damage: 17, radius: 2.8f)));

        // The pause drops from 1.50 to 1.20 seconds, a fifth less, while the damage of the charge
        // rises from 16 to 18, so both changes add to the pressure of the second half.
        Fight("furnace_brute", "Furnace Brute", "Mini-Boss",
            "Chained to the furnaces for a hundred years. He came to love the heat.",
            Phase(1.00f, pause: 1.50f, speed: 1.8f, 0xFFD0B0, NoLine,
                Attack(Charge,   1.2f, damage: 16),
                Attack(Pattern,  1.0f, damage: 8, pattern: "spread_5")),
            Phase(0.50f, pause: 1.20f, speed: 2.0f, 0xFF9A60, NoLine,
                Attack(Rain,     1.0f, count: 5, damage: 12, radius: 1.4f),
                Attack(Charge,   1.0f, damage: 18),
                Attack(Slam,     1.0f, damage: 16, radius: 2.4f)));

        // Shows that phases inherit nothing: the charge is not listed again, so it ends at half
        // health. The slam goes from one blow of 18 to two of 20, so count and damage both have to
        // be weighed when tuning it.
        Fight("headsman", "The Headsman", "Mini-Boss",
            "The citadel fell long ago. No one told him to stop.",
            Phase(1.00f, pause: 1.50f, speed: 2.0f, NoTint, NoLine,
                Attack(Slam,     1.3f, damage: 18, radius: 1.8f),
                Attack(Charge,   1.0f, damage: 16)),
            Phase(0.50f, pause: 1.20f, speed: 2.3f, 0xFFC0B0, NoLine,
                Attack(Slam,     1.2f, count: 2, damage: 20, radius: 2.2f),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_burst_big")));

        // Opens with `spread_3_bile` and moves on to `boss_wave_bile`, as the Sump Mother and the
        // Abyssal Ooze do. Retuning either pattern changes all three fights, while the damage set
        // here belongs to this boss alone.
        Fight("bog_king", "The Bog King", "Mini-Boss",
            "He swallowed the last king of the mire, crown and all.",
            Phase(1.00f, pause: 1.50f, speed: 1.8f, NoTint, NoLine,
                Attack(Jump,     1.2f, damage: 16, radius: 2.4f),
                Attack(Pattern,  1.0f, damage: 8, pattern: "spread_3_bile")),
            Phase(0.50f, pause: 1.25f, speed: 2.0f, 0xB0FFD0, NoLine,
                Attack(Summon,   1.0f, count: 4, summon: "mire_adder"),
                Attack(Jump,     1.0f, damage: 18, radius: 2.8f),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_wave_bile")));

        // The shield belongs to the first half here, where it holds 0.6 of 2.8, about 21 percent.
        // Leaving it out of the second list makes the boss more open but more aggressive once it
        // falls below half.
        Fight("penitent_king", "The Penitent King", "Mini-Boss",
            "He begs the Saint's forgiveness with every blow.",
            Phase(1.00f, pause: 1.50f, speed: 2.2f, NoTint, NoLine,
                Attack(Slam,     1.2f, damage: 17, radius: 2.2f),
                Attack(Shield,   0.6f),
                Attack(Charge,   1.0f, damage: 16)),
            Phase(0.50f, pause: 1.20f, speed: 2.4f, 0xFFE0B0, NoLine,
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_radial_16"),
                Attack(Slam,     1.0f, count: 2, damage: 19, radius: 2.6f),
                Attack(Charge,   1.0f, damage: 18)));

        // All weights are 1.0, so each of the three attacks holds a third of its phase. Adding a
        // fourth at 1.0 would cut every share to a quarter.
        Fight("slag_watcher", "The Slag Watcher", "Mini-Boss",
            "Its one eye has not closed since the mountain split open.",
            Phase(1.00f, pause: 1.50f, speed: 2.0f, NoTint, NoLine,
                Attack(Laser,    1.0f, damage: 6),
                Attack(Pattern,  1.0f, damage: 9, pattern: "spread_5"),
                Attack(Charge,   1.0f, damage: 18)),
            Phase(0.50f, pause: 1.20f, speed: 2.2f, 0xFFC0A0, NoLine,
                Attack(Rain,     1.0f, count: 6, damage: 14, radius: 1.4f),
                Attack(Laser,    1.0f, damage: 7),
                Attack(Slam,     1.0f, damage: 20, radius: 2.6f)));

        // The three ground patches stop being laid after half health, because the second list has
        // minions and spores in their place. `garden_spore` is a foe to summon and `spore_burst` a
        // pattern, so the two ids are not interchangeable.
        Fight("sap_colossus", "The Sap Colossus", "Mini-Boss",
            "The garden bled sap for years. One day the sap got up.",
            Phase(1.00f, pause: 1.50f, speed: 1.7f, NoTint, NoLine,
                Attack(Jump,     1.2f, damage: 17, radius: 2.4f),
                Attack(Hazard,   1.0f, count: 3, damage: 6, radius: 1.8f)),
            Phase(0.50f, pause: 1.20f, speed: 1.9f, 0xFFC0D0, NoLine,
                Attack(Summon,   1.0f, count: 4, summon: "garden_spore"),
                Attack(Jump,     1.0f, damage: 19, radius: 2.8f),
                Attack(Pattern,  1.0f, damage: 9, pattern: "spore_burst")));

        // The charge, the heaviest weight at first, is gone in the second half. The summon takes
        // 0.9 of 2.9, about 31 percent, and calls three raiders each time.
        Fight("gnoll_warlord", "The Gnoll Warlord", "Mini-Boss",
            "He rules the wastes with one law: the pack eats first.",
            Phase(1.00f, pause: 1.50f, speed: 2.2f, NoTint, NoLine,
                Attack(Charge,   1.2f, damage: 18),
                Attack(Pattern,  1.0f, damage: 9, pattern: "spread_5")),
            Phase(0.50f, pause: 1.20f, speed: 2.4f, 0xFFD8A0, NoLine,
                Attack(Summon,   0.9f, count: 3, summon: "wastes_raider"),
                Attack(Slam,     1.0f, damage: 21, radius: 2.6f),
                Attack(Pattern,  1.0f, damage: 9, pattern: "boss_spread_wide")));

        // The laser is used only above half health. Below it, `count` means falling drops: eight
        // of them, each with a radius of 1.4.
        Fight("storm_warden", "The Storm Warden", "Mini-Boss",
            "A spark the storm left behind to guard its tower.",
            Phase(1.00f, pause: 1.50f, speed: 1.9f, NoTint, NoLine,
                Attack(Slam,     1.2f, damage: 19, radius: 2.4f),
                Attack(Laser,    1.0f, damage: 6)),
            Phase(0.50f, pause: 1.20f, speed: 2.1f, 0xC0D8FF, NoLine,
                Attack(Rain,     1.0f, count: 8, damage: 15, radius: 1.4f),
                Attack(Charge,   1.0f, damage: 19),
                Attack(Pattern,  1.0f, damage: 9, pattern: "boss_radial_16")));

        // The jump keeps the top weight in the first half, 1.2 of 2.2, then shares evenly with the
        // summon and the bile wave, at a third each.
        Fight("abyssal_ooze", "The Abyssal Ooze", "Mini-Boss",
            "It filled the deepest cave in the trench. Then it went looking for more.",
            Phase(1.00f, pause: 1.50f, speed: 1.7f, NoTint, NoLine,
                Attack(Jump,     1.2f, damage: 18, radius: 2.6f),
                Attack(Pattern,  1.0f, damage: 9, pattern: "spread_3_bile")),
            Phase(0.50f, pause: 1.20f, speed: 1.9f, 0xC0D8FF, NoLine,
                Attack(Summon,   1.0f, count: 4, summon: "trench_jelly"),
                Attack(Jump,     1.0f, damage: 20, radius: 3),
                Attack(Pattern,  1.0f, damage: 9, pattern: "boss_wave_bile")));

        // Uses `boss_ring_bones` from the start, whereas Vesk keeps it for his second half, so a
        // harder ring would be felt at different moments in the two fights.
        Fight("bone_warden", "The Bone Warden", "Mini-Boss",
            "It keeps the city of the dead in order, one bone at a time.",
            Phase(1.00f, pause: 1.50f, speed: 1.8f, NoTint, NoLine,
                Attack(Slam,     1.2f, damage: 20, radius: 2.6f),
                Attack(Pattern,  1.0f, damage: 9, pattern: "boss_ring_bones")),
            Phase(0.50f, pause: 1.20f, speed: 2.0f, 0xFFD8C0, NoLine,
                Attack(Summon,   0.9f, count: 3, summon: "necro_ghoul"),
                Attack(Charge,   1.0f, damage: 20),
                Attack(Pattern,  1.0f, damage: 9, pattern: "boss_radial_16")));

        // A phase may list the same kind more than once, each entry with its own weight and
        // pattern. In the second half the two patterns hold 1.2 + 0.7 = 1.9 of 4.0, so almost half
        // of the weight goes to patterns although the charge stands at 1.1.
        Fight("hoard_wyrm", "Vaelgrith", "The Hoard-Wyrm",
            "It sleeps on the last gold of Vaelmoor and remembers every coin.",
            Phase(1.00f, pause: 1.45f, speed: 2.6f, NoTint, NoLine,
                Attack(Pattern,  1.2f, damage: 8, pattern: "wyrm_frost_breath"),
                Attack(Charge,   1.0f, damage: 14),
                Attack(Rain,     0.8f, count: 5, damage: 12, radius: 1.3f)),
            Phase(0.50f, pause: 1.20f, speed: 2.9f, 0xD0F0FF, "Vaelgrith roars, its wings tearing at the air!",
                Attack(Pattern,  1.2f, damage: 9, pattern: "wyrm_frost_breath"),
                Attack(Charge,   1.1f, damage: 16),
                Attack(Rain,     1.0f, count: 7, damage: 13, radius: 1.4f),
                Attack(Pattern,  0.7f, damage: 8, pattern: "boss_rime_ring")));

        // The second half again lists two patterns, together 1.9 of 3.9. Both teleports fire
        // `radial_8` on arrival, but the later one returns at 3.5 units instead of 3, which leaves
        // the hero slightly more room.
        Fight("mirror_shade", "Your Shadow", "The Cursed Mirror",
            "It moves when you move. It has waited a long time for you to look away.",
            Phase(1.00f, pause: 1.35f, speed: 3.0f, NoTint, NoLine,
                Attack(Charge,   1.1f, damage: 16),
                Attack(Pattern,  1.0f, damage: 8, pattern: "shade_fan"),
                Attack(Teleport, 0.9f, damage: 8, radius: 3, pattern: "radial_8")),
            Phase(0.50f, pause: 1.15f, speed: 3.3f, 0xE8DCFF, "Your shadow learns faster than you do.",
                Attack(Charge,   1.0f, damage: 18),
                Attack(Pattern,  1.1f, damage: 8, pattern: "shade_burst"),
                Attack(Pattern,  0.8f, damage: 8, pattern: "boss_veyl_spiral"),
                Attack(Teleport, 1.0f, damage: 8, radius: 3.5f, pattern: "radial_8")));
    }
}
