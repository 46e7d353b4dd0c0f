/*
 * Lists the skill tree content of six classes, one method per class and three branches in each,
 * numbered 0 to 2. Every branch has eight nodes in the same pattern: three stat nodes, one node
 * that unlocks or upgrades a skill, three more stat nodes and a keystone. In each class one branch
 * upgrades a skill and the other two unlock one, which together cover the class's three skills.
 * Skill ids must match those in SkillRows. A skill node's icon is also the one its skill has
 * there, without the "icon.496.s_" prefix.
 */
#nullable enable

using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

internal static partial class SkillTreeRows
{
    /// <summary>
    /// The knight's Shield Bash is the upgraded skill, while Bulwark and Judgement are unlocked. As
    /// in the whole table, a stat keeps one kind of mod: MaxShield is Flat wherever it appears,
    /// Damage is Pct. Follow that when adding a node, since 0.05 and 8 are on different scales.
    /// </summary>
    private static void RegisterKnight()
    {
        // Mods are given per rank, so the two shield nodes at full rank add 3 * 8 + 3 * 12 = 60
        // shield. The keystone carries only a key and a sentence; the 25% in its text is not a mod
        // that can be tuned here.
        Branch("knight", 0,
            Stat    ("Tempered Shield",   "buff02",    ranks: 3, Flat(MaxShield, 8)),
            Stat    ("Vigil",             "buff01",    ranks: 3, Flat(MaxHealth, 10)),
            Stat    ("Ember Mail",        "buff03",    ranks: 3, Flat(DamageReduction, 0.03f)),
            Unlock  ("Bulwark of Ash",    "buff05",    "bulwark", "knight_bulwark"),
            Stat    ("Unyielding",        "buff04",    ranks: 3, Flat(ShieldRegenPerSec, 3)),
            Stat    ("Spiked Pauldrons",  "physic02",  ranks: 2, Flat(Thorns, 6)),
            Stat    ("Second Wall",       "buff05",    ranks: 3, Flat(MaxShield, 12)),
            Keystone("Unbreakable",       "holy01",    "keystone.knight.bastion",
                     "Your shield regenerates twice as fast and absorbs 25% more damage."));

        // CritChance and CritDamage are Flat fractions: three ranks of Precision add 0.09 to the
        // chance itself. The key "bash_up" names the node, and "knight_shield_bash" the skill
        // whose rank it raises.
        Branch("knight", 1,
            Stat    ("Honed Edge",        "sword01",   ranks: 3, Pct(Damage, 0.05f)),
            Stat    ("Battle Rhythm",     "sword02",   ranks: 3, Pct(AttackSpeed, 0.04f)),
            Stat    ("Precision",         "sword03",   ranks: 3, Flat(CritChance, 0.03f)),
            Upgrade ("Crushing Bash",     "physic01",  "bash_up", "knight_shield_bash",
                     "Shield Bash: +1 skill rank per point (more damage, shorter cooldown)."),
            Stat    ("Cleaving Blows",    "sword04",   ranks: 3, Flat(CritDamage, 0.12f)),
            Stat    ("Hammering Strikes", "sword05",   ranks: 2, Pct(Knockback, 0.15f)),
            Stat    ("Bloodied Steel",    "sword06",   ranks: 3, Flat(Lifesteal, 0.01f)),
            Keystone("Executioner",       "sword10",   "keystone.knight.valor",
                     "Melee hits against enemies below 30% health are always critical."));

        // Judgement deals Holy damage by its row in SkillRows, the element that Consecrated Steel
        // raises by up to 24%. The keystone also speaks of Judgement, so a change to that skill
        // touches two nodes of this branch.
        Branch("knight", 2,
            Stat    ("Consecrated Steel", "holy02",    ranks: 3, Pct(HolyDamage, 0.08f)),
            Stat    ("Litany",            "holy03",    ranks: 3, Pct(SkillDamage, 0.06f)),
            Stat    ("Devotion",          "holy04",    ranks: 3, Pct(CooldownReduction, 0.03f)),
            Unlock  ("Judgement",         "holy05",    "judgement", "knight_judgement"),
            Stat    ("Laying of Hands",   "holy06",    ranks: 3, Pct(HealingReceived, 0.1f)),
            Stat    ("Faith",             "holy07",    ranks: 2, Flat(MaxEnergy, 15)),
            Stat    ("Radiance",          "holy09",    ranks: 3, Pct(LightRadius, 0.15f)),
            Keystone("Martyr's Light",    "holy10",    "keystone.knight.zeal",
                     "When a single hit takes 20% of your health, Judgement falls on your attacker for free."));
    }

