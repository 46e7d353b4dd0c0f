/*
 * Rewrites parts of weapons that already sit in ContentDB.Weapons: how they strike, what their
 * projectiles do, and which element and status they carry. Each row starts with an id lookup.
 * AddTraits chains extension methods that set fields and pass the same weapon along, while
 * AddElements handles a weapon in one Deals call. Nothing is written back, so the code relies on
 * the lookup handing out the stored weapon itself. Both passes need the rows registered first,
 * because an omitted argument may keep a number set there. They write separate fields, so either
 * may run before the other.
 */
#nullable enable

using Veyldrift.Combat;
using static Veyldrift.Combat.Element;
using static Veyldrift.Combat.StatusType;

namespace Veyldrift.Data;

internal static partial class WeaponRows
{
    /// <summary>Where a weapon differs from a plain one of its attack kind.</summary>
    private static void AddTraits()
    {
        // Only deflects is passed, so the Swing values stay: arc 120, range 1.5, knockback 3. The
        // call still writes CritChance 0.
        Of("w_rusty_sword")            .Hits(deflects: true);
        Of("w_regular_sword")          .Hits(deflects: true);
        Of("w_knight_sword")           .Hits(arc: 135, deflects: true);
        Of("w_duel_sword")             .Hits(crit: 0.1f);
        Of("w_red_gem_sword")          .Hits(deflects: true).Adds(wave: 0.4f);
        Of("w_golden_sword")           .Hits(arc: 150, deflects: true);
        Of("w_lavish_sword")           .Hits(arc: 170, range: 1.9f, knockback: 5);
        Of("w_anime_sword")            .Hits(arc: 160, range: 1.8f);
        Of("w_katana")                 .Hits(arc: 110, crit: 0.12f);
        Of("w_twin_daggers")           .Hits(range: 1.3f, crit: 0.1f);
        Of("w_machete")                .Hits(arc: 100, range: 1.3f);
        // Range is set through Hits even for a weapon that shoots. With no Hits call this one
        // keeps the Shoot range of 12, while its speed goes from 13 to 15.
        Of("w_throwing_knives")        .Fires(count: 3, spread: 24, speed: 15, pierce: 1);
        Of("w_iron_axe")               .Hits(arc: 140, knockback: 5);
        Of("w_double_axe")             .Hits(arc: 200, range: 1.7f, knockback: 6);
        Of("w_waraxe")                 .Hits(arc: 180);
        // Pierce is left out on purpose of keeping it: the Boomerang start value of 99 survives,
        // while range drops from 7 to 6.5 and speed rises from 12 to 14. Passing a pierce here
        // would replace the 99.
        Of("w_throwing_axe")           .Hits(range: 6.5f).Fires(speed: 14);
        Of("w_hammer")                 .Hits(arc: 130, knockback: 5);
        Of("w_mace")                   .Hits(arc: 130, knockback: 5);
        Of("w_spiked_baton")           .Hits(knockback: 4);
        // For a Slam, area replaces the starting AoeRadius of 1.3, and range stays at 1.3 because
        // the two are separate fields.
        Of("w_big_hammer")             .Hits(area: 2.2f, knockback: 9);
        // A Thrust weapon goes through Fires because Pierce is set there. The call also writes a
        // ProjectileCount of 1, but leaves ProjectileSpeed alone.
        Of("w_spear")                  .Hits(range: 2.4f).Fires(pierce: 3);
        Of("w_hunting_bow")            .Fires(pierce: 1);
        // Charge weapons start with a ChargeTime of 0.7, which becomes 0.9 here; the starting
        // speed of 17 stays.
        Of("w_longbow")                .Hits(crit: 0.08f).Fires(pierce: 2, charge: 0.9f);
        Of("w_shortbow")               .Fires(count: 3, spread: 18, speed: 16);
        Of("w_crossbow")               .Fires(speed: 20, pierce: 2);
        Of("w_frost_bow")              .Fires(pierce: 3).Adds(split: 2);
        Of("w_ember_staff")            .Leaves(damage: 0.2f, seconds: 1.5f, radius: 0.7f);
        Of("w_thorn_staff")            .Fires(count: 3, spread: 30).Adds(split: 2);
        Of("w_storm_wand")             .Fires(speed: 18, bounce: 2).Adds(chain: 1);
        Of("w_veyl_tome")              .Fires(count: 2, spread: 40, homing: 0.8f);
        Of("w_fire_flask")             .Hits(area: 1.9f);
        Of("w_blunderbuss")            .Hits(range: 8, knockback: 5).Fires(count: 7, spread: 38, speed: 18, pierce: 1);
        Of("w_hexpistol")              .Fires(speed: 20);
        Of("w_bomb_launcher")          .Hits(area: 2.4f, knockback: 7).Leaves(damage: 0.25f, seconds: 2, radius: 1.4f);
        Of("w_falchion")               .Hits(deflects: true);
        Of("w_claymore")               .Hits(arc: 160, range: 1.8f, knockback: 5);
        Of("w_scimitar")               .Hits(arc: 110, crit: 0.1f);
        Of("w_hexed_blade")            .Hits(deflects: true).Adds(lifesteal: 0.03f);
        Of("w_hatchet")                .Hits(arc: 110);
        Of("w_greataxe")               .Hits(arc: 190, range: 1.8f, knockback: 7);
        Of("w_warclub")                .Hits(arc: 130, knockback: 5);
        Of("w_morningstar")            .Hits(arc: 130, knockback: 5);
        Of("w_halberd")                .Hits(range: 2.6f).Fires(pierce: 3);
        Of("w_trident")                .Hits(range: 2.6f).Fires(pierce: 4);
        Of("w_stiletto")               .Hits(range: 2.5f, knockback: 2, crit: 0.05f);
        Of("w_recurve")                .Fires(pierce: 1, charge: 0.5f);
        Of("w_ember_bow")              .Fires(count: 2, spread: 10, speed: 16);
        Of("w_bone_staff")             .Fires(speed: 14);
        Of("w_reliquary_staff")        .Fires(pierce: 1, homing: 0.35f);
        Of("w_whisper_wand")           .Fires(speed: 14, homing: 0.5f);
        // Spread does not depend on count: this weapon has one projectile per shot and still gets
        // a spread of 9.
        Of("w_repeater")               .Hits(range: 9).Fires(spread: 9, speed: 20);
        Of("w_long_rifle")             .Hits(range: 14, knockback: 4, crit: 0.15f).Fires(speed: 26, pierce: 4);
        Of("w_ricochet_arbalest")      .Hits(range: 15).Fires(speed: 19, bounce: 3);
        Of("w_ossuary_scepter")        .Hits(range: 6.5f).Fires(count: 5, spread: 40, speed: 15);
        Of("w_smoldering_censer")      .Leaves(damage: 0.22f, seconds: 2.5f, radius: 1.1f);
        Of("w_gravewarden_sawdisc")    .Hits(range: 7.5f).Fires(speed: 13);
        Of("w_hornet_hive")            .Hits(range: 9, knockback: 0.6f).Fires(count: 2, spread: 24, speed: 11, homing: 0.65f);
        Of("w_ironknuckle")            .Hits(range: 1.1f, knockback: 3.5f).Adds(shockwave: 0.85f);
        // An explicit 0 is not the same as leaving knockback out. The fallback applies to null
        // only, so this replaces the Shoot value of 1.5 with 0.
        Of("w_whalers_harpoon")        .Hits(range: 9, knockback: 0).Fires(speed: 19);
        Of("w_moonglaive")             .Hits(range: 6, knockback: 1.2f).Fires(count: 3, spread: 40, speed: 11);
        // Shoot weapons get no AoeRadius at registration, so one that needs an area has to name it
        // here.
        Of("w_powder_kegs")            .Hits(range: 4, area: 1.6f, knockback: 5).Fires(speed: 9);
        Of("w_grave_cannon")           .Hits(range: 15, area: 1.25f, knockback: 5).Fires(speed: 10, bounce: 4);
        Of("w_tempest_rod")            .Fires(speed: 20).Adds(chain: 3);
        // Accel is signed: this projectile starts at 8 with -5, whereas w_doomherald starts at 7
        // with +22. Leaves returns nothing, so it has to close the chain.
        Of("w_sporebloom_bough")       .Hits(range: 5, knockback: 0.5f).Fires(count: 3, spread: 36, speed: 8, accel: -5)
                                       .Leaves(damage: 0.3f, seconds: 2.2f, radius: 0.9f);
        Of("w_rimefrost_blunderbuss")  .Hits(range: 7.5f, knockback: 3).Fires(count: 6, spread: 34, speed: 17);
        Of("w_crimson_harvest")        .Hits(arc: 230, range: 1.8f, knockback: 4).Adds(lifesteal: 0.03f);
        Of("w_sunlance_staff")         .Hits(range: 9).Fires(pierce: 2);
        // Registration gave this Rare weapon a DropWeight of 0.7; NeverDrops overwrites that with
        // 0. It returns nothing either, so no further trait can follow it.
        Of("w_mimic_maw")              .Hits(crit: 0.1f).Fires(speed: 15, bounce: 2).Adds(split: 3).NeverDrops();
        Of("w_bonebreaker")            .Hits(arc: 150, range: 1.6f, knockback: 6);
        Of("w_hand_cannon")            .Hits(knockback: 8, crit: 0.2f).Fires(speed: 22, pierce: 2);
        Of("w_thunderhead_maul")       .Hits(arc: 140, range: 1.6f, knockback: 6);
        Of("w_doomherald")             .Hits(area: 1.8f, knockback: 7).Fires(speed: 7, accel: 22);
        Of("w_dragons_breath")         .Hits(range: 5.5f, knockback: 0.3f).Fires(count: 2, spread: 22, speed: 11, accel: -14)
                                       .Leaves(damage: 0.25f, seconds: 1.5f, radius: 0.8f);
        Of("w_veyl_gatling")           .Hits(knockback: 0.8f).Fires(spread: 8, speed: 18);
        Of("w_starfall")               .Hits(area: 1.4f);
        // Only the charge time differs, from 0.7 to 0.8, yet the call also writes count 1 and sets
        // spread, accel, bounce and homing to 0.
        Of("w_dying_star")             .Fires(charge: 0.8f);
        Of("w_gravelord_rail")         .Hits(knockback: 5, crit: 0.15f).Fires(charge: 0.9f);
        Of("w_event_horizon")          .Fires(speed: 10, charge: 1);
        Of("w_rift_shardglass")        .Hits(arc: 130, deflects: true);
        Of("w_rift_refraction")        .Hits(range: 13).Fires(speed: 16, bounce: 3);
        Of("w_rift_woundcleaver")      .Hits(arc: 170, range: 1.9f, knockback: 5);
        Of("w_rift_tearvine")          .Hits(area: 1.7f).Leaves(damage: 0.25f, seconds: 3, radius: 1.2f);
        Of("w_rift_gnawblade")         .Hits(range: 1.7f, crit: 0.1f);
        Of("w_rift_lollipop")          .Hits(area: 2.1f, knockback: 8);
        // The Swing start of arc 120, range 1.5 and knockback 3 becomes 260, 2 and 4.5, and the
        // Legendary DropWeight of 0.12 becomes 0.
        Of("w_veyl_scythe")            .Hits(arc: 260, range: 2, knockback: 4.5f).Adds(lifesteal: 0.02f).NeverDrops();
    }

