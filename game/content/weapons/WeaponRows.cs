/*
 * Builds the weapon table in two stages: first each weapon is created from a row of numbers and
 * added to ContentDB.Weapons, then later passes refine the stored weapons. Rows run through
 * Weapon, which takes a starting shape for the attack kind from Plain, lays the row's columns over
 * it and stores the result. RiftWeapon wraps Weapon for rows tied to a rift and then overrides
 * part of what it set. Register is the entry point and fixes the order, since the passes that
 * refine weapons find them by id. The table itself is the only shared state.
 */
#nullable enable

using static Veyldrift.Data.AttackKind;
using static Veyldrift.Data.Rarity;
using static Veyldrift.Data.WeaponArchetype;
using static Veyldrift.Data.WeaponSignature;

namespace Veyldrift.Data;

/// <summary>Every weapon's numbers. What sets each apart, its looks and its texts follow in the files beside this one.</summary>
internal static partial class WeaponRows
{
    /// <summary>Tunes the energy column of all rows at once.</summary>
    private const float EnergyCostFactor = 1.3f;

    /// <summary>
    /// Runs the whole build. A weapon is complete only when the last call has returned, so code
    /// that reads these numbers should run after it, not between the steps.
    /// </summary>
    public static void Register()
    {
        // The five Register calls don't depend on each other; their order decides only the order
        // in which weapons are added.
        RegisterStandardWeapons();
        RegisterOddWeapons();
        RegisterDestructiveWeapons();
        RegisterRiftWeapons();
        RegisterReapersScythe();
        // From here on weapons are looked up, not created, so these passes must stay below the
        // Register calls. AddTraits also overwrites numbers that Weapon has set, such as a
        // DropWeight, and running it earlier would have nothing to overwrite.
        AddTraits();
        AddElements();
        AddLooks();
        AddProjectiles();
        AddTexts();
    }