    /// <summary>
    /// Volley is upgraded, Snare Trap and Shadow Roll are unlocked. Critical chance is sold in
    /// branches 0 and 2, 0.09 in each, so a ranger who fills both gains 0.18; weigh the two
    /// together when changing either.
    /// </summary>
    private static void RegisterRanger()
    {
        // Pierce counts whole enemies, so its mod is a full 1 per rank and two ranks give 2. The
        // fractions around it, such as 0.12f for projectile speed, are shares: two ranks make 24%.
        Branch("ranger", 0,
            Stat    ("Steady Aim",        "bow01",     ranks: 3, Flat(CritChance, 0.03f)),
            Stat    ("Broadheads",        "bow02",     ranks: 3, Pct(Damage, 0.05f)),
            Stat    ("Deadeye",           "bow04",     ranks: 3, Flat(CritDamage, 0.15f)),
            Upgrade ("Storm of Arrows",   "bow03",     "volley_up", "ranger_volley", "Volley: +1 skill rank per point."),
            Stat    ("Piercing Arrows",   "bow05",     ranks: 2, Flat(Pierce, 1)),
            Stat    ("Swift Fletching",   "bow06",     ranks: 2, Pct(ProjectileSpeed, 0.12f)),
            Stat    ("Hunter's Patience", "bow07",     ranks: 3, Pct(BossDamage, 0.08f)),
            Keystone("Eagle Eye",         "bow14",     "keystone.ranger.marksman",
                     "Arrows that travel more than 6 units deal +40% damage and always pierce."));

        // Tracker adds 3 * 0.15 = 0.45 move speed, in world units and not percent. Fleet in the
        // next branch adds 0.4 more, for 0.85 in all.
        Branch("ranger", 1,
            Stat    ("Barbed Snares",     "earth01",   ranks: 3, Pct(StatusPower, 0.1f)),
            Stat    ("Tracker",           "wind01",    ranks: 3, Flat(MoveSpeed, 0.15f)),
            Stat    ("Wild Instinct",     "earth02",   ranks: 3, Flat(StatusChance, 0.04f)),
            Unlock  ("Snare Trap",        "bow09",     "snare", "ranger_snare"),
            Stat    ("Bushcraft",         "earth04",   ranks: 2, Flat(HealthRegenPerSec, 0.4f)),
            Stat    ("Ambush",            "earth05",   ranks: 3, Pct(EliteDamage, 0.1f)),
            Stat    ("Forager",           "earth06",   ranks: 2, Pct(GoldFind, 0.1f)),
            Keystone("Master Trapper",    "earth07",   "keystone.ranger.trapper",
                     "Snare Trap holds two charges and its roots spread to nearby enemies."));

        // Dodge is a Flat chance, 0.09 at full rank, while the two cooldown stats are Pct, 18% for
        // the dash and 12% for skills. The 3 arrows of the keystone stand only in its text.
        Branch("ranger", 2,
            Stat    ("Light Feet",        "shadow01",  ranks: 3, Flat(DodgeChance, 0.03f)),
            Stat    ("Quick Roll",        "shadow03",  ranks: 3, Pct(DashCooldownReduction, 0.06f)),
            Stat    ("Night Hunter",      "shadow04",  ranks: 3, Pct(ShadowDamage, 0.08f)),
            Unlock  ("Shadow Roll",       "shadow05",  "shadow_roll", "ranger_shadow_roll"),
            Stat    ("Vanish",            "shadow06",  ranks: 3, Pct(CooldownReduction, 0.04f)),
            Stat    ("Fleet",             "shadow07",  ranks: 2, Flat(MoveSpeed, 0.2f)),
            Stat    ("Sixth Sense",       "shadow08",  ranks: 3, Flat(CritChance, 0.03f)),
            Keystone("Phantom Volley",    "shadow10",  "keystone.ranger.shadow",
                     "Every dash fires 3 shadow arrows at the nearest enemies."));
    }