    /// <summary>
    /// Gives at most one element and one status per weapon. A weapon without a row here keeps the
    /// element and status it had. Power has no common scale across statuses: Burn, Bleed and Poison
    /// rows use 2 to 6, while Chill, Weaken and Curse rows use fractions up to 0.40, so compare a
    /// new number with rows of the same status.
    /// </summary>
    private static void AddElements()
    {
        //    id                         element         status             chance power
        Deals("w_saw_sword",             Physical,       Bleed,             0.35f, 4.00f);
        Deals("w_red_gem_sword",         Fire,           Burn,              0.30f, 5.00f);
        // With the element alone, the defaults write status None with chance 0 and power 0.
        Deals("w_golden_sword",          Holy);
        Deals("w_anime_sword",           Shadow);
        // Both enums imported with using static have a Poison member, so the bare name would be
        // ambiguous and must be qualified in both columns.
        Deals("w_venom_fang",            Element.Poison, StatusType.Poison, 0.45f, 3.00f);
        Deals("w_cleaver",               Physical,       Bleed,             0.25f, 4.00f);
        Deals("w_waraxe",                Fire,           Burn,              0.30f, 6.00f);
        // Stun rows carry a power of 0 and state their own seconds, so for them the duration is
        // the number to tune.
        Deals("w_mace",                  Physical,       Stun,              0.20f, 0.00f, seconds: 0.8f);
        Deals("w_spiked_baton",          Physical,       Bleed,             0.20f, 3.00f);
        Deals("w_big_hammer",            Physical,       Stun,              0.35f, 0.00f, seconds: 1);
        Deals("w_frost_bow",             Ice,            Chill,             0.60f, 0.35f);
        Deals("w_ember_staff",           Fire,           Burn,              0.25f, 4.00f);
        Deals("w_thorn_staff",           Element.Poison, StatusType.Poison, 0.40f, 3.00f);
        Deals("w_frost_staff",           Ice,            Chill,             0.25f, 0.30f);
        Deals("w_storm_wand",            Lightning,      Shock,             0.30f, 0.00f);
        Deals("w_veyl_tome",             Shadow);
        Deals("w_toxic_flask",           Element.Poison, StatusType.Poison, 0.80f, 4.00f);
        Deals("w_fire_flask",            Fire,           Burn,              0.80f, 6.00f);
        Deals("w_blunderbuss",           Fire,           Burn,              0.20f, 4.00f);
        Deals("w_hexpistol",             Holy);
        Deals("w_bomb_launcher",         Fire,           Burn,              0.50f, 5.00f);
        // The status need not match the element: here Shadow comes with Bleed, and further down
        // Holy comes with Burn.
        Deals("w_hexed_blade",           Shadow,         Bleed,             0.30f, 5.00f);
        Deals("w_morningstar",           Physical,       Stun,              0.25f, 0.00f, seconds: 0.8f);
        Deals("w_trident",               Ice,            Chill,             0.40f, 0.30f);
        Deals("w_ember_bow",             Fire,           Burn,              0.40f, 5.00f);
        Deals("w_reliquary_staff",       Holy);
        Deals("w_whisper_wand",          Shadow);
        Deals("w_smoldering_censer",     Holy,           Burn,              0.35f, 3.00f);
        Deals("w_gravewarden_sawdisc",   Physical,       Bleed,             0.45f, 4.00f);
        Deals("w_hornet_hive",           Element.Poison, StatusType.Poison, 0.20f, 2.00f);
        Deals("w_powder_kegs",           Fire);
        Deals("w_grave_cannon",          Shadow);
        Deals("w_tempest_rod",           Lightning,      Shock,             0.25f, 0.00f);
        Deals("w_sporebloom_bough",      Element.Poison, StatusType.Poison, 0.50f, 3.00f);
        Deals("w_rimefrost_blunderbuss", Ice,            Chill,             0.50f, 0.40f, seconds: 2.5f);
        Deals("w_crimson_harvest",       Physical,       Bleed,             0.30f, 5.00f);
        Deals("w_sunlance_staff",        Holy);
        // Unlike the other Shock rows, which have power 0 and keep their duration, this one sets
        // both.
        Deals("w_thunderhead_maul",      Lightning,      Shock,             0.30f, 0.25f, seconds: 2);
        Deals("w_doomherald",            Fire,           Burn,              0.30f, 4.00f);
        Deals("w_dragons_breath",        Fire,           Burn,              0.50f, 5.00f);
        Deals("w_starfall",              Fire,           Burn,              0.40f, 5.00f);
        Deals("w_dying_star",            Holy);
        Deals("w_gravelord_rail",        Lightning);
        Deals("w_event_horizon",         Shadow);
        Deals("w_rift_shardglass",       Arcane,         Freeze,            0.12f, 1.00f, seconds: 0.9f);
        Deals("w_rift_refraction",       Arcane);
        Deals("w_rift_woundcleaver",     Fire,           Weaken,            0.30f, 0.25f, seconds: 4);
        Deals("w_rift_cauterizer",       Fire,           Burn,              0.25f, 5.00f);
        Deals("w_rift_tearvine",         Element.Poison, Curse,             0.50f, 0.15f, seconds: 5);
        Deals("w_rift_gnawblade",        Physical,       Bleed,             0.45f, 4.00f);
        Deals("w_rift_lollipop",         Arcane,         Stun,              0.25f, 0.00f, seconds: 0.9f);
        Deals("w_veyl_scythe",           Shadow,         Curse,             0.30f, 0.20f);
    }

