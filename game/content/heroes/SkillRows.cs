/*
 * Fills the skill table with three skills for each of six classes. Register runs in passes over
 * the same ids: Skill creates and adds the SkillDef, Deals gives some of them an element and a
 * status, Looks sets icon, effect and sound, and Text adds name and description. The Skill rows
 * must come first, because Deals and Looks fetch the def by id and write into it. The skill trees
 * refer to these ids when they unlock or upgrade a skill, so a renamed id must change there too.
 */
#nullable enable

using Veyldrift.Combat;
using static Veyldrift.Combat.Element;
using static Veyldrift.Combat.StatusType;
using static Veyldrift.Data.SkillTargeting;

namespace Veyldrift.Data;

internal static class SkillRows
{
    /// <summary>
    /// No row sets ranks, so every skill here keeps SkillDef's defaults: 5 ranks, 0.15 damage and
    /// 0.04 cooldown per rank.
    /// </summary>
    public static void Register()
    {
        //    id                        targeting     cooldown energy damage radius duration count range
        Skill("knight_shield_bash",     AimDirection,       7,     0,    26,  1.2f,   0.25f,    1,  4.5f);
        // A damage of 0 does not mean harmless: by SkillDef's rule it leaves the number to the
        // behaviour, and a duration of 0 works the same way.
        Skill("knight_bulwark",         Self,              14,     0,     0,  1.6f,   3.00f,    1,  6.0f);
        Skill("knight_judgement",       NearestEnemy,      16,     0,    70,  2.6f,   0.00f,    1,  7.0f);
        Skill("ranger_volley",          AimDirection,       8,     0,    12,  0.0f,   0.00f,    9, 10.0f);
        Skill("ranger_snare",           AimDirection,      10,     0,    18,  1.8f,   2.50f,    1,  5.0f);
        Skill("ranger_shadow_roll",     Self,               9,     0,     0,  0.0f,   2.00f,    1,  3.5f);
        // The witch is the one class whose skills cost energy: 15, 20 and 18, or 53 for casting
        // all three once.
        Skill("witch_fireball",         AimDirection,       6,    15,    38,  2.0f,   0.00f,    1,  9.0f);
        Skill("witch_frost_nova",       Self,              12,    20,    24,  3.2f,   0.00f,    1,  6.0f);
        Skill("witch_chain_lightning",  NearestEnemy,      10,    18,    30,  0.0f,   0.00f,    6,  8.0f);
        Skill("stalker_shadowstep",     NearestEnemy,       6,     0,    34,  0.0f,   0.00f,    1,  8.0f);
        // Self suits a skill that needs no aim: the 12 knives leave in every direction, so only
        // count and range shape it.
        Skill("stalker_fan_of_knives",  Self,               9,     0,    11,  0.0f,   0.00f,   12,  7.0f);
        Skill("stalker_smoke_veil",     Self,              15,     0,     0,  2.4f,   2.50f,    1,  6.0f);
        Skill("berserker_whirlwind",    Self,              10,     0,    14,  2.0f,   2.50f,    1,  6.0f);
        Skill("berserker_ground_slam",  AimDirection,       9,     0,    44,  2.8f,   0.00f,    1,  4.0f);
        Skill("berserker_blood_frenzy", Self,              18,     0,     0,  0.0f,   6.00f,    1,  6.0f);
        Skill("plague_toxic_flask",     AimDirection,       5,     0,    10,  2.2f,   4.00f,    1,  7.0f);
        Skill("plague_rat_swarm",       Self,              14,     0,     8,  0.0f,   8.00f,    6,  6.0f);
        Skill("plague_panacea",         Self,              20,     0,     0,  0.0f,   0.00f,    1,  6.0f);

        //    id                       element         status             chance power seconds
        Deals("knight_shield_bash",    Physical,       Stun,               1.0f,    0,   1.2f);
        // Seconds here is the length of the status, apart from the duration column above: Shield
        // Bash has a duration of 0.25 but stuns for 1.2. Skills with no row in this block keep a
        // status chance of 0.
        Deals("knight_judgement",      Holy,           Weaken,             1.0f,    0,   4.0f);
        Deals("ranger_snare",          Physical,       Bleed,              1.0f,    5,   4.0f);
        Deals("witch_fireball",        Fire,           Burn,               1.0f,    6,   3.0f);
        Deals("witch_frost_nova",      Ice,            Freeze,             1.0f,    0,   1.8f);
        Deals("witch_chain_lightning", Lightning,      Shock,              1.0f,    0,   3.0f);
        // Both imported enums have a member called Poison, so the bare name would be ambiguous and
        // would not compile; the other names need no prefix.
        Deals("stalker_fan_of_knives", Element.Poison, StatusType.Poison,  1.0f,    3,   4.0f);
        Deals("berserker_ground_slam", Physical,       Stun,               1.0f,    0,   1.2f);
        Deals("plague_toxic_flask",    Element.Poison, StatusType.Poison,  1.0f,    4,   4.0f);
        // The only chance below 1: each roll for the rats' poison succeeds 60% of the time, where
        // the other rows always pass it.
        Deals("plague_rat_swarm",      Element.Poison, StatusType.Poison,  0.6f,    2,   4.0f);

        //    id                        icon                    effect             sound
        Looks("knight_shield_bash",     "icon.496.s_physic01",  "fx.dust",         "sfx.skill");
        Looks("knight_bulwark",         "icon.496.s_buff05",    "fx.shield_break", "sfx.skill");
        Looks("knight_judgement",       "icon.496.s_holy05",    "fx.holy",         "sfx.skill");
        Looks("ranger_volley",          "icon.496.s_bow03",     "fx.sparkle",      "sfx.skill");
        // Null is allowed for the effect alone and leaves FxKey unset; icon and sound are required
        // strings.
        Looks("ranger_snare",           "icon.496.s_bow09",     null,              "sfx.skill");
        Looks("ranger_shadow_roll",     "icon.496.s_shadow05",  "fx.shadow",       "sfx.skill");
        Looks("witch_fireball",         "icon.496.s_fire01",    "fx.explosion",    "sfx.fire");
        Looks("witch_frost_nova",       "icon.496.s_ice03",     "fx.ice",          "sfx.ice");
        Looks("witch_chain_lightning",  "icon.496.s_thunder02", "fx.lightning",    "sfx.lightning");
        Looks("stalker_shadowstep",     "icon.496.s_shadow02",  "fx.shadow",       "sfx.shadow");
        Looks("stalker_fan_of_knives",  "icon.496.s_dagger03",  null,              "sfx.skill");
        Looks("stalker_smoke_veil",     "icon.496.s_shadow09",  "fx.smoke",        "sfx.skill");
        Looks("berserker_whirlwind",    "icon.496.s_axe02",     "fx.slash_big",    "sfx.swing_heavy");
        Looks("berserker_ground_slam",  "icon.496.s_earth03",   "fx.explosion",    "sfx.boss_slam");
        Looks("berserker_blood_frenzy", "icon.496.s_buff11",    "fx.blood",        "sfx.skill");
        Looks("plague_toxic_flask",     "icon.496.s_poison02",  "fx.poison",       "sfx.poison");
        Looks("plague_rat_swarm",       "icon.496.s_poison07",  null,              "sfx.skill");
        Looks("plague_panacea",         "icon.496.s_holy08",    "fx.heal",         "sfx.heal");

        // Descriptions repeat numbers from the rows above as plain text, such as 9 arrows for
        // Volley's count or 2.5s for Whirlwind's duration. Change both together, or the player
        // reads an old value.
        Text("knight_shield_bash",     "Shield Bash",
            "Charge forward behind your shield, stunning and hurling back every foe in the way.");
        // The 3s matches the duration column, but the 70% has no column in this table, so editing
        // the row cannot change it.
        Text("knight_bulwark",         "Bulwark of Ash",
            "Brace in a ring of embers for 3s: enemy shots fly back, and blows lose 70% of their damage.");
        Text("knight_judgement",       "Judgement",       "Call down a greatsword of holy light that smites everything in the area.");
        Text("ranger_volley",          "Volley",          "Loose a fan of 9 arrows that pierce the first foe they hit.");
        Text("ranger_snare",           "Snare Trap",      "Toss a trap that snaps shut under the first foe to come close and makes everyone around bleed.");
        Text("ranger_shadow_roll",     "Shadow Roll",
            "Roll into the shadows: invisible for 2s, and your next weapon hit is critical and deals triple damage.");
        Text("witch_fireball",         "Fireball",        "Hurl a ball of the Saint's fire that explodes and sets your foes alight.");
        Text("witch_frost_nova",       "Frost Nova",      "Release a ring of killing frost that freezes everything around you.");
        Text("witch_chain_lightning",  "Chain Lightning", "A bolt that leaps between up to 6 enemies, shocking each of them.");
        Text("stalker_shadowstep",     "Shadowstep",
            "Vanish and reappear behind your target, striking for a guaranteed critical hit.");
        Text("stalker_fan_of_knives",  "Fan of Knives",   "Throw 12 poisoned daggers in every direction.");
        Text("stalker_smoke_veil",     "Smoke Veil",      "Drop a cloud of smoke: you dodge every attack for 2.5s.");
        Text("berserker_whirlwind",    "Whirlwind",       "Spin into a storm of steel for 2.5s, hitting everything around you.");
        Text("berserker_ground_slam",  "Ground Slam",     "Crash your weapon into the ground, sending out a shockwave that stuns.");
        Text("berserker_blood_frenzy", "Blood Frenzy",    "For 6s gain +50% attack speed and heal from the damage you deal.");
        Text("plague_toxic_flask",     "Toxic Flask",     "Hurl a flask that bursts into a lingering pool of poison.");
        Text("plague_rat_swarm",       "Rat Swarm",       "Release 6 plague rats that hunt your enemies and spread sickness.");
        Text("plague_panacea",         "Panacea",         "Drink your own remedy: heal 25% of your health and cleanse all ailments.");
    }

