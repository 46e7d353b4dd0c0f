namespace Veyldrift.Data;

/// <summary>Every key under which content asks for a skill or an effect.</summary>
public static class EffectKeys
{
    /// <summary>Served by the skill registry; all other lists by the effect registry.</summary>
    public static readonly IReadOnlyList<string> Skills =
    [
        "knight.shield_bash",     "knight.bulwark",         "knight.judgement",
        "ranger.volley",          "ranger.snare",           "ranger.shadow_roll",
        "witch.fireball",         "witch.frost_nova",       "witch.chain_lightning",
        "stalker.shadowstep",     "stalker.fan_of_knives",  "stalker.smoke_veil",
        "berserker.whirlwind",    "berserker.ground_slam",  "berserker.blood_frenzy",
        "plague.toxic_flask",     "plague.rat_swarm",       "plague.panacea",
    ];

    public static readonly IReadOnlyList<string> Passives =
    [
        "passive.bulwark",       "passive.hunters_focus", "passive.ember_soul",
        "passive.venom_blood",   "passive.bloodrage",     "passive.miasma",
    ];

    public static readonly IReadOnlyList<string> Keystones =
    [
        "keystone.knight.bastion",  "keystone.knight.valor",    "keystone.knight.zeal",
        "keystone.ranger.marksman", "keystone.ranger.trapper",  "keystone.ranger.shadow",
        "keystone.witch.pyre",      "keystone.witch.rime",      "keystone.witch.storm",
        "keystone.stalker.venom",   "keystone.stalker.blades",  "keystone.stalker.shade",
        "keystone.berserker.fury",  "keystone.berserker.iron",  "keystone.berserker.blood",
        "keystone.plague.toxin",    "keystone.plague.swarm",    "keystone.plague.remedy",
    ];

    public static readonly IReadOnlyList<string> Sets =
    [
        "set.vigil.4",          "set.oathbreaker.4",    "set.thornweave.4",
        "set.raven_stalker.4",  "set.pyre_sister.4",    "set.rime_seer.4",
        "set.gloomscale.4",     "set.venomkiss.4",      "set.bloodforged.4",
        "set.mountain_king.4",  "set.beaked_mourner.4", "set.miasma_weaver.4",
    ];

    /// <summary>Three for each class, then six for anyone.</summary>
    public static readonly IReadOnlyList<string> Uniques =
    [
        "unique.hearthguard_aegis",  "unique.oathkeeper",         "unique.saints_ember",
        "unique.windpiercer",        "unique.galeheart",          "unique.huntsmans_mark",
        "unique.phoenix_cinder",     "unique.frostfang_circlet",  "unique.stormcallers_eye",
        "unique.nightfang",          "unique.widows_kiss",        "unique.cloak_of_shades",
        "unique.gorefeast",          "unique.cleaver_of_kings",   "unique.titans_grip",
        "unique.rotting_censer",     "unique.pied_piper",         "unique.philosophers_vial",
        "unique.ember_heart",        "unique.veyl_eater",         "unique.wardens_lantern",
        "unique.hollow_crown_band",  "unique.gravediggers_spade", "unique.mimics_tongue",
    ];

    /// <summary>The last four belong to the lifeline rifts.</summary>
    public static readonly IReadOnlyList<string> RiftUniques =
    [
        "rift.glassborn_helm",     "rift.mirror_of_echoes",   "rift.glasswalkers",
        "rift.sutured_hauberk",    "rift.cinderstitch",       "rift.magma_band",
        "rift.weeping_thorncrown", "rift.ninth_seed",         "rift.still_heart",
        "rift.prism_band",         "rift.hug_locket",         "rift.starchart",
        "rift.comet_treads",       "rift.midas_grips",        "rift.crown_of_avarice",
    ];

    public static readonly IReadOnlyList<string> Boons =
    [
        "boon.ricochet",         "boon.crit_heal",        "boon.fire_orb",
        "boon.chain_on_kill",    "boon.toxic_dash",       "boon.double_dash",
        "boon.extra_projectile", "boon.thorns_aura",      "boon.gold_magnet",
        "boon.revenge_blast",    "boon.frost_dash",       "boon.vampiric",
        "boon.second_wind",      "boon.lucky_strike",     "boon.berserk_tempo",
        "boon.arcane_missiles",  "boon.hearthward",       "boon.executioner",
        "boon.static_field",     "boon.phoenix",          "boon.hearthsurge",
        "boon.glass_cannon",     "boon.blood_pact",       "boon.hoarder",
        "boon.tailwind",         "boon.ghost_step",       "boon.hunter_momentum",
        "boon.aegis_stride",     "boon.momentum",         "boon.razor_wind",
    ];

    /// <summary>All that the effect registry serves.</summary>
    public static IEnumerable<string> Effects => [.. Passives, .. Keystones, .. Sets, .. Uniques, .. RiftUniques, .. Boons];

    public static string DescKey(string effectKey) => $"effect.{effectKey}.desc";
}