    /// <summary>
    /// Fireball is upgraded, Frost Nova and Chain Lightning are unlocked. Each branch opens with
    /// the damage type that its skill deals in SkillRows: fire, ice, then lightning. Moving a skill
    /// to another branch would break that match.
    /// </summary>
    private static void RegisterWitch()
    {
        // Status power is raised by 30% here and by another 30% through Deep Chill in branch 1, so
        // the two add up to 60% for a witch who takes both.
        Branch("witch", 0,
            Stat    ("Kindling",          "fire02",    ranks: 3, Pct(FireDamage, 0.08f)),
            Stat    ("Fierce Burn",       "fire03",    ranks: 3, Pct(StatusPower, 0.1f)),
            Stat    ("Pyromancy",         "fire04",    ranks: 3, Pct(SkillDamage, 0.06f)),
            Upgrade ("Greater Fireball",  "fire01",    "fireball_up", "witch_fireball", "Fireball: +1 skill rank per point."),
            Stat    ("Wildfire",          "fire05",    ranks: 3, Flat(StatusChance, 0.04f)),
            Stat    ("Inferno",           "fire06",    ranks: 2, Pct(AreaSize, 0.1f)),
            Stat    ("Ember Heart",       "fire07",    ranks: 3, Pct(Damage, 0.05f)),
            Keystone("Funeral Pyre",      "fire08",    "keystone.witch.pyre",
                     "Burning enemies that die explode in flames, spreading Burn."));

        // Glacial Mind gives 3 * 20 = 60 energy, a little more than the 53 it costs to cast the
        // witch's three skills once each. Check this node when the energy costs in SkillRows
        // change.
        Branch("witch", 1,
            Stat    ("Frostbite",         "ice01",     ranks: 3, Pct(IceDamage, 0.08f)),
            Stat    ("Rime Ward",         "ice02",     ranks: 3, Flat(MaxShield, 8)),
            Stat    ("Glacial Mind",      "ice04",     ranks: 3, Flat(MaxEnergy, 20)),
            Unlock  ("Frost Nova",        "ice03",     "frost_nova", "witch_frost_nova"),
            Stat    ("Deep Chill",        "ice05",     ranks: 3, Pct(StatusPower, 0.1f)),
            Stat    ("Ice Armor",         "ice06",     ranks: 2, Flat(DamageReduction, 0.03f)),
            Stat    ("Shatter",           "ice07",     ranks: 3, Flat(CritDamage, 0.15f)),
            Keystone("Absolute Zero",     "ice09",     "keystone.witch.rime",
                     "Frozen enemies take +50% damage and shatter into ice shards when they die."));

        // Forked Bolts has a single rank because its mod is a whole extra projectile; a second
        // rank would double the gain. Conduit is Flat as well, 3 energy per second at full rank.
        Branch("witch", 2,
            Stat    ("Static",            "thunder01", ranks: 3, Pct(LightningDamage, 0.08f)),
            Stat    ("Overcharge",        "thunder03", ranks: 3, Pct(AttackSpeed, 0.04f)),
            Stat    ("Conduit",           "thunder04", ranks: 3, Flat(EnergyRegenPerSec, 1)),
            Unlock  ("Chain Lightning",   "thunder02", "chain_lightning", "witch_chain_lightning"),
            Stat    ("Arc Flash",         "thunder05", ranks: 3, Pct(CooldownReduction, 0.04f)),
            Stat    ("Forked Bolts",      "thunder06", ranks: 1, Flat(ExtraProjectiles, 1)),
            Stat    ("Stormcaller",       "magic01",   ranks: 3, Flat(CritChance, 0.03f)),
            Keystone("Living Storm",      "thunder07", "keystone.witch.storm",
                     "Every 3rd spell you cast releases a free Chain Lightning."));
    }