    /// <summary>The id is the class, "_" and the skill's own name.</summary>
    private static void Skill(
        string id, SkillTargeting targeting, float cooldown, float energy, float damage, float radius, float duration, int count,
        float range)
    {
        // The limit of 2 cuts at the first underscore only, so "knight_shield_bash" gives class
        // "knight" and behaviour key "knight.shield_bash". Without the limit the key would become
        // "knight.shield.bash". An id with no underscore would serve whole as both class and key.
        string[] words = id.Split('_', 2);
        ContentDB.Skills.Add(new()
        {
            Id = id,
            ClassId = words[0],
            BehaviourKey = string.Join('.', words),
            Targeting = targeting,
            Cooldown = cooldown,
            EnergyCost = energy,
            Damage = damage,
            Radius = radius,
            Duration = duration,
            Count = count,
            Range = range,
            StatusDuration = 3f,
        });
    }

    /// <summary>
    /// Replaces the status length of 3 seconds that Skill puts on each def, along with element,
    /// status, chance and power. These properties have an internal setter, unlike the init-only
    /// ones, which is what lets a later pass fill them in.
    /// </summary>
    private static void Deals(string id, Element element, StatusType status, float chance, float power, float seconds)
    {
        // SkillDef is a class, so the writes below go to the object fetched here and nothing has
        // to be added again.
        var skill = ContentDB.Skills[id];
        (skill.Element, skill.Status) = (element, status);
        (skill.StatusChance, skill.StatusPower, skill.StatusDuration) = (chance, power, seconds);
    }

    private static void Looks(string id, string icon, string? effect, string sound)
    {
        var skill = ContentDB.Skills[id];
        (skill.IconKey, skill.FxKey, skill.SfxKey) = (icon, effect, sound);
    }

    private static void Text(string id, string name, string desc) => ContentDB.Skills.Text(id, name, desc);
}
