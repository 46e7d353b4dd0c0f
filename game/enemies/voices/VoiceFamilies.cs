/*
 * Finds the voice family of an enemy or boss by asking ever vaguer clues until one answers. ByName
 * looks up the exact id and then searches the sprite name for telling words. For enemies ByElement
 * and ByArchetype follow, and flying settles the rest; each step returns null to pass the question
 * on. The tables are built once and do not change, so the same definition gets the same family
 * each time.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using static Veyldrift.Enemies.VoiceFamily;

namespace Veyldrift.Enemies;

/// <summary>Sorts enemies and bosses by their voice: by name, else by their sprites, their element or their way of fighting.</summary>
internal static class VoiceFamilies
{
    /// <summary>
    /// An id may stand in one row only: a second entry makes ToDictionary throw while the class is
    /// initialised, and then no family can be found at all. Ids are matched whole and with their
    /// case, so a new enemy missing here falls through to its sprites.
    /// </summary>
    private static readonly Dictionary<string, VoiceFamily> s_ById = ById(
        (Flesh, """
            zombie tiny_zombie goblin brigand ice_zombie imp wogol masked_orc orc_warrior citadel_archer cutpurse butcher cath_zealot
            cath_abbot spire_imp rift_wound_imp rift_stitched_brute rotfather
            """),
        (Bone, """
            skeleton grave_skull bone_turret frost_skeleton void_skull necro_ghoul necro_skull osric bone_warden
            """),
        (Metal, """
            fallen_knight heavy_knight elite_knight cath_paladin spire_knight necro_templar caedric malgrave headsman penitent_king
            """),
        (Slime, """
            slug tiny_slug swampy muddy bloat_larva mire_spitter mire_ooze trench_squid trench_jelly trench_larva rift_mirror_ooze
            rift_seared_blister rift_grove_leech rift_flesh_bud drowned_maw abyssal_matriarch sump_mother bog_king sap_colossus
            abyssal_ooze
            """),
        (Spirit, """
            wraith rime_wraith frost_eye fallen_seraph void_eye veyl_wraith cath_cherub spire_harpy necro_wraith rift_reflection
            rift_starless_eye rift_veiled_bride pale_widow auriel
            """),
        (Beast, """
            dire_wolf blight_bear gnoll_scout gnoll_brute gnoll_shaman adder frost_wolf chort mire_kappa mire_lizard mire_adder
            reach_drake reach_wyrmling reach_cyclops reach_beast reach_reaver garden_lancer garden_huntress garden_owl wastes_raider
            wastes_burrower wastes_viper wastes_stalker spire_owl trench_kappa trench_serpent necro_ogre rift_scarhound
            rift_lidless_spawn rift_rootgnawer rift_flayed_bear mimic vharzul gnarl furnace_brute gnoll_warlord
            """),
        (Swarm, """
            plague_rat ice_bat reach_spider wastes_spider wastes_bat necro_rat rift_glass_bat
            """),
        (Arcane, """
            necro_acolyte plague_doctor orc_shaman war_mage corrupt_bishop mire_hexer cath_inquisitor cath_sister cath_choir garden_witch
            wastes_seer spire_acolyte trench_siren necro_priest rift_mirror_witch rift_ash_cantor rift_thorn_mourner nhalgor rose_queen
            velkas vesk rift_mirrorborn
            """),
        (Ember, """
            ember_spirit flame_totem reach_lantern spire_wisp rift_bleeding_lantern pyre_colossus storm_warden rift_searing_eye
            """),
        (Stone, """
            frost_golemling veyl_golem mire_shell wastes_golem spire_sentinel trench_crab rift_glass_sentinel zahrak glacier_golem
            slag_watcher
            """),
        (Plant, """
            sporeling fungal_lurker garden_thrall garden_cap garden_spore garden_warden rift_weepcap rift_weeping_bulb blightroot
            rift_weeping_maw
            """));

    /// <summary>Looked for in the name of a sprite set. The first row that fits wins.</summary>
    private static readonly (VoiceFamily Family, string[] Words)[] s_BySprite =
    [
        (Bone,   ["skelet", "skull", "bone"]),
        (Spirit, ["spirit", "ghost", "wraith", "eye", "angel", "fairy"]),
        (Slime,  ["slime", "slug", "ooze", "octopus", "squid", "larva", "frog"]),
        (Metal,  ["knight", "armor", "king"]),
        (Stone,  ["golem", "stone", "statue", "mollusc"]),
        (Plant,  ["mushroom", "tree", "pumpkin", "guardian"]),
        (Ember,  ["flam", "lantern", "fire"]),
        (Swarm,  ["spider", "bat", "mouse", "rat"]),
        (Arcane, ["mage", "cleric", "nun", "shaman", "necro", "witch", "bishop", "elf", "sorc", "cultist"]),
        (Beast,  ["wolf", "bear", "dragon", "snake", "lizard", "beast", "ogre", "troll", "cyclop", "demon"]),
        (Flesh,  ["zombie", "orc", "goblin"]),
    ];

    /// <summary>
    /// The order decides between clues that disagree: an unlisted fire turret whose sprite name
    /// says nothing is Ember by its element, and its archetype, which would give Stone, is not
    /// asked. A null def counts as Flesh.
    /// </summary>
    public static VoiceFamily Of(EnemyDef? def) => def is null
        ? Flesh
        : ByName(def.Id, def.SpriteSet) ?? ByElement(def) ?? ByArchetype(def.Archetype) ?? (def.Flying ? Spirit : Flesh);

    /// <summary>
    /// Bosses are judged by id and sprites only; whatever these leave open is a Beast.
    /// </summary>
    public static VoiceFamily Of(BossDef? def) => def is null ? Beast : ByName(def.Id, def.SpriteSet) ?? Beast;

    /// <summary>
    /// The null separator splits at any white space, so the ids may be wrapped over lines freely,
    /// and the empty entries left by breaks are dropped. The cast tells the compiler which overload
    /// of Split is meant. ToDictionary takes the first item of each pair as the key.
    /// </summary>
    private static Dictionary<string, VoiceFamily> ById(params (VoiceFamily Family, string Ids)[] rows) => rows
        .SelectMany(row => row.Ids.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), (row, id) => (id, row.Family))
        .ToDictionary();

    /// <summary>
    /// Only the part after the last dot is searched, so words in the prefix cannot match. Without a
    /// dot LastIndexOf gives -1, and the slice from 0 keeps the whole name.
    /// </summary>
    private static VoiceFamily? ByName(string id, string spriteSet) =>
        s_ById.TryGetValue(id, out var family) ? family : BySprite(spriteSet[(spriteSet.LastIndexOf('.') + 1)..]);

    /// <summary>
    /// Words match anywhere in the name and in any case, so the order of rows matters: "orc_shaman"
    /// is Arcane, since "shaman" stands in an earlier row than "orc", and "skeleton_mage" is Bone.
    /// Short words such as "rat" or "eye" also match inside longer ones, so try existing sprite
    /// names before adding or moving any.
    /// </summary>
    private static VoiceFamily? BySprite(string name)
    {
        foreach (var (family, words) in s_BySprite)
        {
            if (Array.Exists(words, word => name.Contains(word, StringComparison.OrdinalIgnoreCase)))
                return family;
        }

        return null;
    }

    /// <summary>
    /// Physical, ice and lightning say nothing about the voice and leave it to the archetype.
    /// Poison is the one element that looks at the archetype itself: swarmers become Swarm, others
    /// Slime.
    /// </summary>
    private static VoiceFamily? ByElement(EnemyDef def) => def.Element switch
    {
        Element.Fire                   => Ember,
        Element.Poison                 => def.Archetype == EnemyArchetype.Swarmer ? Swarm : Slime,
        Element.Holy or Element.Shadow => Spirit,
        Element.Arcane                 => Arcane,
        _                              => null,
    };

    /// <summary>
    /// An archetype without a row gives null, and Of then chooses Spirit for a flying enemy and
    /// Flesh for one on foot.
    /// </summary>
    private static VoiceFamily? ByArchetype(EnemyArchetype archetype) => archetype switch
    {
        EnemyArchetype.Swarmer => Swarm,
        EnemyArchetype.Charger or EnemyArchetype.Tank or EnemyArchetype.Mimic or EnemyArchetype.Burrower => Beast,
        EnemyArchetype.Bomber or EnemyArchetype.Splitter => Slime,
        EnemyArchetype.Caster or EnemyArchetype.Summoner or EnemyArchetype.Healer => Arcane,
        EnemyArchetype.Turret => Stone,
        _ => null,
    };
}