    /// <summary>
    /// Shadowstep is upgraded, Fan of Knives and Smoke Veil are unlocked. The upgrade sits in the
    /// middle branch, not the first as for the knight's neighbours in this table, so do not rely on
    /// a fixed branch number for it.
    /// </summary>
    private static void RegisterStalker()
    {
        // Fan of Knives applies poison in SkillRows, so the nodes for poison damage, status chance
        // and status power around it all bear on the unlocked skill. The limit of 10 stacks
        // appears only in the keystone's text.
        Branch("stalker", 0,
            Stat    ("Venom Glands",      "poison01",  ranks: 3, Pct(PoisonDamage, 0.08f)),
            Stat    ("Toxic Edge",        "poison03",  ranks: 3, Flat(StatusChance, 0.04f)),
            Stat    ("Virulence",         "poison04",  ranks: 3, Pct(StatusPower, 0.1f)),
            Unlock  ("Fan of Knives",     "dagger03",  "fan", "stalker_fan_of_knives"),
            Stat    ("Cold Blood",        "poison05",  ranks: 2, Flat(HealthRegenPerSec, 0.4f)),
            Stat    ("Plague Bearer",     "poison06",  ranks: 2, Pct(AreaSize, 0.1f)),
            Stat    ("Rot",               "poison08",  ranks: 3, Pct(Damage, 0.05f)),
            Keystone("Black Blood",       "poison09",  "keystone.stalker.venom",
                     "Poison stacks up to 10 times and spreads to nearby enemies on death."));

        // Shadowstep's text promises a sure critical hit, which makes critical damage, up to 0.45
        // here, worth more to it than Keen Edge's 0.09 chance. Luck is a whole number per rank, 2
        // in all.
        Branch("stalker", 1,
            Stat    ("Keen Edge",         "dagger02",  ranks: 3, Flat(CritChance, 0.03f)),
            Stat    ("Vital Strikes",     "dagger04",  ranks: 3, Flat(CritDamage, 0.15f)),
            Stat    ("Flurry",            "dagger05",  ranks: 3, Pct(AttackSpeed, 0.05f)),
            Upgrade ("Swift Shadowstep",  "shadow02",  "step_up", "stalker_shadowstep", "Shadowstep: +1 skill rank per point."),
            Stat    ("Throat Slitter",    "dagger06",  ranks: 3, Pct(EliteDamage, 0.1f)),
            Stat    ("Opportunist",       "sword07",   ranks: 2, Flat(Luck, 1)),
            Stat    ("Assassinate",       "sword08",   ranks: 3, Pct(BossDamage, 0.08f)),
            Keystone("Thousand Cuts",     "sword09",   "keystone.stalker.blades",
                     "Critical hits reduce your skill cooldown by 0.5s."));

        // Light Fingers adds 2 * 0.5 = 1 to the pickup radius. The Grave Raccoon pet raises the
        // same stat by a Flat 0.3, so both belong in view when the reach is tuned.
        Branch("stalker", 2,
            Stat    ("Evasion",           "shadow11",  ranks: 3, Flat(DodgeChance, 0.03f)),
            Stat    ("Slippery",          "shadow12",  ranks: 3, Pct(DashCooldownReduction, 0.06f)),
            Stat    ("Fleet Foot",        "shadow13",  ranks: 2, Flat(MoveSpeed, 0.2f)),
            Unlock  ("Smoke Veil",        "shadow09",  "smoke_veil", "stalker_smoke_veil"),
            Stat    ("Umbral",            "shadow14",  ranks: 3, Pct(ShadowDamage, 0.08f)),
            Stat    ("Shroud",            "shadow15",  ranks: 3, Pct(CooldownReduction, 0.04f)),
            Stat    ("Light Fingers",     "shadow16",  ranks: 2, Flat(PickupRadius, 0.5f)),
            Keystone("One With Shadow",   "magic02",   "keystone.stalker.shade",
                     "After dodging an attack your next hit deals triple damage."));
    }