    /// <summary>
    /// Each row becomes one Weapon call. Reach, arc, knockback and projectile speed have no column,
    /// because they start from the attack kind and are changed in AddTraits. Damage and rate
    /// multiply: w_rusty_sword makes 9 × 2.2 = 19.8 damage a second before crits, statuses or other
    /// effects.
    /// </summary>
    private static void RegisterStandardWeapons()
    {
        //     id                         family      attack     rarity     act damage  rate  energy signature    class
        Weapon("w_rusty_sword",           Sword,      Swing,     Common,     1,  9.0f, 2.20f, 0.00f, None);
        Weapon("w_regular_sword",         Sword,      Swing,     Common,     1, 11.0f, 2.10f, 0.00f, None);
        Weapon("w_knight_sword",          Sword,      Swing,     Uncommon,   1, 14.0f, 2.00f, 0.00f, Quake);
        Weapon("w_duel_sword",            Sword,      Thrust,    Uncommon,   1, 10.0f, 3.20f, 0.00f, Lunge);
        Weapon("w_saw_sword",             Sword,      Swing,     Rare,       1, 15.0f, 1.90f, 0.00f, Exploit);
        Weapon("w_red_gem_sword",         Sword,      Swing,     Rare,       2, 17.0f, 2.00f, 0.00f, None);
        Weapon("w_golden_sword",          Sword,      Swing,     Epic,       2, 22.0f, 2.00f, 0.00f, Whirlwind);
        Weapon("w_lavish_sword",          Greatsword, Swing,     Legendary,  3, 30.0f, 1.60f, 0.00f, Quake);
        Weapon("w_anime_sword",           Greatsword, Swing,     Epic,       3, 26.0f, 1.70f, 0.00f, Lunge);
        Weapon("w_katana",                Sword,      Swing,     Rare,       2, 16.0f, 2.60f, 0.00f, DrawCut);
        // The last column is optional. Rows without it, like the swords above, get a null
        // ClassAffinity.
        Weapon("w_twin_daggers",          Dagger,     Thrust,    Common,     1,  6.0f, 4.00f, 0.00f, Ambush,      "stalker");
        Weapon("w_machete",               Dagger,     Swing,     Common,     1,  8.0f, 3.00f, 0.00f, Momentum);
        Weapon("w_venom_fang",            Dagger,     Thrust,    Uncommon,   1,  7.0f, 3.80f, 0.00f, Exploit,     "stalker");
        // Family and attack kind are independent: Throwing weapons here use Shoot, Boomerang or
        // Lob, and it is the attack kind that picks the starting numbers.
        Weapon("w_throwing_knives",       Throwing,   Shoot,     Uncommon,   1,  5.0f, 2.20f, 2.00f, Echo,        "stalker");
        Weapon("w_iron_axe",              Axe,        Swing,     Common,     1, 13.0f, 1.60f, 0.00f, None,        "berserker");
        Weapon("w_cleaver",               Axe,        Swing,     Uncommon,   1, 15.0f, 1.70f, 0.00f, Exploit,     "berserker");
        Weapon("w_double_axe",            Axe,        Swing,     Rare,       2, 20.0f, 1.40f, 0.00f, Whirlwind,   "berserker");
        Weapon("w_waraxe",                Axe,        Swing,     Epic,       3, 26.0f, 1.40f, 0.00f, Quake,       "berserker");
        Weapon("w_throwing_axe",          Throwing,   Boomerang, Uncommon,   1, 11.0f, 1.50f, 2.00f, Ricochet);
        Weapon("w_hammer",                Hammer,     Swing,     Common,     1, 10.0f, 2.00f, 0.00f, Quake);
        Weapon("w_mace",                  Hammer,     Swing,     Uncommon,   1, 11.0f, 2.00f, 0.00f, Crush);
        Weapon("w_spiked_baton",          Hammer,     Swing,     Common,     1, 10.5f, 2.10f, 0.00f, Exploit);
        Weapon("w_big_hammer",            Hammer,     Slam,      Epic,       2, 26.0f, 1.25f, 0.00f, Fissure,     "berserker");
        Weapon("w_spear",                 Spear,      Thrust,    Common,     1, 12.0f, 1.90f, 0.00f, Lunge);
        Weapon("w_hunting_bow",           Bow,        Charge,    Common,     1, 10.0f, 2.40f, 0.00f, None,        "ranger");
        Weapon("w_longbow",               Bow,        Charge,    Uncommon,   1, 16.0f, 1.80f, 0.00f, Volley,      "ranger");
        Weapon("w_shortbow",              Bow,        Shoot,     Rare,       1,  7.0f, 2.60f, 1.00f, SpinUp,      "ranger");
        Weapon("w_crossbow",              Crossbow,   Shoot,     Uncommon,   1, 18.0f, 1.30f, 1.00f, None,        "ranger");
        Weapon("w_frost_bow",             Bow,        Charge,    Epic,       2, 20.0f, 2.00f, 0.00f, None,        "ranger");
        Weapon("w_ember_staff",           Staff,      Shoot,     Common,     1,  9.0f, 2.60f, 2.00f, None,        "witch");
        Weapon("w_thorn_staff",           Staff,      Shoot,     Uncommon,   1,  7.0f, 2.20f, 3.00f, None,        "witch");
        // Beams pair low damage with a high rate: 6 × 6 = 36 damage a second, so a small change in
        // either column moves the total a lot.
        Weapon("w_frost_staff",           Staff,      Beam,      Rare,       2,  6.0f, 6.00f, 1.00f, None,        "witch");
        Weapon("w_storm_wand",            Wand,       Shoot,     Rare,       1,  8.0f, 3.40f, 2.00f, None,        "witch");
        Weapon("w_veyl_tome",             Tome,       Shoot,     Epic,       3, 12.0f, 2.40f, 3.00f, Echo,        "witch");
        Weapon("w_toxic_flask",           Throwing,   Lob,       Common,     1,  8.0f, 1.60f, 2.00f, None,        "plague");
        Weapon("w_fire_flask",            Throwing,   Lob,       Uncommon,   1, 12.0f, 1.30f, 3.00f, None,        "plague");
        Weapon("w_blunderbuss",           Hexgun,     Shoot,     Rare,       1, 10.0f, 1.15f, 4.00f, None);
        Weapon("w_hexpistol",             Hexgun,     Shoot,     Uncommon,   1, 11.0f, 3.00f, 2.00f, Burst);
        Weapon("w_bomb_launcher",         Hexgun,     Lob,       Epic,       3, 24.0f, 0.90f, 5.00f, None);
        Weapon("w_falchion",              Sword,      Swing,     Common,     1, 12.0f, 2.00f, 0.00f, Execute);
        Weapon("w_claymore",              Greatsword, Swing,     Uncommon,   1, 19.0f, 1.50f, 0.00f, Whirlwind);
        Weapon("w_scimitar",              Sword,      Swing,     Rare,       1, 13.0f, 2.90f, 0.00f, Momentum);
        Weapon("w_hexed_blade",           Sword,      Swing,     Epic,       2, 23.0f, 2.10f, 0.00f, Reap);
        Weapon("w_hatchet",               Axe,        Swing,     Common,     1, 11.0f, 2.30f, 0.00f, Momentum);
        Weapon("w_greataxe",              Axe,        Swing,     Rare,       2, 25.0f, 1.20f, 0.00f, Execute,     "berserker");
        Weapon("w_warclub",               Hammer,     Swing,     Common,     1,  9.5f, 2.10f, 0.00f, Momentum);
        Weapon("w_morningstar",           Hammer,     Swing,     Uncommon,   1, 12.5f, 1.90f, 0.00f, Shatter);
        Weapon("w_halberd",               Spear,      Thrust,    Uncommon,   1, 15.0f, 1.70f, 0.00f, Sweep);
        Weapon("w_trident",               Spear,      Thrust,    Rare,       2, 17.0f, 1.90f, 0.00f, Exploit);
        Weapon("w_stiletto",              Dagger,     Thrust,    Uncommon,   1, 11.0f, 2.30f, 0.00f, Lash,        "stalker");
        Weapon("w_recurve",               Bow,        Charge,    Common,     1, 11.0f, 2.60f, 0.00f, None,        "ranger");
        Weapon("w_ember_bow",             Bow,        Shoot,     Rare,       2,  9.0f, 2.40f, 1.00f, Echo,        "ranger");
        Weapon("w_bone_staff",            Staff,      Shoot,     Common,     1, 10.0f, 2.30f, 2.00f, Boneburst,   "witch");
        Weapon("w_reliquary_staff",       Staff,      Shoot,     Uncommon,   1, 12.0f, 2.20f, 2.00f, None);
        Weapon("w_whisper_wand",          Wand,       Shoot,     Rare,       2,  8.0f, 3.20f, 2.00f, None,        "witch");
        Weapon("w_repeater",              Hexgun,     Shoot,     Rare,       2,  5.0f, 7.00f, 1.00f, SpinUp);
        Weapon("w_long_rifle",            Hexgun,     Shoot,     Epic,       2, 34.0f, 0.90f, 4.00f, DrawCut);
    }

