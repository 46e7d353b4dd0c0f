/*
 * Fills ContentDB.Blessings with the powers a hero can gain during a run, in two passes over the
 * same ids. The first pass builds one definition per row through the Boon and Curse helpers, with
 * its rarity, weight, stack limit and either stat mods or an effect key. The second finds each
 * definition again by id and adds its name, description and icon. The passes must run in that
 * order, and only the id ties a row in one table to its row in the other.
 */
#nullable enable

using Veyldrift.Stats;
using static Veyldrift.Data.Rarity;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

/// <summary>
/// Keeps no state of its own, as the helpers write straight to ContentDB.Blessings. None of them
/// sets ClassId, which is init-only, so the boons made here keep it null.
/// </summary>
internal static class BlessingRows
{
    /// <summary>
    /// Show puts this before the short icon name, so "s_sword01" becomes "icon.496.s_sword01". A
    /// change here moves all boon icons at once.
    /// </summary>
    private const string IconPrefix = "icon.496.";

    /// <summary>
    /// Call this before any code that looks up one of these boons by id.
    /// </summary>
    public static void Register()
    {
        RegisterBoons();
        // Relies on the definitions added just above: Show fetches each one by id to set its
        // IconKey, so it can't go first.
        AddIconsAndTexts();
    }

    /// <summary>Boons without weight are never offered; event rooms grant them.</summary>
    private static void RegisterBoons()
    {
        //    id                   rarity     weight stacks
        Boon ("b_might",           Common,    1.20f,     5, Pct(Damage, 0.1f));
        // Percentages are written as fractions, so 0.08f is the "+8%" of the description. Mods
        // count once per stack, so a full five stacks bring this mod five times.
        Boon ("b_haste",           Common,    1.10f,     5, Pct(AttackSpeed, 0.08f));
        Boon ("b_vigor",           Common,    1.10f,     5, Flat(MaxHealth, 20));
        Boon ("b_ward",            Common,    1.00f,     5, Flat(MaxShield, 15));
        // The stat is itself a fraction, so Flat adds points of chance: 0.05f is five points a
        // stack, or 25 points at the limit of five.
        Boon ("b_precision",       Common,    1.00f,     5, Flat(CritChance, 0.05f));
        Boon ("b_wrath",           Uncommon,  0.80f,     3, Flat(CritDamage, 0.3f));
        Boon ("b_swift",           Common,    0.90f,     3, Flat(MoveSpeed, 0.5f));
        // Reductions are positive amounts. The 0.1f here appears to players as "-10% skill
        // cooldown", so don't carry the minus sign over from the text.
        Boon ("b_focus",           Uncommon,  0.80f,     3, Flat(CooldownReduction, 0.1f));
        // A row may list several mods, and each stack grants them all: three stacks give +90 max
        // energy and +3 energy per second.
        Boon ("b_wellspring",      Common,    0.90f,     3, Flat(MaxEnergy, 30), Flat(EnergyRegenPerSec, 1));
        Boon ("b_hunter",          Uncommon,  0.70f,     3, Pct(BossDamage, 0.2f), Pct(EliteDamage, 0.2f));
        Boon ("b_greed",           Common,    0.80f,     3, Pct(GoldFind, 0.25f));
        Boon ("b_fortune",         Uncommon,  0.60f,     3, Pct(MagicFind, 0.2f));
        // Each element is a stat of its own and needs its own mod. Adding or dropping one also
        // means rewording the description, which names all four.
        Boon ("b_elements",        Rare,      0.50f,     2,
            Pct(FireDamage, 0.2f), Pct(IceDamage, 0.2f), Pct(LightningDamage, 0.2f), Pct(PoisonDamage, 0.2f));
        Boon ("b_iron",            Rare,      0.50f,     2, Flat(DamageReduction, 0.08f));
        // A string as the last argument selects the other Boon overload, which fills EffectKey and
        // leaves Mods empty. A stack then changes no stat through this table; its meaning lies
        // with the code that reads the key.
        Boon ("b_ricochet",        Rare,      0.60f,     2, "boon.ricochet");
        Boon ("b_crit_heal",       Uncommon,  0.70f,     3, "boon.crit_heal");
        Boon ("b_fire_orb",        Rare,      0.60f,     3, "boon.fire_orb");
        // Effect keys are not derived from ids, as "b_chain_kill" and "boon.chain_on_kill" show.
        // Renaming one leaves the other as it was.
        Boon ("b_chain_kill",      Rare,      0.55f,     2, "boon.chain_on_kill");
        Boon ("b_toxic_dash",      Uncommon,  0.70f,     2, "boon.toxic_dash");
        Boon ("b_double_dash",     Rare,      0.50f,     1, "boon.double_dash");
        Boon ("b_extra_proj",      Epic,      0.35f,     2, "boon.extra_projectile");
        Boon ("b_thorns",          Uncommon,  0.70f,     3, "boon.thorns_aura");
        // Weight is chosen row by row and doesn't follow from rarity: this Common boon has 0.60,
        // less than the 0.80 of the Uncommon b_wrath.
        Boon ("b_magnet",          Common,    0.60f,     1, "boon.gold_magnet");
        Boon ("b_revenge",         Rare,      0.55f,     2, "boon.revenge_blast");
        Boon ("b_frost_dash",      Uncommon,  0.65f,     2, "boon.frost_dash");
        Boon ("b_vampiric",        Rare,      0.50f,     3, "boon.vampiric");
        Boon ("b_second_wind",     Epic,      0.30f,     1, "boon.second_wind");
        Boon ("b_lucky",           Uncommon,  0.60f,     3, "boon.lucky_strike");
        Boon ("b_tempo",           Rare,      0.50f,     2, "boon.berserk_tempo");
        Boon ("b_missiles",        Rare,      0.50f,     3, "boon.arcane_missiles");
        Boon ("b_hearthward",      Uncommon,  0.60f,     2, "boon.hearthward");
        Boon ("b_executioner",     Rare,      0.50f,     2, "boon.executioner");
        Boon ("b_static",          Rare,      0.50f,     2, "boon.static_field");
        // The smallest weight above zero in the table, a tenth of the 1.20 given to b_might.
        Boon ("b_phoenix",         Legendary, 0.12f,     1, "boon.phoenix");
        Boon ("b_hearthsurge",     Epic,      0.30f,     1, "boon.hearthsurge");
        Boon ("b_tailwind",        Common,    1.00f,     3, "boon.tailwind");
        Boon ("b_light_feet",      Common,    1.00f,     3, Flat(DashCooldownReduction, 0.12f));
        Boon ("b_ghost_step",      Rare,      0.50f,     1, "boon.ghost_step");
        Boon ("b_hunter_momentum", Uncommon,  0.70f,     2, "boon.hunter_momentum");
        Boon ("b_aegis_stride",    Uncommon,  0.80f,     3, "boon.aegis_stride");
        Boon ("b_bulwark",         Uncommon,  0.80f,     3, Flat(MaxShield, 20), Flat(ShieldRegenPerSec, 0.6f));
        Boon ("b_momentum",        Rare,      0.55f,     2, "boon.momentum");
        Boon ("b_razor_wind",      Rare,      0.50f,     3, "boon.razor_wind");
        // With an effect key and no mods, both the gain and the price of this pact have to come
        // from the code behind the key. Its weight still matters, but only for offers that ask for
        // cursed boons.
        Curse("b_glass_cannon",    Epic,      0.35f,     1, "boon.glass_cannon");
        Curse("b_blood_pact",      Epic,      0.35f,     1, "boon.blood_pact");
        Curse("b_hoarder",         Rare,      0.40f,     1, "boon.hoarder");

        // Grants the same mod as b_might but is a separate definition with its own limit, so
        // tuning one doesn't touch the other.
        Boon ("ev_whet",           Uncommon,  0.00f,     5, Pct(Damage, 0.1f));
        Boon ("ev_flask",          Uncommon,  0.00f,     3, Flat(FlaskCharges, 1));
        // With nothing after the stack limit, only the params overload fits. Mods is then empty
        // and EffectKey null, so nothing but the id can link this boon to what it does.
        Boon ("ev_familiar",       Rare,      0.00f,     1);
        Boon ("ev_spirit",         Rare,      0.00f,     1, Pct(Damage, 0.12f), Pct(MaxShield, -0.15f));
        // Here gain and price are both plain mods, the price being the negative one. Each stack
        // would grant both, and the limit of 1 keeps the pair from piling up.
        Curse("ev_corrupt_hunger", Epic,      0.00f,     1, Pct(Damage, 0.3f), Pct(MaxHealth, -0.25f));
        Curse("ev_corrupt_frenzy", Epic,      0.00f,     1, Pct(AttackSpeed, 0.2f), Flat(CritChance, 0.1f), Pct(MaxShield, -0.3f));
        Curse("ev_corrupt_ruin",   Epic,      0.00f,     1, Flat(CritDamage, 0.6f), Pct(Damage, 0.1f), Flat(HealingReceived, -0.35f));

        // The crowns have drawbacks too, yet they go through Boon and so keep Cursed false. The
        // flag follows the helper that is called, not the sign of the mods; ev_spirit is another
        // such case.
        Boon ("crown_blood",       Legendary, 0.00f,     1, Pct(Damage, 0.3f), Pct(MaxHealth, -0.2f));
        Boon ("crown_haste",       Legendary, 0.00f,     1, Flat(MoveSpeed, 0.8f), Pct(AttackSpeed, 0.15f), Pct(MaxShield, -0.25f));
        Boon ("crown_greed",       Legendary, 0.00f,     1, Pct(GoldFind, 0.6f), Pct(MagicFind, 0.25f), Flat(HealingReceived, -0.25f));
        // Adds the projectile through a stat, while b_extra_proj works through an effect key. They
        // are separate routes, so a change to one doesn't carry over to the other.
        Boon ("crown_storm",       Legendary, 0.00f,     1, Flat(ExtraProjectiles, 1), Pct(Damage, -0.15f));
        Boon ("crown_risk",        Legendary, 0.00f,     1, Flat(CritChance, 0.2f), Flat(CritDamage, 0.5f), Pct(MaxHealth, -0.25f));
        Boon ("crown_hearth",      Legendary, 0.00f,     1, Flat(FlaskCharges, 2), Flat(MaxHealth, 20), Flat(MoveSpeed, -0.4f));
    }