    /// <summary>
    /// Whirlwind is upgraded, Ground Slam and Blood Frenzy are unlocked. Attack speed comes from
    /// branches 0 and 2, 15% and 12%, and so does damage, 18% and 15%; raising one node moves the
    /// total of a hero who holds both.
    /// </summary>
    private static void RegisterBerserker()
    {
        // The rank limits bound the gains: Wide Swings and Brute Force stop at two ranks, for 20%
        // area and 40% knockback, where the other stat nodes here take three.
        Branch("berserker", 0,
            Stat    ("Rage",              "axe01",     ranks: 3, Pct(Damage, 0.06f)),
            Stat    ("Frenzy",            "axe03",     ranks: 3, Pct(AttackSpeed, 0.05f)),
            Stat    ("Savagery",          "axe04",     ranks: 3, Flat(CritDamage, 0.15f)),
            Upgrade ("Endless Whirlwind", "axe02",     "whirl_up", "berserker_whirlwind", "Whirlwind: +1 skill rank per point."),
            Stat    ("Wide Swings",       "axe05",     ranks: 2, Pct(AreaSize, 0.1f)),
            Stat    ("Brute Force",       "axe06",     ranks: 2, Pct(Knockback, 0.2f)),
            Stat    ("Bloodlust",         "axe07",     ranks: 3, Flat(CritChance, 0.03f)),
            Keystone("Unstoppable",       "buff12",    "keystone.berserker.fury",
                     "Below 50% health you cannot be stunned or slowed and attack 25% faster."));

        // The defensive nodes add 45 health, 30 shield and 0.09 damage reduction at full rank.
        // Reduction is a fraction, so a value typed like the shield's, say 3, would mean 300%.
        Branch("berserker", 1,
            Stat    ("Iron Hide",         "earth03",   ranks: 3, Flat(MaxHealth, 15)),
            Stat    ("Plated",            "buff06",    ranks: 3, Flat(DamageReduction, 0.03f)),
            Stat    ("Stubborn",          "buff07",    ranks: 3, Flat(MaxShield, 10)),
            Unlock  ("Ground Slam",       "earth03",   "ground_slam", "berserker_ground_slam"),
            Stat    ("Spikes",            "buff08",    ranks: 2, Flat(Thorns, 8)),
            Stat    ("Mountain's Heart",  "buff09",    ranks: 3, Pct(HealingReceived, 0.1f)),
            Stat    ("Grit",              "buff10",    ranks: 2, Flat(HealthRegenPerSec, 0.5f)),
            Keystone("Anvil",             "earth07",   "keystone.berserker.iron",
                     "Taking damage charges an Anvil stack; at 5 stacks your next swing releases a shockwave."));

        // Lifesteal is kept small, 0.03 at full rank, since it is a share of damage. The
        // keystone's extra second is on top of Blood Frenzy's 6 in SkillRows.
        Branch("berserker", 2,
            Stat    ("Leech",             "buff13",    ranks: 3, Flat(Lifesteal, 0.01f)),
            Stat    ("Red Mist",          "buff14",    ranks: 3, Pct(AttackSpeed, 0.04f)),
            Stat    ("Hemorrhage",        "sword15",   ranks: 3, Pct(StatusPower, 0.12f)),
            Unlock  ("Blood Frenzy",      "buff11",    "frenzy", "berserker_blood_frenzy"),
            Stat    ("Open Wounds",       "sword16",   ranks: 3, Flat(StatusChance, 0.04f)),
            Stat    ("Carnage",           "sword17",   ranks: 2, Pct(EliteDamage, 0.1f)),
            Stat    ("Thirst",            "sword18",   ranks: 3, Pct(Damage, 0.05f)),
            Keystone("Blood God",         "sword19",   "keystone.berserker.blood",
                     "Kills heal 3% of your max health and extend Blood Frenzy by 1s."));
    }

