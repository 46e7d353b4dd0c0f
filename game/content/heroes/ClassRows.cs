/*
 * Registers the six hero classes in ContentDB.Classes and then gives them their default English
 * texts. Each definition holds its stats, starting weapon, skills, branches and unlock rule as
 * plain data. The text helpers come second because they look the classes up by id and take the
 * localization keys from the definitions. Branch names are matched to branch ids by position, so
 * the two lists must keep the same order.
 */
#nullable enable

using Veyldrift.Localization;
using Veyldrift.Stats;
using static Veyldrift.Data.WeaponArchetype;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

internal static class ClassRows
{
    // Every class has these two.
    private static readonly StatMod s_ShieldRegen = Flat(ShieldRegenPerSec, 9);
    /// <summary>
    /// PerLevel counts once for each level above the first, so a level 10 hero has nine of these
    /// 1.2% mods. The six classes share it, and a change here alters the growth of them all.
    /// </summary>
    private static readonly StatMod s_DamagePerLevel = Pct(Damage, 0.012f);

    /// <summary>
    /// Run this before any code that looks up a class by id. The SortOrder values run from 0 to 5,
    /// in the order the classes are added.
    /// </summary>
    public static void Register()
    {
        // ShieldRegenPerSec appears twice on purpose: the -2 is taken from the shared 9, leaving 7
        // per second. If the shared value changes, the Knight stays 2 behind the others. The 0.75
        // added to ShieldRegenDelay belongs to this class alone.
        ContentDB.Classes.Add(new()
        {
            Id = "knight",
            SortOrder = 0,
            Unlock = UnlockDef.Free,
            SpriteSet = "hero.knight_m",
            Color = Color.FromRgb(0xD9B26A),
            StartingWeaponId = "w_rusty_sword",
            PreferredArchetypes = [Sword, Greatsword, Hammer],
            PassiveKey = "passive.bulwark",
            SkillIds = ["knight_shield_bash", "knight_bulwark", "knight_judgement"],
            BranchIds = ["knight_bastion", "knight_valor", "knight_zeal"],
            PerLevel = [Flat(MaxHealth, 4), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 90), Flat(MaxShield, 32), Flat(MaxEnergy, 60), Flat(MoveSpeed, -0.2f), Flat(ShieldRegenPerSec, -2),
                Flat(ShieldRegenDelay, 0.75f), s_ShieldRegen,
            ],
        });

