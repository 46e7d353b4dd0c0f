/*
 * Gives weapons their appearance and feel: sprite, glow, sound, recoil and hold offset in
 * AddLooks, and the look of their shots in AddProjectiles. Each row goes through Looks or Shots,
 * which write straight into the weapon and leave its combat figures alone. Neither makes a clone,
 * and since Clone copies the values as they stand, a clone made earlier would miss what they set.
 * The two lists are tied together by id alone and write different properties, so neither depends
 * on the other having run.
 */
#nullable enable

namespace Veyldrift.Data;

internal static partial class WeaponRows
{
    /// <summary>
    /// Covers the same ids in the same order as AddTexts, which makes a missing row easy to spot. A
    /// new weapon wants a row in both.
    /// </summary>
    private static void AddLooks()
    {
        //    id                         sprite                        glow
        Looks("w_rusty_sword",           "weapon.rusty_sword");
        Looks("w_regular_sword",         "weapon.regular_sword");
        Looks("w_knight_sword",          "weapon.knight_sword");
        Looks("w_duel_sword",            "weapon.duel_sword");
        Looks("w_saw_sword",             "weapon.saw_sword");
        // The glow is red, green and blue, here full red, half green and a little blue, which
        // gives an orange.
        Looks("w_red_gem_sword",         "weapon.red_gem_sword",       new(1.00f, 0.50f, 0.20f));
        Looks("w_golden_sword",          "weapon.golden_sword",        new(1.00f, 0.90f, 0.50f));
        // The null only fills the glow column and means the same as leaving it out: the weapon
        // keeps its GlowColor, which is white unless something else set it.
        Looks("w_lavish_sword",          "weapon.lavish_sword",        null,                     sound: "sfx.swing_heavy");
        Looks("w_anime_sword",           "weapon.anime_sword",         new(0.70f, 0.40f, 1.00f));
        Looks("w_katana",                "weapon.katana");
        Looks("w_twin_daggers",          "weapon.knife");
        Looks("w_machete",               "weapon.machete");
        Looks("w_venom_fang",            "weapon.sw.knife_03",         new(0.50f, 1.00f, 0.30f));
        // Shares its sprite with w_twin_daggers, so new art under weapon.knife changes both
        // weapons. The blade in flight has a key of its own, proj.dagger, set in AddProjectiles.
        Looks("w_throwing_knives",       "weapon.knife",               null,                     sound: "sfx.bow");
        Looks("w_iron_axe",              "weapon.axe",                 null,                     sound: "sfx.swing_heavy");
        Looks("w_cleaver",               "weapon.cleaver");
        Looks("w_double_axe",            "weapon.double_axe",          null,                     sound: "sfx.swing_heavy");
        Looks("w_waraxe",                "weapon.waraxe",              new(1.00f, 0.50f, 0.15f));
        Looks("w_throwing_axe",          "weapon.throwing_axe");
        Looks("w_hammer",                "weapon.hammer",              null,                     sound: "sfx.swing_heavy");
        Looks("w_mace",                  "weapon.mace",                null,                     sound: "sfx.swing_heavy");
        Looks("w_spiked_baton",          "weapon.baton_with_spikes",   null,                     sound: "sfx.swing_heavy");
        // No sound is passed, so SfxKey stays as it was, null by default. The hammer and mace rows
        // above do set sfx.swing_heavy, so don't take it for granted here.
        Looks("w_big_hammer",            "weapon.big_hammer");
        Looks("w_spear",                 "weapon.spear");
        Looks("w_hunting_bow",           "weapon.bow");
        Looks("w_longbow",               "weapon.bow_2");
        Looks("w_shortbow",              "weapon.sw.bow_04",           null,                     sound: "sfx.bow");
        Looks("w_crossbow",              "weapon.sw.exotic_02",        null,                     sound: "sfx.crossbow", recoil: 0.2f);
        Looks("w_frost_bow",             "weapon.sw.bow_09",           new(0.50f, 0.85f, 1.00f));
        Looks("w_ember_staff",           "weapon.red_magic_staff",     new(1.00f, 0.55f, 0.20f));
        Looks("w_thorn_staff",           "weapon.green_magic_staff",   new(0.50f, 1.00f, 0.35f));
        Looks("w_frost_staff",           "weapon.sw.staff_06",         new(0.55f, 0.85f, 1.00f));
        Looks("w_storm_wand",            "weapon.sw.staff_02",         new(1.00f, 0.95f, 0.40f));
        // A held sprite need not be a weapon key: this one is an icon, the two flasks use item
        // keys and w_powder_kegs uses a prop.
        Looks("w_veyl_tome",             "icon.496.w_book05",          new(0.75f, 0.40f, 1.00f));
        Looks("w_toxic_flask",           "item.flask_green",           new(0.50f, 1.00f, 0.30f));
        Looks("w_fire_flask",            "item.flask_red",             new(1.00f, 0.50f, 0.20f));
        Looks("w_blunderbuss",           "weapon.gun.shotgun_4",       new(1.00f, 0.70f, 0.30f), sound: "sfx.gun", recoil: 0.7f);
        Looks("w_hexpistol",             "weapon.gun.revolver_1",      null,                     sound: "sfx.gun", recoil: 0.15f);
        Looks("w_bomb_launcher",         "weapon.gun.explosive_4",     new(1.00f, 0.60f, 0.25f), sound: "sfx.explosion");
        Looks("w_falchion",              "weapon.sw.sword_02");
        Looks("w_claymore",              "weapon.sw.sword_07",         null,                     sound: "sfx.swing_heavy");
        Looks("w_scimitar",              "weapon.sw.blade_05");
        Looks("w_hexed_blade",           "weapon.sw.blade_10",         new(0.70f, 0.40f, 1.00f));
        Looks("w_hatchet",               "weapon.sw.axe_01");
        Looks("w_greataxe",              "weapon.sw.axe_08",           null,                     sound: "sfx.swing_heavy");
        Looks("w_warclub",               "weapon.sw.blunt_01",         null,                     sound: "sfx.swing_heavy");
        Looks("w_morningstar",           "weapon.sw.blunt_04",         null,                     sound: "sfx.swing_heavy");
        Looks("w_halberd",               "weapon.sw.polearm_05");
        Looks("w_trident",               "weapon.sw.polearm_09",       new(0.50f, 0.85f, 1.00f));
        Looks("w_stiletto",              "weapon.sw.knife_06");
        Looks("w_recurve",               "weapon.sw.bow_01");
        Looks("w_ember_bow",             "weapon.sw.bow_07",           new(1.00f, 0.55f, 0.20f), sound: "sfx.bow");
        Looks("w_bone_staff",            "weapon.sw.staff_00");
        Looks("w_reliquary_staff",       "weapon.sw.staff_04",         new(1.00f, 0.90f, 0.50f));
        Looks("w_whisper_wand",          "weapon.sw.staff_09",         new(0.75f, 0.40f, 1.00f));
        Looks("w_repeater",              "weapon.gun.smg_6",           new(1.00f, 0.85f, 0.50f), sound: "sfx.gun", recoil: 0.1f);
        Looks("w_long_rifle",            "weapon.gun.sniper_rifle_4",  null,                     sound: "sfx.gun", recoil: 0.6f);
        Looks("w_ricochet_arbalest",     "weapon.sw.bow_02",           new(0.75f, 0.88f, 1.00f), sound: "sfx.crossbow", recoil: 0.2f);
        Looks("w_ossuary_scepter",       "weapon.sw.blunt_08",         new(0.95f, 0.90f, 0.72f));
        Looks("w_smoldering_censer",     "weapon.sw.blunt_11",         new(1.00f, 0.75f, 0.35f));
        Looks("w_gravewarden_sawdisc",   "weapon.sw.exotic_04",        new(0.85f, 0.90f, 1.00f));
        Looks("w_hornet_hive",           "weapon.ss.p3_09",            new(1.00f, 0.80f, 0.25f), sound: "sfx.bow");
        // The one row that passes a hold: 0.35, against the default of 0.45 in WeaponDef.
        Looks("w_ironknuckle",           "weapon.sw.knife_08",         null,                     hold: 0.35f);
        Looks("w_whalers_harpoon",       "weapon.sw.bow_00",           new(0.86f, 0.80f, 0.68f), sound: "sfx.crossbow", recoil: 0.3f);
        Looks("w_moonglaive",            "weapon.sw.exotic_11",        new(0.75f, 0.88f, 1.00f), sound: "sfx.swing_heavy");
        Looks("w_powder_kegs",           "prop.bomb",                  new(1.00f, 0.60f, 0.25f), sound: "sfx.swing_heavy");
        Looks("w_grave_cannon",          "weapon.gun.explosive_5",     new(0.60f, 1.00f, 0.70f), sound: "sfx.gun", recoil: 0.6f);
        Looks("w_tempest_rod",           "weapon.ss.p2_08",            new(0.55f, 0.80f, 1.00f));
        Looks("w_sporebloom_bough",      "weapon.ss.p2_23",            new(0.60f, 0.95f, 0.35f));
        Looks("w_rimefrost_blunderbuss", "weapon.gun.shotgun_2",       new(0.55f, 0.85f, 1.00f), sound: "sfx.gun", recoil: 0.6f);
        Looks("w_crimson_harvest",       "weapon.sw.exotic_01",        new(0.95f, 0.20f, 0.25f), sound: "sfx.swing_heavy");
        Looks("w_sunlance_staff",        "weapon.ss.p2_37",            new(1.00f, 0.85f, 0.40f));
        // Has the gun sound but no recoil argument, so Looks sets Recoil to 0.
        Looks("w_mimic_maw",             "weapon.gun.revolver_2",      new(1.00f, 0.85f, 0.30f), sound: "sfx.gun");
        Looks("w_bonebreaker",           "weapon.sw.blunt_05",         null,                     sound: "sfx.swing_heavy");
        // The strongest recoil in the list, ahead of 1.6 for w_gravelord_rail and 1.4 for
        // w_doomherald.
        Looks("w_hand_cannon",           "weapon.gun.deagle",          new(1.00f, 0.85f, 0.55f), sound: "sfx.gun", recoil: 2);
        Looks("w_thunderhead_maul",      "weapon.sw.blunt_09",         new(0.55f, 0.80f, 1.00f), sound: "sfx.swing_heavy");
        Looks("w_doomherald",            "weapon.gun.machinegun_1",    new(1.00f, 0.55f, 0.20f), sound: "sfx.gun", recoil: 1.4f);
        Looks("w_dragons_breath",        "weapon.sw.staff_03",         new(1.00f, 0.50f, 0.15f), sound: "sfx.fire");
        Looks("w_veyl_gatling",          "weapon.gun.machinegun_6",    new(1.00f, 0.85f, 0.50f), sound: "sfx.gun", recoil: 0.4f);
        Looks("w_starfall",              "weapon.sw.staff_08",         new(1.00f, 0.55f, 0.20f));
        Looks("w_dying_star",            "weapon.sw.staff_10",         new(1.00f, 0.90f, 0.55f));
        Looks("w_gravelord_rail",        "weapon.gun.sniper_rifle_6",  new(0.55f, 0.85f, 1.00f), sound: "sfx.gun", recoil: 1.6f);
        Looks("w_event_horizon",         "weapon.sw.staff_11",         new(0.70f, 0.35f, 1.00f));
        Looks("w_rift_shardglass",       "weapon.ss.p1_24",            new(0.62f, 0.95f, 1.00f));
        Looks("w_rift_refraction",       "weapon.ss.p4_15",            new(0.75f, 0.95f, 1.00f));
        Looks("w_rift_woundcleaver",     "weapon.ss.p4_11",            new(1.00f, 0.25f, 0.60f), sound: "sfx.swing_heavy");
        Looks("w_rift_cauterizer",       "weapon.gun.pistol_3",        new(1.00f, 0.30f, 0.65f));
        Looks("w_rift_tearvine",         "weapon.ss.p3_24",            new(1.00f, 0.50f, 0.65f));
        Looks("w_rift_gnawblade",        "weapon.ss.p4_09",            new(1.00f, 0.45f, 0.60f));
        Looks("w_rift_lollipop",         "weapon.candy.lollipop_maul", new(1.00f, 0.62f, 0.90f));
        Looks("w_veyl_scythe",           "weapon.sw.exotic_00",        new(0.55f, 0.95f, 1.00f), sound: "sfx.swing_heavy");
    }