    /// <summary>
    /// The descriptions are typed by hand and nothing computes them from the mods. When a number
    /// changes in RegisterBoons, change it here as well: Flat(MaxHealth, 20) for b_vigor has to
    /// match "+20 max health." A boon left out here gets no icon or text from this class.
    /// </summary>
    private static void AddIconsAndTexts()
    {
        Show("b_might",           "s_sword01",   "Hearth's Might",         "+10% damage.");
        Show("b_haste",           "s_wind01",    "Quickened Blood",        "+8% attack speed.");
        Show("b_vigor",           "s_buff01",    "Ember Vigor",            "+20 max health.");
        Show("b_ward",            "s_buff02",    "Ashen Ward",             "+15 shield.");
        Show("b_precision",       "s_sword03",   "Steady Hand",            "+5% critical chance.");
        Show("b_wrath",           "s_sword05",   "Holy Wrath",             "+30% critical damage.");
        Show("b_swift",           "s_wind02",    "Fleet Foot",             "+0.5 movement speed.");
        Show("b_focus",           "s_magic01",   "Focus",                  "-10% skill cooldown.");
        Show("b_wellspring",      "s_water01",   "Wellspring",             "+30 max energy and +1 energy/s.");
        Show("b_hunter",          "s_bow02",     "Slayer's Oath",          "+20% damage to bosses and elites.");
        // Icons may be shared, and b_magnet uses this one too. Never treat an icon name as a way
        // to identify a boon.
        Show("b_greed",           "i_gold_coin", "Greed",                  "+25% gold found.");
        Show("b_fortune",         "i_clover",    "Fortune's Favor",        "+20% magic find.");
        Show("b_elements",        "s_magic05",   "Elemental Attunement",   "+20% fire, ice, lightning and poison damage.");
        Show("b_iron",            "s_buff06",    "Iron Will",              "+8% damage reduction.");
        // For boons with an effect key, figures such as this 50% stand in this table only as
        // prose. Check them against the effect's own code when either side changes.
        Show("b_ricochet",        "s_bow05",     "Ricochet",
            "Projectile hits leap on to another enemy nearby, once per stack, for 50% weapon damage.");
        Show("b_crit_heal",       "s_holy02",    "Blessed Blows",
            "Critical hits heal you for 1 health per stack, up to 3 times a second.");
        Show("b_fire_orb",        "s_fire05",    "Orbiting Ember",         "A ball of fire circles you, burning enemies it touches.");
        Show("b_chain_kill",      "s_thunder03", "Stormcaller",            "Kills release a bolt of chain lightning.");
        Show("b_toxic_dash",      "s_poison03",  "Plague Trail",           "Dashing leaves a trail of poison.");
        Show("b_double_dash",     "s_wind03",    "Second Stride",          "Gain an extra dash charge.");
        Show("b_extra_proj",      "s_bow06",     "Split Shot",             "Ranged attacks fire 1 extra projectile per stack.");
        Show("b_thorns",          "s_earth02",   "Bramble Aura",           "+4 thorns. Enemies near you take damage every second.");
        Show("b_magnet",          "i_gold_coin", "Lodestone",
            "Gold and energy fly to you from much further away, and you find 10% more gold.");
        Show("b_revenge",         "s_fire06",    "Vengeful Flame",
            "When hit, you release a burst of fire around you (once every 3 s).");
        Show("b_frost_dash",      "s_ice04",     "Frostwake",
            "Ice bursts where a dash begins and where it ends, hurting and chilling enemies.");
        Show("b_vampiric",        "s_shadow06",  "Vampiric Strikes",       "+3% lifesteal. Kills heal you for 1 health.");
        Show("b_second_wind",     "s_holy09",    "Second Wind",
            "The first time you would die this run, you live on and regain 30% of your health.");
        Show("b_lucky",           "i_clover",    "Lucky Strike",           "Hits have an 8% chance per stack to deal triple damage.");
        Show("b_tempo",           "s_buff11",    "Berserk Tempo",          "Each kill grants stacking attack speed for a few seconds.");
        Show("b_missiles",        "s_magic07",   "Arcane Missiles",
            "Every 1.6 seconds, one homing missile per stack strikes nearby enemies.");
        // The text spells out the second stack, which fits the limit of 2 in RegisterBoons.
        // Raising that limit would leave the third stack undescribed; b_executioner and
        // b_hunter_momentum are worded the same way.
        Show("b_hearthward",      "s_holy06",    "Hearthward",             "Blocks one hit completely, then takes 15 seconds to return (12 with two stacks).");
        Show("b_executioner",     "s_sword09",   "Executioner",
            "Enemies below 10% health (13% with two stacks) die when hit. Elites and bosses below 25% take 25% more damage.");
        Show("b_static",          "s_thunder05", "Static Field",           "Lightning periodically strikes enemies near you.");
        Show("b_phoenix",         "s_fire08",    "Phoenix Rebirth",
            "Once per act, rise from death in a burst of flame with half your health.");
        Show("b_hearthsurge",     "s_holy10",    "Hearthsurge",
            "Casting a skill burns enemies around you and gives +15% damage for 4 seconds.");
        Show("b_tailwind",        "s_wind04",    "Tailwind",               "After a dash, +30% movement speed for 1.5 s.");
        Show("b_light_feet",      "s_wind05",    "Light Feet",             "-12% dash cooldown.");
        Show("b_ghost_step",      "s_wind07",    "Ghost Step",             "Dashing through enemy bullets makes them fade away.");
        Show("b_hunter_momentum", "s_bow03",     "Hunter's Momentum",      "Kills restore a dash charge (once every 2 s, or 1.3 s with two stacks).");
        Show("b_aegis_stride",    "s_buff03",    "Aegis Stride",           "Dashing restores 6 shield (once per second).");
        Show("b_bulwark",         "s_buff07",    "Bulwark",                "+20 max shield and +0.6 shield regeneration per second.");
        Show("b_momentum",        "s_sword20",   "Momentum",               "For 1.5 s after a dash, your hits deal +25% damage.");
        Show("b_razor_wind",      "s_wind06",    "Razor Wind",             "Every dash hurls a blade of wind that cuts through enemies.");
        Show("b_glass_cannon",    "s_shadow12",  "Pact: Glass Cannon",     "+40% damage, but -30% max health.");
        Show("b_blood_pact",      "s_shadow13",  "Pact: Blood Price",      "+50% damage and +10% lifesteal, but you can have no shield until the run ends.");
        Show("b_hoarder",         "s_shadow14",  "Pact: Hoarder",          "+60% gold and +40% magic find, but you take 25% more damage.");
        Show("ev_whet",           "e_metal01",   "Whetted Edge",           "+10% damage.");
        Show("ev_flask",          "i_bottle01",  "Deeper Flask",           "+1 Hearth Flask charge.");
        Show("ev_familiar",       "i_feather01", "Veyl Hatchling",         "A hatchling follows you and strikes nearby enemies.");
        Show("ev_spirit",         "s_holy01",    "Bound Spirit",           "+12% damage, but -15% max shield.");
        Show("ev_corrupt_hunger", "s_shadow09",  "Corrupted Edge: Hunger", "+30% damage, but -25% max health.");
        Show("ev_corrupt_frenzy", "s_shadow10",  "Corrupted Edge: Frenzy",
            "+20% attack speed and +10% critical chance, but -30% max shield.");
        Show("ev_corrupt_ruin",   "s_shadow11",  "Corrupted Edge: Ruin",
            "+60% critical damage and +10% damage, but healing is 35% weaker.");
        Show("crown_blood",       "c_elm01",     "Crown of Blood",         "+30% damage, but -20% max health.");
        Show("crown_haste",       "c_elm03",     "Crown of Haste",
            "+0.8 movement speed and +15% attack speed, but -25% max shield.");
        Show("crown_greed",       "ac_medal01",  "Crown of Greed",         "+60% gold and +25% magic find, but healing is 25% weaker.");
        Show("crown_storm",       "ac_medal02",  "Crown of Storms",        "+1 projectile, but -15% damage.");
        Show("crown_risk",        "ac_medal03",  "Crown of Risk",
            "+20% critical chance and +50% critical damage, but -25% max health.");
        Show("crown_hearth",      "ac_medal04",  "Crown of the Hearth",
            "+2 Hearth Flask charges and +20 max health, but -0.4 movement speed.");
    }