    /// <summary>
    /// Goes through the same Weapon call as the standard rows, so the grouping has no effect on the
    /// data. What makes these weapons differ comes from their signature and from their rows in
    /// AddTraits and AddElements.
    /// </summary>
    private static void RegisterOddWeapons()
    {
        //     id                         family      attack     rarity     act damage  rate  energy signature    class
        Weapon("w_ricochet_arbalest",     Crossbow,   Shoot,     Uncommon,   1, 14.0f, 1.45f, 1.00f, None,        "ranger");
        Weapon("w_ossuary_scepter",       Staff,      Shoot,     Common,     1,  3.2f, 1.25f, 2.00f, Recall);
        // As a Slam this gets an AoeRadius of 1.3 and the dust hit effect, although other Hammer
        // rows are Swing and get neither.
        Weapon("w_smoldering_censer",     Hammer,     Slam,      Uncommon,   1, 11.5f, 1.55f, 0.00f, None);
        Weapon("w_gravewarden_sawdisc",   Throwing,   Boomerang, Rare,       1, 13.0f, 1.50f, 2.00f, None);
        Weapon("w_hornet_hive",           Wand,       Shoot,     Rare,       1,  4.0f, 4.20f, 1.25f, None);
        Weapon("w_ironknuckle",           Fist,       Thrust,    Uncommon,   1,  7.0f, 3.40f, 0.00f, Momentum);
        Weapon("w_whalers_harpoon",       Crossbow,   Shoot,     Uncommon,   1, 15.0f, 1.15f, 1.00f, Harpoon,     "ranger");
        Weapon("w_moonglaive",            Throwing,   Shoot,     Rare,       1,  6.0f, 0.75f, 3.00f, Orbit,       "stalker");
        Weapon("w_powder_kegs",           Throwing,   Shoot,     Uncommon,   1, 16.0f, 1.10f, 3.00f, Mine,        "plague");
        Weapon("w_grave_cannon",          Hexgun,     Shoot,     Rare,       2, 24.0f, 0.95f, 4.00f, None);
        Weapon("w_tempest_rod",           Wand,       Shoot,     Rare,       2, 12.0f, 2.00f, 3.00f, None,        "witch");
        Weapon("w_sporebloom_bough",      Staff,      Shoot,     Uncommon,   2,  5.0f, 1.60f, 3.00f, None,        "plague");
        Weapon("w_rimefrost_blunderbuss", Hexgun,     Shoot,     Rare,       2,  6.5f, 1.10f, 4.00f, None);
        Weapon("w_crimson_harvest",       Scythe,     Swing,     Epic,       2, 25.0f, 1.55f, 0.00f, Reap);
        Weapon("w_sunlance_staff",        Staff,      Beam,      Epic,       3,  7.5f, 7.00f, 1.00f, None);
        // The Rare weight of 0.7 that this row receives is temporary, because AddTraits sets it to
        // 0.
        Weapon("w_mimic_maw",             Hexgun,     Shoot,     Rare,       1,  9.0f, 2.60f, 2.00f, None);
    }