    /// <summary>
    /// Weapons that are not listed, such as w_frost_staff and w_sunlance_staff, keep the projectile
    /// key, scale and spin they have, by default null, 1 and 0. The ids are plain strings, so the
    /// compiler won't notice one that is spelled differently from its row in AddLooks.
    /// </summary>
    private static void AddProjectiles()
    {
        Shots("w_throwing_knives",       "proj.dagger");
        Shots("w_throwing_axe",          "proj.throwing_axe");
        Shots("w_hunting_bow",           "proj.arrow");
        Shots("w_longbow",               "proj.arrow");
        Shots("w_shortbow",              "proj.arrow");
        Shots("w_crossbow",              "proj.bolt");
        Shots("w_frost_bow",             "proj.ice_shard");
        Shots("w_ember_staff",           "proj.fireball");
        Shots("w_thorn_staff",           "proj.poison");
        Shots("w_storm_wand",            "proj.lightning");
        Shots("w_veyl_tome",             "proj.shadow");
        Shots("w_toxic_flask",           "proj.flask");
        // The shot uses the same sprite as the flask in the hand, so one change of art shows in
        // both. w_toxic_flask differs: item.flask_green is held and proj.flask flies.
        Shots("w_fire_flask",            "item.flask_red");
        Shots("w_blunderbuss",           "proj.fireball");
        Shots("w_hexpistol",             "proj.bullet");
        Shots("w_bomb_launcher",         "prop.bomb");
        Shots("w_recurve",               "proj.arrow");
        Shots("w_ember_bow",             "proj.arrow");
        // WeaponDef gives angles in degrees, so 540 is one and a half turns, 720 is two and 900 is
        // two and a half.
        Shots("w_bone_staff",            "proj.bone",              spin: 540);
        Shots("w_reliquary_staff",       "proj.holy");
        Shots("w_whisper_wand",          "proj.shadow");
        Shots("w_repeater",              "proj.bullet");
        Shots("w_long_rifle",            "proj.bolt");
        Shots("w_ricochet_arbalest",     "proj.bolt");
        // The same proj.bone that w_bone_staff fires, told apart only by its smaller scale and its
        // higher spin.
        Shots("w_ossuary_scepter",       "proj.bone",              scale: 0.6f, spin: 720);
        // The null is stored too and would erase a key set before. The row is still needed for the
        // scale of 1.25, which would otherwise stay at its default of 1.
        Shots("w_gravewarden_sawdisc",   null,                     scale: 1.25f);
        Shots("w_hornet_hive",           "fx.qo.proj_plant_spike", scale: 0.65f);
        Shots("w_whalers_harpoon",       "proj.bolt");
        // Flies with the sprite that w_gravewarden_sawdisc holds, so replacing that art alters
        // both weapons.
        Shots("w_moonglaive",            "weapon.sw.exotic_04",    scale: 0.85f, spin: 900);
        Shots("w_powder_kegs",           "prop.bomb",              scale: 0.9f);
        Shots("w_grave_cannon",          "prop.skull",             scale: 0.9f, spin: 540);
        Shots("w_tempest_rod",           "proj.lightning");
        Shots("w_sporebloom_bough",      "proj.spore",             scale: 1.2f);
        Shots("w_rimefrost_blunderbuss", "proj.ice_shard");
        Shots("w_mimic_maw",             "pickup.coin",            scale: 0.9f, spin: 600);
        Shots("w_hand_cannon",           "proj.bullet",            scale: 1.5f);
        Shots("w_doomherald",            "proj.fireball",          scale: 1.2f);
        Shots("w_dragons_breath",        "proj.fireball",          scale: 0.9f);
        Shots("w_veyl_gatling",          "proj.bullet");
        Shots("w_starfall",              "proj.fireball");
        Shots("w_dying_star",            "proj.holy");
        Shots("w_gravelord_rail",        "proj.bolt");
        Shots("w_event_horizon",         "proj.shadow",            scale: 1.3f);
        Shots("w_rift_refraction",       "fx.qo.proj_energy_ball", scale: 0.9f);
        Shots("w_rift_tearvine",         "proj.spore");
    }