        // The order of SkillIds matters, since DefaultSkillId returns the first entry, here
        // "ranger_volley". Moving another skill to the front changes the default.
        ContentDB.Classes.Add(new()
        {
            Id = "ranger",
            SortOrder = 1,
            Unlock = new(UnlockKind.Gold, 2000),
            SpriteSet = "hero.elf_m",
            Color = Color.FromRgb(0x7FC97A),
            StartingWeaponId = "w_hunting_bow",
            PreferredArchetypes = [Bow, Crossbow],
            PassiveKey = "passive.hunters_focus",
            SkillIds = ["ranger_volley", "ranger_snare", "ranger_shadow_roll"],
            BranchIds = ["ranger_marksman", "ranger_trapper", "ranger_shadow"],
            PerLevel = [Flat(MaxHealth, 3), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 65), Flat(MaxShield, 35), Flat(MaxEnergy, 100), Flat(MoveSpeed, 0.3f), Flat(CritChance, 0.03f),
                s_ShieldRegen,
            ],
        });

        // Has the least health of the six (55) and the most energy (130), and is the only class
        // whose base stats include EnergyRegenPerSec.
        ContentDB.Classes.Add(new()
        {
            Id = "witch",
            SortOrder = 2,
            Unlock = new(UnlockKind.Gold, 4000),
            SpriteSet = "hero.wizzard_f",
            Color = Color.FromRgb(0xFF8A3D),
            StartingWeaponId = "w_ember_staff",
            PreferredArchetypes = [Staff, Wand, Tome],
            PassiveKey = "passive.ember_soul",
            SkillIds = ["witch_fireball", "witch_frost_nova", "witch_chain_lightning"],
            BranchIds = ["witch_pyre", "witch_rime", "witch_storm"],
            PerLevel = [Flat(MaxHealth, 3), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 55), Flat(MaxShield, 30), Flat(MaxEnergy, 130), Flat(EnergyRegenPerSec, 1), Flat(MoveSpeed, -0.1f),
                s_ShieldRegen,
            ],
        });

        // CritChance and DodgeChance are fractions added with Flat, so 0.1f and 0.05f are ten and
        // five percentage points.
        ContentDB.Classes.Add(new()
        {
            Id = "stalker",
            SortOrder = 3,
            Unlock = new(UnlockKind.Gold, 6000),
            SpriteSet = "hero.lizard_m",
            Color = Color.FromRgb(0x5FD18A),
            StartingWeaponId = "w_twin_daggers",
            PreferredArchetypes = [Dagger, Throwing],
            PassiveKey = "passive.venom_blood",
            SkillIds = ["stalker_shadowstep", "stalker_fan_of_knives", "stalker_smoke_veil"],
            BranchIds = ["stalker_venom", "stalker_blades", "stalker_shade"],
            PerLevel = [Flat(MaxHealth, 3), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 60), Flat(MaxShield, 30), Flat(MaxEnergy, 100), Flat(MoveSpeed, 0.5f), Flat(CritChance, 0.1f),
                Flat(DodgeChance, 0.05f), s_ShieldRegen,
            ],
        });

        // Each level adds 4 health, as for the Knight, where the other classes get 3. At level 10
        // that makes 9 x 4 = 36 on top of the base 100.
        ContentDB.Classes.Add(new()
        {
            Id = "berserker",
            SortOrder = 4,
            Unlock = new(UnlockKind.Gold, 8000),
            SpriteSet = "hero.dwarf_m",
            Color = Color.FromRgb(0xC9573F),
            StartingWeaponId = "w_iron_axe",
            PreferredArchetypes = [Axe, Hammer],
            PassiveKey = "passive.bloodrage",
            SkillIds = ["berserker_whirlwind", "berserker_ground_slam", "berserker_blood_frenzy"],
            BranchIds = ["berserker_fury", "berserker_iron", "berserker_blood"],
            PerLevel = [Flat(MaxHealth, 4), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 100), Flat(MaxShield, 40), Flat(MaxEnergy, 40), Flat(MoveSpeed, -0.3f), Flat(Lifesteal, 0.02f),
                s_ShieldRegen,
            ],
        });

        // The one class that gold doesn't open: its unlock names a secret through RefId and passes
        // no price.
        ContentDB.Classes.Add(new()
        {
            Id = "plague",
            SortOrder = 5,
            Unlock = new(UnlockKind.Secret, RefId: "secret.beaked_mask"),
            SpriteSet = "hero.doc",
            Color = Color.FromRgb(0x9BD36A),
            StartingWeaponId = "w_toxic_flask",
            PreferredArchetypes = [Throwing],
            PassiveKey = "passive.miasma",
            SkillIds = ["plague_toxic_flask", "plague_rat_swarm", "plague_panacea"],
            BranchIds = ["plague_toxin", "plague_swarm", "plague_remedy"],
            PerLevel = [Flat(MaxHealth, 3), s_DamagePerLevel],
            BaseStats =
            [
                Flat(MaxHealth, 70), Flat(MaxShield, 35), Flat(MaxEnergy, 120), Flat(PoisonDamage, 0.15f), s_ShieldRegen,
            ],
        });

        // Has to stay below the Add calls, because the helpers fetch each class from
        // ContentDB.Classes.
        AddTexts();
    }

    /// <summary>
    /// Each class needs one line in each of the three groups. Their order doesn't matter, as each
    /// helper looks up its class anew.
    /// </summary>
    private static void AddTexts()
    {
        Text("knight", "Ashen Knight", "Defender · Melee",
            "A paladin who burned to death defending the Saint's altar. Rekindled, the Knight stands where others fall.");
        Text("ranger", "Wayward Ranger", "Hunter · Ranged",
            "An elven hunter who tracked the Veyl to its source and never came back. Until now.");
        Text("witch", "Ember Witch", "Sorceress · Elemental",
            "A heretic burned by the Order — and the only one the flames obeyed.");
        Text("stalker", "Gloomstalker", "Assassin · Critical",
            "A lizardfolk assassin from the drowned marshes. Poison runs in its veins — literally.");
        Text("berserker", "Ironclad Berserker", "Bruiser · Melee",
            "A dwarf of the fallen mountain halls. Pain only makes him swing harder.");
        Text("plague", "Plague Doctor", "Alchemist · Poison",
            "Behind the beaked mask: the last physician of the Plague Sewers, and the sickness he learned to wield.");

        // Only the wording is set here; the passive itself is tied to the class by PassiveKey.
        // This "Bulwark" is not the skill "knight_bulwark" or the boon "b_bulwark", which have
        // entries of their own.
        Passive("knight",    "Bulwark",        "Your shield regenerates 50% faster and the first hit you take in each room is halved.");
        Passive("ranger",    "Hunter's Focus", "+3% critical chance for every second without taking damage (max +15%).");
        Passive("witch",     "Ember Soul",     "Fire spells leave burning embers on the ground. Energy regenerates 30% faster.");
        Passive("stalker",   "Venom Blood",    "Critical hits poison. +10% dodge chance.");
        Passive("berserker", "Bloodrage",      "+1% damage for every 1% of health you are missing (max +50%).");
        Passive("plague",    "Miasma",         "Poisoned enemies explode into a toxic cloud when they die.");

        // Names go in the order of the class's BranchIds: "Bastion" is first because
        // "knight_bastion" is.
        Branches("knight",    "Bastion",  "Valor",   "Zeal");
        Branches("ranger",    "Marksman", "Trapper", "Shadow");
        Branches("witch",     "Pyre",     "Rime",    "Storm");
        Branches("stalker",   "Venom",    "Blades",  "Shade");
        Branches("berserker", "Fury",     "Iron",    "Blood");
        Branches("plague",    "Toxin",    "Swarm",   "Remedy");
    }

    /// <summary>
    /// Classes.Text takes the name and description and returns the definition, whose RoleKey is the
    /// key for the role line.
    /// </summary>
    private static void Text(string id, string name, string role, string desc) =>
        Loc.AddDefault(ContentDB.Classes.Text(id, name, desc).RoleKey, role);

    /// <summary>
    /// Both keys come from the definition, so the id must already be registered.
    /// </summary>
    private static void Passive(string id, string name, string desc)
    {
        Loc.AddDefault(ContentDB.Classes[id].PassiveNameKey, name);
        Loc.AddDefault(ContentDB.Classes[id].PassiveDescKey, desc);
    }

    /// <summary>
    /// Builds keys from the branch id, not the class id: the first Knight name is stored under
    /// "branch.knight_bastion.name".
    /// </summary>
    private static void Branches(string id, params string[] names)
    {
        // The loop runs over the names. One name too many reads past the end of BranchIds and
        // throws, while one too few leaves the last branch without a default name and raises no
        // error.
        for (int i = 0; i < names.Length; i++)
            Loc.AddDefault($"branch.{ContentDB.Classes[id].BranchIds[i]}.name", names[i]);
    }
}