    /// <summary>
    /// Returns the definition so that Curse can go on to mark it. Called without mods, the params
    /// array is empty, not null.
    /// </summary>
    private static BlessingDef Boon(string id, Rarity rarity, float weight, int stacks, params StatMod[] mods) =>
        ContentDB.Blessings.Add(new() { Id = id, Rarity = rarity, Weight = weight, MaxStacks = stacks, Mods = mods });

    /// <summary>
    /// Leaves Mods at its empty default. Neither overload fills both Mods and EffectKey, so a boon
    /// that needs the two together needs another helper.
    /// </summary>
    private static BlessingDef Boon(string id, Rarity rarity, float weight, int stacks, string effect) =>
        ContentDB.Blessings.Add(new() { Id = id, Rarity = rarity, Weight = weight, MaxStacks = stacks, EffectKey = effect });

    /// <summary>
    /// Cursed is set after the definition has been added, which its internal setter allows;
    /// init-only properties such as Weight must be given inside Boon.
    /// </summary>
    private static void Curse(string id, Rarity rarity, float weight, int stacks, params StatMod[] mods) =>
        Boon(id, rarity, weight, stacks, mods).Cursed = true;

    /// <summary>
    /// The counterpart for effect keys; the string parameter makes the inner call pick the Boon
    /// overload that takes an effect.
    /// </summary>
    private static void Curse(string id, Rarity rarity, float weight, int stacks, string effect) =>
        Boon(id, rarity, weight, stacks, effect).Cursed = true;

    /// <summary>
    /// Text takes the name and description and hands back the definition, so the icon can be set in
    /// the same statement. The id must be one that RegisterBoons has added.
    /// </summary>
    private static void Show(string id, string icon, string name, string desc) =>
        ContentDB.Blessings.Text(id, name, desc).IconKey = IconPrefix + icon;
}