    /// <summary>
    /// Toxic Flask is upgraded, Rat Swarm and Panacea are unlocked. The flask and the rats both
    /// apply poison in SkillRows, so the poison and status nodes of branch 0 matter to branch 1
    /// too.
    /// </summary>
    private static void RegisterPlague()
    {
        // Extra Vial is limited to one rank, as its mod is one whole projectile. The other stat
        // nodes take three ranks each, such as Volatile Mix with 30% area.
        Branch("plague", 0,
            Stat    ("Concentrate",       "poison01",  ranks: 3, Pct(PoisonDamage, 0.08f)),
            Stat    ("Potency",           "poison02",  ranks: 3, Pct(StatusPower, 0.1f)),
            Stat    ("Volatile Mix",      "poison03",  ranks: 3, Pct(AreaSize, 0.1f)),
            Upgrade ("Distilled Death",   "poison02",  "flask_up", "plague_toxic_flask", "Toxic Flask: +1 skill rank per point."),
            Stat    ("Contagion",         "poison04",  ranks: 3, Flat(StatusChance, 0.04f)),
            Stat    ("Extra Vial",        "poison05",  ranks: 1, Flat(ExtraProjectiles, 1)),
            Stat    ("Caustic",           "poison06",  ranks: 3, Pct(Damage, 0.05f)),
            Keystone("Pandemic",          "poison09",  "keystone.plague.toxin",
                     "Poison pools grow over time and slow enemies inside them."));

        // The keystone's 3 extra rats come on top of the count of 6 in SkillRows, so the swarm
        // becomes 9. A change to that count should be checked against this text and the skill's
        // own.
        Branch("plague", 1,
            Stat    ("Rat King",          "magic03",   ranks: 3, Pct(SkillDamage, 0.06f)),
            Stat    ("Vermin Lore",       "magic04",   ranks: 3, Pct(CooldownReduction, 0.04f)),
            Stat    ("Swarm Mind",        "magic05",   ranks: 3, Flat(MaxEnergy, 15)),
            Unlock  ("Rat Swarm",         "poison07",  "rat_swarm", "plague_rat_swarm"),
            Stat    ("Feral",             "magic06",   ranks: 3, Pct(AttackSpeed, 0.04f)),
            Stat    ("Scavenger",         "magic07",   ranks: 2, Pct(GoldFind, 0.1f)),
            Stat    ("Pestilence",        "magic08",   ranks: 3, Pct(EliteDamage, 0.1f)),
            Keystone("Plague Lord",       "magic09",   "keystone.plague.swarm",
                     "Rat Swarm summons 3 extra rats and rats explode in poison when they die."));

        // The stat nodes hold 3 + 3 + 3 + 2 + 1 + 3 = 15 ranks, the fewest of any branch.
        // TierPointRequirement asks 3 * 5 = 15 points for tier 5, the keystone's, so at one point
        // per rank these nodes reach it exactly. Cutting a rank here would leave them one short
        // without the Panacea node.
        Branch("plague", 2,
            Stat    ("Tinctures",         "holy01",    ranks: 3, Pct(PotionPower, 0.1f)),
            Stat    ("Inoculated",        "holy02",    ranks: 3, Flat(MaxHealth, 10)),
            Stat    ("Bedside Manner",    "holy03",    ranks: 3, Pct(HealingReceived, 0.1f)),
            Unlock  ("Panacea",           "holy08",    "panacea", "plague_panacea"),
            Stat    ("Antivenom",         "holy04",    ranks: 2, Flat(HealthRegenPerSec, 0.4f)),
            Stat    ("Field Kit",         "holy06",    ranks: 1, Flat(FlaskCharges, 1)),
            Stat    ("Bandages",          "holy07",    ranks: 3, Flat(MaxShield, 8)),
            Keystone("Miracle Cure",      "holy09",    "keystone.plague.remedy",
                     "Panacea also heals over time and grants 3s of invulnerability."));
    }
}
