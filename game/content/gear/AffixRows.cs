/*
 * Fills ContentDB.Affixes with the random bonuses for gear and weapons, in two passes over the
 * same ids. Register first calls Affix for each row, which stores the stat, its range and the
 * slots it may roll on. It then calls Name for each id, which sets the display text and works out
 * from the wording whether the name goes before or after the weapon's. The order matters, because
 * Name works on a definition that Affix has already added.
 */
#nullable enable

using Veyldrift.Stats;
using static Veyldrift.Data.GearSlot;
using static Veyldrift.Stats.ModOp;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

internal static class AffixRows
{
    /// <summary>
    /// A new affix needs a row in both lists with the same id, since the id string is the only link
    /// between them. Min, max, level and weight are all float, so swapped values still compile. The
    /// level column grows the roll: life starts at 5 to 10, and at item level 11 ten steps of 0.6
    /// add 6, giving 11 to 16.
    /// </summary>
    public static void Register()
    {
        //    id           stat                   op              min     max    level  weight slots
        Affix("life",      MaxHealth,             Flat,        5.000f, 10.00f, 0.6000f,  1.4f);
        // The slots are the trailing params values. A row that lists none, such as life or damage,
        // passes an empty array and not null, which AffixDef.Slots reads as every slot.
        Affix("shield",    MaxShield,             Flat,        4.000f,  8.00f, 0.5000f,  1.2f, Helm, Armor, Gloves, Boots, Amulet);
        Affix("damage",    Damage,                PercentAdd,  0.030f,  0.06f, 0.0020f,  1.3f);
        Affix("atkspd",    AttackSpeed,           PercentAdd,  0.030f,  0.05f, 0.0015f,  1.0f, Weapon, Gloves, Ring);
        // Flat does not mean whole numbers: this row adds 0.02 to 0.04 straight to the stat, so
        // its scale must fit the stat and not the op.
        Affix("crit",      CritChance,            Flat,        0.020f,  0.04f, 0.0010f,  1.0f, Weapon, Gloves, Ring, Amulet, Helm);
        Affix("critdmg",   CritDamage,            Flat,        0.080f,  0.15f, 0.0040f,  0.8f, Weapon, Gloves, Amulet);
        // A single slot does not by itself set WeaponOnly; this row lists just Boots, so the flag
        // stays false.
        Affix("move",      MoveSpeed,             Flat,        0.100f,  0.20f, 0.0030f,  1.0f, Boots);
        Affix("dr",        DamageReduction,       Flat,        0.020f,  0.03f, 0.0008f,  0.9f, Armor, Helm);
        Affix("leech",     Lifesteal,             Flat,        0.005f,  0.01f, 0.0002f,  0.5f, Weapon, Ring);
        Affix("cdr",       CooldownReduction,     Flat,        0.020f,  0.04f, 0.0010f,  0.8f, Helm, Amulet);
        Affix("skill",     SkillDamage,           PercentAdd,  0.040f,  0.07f, 0.0020f,  0.9f, Amulet, Helm, Weapon);
        Affix("fire",      FireDamage,            PercentAdd,  0.050f,  0.10f, 0.0030f,  0.6f, Weapon, Amulet, Ring);
        Affix("ice",       IceDamage,             PercentAdd,  0.050f,  0.10f, 0.0030f,  0.6f, Weapon, Amulet, Ring);
        Affix("lightning", LightningDamage,       PercentAdd,  0.050f,  0.10f, 0.0030f,  0.6f, Weapon, Amulet, Ring);
        Affix("poison",    PoisonDamage,          PercentAdd,  0.050f,  0.10f, 0.0030f,  0.6f, Weapon, Amulet, Ring);
        Affix("holy",      HolyDamage,            PercentAdd,  0.050f,  0.10f, 0.0030f,  0.5f, Weapon, Amulet, Ring);
        Affix("shadow",    ShadowDamage,          PercentAdd,  0.050f,  0.10f, 0.0030f,  0.5f, Weapon, Amulet, Ring);
        Affix("energy",    MaxEnergy,             Flat,       10.000f, 20.00f, 0.6000f,  0.9f, Helm, Armor, Amulet);
        Affix("eregen",    EnergyRegenPerSec,     Flat,        0.500f,  1.00f, 0.0300f,  0.7f, Amulet, Ring);
        Affix("gold",      GoldFind,              PercentAdd,  0.050f,  0.12f, 0.0020f,  0.8f, Ring, Amulet, Boots);
        Affix("mf",        MagicFind,             PercentAdd,  0.050f,  0.12f, 0.0020f,  0.6f, Ring, Amulet, Helm);
        Affix("xp",        XpGain,                PercentAdd,  0.030f,  0.06f, 0.0010f,  0.5f, Amulet, Helm);
        Affix("pickup",    PickupRadius,          Flat,        0.300f,  0.60f, 0.0100f,  0.5f, Boots, Ring);
        Affix("dodge",     DodgeChance,           Flat,        0.020f,  0.03f, 0.0006f,  0.6f, Boots, Gloves);
        Affix("thorns",    Thorns,                Flat,        3.000f,  6.00f, 0.4000f,  0.6f, Armor, Gloves);
        Affix("status",    StatusChance,          Flat,        0.020f,  0.04f, 0.0010f,  0.7f, Weapon, Gloves);
        Affix("regen",     HealthRegenPerSec,     Flat,        0.200f,  0.40f, 0.0150f,  0.6f, Armor, Ring);
        Affix("boss",      BossDamage,            PercentAdd,  0.050f,  0.10f, 0.0020f,  0.5f, Weapon, Amulet);
        Affix("dashcd",    DashCooldownReduction, Flat,        0.040f,  0.08f, 0.0010f,  0.6f, Boots);
        // The list pattern in Affix matches exactly one slot that equals Weapon, so this row and
        // the other w_ rows get WeaponOnly = true. A row such as crit, which has Weapon among
        // several slots, does not match, and neither does an empty list. Adding a second slot here
        // would therefore also clear the flag.
        Affix("w_flight",  ProjectileSpeed,       PercentAdd,  0.100f,  0.20f, 0.0030f,  0.8f, Weapon);
        Affix("w_reach",   AreaSize,              PercentAdd,  0.080f,  0.15f, 0.0020f,  0.9f, Weapon);
        Affix("w_force",   Knockback,             PercentAdd,  0.200f,  0.40f, 0.0050f,  0.6f, Weapon);
        Affix("w_thrift",  EnergyCostReduction,   Flat,        0.100f,  0.20f, 0.0020f,  0.7f, Weapon);
        Affix("w_ruin",    StatusPower,           PercentAdd,  0.150f,  0.30f, 0.0040f,  0.6f, Weapon);

        // The leading "of " is more than text: it makes IsPrefix false, so rewording a name can
        // move it to the other side of the weapon's name.
        Name("life",      "of Vigor");
        Name("shield",    "of Warding");
        Name("damage",    "Cruel");
        Name("atkspd",    "Swift");
        Name("crit",      "Keen");
        Name("critdmg",   "Vicious");
        Name("move",      "of Haste");
        Name("dr",        "Stalwart");
        Name("leech",     "Vampiric");
        // Only the start of the name is tested, so the second "of" has no effect and this is a
        // suffix like "of Haste".
        Name("cdr",       "of Haste of Mind");
        Name("skill",     "Arcane");
        Name("fire",      "Blazing");
        Name("ice",       "Frozen");
        Name("lightning", "Charged");
        Name("poison",    "Venomous");
        Name("holy",      "Hallowed");
        Name("shadow",    "Umbral");
        Name("energy",    "of the Mind");
        Name("eregen",    "of Clarity");
        Name("gold",      "of Greed");
        Name("mf",        "of Fortune");
        Name("xp",        "of Wisdom");
        Name("pickup",    "of Attraction");
        Name("dodge",     "Evasive");
        Name("thorns",    "Barbed");
        Name("status",    "Afflicting");
        Name("regen",     "of Mending");
        Name("boss",      "Slayer's");
        Name("dashcd",    "of the Wind");
        Name("w_flight",  "of Flight");
        Name("w_reach",   "of Reach");
        Name("w_force",   "of Force");
        Name("w_thrift",  "of Thrift");
        Name("w_ruin",    "of Ruin");
    }

    /// <summary>Without slots it rolls on everything.</summary>
    private static void Affix(
        string id, StatType stat, ModOp op, float min, float max, float perLevel, float weight, params GearSlot[] slots) =>
        ContentDB.Affixes.Add(new()
        {
            Id = id,
            Stat = stat,
            Op = op,
            Min = min,
            Max = max,
            PerItemLevel = perLevel,
            Weight = weight,
            Slots = slots,
            WeaponOnly = slots is [Weapon],
        });

    /// <summary>
    /// Text returns the definition, so the flag can be set in the same statement; IsPrefix has an
    /// internal setter for this, while the other AffixDef values are init-only. The ordinal test is
    /// case-sensitive and includes the space: "of Vigor" gives false and "Cruel" gives true, but
    /// "Of Vigor" would also give true. An affix with no Name row keeps the default, true.
    /// </summary>
    private static void Name(string id, string name) =>
        ContentDB.Affixes.Text(id, name).IsPrefix = !name.StartsWith("of ", StringComparison.Ordinal);
}