    /// <summary>
    /// The id must match a registered row exactly, since it is the lookup key; the compiler cannot
    /// catch a misspelled one.
    /// </summary>
    private static WeaponDef Of(string id) => ContentDB.Weapons[id];

    /// <summary>
    /// Sets the striking side of a weapon. Call it at most once per weapon: a second call that
    /// leaves out crit or deflects would reset them. It shares no field with Fires or Adds, so
    /// their order in a chain is free.
    /// </summary>
    private static WeaponDef Hits(
        this WeaponDef weapon, float? arc = null, float? range = null, float? area = null, float? knockback = null, float crit = 0f,
        bool deflects = false)
    {
        // Null means not given, and then the number from the attack kind stays. For example, arc:
        // 135 on a Swing replaces 120, while leaving arc out keeps 120.
        weapon.Arc = arc ?? weapon.Arc;
        weapon.Range = range ?? weapon.Range;
        weapon.AoeRadius = area ?? weapon.AoeRadius;
        weapon.Knockback = knockback ?? weapon.Knockback;
        // These two have plain defaults instead of null, so they are overwritten on each call,
        // with 0 and false when left out.
        weapon.CritChance = crit;
        weapon.CanDeflect = deflects;
        return weapon;
    }

    /// <summary>
    /// Sets the projectile side. Speed, pierce and charge are nullable because attack kinds start
    /// them at different values, such as speed 13 for Shoot and 17 for Charge. The rest fall back
    /// to fixed defaults, one projectile with no spread, accel, bounce or homing, and overwrite
    /// whatever was there.
    /// </summary>
    private static WeaponDef Fires(
        this WeaponDef weapon, int count = 1, float spread = 0f, float? speed = null, float accel = 0f, int? pierce = null, int bounce = 0,
        float homing = 0f, float? charge = null)
    {
        weapon.ProjectileCount = count;
        weapon.Spread = spread;
        weapon.ProjectileSpeed = speed ?? weapon.ProjectileSpeed;
        weapon.ProjectileAccel = accel;
        weapon.Pierce = pierce ?? weapon.Pierce;
        weapon.Bounce = bounce;
        weapon.Homing = homing;
        weapon.ChargeTime = charge ?? weapon.ChargeTime;
        return weapon;
    }