    /// <summary>
    /// Holds weapons whose act column runs from 2 to 5, higher than the 3 at which the standard and
    /// odd rows end. Otherwise the rows are handled alike.
    /// </summary>
    private static void RegisterDestructiveWeapons()
    {
        //     id                         family      attack     rarity     act damage  rate  energy signature    class
        Weapon("w_bonebreaker",           Hammer,     Swing,     Rare,       2, 13.0f, 2.00f, 0.00f, Whirlwind,   "berserker");
        Weapon("w_hand_cannon",           Hexgun,     Shoot,     Rare,       3, 38.0f, 0.90f, 2.00f, DrawCut);
        Weapon("w_thunderhead_maul",      Hammer,     Swing,     Epic,       4, 17.0f, 1.90f, 0.00f, Crush,       "knight");
        Weapon("w_doomherald",            Hexgun,     Shoot,     Epic,       4, 26.0f, 1.10f, 4.00f, Cluster);
        // Energy may be a fraction: 0.80 × 1.3 gives a cost of 1.04, and at this rate of 9 the
        // cost column matters more than in slow rows.
        Weapon("w_dragons_breath",        Staff,      Shoot,     Epic,       4,  3.5f, 9.00f, 0.80f, None);
        Weapon("w_veyl_gatling",          Hexgun,     Shoot,     Epic,       4,  5.5f, 7.00f, 0.70f, SpinUp);
        Weapon("w_starfall",              Staff,      Lob,       Epic,       4, 24.0f, 0.90f, 5.00f, Meteor);
        Weapon("w_dying_star",            Staff,      Charge,    Epic,       4, 20.0f, 1.20f, 4.00f, Nova);
        Weapon("w_gravelord_rail",        Hexgun,     Charge,    Legendary,  5, 34.0f, 1.00f, 4.00f, Railgun);
        Weapon("w_event_horizon",         Staff,      Charge,    Legendary,  5, 30.0f, 1.00f, 6.00f, Singularity);
    }

    /// <summary>
    /// These rows have no rarity, act or signature column, since RiftWeapon fills those in with the
    /// same values for all of them. In their place stand the rift id and the option id.
    /// </summary>
    private static void RegisterRiftWeapons()
    {
        //         id                     family      attack  damage  rate  energy rift            option
        RiftWeapon("w_rift_shardglass",   Sword,      Swing,  21.0f, 2.10f,     0, "rift_veil",    "crescent");
        // Whole numbers convert to float, and the energy factor applies here too, so 2 becomes a
        // cost of 2.6.
        RiftWeapon("w_rift_refraction",   Wand,       Shoot,  11.0f, 2.80f,     2, "rift_veil",    "splitting");
        RiftWeapon("w_rift_woundcleaver", Greatsword, Swing,  30.0f, 1.50f,     0, "rift_wound",   "quaking");
        RiftWeapon("w_rift_cauterizer",   Hexgun,     Beam,    6.5f, 7.00f,     1, "rift_wound",   "bloodthirsty");
        RiftWeapon("w_rift_tearvine",     Staff,      Lob,    18.0f, 1.30f,     3, "rift_flesh",   "twin");
        RiftWeapon("w_rift_gnawblade",    Sword,      Thrust, 11.0f, 3.40f,     0, "rift_flesh",   "rapid");
        RiftWeapon("w_rift_lollipop",     Hammer,     Slam,   38.0f, 1.08f,     0, "rift_rainbow", "brutal");
    }

    /// <summary>
    /// None is the WeaponSignature member in this file. A using static counts only for its own
    /// file, so the same bare name means a StatusType where the elements are set.
    /// </summary>
    private static void RegisterReapersScythe() =>
        Weapon("w_veyl_scythe", Scythe, Swing, Legendary, act: 4, damage: 34, rate: 1.45f, energy: 0, None);