    /// <summary>
    /// The parameters fall into two groups. For glow, sound and hold, null keeps what the weapon
    /// has; sprite and recoil are written on every call. A row without recoil therefore sets it to
    /// 0, even if the weapon already had a Recoil, so a value given before this call is lost.
    /// </summary>
    private static void Looks(string id, string sprite, Color? glow = null, string? sound = null, float recoil = 0f, float? hold = null)
    {
        var weapon = Of(id);
        weapon.SpriteKey = sprite;
        // For w_knight_sword, which passes no glow, this assigns the weapon its own present colour
        // and so changes nothing.
        weapon.GlowColor = glow ?? weapon.GlowColor;
        weapon.SfxKey = sound ?? weapon.SfxKey;
        weapon.Recoil = recoil;
        // Only null means "not given". A hold of 0 is a value like any other and would be stored,
        // which a plain float with a default of 0 could not tell apart.
        weapon.HoldOffset = hold ?? weapon.HoldOffset;
    }

    /// <summary>
    /// Nothing here keeps an old value: each call replaces key, scale and spin together. A second
    /// call for the same id wins outright, and if it passes only a spin, the scale goes back to 1.
    /// </summary>
    private static void Shots(string id, string? projectile, float scale = 1f, float spin = 0f)
    {
        var weapon = Of(id);
        weapon.ProjectileKey = projectile;
        weapon.ProjectileScale = scale;
        weapon.ProjectileSpin = spin;
    }
}