    /// <summary>
    /// Writes all five extras on each call, with 0 for those not named. A weapon that needs two of
    /// them must get both in one call, because a second call would clear the first.
    /// </summary>
    private static WeaponDef Adds(
        this WeaponDef weapon, float shockwave = 0f, float wave = 0f, int split = 0, int chain = 0, float lifesteal = 0f)
    {
        weapon.ShockwaveRadius = shockwave;
        weapon.WaveDamage = wave;
        weapon.SplitCount = split;
        weapon.ChainCount = chain;
        weapon.Lifesteal = lifesteal;
        return weapon;
    }

    /// <summary>
    /// All three numbers are required, so a zone can't be left with a damage but no duration or
    /// radius.
    /// </summary>
    private static void Leaves(this WeaponDef weapon, float damage, float seconds, float radius) =>
        (weapon.ZoneDamage, weapon.ZoneDuration, weapon.ZoneRadius) = (damage, seconds, radius);

    /// <summary>For a weapon that only one foe hands out.</summary>
    private static void NeverDrops(this WeaponDef weapon) => weapon.DropWeight = 0f;

    /// <summary>
    /// Looks the weapon up itself and returns nothing, so a row is a single call and not part of a
    /// chain. A second row for the same id would replace the first one's element, status, chance
    /// and power.
    /// </summary>
    private static void Deals(
        string id, Element element, StatusType status = None, float chance = 0f, float power = 0f, float? seconds = null)
    {
        var weapon = Of(id);
        weapon.Element = element;
        weapon.Status = status;
        weapon.StatusChance = chance;
        weapon.StatusPower = power;
        // Duration is the one value kept when omitted; w_rimefrost_blunderbuss sets 2.5, while
        // w_frost_bow, also Chill, keeps what the weapon already had.
        weapon.StatusDuration = seconds ?? weapon.StatusDuration;
    }
}
