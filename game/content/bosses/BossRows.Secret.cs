/*
 * Lays out the fights of the secret bosses and of the reaper, in two methods that can be called
 * separately. Each secret boss has two phases for every act and a third made with `LatePhase`,
 * whose `act` is the first act in which that phase exists. The reaper uses plain `Phase` calls for
 * all three of its stages, so none of them depends on the act. Its method also registers two texts
 * that belong to no phase.
 */
#nullable enable

using Veyldrift.Localization;
using static Veyldrift.Data.BossAttackKind;

namespace Veyldrift.Data;

internal static partial class BossRows
{
    /// <summary>
    /// In an act before the one given to `LatePhase`, the phase at 0.55 has no successor and lasts
    /// until the boss falls. At 1200 health it then covers the last 660 points; with the late phase
    /// it ends at 300.
    /// </summary>
    private static void AddSecretFights()
    {
        // Its late phase starts to appear in act 4, one act sooner than those of the other secret
        // bosses. There the jump goes to two leaps, and the teleport repeats the spore burst of
        // the opening, which the middle phase leaves out.
        Fight("old_gullet", "Old Gullet", "That Which Waits Below",
            "It lives under the flagstones between rooms. Rirorod who linger hear it swallow first.",
            Phase(1.00f, pause: 1.55f, speed: 1.7f, NoTint, NoLine,
                Attack(Jump,     1.2f, damage: 16, radius: 2.4f),
                Attack(Teleport, 1.0f, damage: 8, radius: 4, pattern: "spore_burst"),
                Attack(Pattern,  0.9f, damage: 8, pattern: "spread_3_bile")),
            Phase(0.55f, pause: 1.30f, speed: 1.9f, 0xD8FFB0, "The floor heaves. It is hungry again.",
                Attack(Summon,   1.0f, count: 4, summon: "plague_rat"),
                Attack(Jump,     1.1f, damage: 18, radius: 2.6f),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_wave_bile")),
            LatePhase(act: 4, 0.25f, pause: 1.20f, speed: 2.1f, 0xA0FF70, "It drags the whole room toward its throat.",
                Attack(Hazard,   1.0f, count: 4, damage: 6, radius: 1.8f),
                Attack(Jump,     1.2f, count: 2, damage: 18, radius: 2.8f),
                Attack(Teleport, 0.8f, damage: 8, radius: 4, pattern: "spore_burst")));

        // The teleports come back five units from the hero, which leaves room for the shot fired
        // on arrival. `sniper_bolt` starts as an attack of its own and becomes that arrival shot
        // in the second phase. The beams grow to two and then, from act 5, to three.
        Fight("unblinking", "The Unblinking", "It Watches Through the Walls",
            "The Saint set it in the walls to watch for heretics. It never stopped watching, and it no longer knows who the heretics are.",
            Phase(1.00f, pause: 1.60f, speed: 1.6f, NoTint, NoLine,
                Attack(Laser,    1.1f, damage: 6),
                Attack(Pattern,  1.0f, damage: 8, pattern: "sniper_bolt"),
                Attack(Teleport, 0.7f, damage: 8, radius: 5, pattern: "radial_8")),
            Phase(0.55f, pause: 1.35f, speed: 1.8f, 0xFFF0C0, "The stones around it begin to stare.",
                Attack(Laser,    1.1f, count: 2, damage: 6),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_radial_16"),
                Attack(Teleport, 0.7f, damage: 8, radius: 5, pattern: "sniper_bolt")),
            LatePhase(act: 5, 0.25f, pause: 1.20f, speed: 2.0f, 0xFFD080, "\"I SEE YOU. I SEE EVERYTHING.\"",
                Attack(Laser,    1.2f, count: 3, damage: 7),
                Attack(Pattern,  1.0f, damage: 8, pattern: "ring_slow"),
                Attack(Rain,     0.8f, count: 6, damage: 14, radius: 1.4f)));

        // The charges set their own speed, 12 and later 13, instead of leaving it to the default.
        // They also go from two runs to three at half health, so a faster charge is felt several
        // times within one attack.
        Fight("stillborn", "The Stillborn", "The Ember That Never Caught",
            "The Hearth calls the dead back as Rirorod. Not all of them wake. This one woke wrong, and it wants the fire it was denied.",
            Phase(1.00f, pause: 1.55f, speed: 2.2f, NoTint, NoLine,
                Attack(Charge,   1.2f, count: 2, damage: 16, speed: 12),
                Attack(Pattern,  1.0f, damage: 8, pattern: "spread_5")),
            Phase(0.55f, pause: 1.30f, speed: 2.4f, 0xFFD0B0, "\"Give it back. It was mine.\"",
                Attack(Summon,   0.9f, count: 3, summon: "ember_spirit"),
                Attack(Charge,   1.1f, count: 3, damage: 17, speed: 12),
                Attack(Pattern,  1.0f, damage: 8, pattern: "spray_8")),
            LatePhase(act: 5, 0.25f, pause: 1.15f, speed: 2.6f, 0xFF9A60, "\"BURN WITH ME. JUST ONCE.\"",
                Attack(Rain,     1.0f, count: 7, damage: 14, radius: 1.4f),
                Attack(Charge,   1.1f, count: 3, damage: 18, speed: 13),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_spray_ember")));

        // The second phase repeats the three opening attacks in full, because lists don't carry
        // over, and adds a summon. Tuning one of them means editing both places. The added weight
        // also thins the rest: the teleport drops from 1.0 of 2.9, about 34 percent, to 1.0 of
        // 3.7, about 27 percent.
        Fight("mother_hush", "Mother Hush", "She Who Snuffs the Candles",
            "The dusk-cult had a word for the moment a candle dies. They named her after it.",
            Phase(1.00f, pause: 1.50f, speed: 2.0f, NoTint, NoLine,
                Attack(Teleport, 1.0f, damage: 8, radius: 5, pattern: "ring_slow"),
                Attack(Pattern,  1.1f, damage: 8, pattern: "boss_radial_16"),
                Attack(Hazard,   0.8f, count: 3, damage: 6, radius: 1.8f)),
            Phase(0.55f, pause: 1.30f, speed: 2.2f, 0xD8C8FF, "\"Shh. The little light is tired.\"",
                Attack(Summon,   0.9f, count: 4, summon: "ice_bat"),
                Attack(Teleport, 1.0f, damage: 8, radius: 5, pattern: "ring_slow"),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_radial_16"),
                Attack(Hazard,   0.8f, count: 3, damage: 6, radius: 1.8f)),
            LatePhase(act: 5, 0.25f, pause: 1.15f, speed: 2.4f, 0xA080FF, "\"Sleep now, little ember. Sleep.\"",
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_veyl_spiral"),
                Attack(Hazard,   1.0f, count: 4, damage: 7),
                Attack(Teleport, 0.8f, damage: 8, radius: 5, pattern: "ring_slow")));

        // The slams go from two to three and stay at three in the late phase, while their damage
        // and radius keep rising. The middle phase has no pattern or teleport at all, so in the
        // acts before 5 the boss never uses them again once below 0.55.
        Fight("tithe_taker", "The Tithe-Taker", "It Keeps Count of the Dead",
            "Every Rirorod who falls owes it something. It has never once forgotten a debt.",
            Phase(1.00f, pause: 1.45f, speed: 2.2f, NoTint, NoLine,
                Attack(Slam,     1.2f, count: 2, damage: 17, radius: 2.4f),
                Attack(Pattern,  1.0f, damage: 8, pattern: "boss_burst_big"),
                Attack(Teleport, 0.8f, damage: 8, radius: 4.5f, pattern: "boss_spread_wide")),
            Phase(0.55f, pause: 1.25f, speed: 2.4f, 0xFFC0C0, "\"Your name is in the ledger, Rirorod.\"",
                Attack(Summon,   0.8f, count: 2, summon: "veyl_wraith"),
                Attack(Slam,     1.1f, count: 3, damage: 18, radius: 2.6f),
                Attack(Rain,     1.0f, count: 7, damage: 14, radius: 1.4f)),
            LatePhase(act: 5, 0.25f, pause: 1.10f, speed: 2.6f, 0xFF8080, "\"PAID IN FULL.\"",
                Attack(Charge,   1.0f, count: 2, damage: 18, speed: 12),
                Attack(Pattern,  1.2f, damage: 8, pattern: "boss_spiral"),
                Attack(Slam,     1.0f, count: 3, damage: 19, radius: 2.8f)));
    }

    /// <summary>
    /// Kept apart from the secret fights, so it can be registered without them.
    /// </summary>
    private static void AddReaperFight()
    {
        // The phases split near thirds, at 0.66 and 0.33. Every attack sets its own recovery,
        // between 0.4 and 0.6 seconds, so the 0.8 of `BossAttackDef` never applies, and a new
        // attack without one would stand out as slower. The summon has a weight of only 0.4 of
        // 4.5, about 9 percent, which keeps wraiths from piling up on top of the short pauses.
        Fight("veyl_reaper", "The Veyl Reaper", "Harvester of the Rirorod",
            "Every time the Hearth rekindles you, you borrow a life. It has come to collect.",
            Phase(1.00f, pause: 1.05f, speed: 2.2f, NoTint, "\"Your Ember has burned too long, little light.\"",
                Attack(Charge,   1.2f, count: 2, damage: 20, speed: 15, recovery: 0.5f),
                Attack(Slam,     1.0f, damage: 22, telegraph: 0.5f, radius: 2.6f, recovery: 0.5f),
                Attack(Pattern,  1.0f, damage: 11, recovery: 0.45f, pattern: "reaper_scythes"),
                Attack(Teleport, 0.7f, damage: 11, radius: 3, recovery: 0.5f, pattern: "reaper_souls")),
            Phase(0.66f, pause: 0.90f, speed: 2.4f, 0xE0F4FF, "The dead you left behind rise at its call.",
                Attack(Teleport, 1.0f, damage: 12, radius: 2.6f, recovery: 0.45f, pattern: "reaper_souls"),
                Attack(Charge,   1.1f, count: 3, damage: 22, speed: 16, recovery: 0.5f),
                Attack(Rain,     1.0f, count: 10, damage: 18, radius: 1.5f, recovery: 0.5f),
                Attack(Summon,   0.4f, count: 2, recovery: 0.6f, summon: "veyl_wraith"),
                Attack(Pattern,  1.0f, damage: 12, recovery: 0.45f, pattern: "reaper_scythes")),
            Phase(0.33f, pause: 0.75f, speed: 2.6f, 0xB8ECFF, "\"THE HARVEST IS NOW.\"",
                Attack(Pattern,  1.2f, damage: 12, recovery: 0.45f, pattern: "reaper_harvest"),
                Attack(Laser,    1.0f, count: 2, damage: 7, recovery: 0.5f),
                Attack(Teleport, 1.0f, damage: 12, radius: 2.4f, recovery: 0.4f, pattern: "reaper_souls"),
                Attack(Charge,   1.0f, count: 3, damage: 24, speed: 17, recovery: 0.5f),
                Attack(Hazard,   0.8f, count: 5, damage: 9, radius: 2.2f, recovery: 0.5f)));

        // Registered by hand because the `Fight` call above carries only the name, the title, the
        // lore and the enter lines, and this text is none of them.
        Loc.AddDefault("boss.veyl_reaper.harvest", "Harvest!");
        // This key has no `boss.veyl_reaper` prefix, so a search by that prefix misses it.
        Loc.AddDefault("reaper.arrives", "The lord of this place is gone. Something else is waiting for you.");
    }
}