    /// <summary>
    /// Registers a weapon bound to one rift. It lets Weapon do the common work and then changes the
    /// returned weapon, which is already in the table, so it relies on Add handing back the stored
    /// object.
    /// </summary>
    private static void RiftWeapon(
        string id, WeaponArchetype family, AttackKind attack, float damage, float rate, float energy, string rift, string option)
    {
        // Mythic with act 1 is fixed for rift weapons, so MinAct does not set them apart; the rift
        // id does.
        var weapon = Weapon(id, family, attack, Mythic, act: 1, damage, rate, energy, None);
        weapon.ExclusiveTo = rift;
        weapon.FixedOption = option;
        // Must come after Weapon, which has just given Mythic the fallback weight of 0.12. With 1
        // for all of them, weapons that share a rift weigh the same.
        weapon.DropWeight = 1f;
    }

    /// <summary>
    /// Creates and stores one weapon, and returns it so that a caller can adjust it further. The
    /// fields written here come from the row or are derived from it; those that depend on the
    /// attack kind alone are left as Plain set them.
    /// </summary>
    private static WeaponDef Weapon(
        string id, WeaponArchetype family, AttackKind attack, Rarity rarity, int act, float damage, float rate, float energy,
        WeaponSignature signature, string? classId = null)
    {
        // Comes first because it creates the object the lines below fill in. Plain throws
        // ArgumentOutOfRangeException for an attack kind it has no arm for, so a new kind needs an
        // arm there before a row can use it, and a row that fails this way is never added.
        var weapon = Plain(id, attack);
        weapon.Archetype = family;
        weapon.Attack = attack;
        weapon.Rarity = rarity;
        weapon.MinAct = act;
        weapon.Damage = damage;
        weapon.AttacksPerSecond = rate;
        // The stored cost is not the number in the row: 2.00 becomes 2.6, and 0 stays 0, so free
        // weapons remain free whatever the factor is.
        weapon.EnergyCost = energy * EnergyCostFactor;
        weapon.Signature = signature;
        weapon.ClassAffinity = classId;
        // Follows the attack kind and not the family, so a Hammer that swings gets fx.hit and one
        // that slams gets fx.dust.
        weapon.HitFxKey = attack == Slam ? "fx.dust" : "fx.hit";
        // Weights fall as rarity rises: a Common weapon at 1.2 weighs ten times as much as a
        // Legendary at 0.12. The last arm takes Legendary, Mythic and any rarity not named, so a
        // new rarity would get 0.12 without an error.
        weapon.DropWeight = rarity switch { Common => 1.2f, Uncommon => 1f, Rare => 0.7f, Epic => 0.35f, _ => 0.12f };
        // Added only once its columns are filled in, and the result of Add is returned so that
        // later changes go to what the table gave back.
        return ContentDB.Weapons.Add(weapon);
    }

    /// <summary>What a weapon of each attack kind is like before its traits.</summary>
    private static WeaponDef Plain(string id, AttackKind attack) => attack switch
    {
        Swing     => new() { Id = id, SfxKey = "sfx.swing",       Knockback = 3.0f, Range = 1.5f, Arc = 120 },
        Thrust    => new() { Id = id, SfxKey = "sfx.swing",       Knockback = 2.5f, Range = 1.8f, Arc = 30 },
        Slam      => new() { Id = id, SfxKey = "sfx.swing_heavy", Knockback = 6.0f, Range = 1.3f, AoeRadius = 1.3f },
        Shoot     => new() { Id = id, SfxKey = "sfx.magic_shot",  Knockback = 1.5f, Range = 12,   ProjectileSpeed = 13 },
        Charge    => new() { Id = id, SfxKey = "sfx.bow",         Knockback = 3.0f, Range = 14,   ProjectileSpeed = 17, ChargeTime = 0.7f },
        Beam      => new() { Id = id, SfxKey = "sfx.magic_shot",  Knockback = 0.5f, Range = 8 },
        Boomerang => new() { Id = id, SfxKey = "sfx.swing_heavy", Knockback = 2.0f, Range = 7,    ProjectileSpeed = 12, Pierce = 99 },
        Lob       => new() { Id = id, SfxKey = "sfx.drink",       Knockback = 2.0f, Range = 7,    ProjectileSpeed = 9,  AoeRadius = 1.6f },
        _         => throw new ArgumentOutOfRangeException(nameof(attack)),
    };
}
