/*
 * Builds two four-piece sets for each of the six classes, one from level 4 and one from level 18.
 * Register holds the data, and each Set call turns its four pieces into items in ContentDB.Items,
 * collects their ids and adds the set that refers to them to ContentDB.Sets. The link runs both
 * ways: a piece names its set in SetId, and the set lists its pieces in PieceIds. Bonus texts go
 * to Loc as defaults, and the bonuses keep only their keys.
 */
#nullable enable

using Veyldrift.Localization;
using Veyldrift.Stats;
using static Veyldrift.Stats.StatMod;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

/// <summary>An early and a late set for every class; their pieces join the items table.</summary>
internal static class SetRows
{
    /// <summary>
    /// Lies between the 0.1f of a unique and the 1f of a base item. The four pieces of a set weigh
    /// 1.4 together.
    /// </summary>
    private const float PieceDropWeight = 0.35f;

    /// <summary>
    /// The slot of a piece is its position in the array given to Set, so this order must match
    /// every list of pieces below and the order that PieceIds promises. Rings and amulets are left
    /// out, which lets them be worn beside a full set.
    /// </summary>
    private static readonly GearSlot[] s_Slots = [GearSlot.Helm, GearSlot.Armor, GearSlot.Gloves, GearSlot.Boots];

    /// <summary>
    /// Each call adds the sets and their pieces again, so it is meant to run once. For each two and
    /// full bonus the stat and its text are written side by side by hand: Flat(MaxShield, 25) and
    /// "+25 Shield" have to be changed together. Bonuses add up, so four worn pieces give all
    /// three.
    /// </summary>
    public static void Register()
    {
        // Helm and gauntlets give 12 and 8 shield, and as two worn pieces they also bring the 25,
        // making 45.
        Set("vigil", "Vigil of the Last Hearth", "knight", level: 4, tint: 0xFFD27A,
            two:   (Flat(MaxShield, 25), "+25 Shield"),
            three: "Your shield regenerates instantly when you clear a room and blocks the next projectile every 5s.",
            full:  (Flat(DamageReduction, 0.05f), "+5% damage reduction and a golden aura"),
            [
                new("Vigil Helm",             "icon.teskel.helmet_02c", Flat(MaxShield, 12)),
                new("Vigil Hauberk",          "icon.teskel.armor_01c",  Flat(MaxHealth, 20)),
                new("Vigil Gauntlets",        "icon.teskel.gloves_01c", Flat(MaxShield, 8)),
                new("Vigil Sabatons",         "icon.teskel.boots_01c",  Flat(MoveSpeed, 0.15f)),
            ]);

        // The late set of a class differs from the early one in its level and numbers, not in
        // rarity or weight: all pieces are Epic with the same drop weight.
        Set("oathbreaker", "Oathbreaker's Plate", "knight", level: 18, tint: 0x8E3B3B,
            two:   (Pct(Damage, 0.15f), "+15% damage"),
            three: "Your hits cost 1% of your health but deal +40% damage and leech it back on kills.",
            full:  (Flat(Lifesteal, 0.03f), "+3% lifesteal and a crimson aura"),
            [
                new("Faceless Helm",          "icon.teskel.helmet_02e", Flat(CritChance, 0.04f)),
                new("Oathbreaker's Plate",    "icon.teskel.armor_01e",  Flat(MaxHealth, 30)),
                new("Gauntlets of Penance",   "icon.teskel.gloves_01e", Pct(AttackSpeed, 0.06f)),
                new("Treads of the Forsworn", "icon.teskel.boots_01e",  Flat(MoveSpeed, 0.2f)),
            ]);

        // The hood with any second piece gives 3% and 6%, so 9% critical chance.
        Set("thornweave", "Thornweave Garb", "ranger", level: 4, tint: 0x8FD07A,
            two:   (Flat(CritChance, 0.06f), "+6% critical chance"),
            three: "Critical arrows sprout thorns that root and bleed the target.",
            full:  (Flat(DodgeChance, 0.05f), "+5% dodge and a verdant aura"),
            [
                new("Thornweave Hood",        "icon.teskel.helmet_01b", Flat(CritChance, 0.03f)),
                new("Thornweave Jerkin",      "icon.teskel.armor_01b",  Flat(MaxHealth, 15)),
                new("Thornweave Gloves",      "icon.teskel.gloves_01b", Pct(AttackSpeed, 0.05f)),
                new("Thornweave Boots",       "icon.teskel.boots_01b",  Flat(MoveSpeed, 0.2f)),
            ]);

        // The cowl's 0.2 and the two-piece 0.3 make +50% critical damage.
        Set("raven_stalker", "Raven Stalker's Mantle", "ranger", level: 18, tint: 0x5D5A8A,
            two:   (Flat(CritDamage, 0.3f), "+30% critical damage"),
            three: "Every 4th arrow becomes a shadow raven that seeks and pierces.",
            full:  (Pct(BossDamage, 0.1f), "+10% damage to bosses and a dusk aura"),
            [
                new("Raven Cowl",             "icon.teskel.helmet_01e", Flat(CritDamage, 0.2f)),
                new("Raven Mantle",           "icon.teskel.armor_01e",  Flat(MaxHealth, 22)),
                new("Raven Talons",           "icon.teskel.gloves_01e", Flat(CritChance, 0.04f)),
                new("Raven Striders",         "icon.teskel.boots_01e",  Flat(MoveSpeed, 0.25f)),
            ]);

        // The energy bonus is a plain amount per second, so it is written as 2 and not as a
        // fraction.
        Set("pyre_sister", "Pyre-Sister Regalia", "witch", level: 4, tint: 0xFF8A3D,
            two:   (Pct(FireDamage, 0.2f), "+20% fire damage"),
            three: "Burning enemies take +25% damage and your Fireball leaves a wall of flame.",
            full:  (Flat(EnergyRegenPerSec, 2), "+2 energy/s and an ember aura"),
            [
                new("Pyre Circlet",           "icon.teskel.hat_01f",    Flat(MaxEnergy, 20)),
                new("Pyre Robes",             "icon.496.a_clothing01",  Flat(MaxHealth, 12)),
                new("Pyre Wraps",             "icon.teskel.gloves_01a", Pct(SkillDamage, 0.06f)),
                new("Pyre Slippers",          "icon.teskel.boots_01a",  Flat(MoveSpeed, 0.15f)),
            ]);

        // The vestments' 20 shield and the full bonus of 30 come to 50, but only with all four
        // pieces on.
        Set("rime_seer", "Rime Seer Vestments", "witch", level: 18, tint: 0x8FD8FF,
            two:   (Pct(IceDamage, 0.25f), "+25% ice damage"),
            three: "Frost Nova triggers automatically when you are hit (8s cooldown).",
            full:  (Flat(MaxShield, 30), "+30 shield and a frost aura"),
            [
                new("Rime Crown",             "icon.teskel.helmet_01d", Flat(CooldownReduction, 0.04f)),
                new("Rime Vestments",         "icon.496.a_clothing02",  Flat(MaxShield, 20)),
                new("Rime Mitts",             "icon.teskel.gloves_01d", Pct(SkillDamage, 0.08f)),
                new("Rime Boots",             "icon.teskel.boots_01d",  Flat(MoveSpeed, 0.2f)),
            ]);

        // A full set gives 3% and 6% dodge, so 9%, and 3% and 5% critical chance, so 8%.
        Set("gloomscale", "Gloomscale Leathers", "stalker", level: 4, tint: 0x4FA37A,
            two:   (Flat(DodgeChance, 0.06f), "+6% dodge chance"),
            three: "Dodging an attack leaves a poison cloud and refreshes your dash.",
            full:  (Flat(CritChance, 0.05f), "+5% critical chance and a venom aura"),
            [
                new("Gloomscale Hood",        "icon.teskel.hat_01a",    Flat(CritChance, 0.03f)),
                new("Gloomscale Vest",        "icon.teskel.armor_01b",  Flat(DodgeChance, 0.03f)),
                new("Gloomscale Grips",       "icon.teskel.gloves_01b", Pct(AttackSpeed, 0.06f)),
                new("Gloomscale Treads",      "icon.teskel.boots_01b",  Flat(MoveSpeed, 0.2f)),
            ]);

        // The mask's 0.25 and the two-piece 0.35 add up to +60% critical damage.
        Set("venomkiss", "Venomkiss Shroud", "stalker", level: 18, tint: 0x9B4FD0,
            two:   (Flat(CritDamage, 0.35f), "+35% critical damage"),
            three: "Critical hits on poisoned enemies detonate all their poison at once.",
            full:  (Pct(EliteDamage, 0.15f), "+15% damage to elites and a violet aura"),
            [
                new("Venomkiss Mask",         "icon.teskel.helmet_01e", Flat(CritDamage, 0.25f)),
                new("Venomkiss Shroud",       "icon.teskel.armor_01e",  Flat(MaxHealth, 20)),
                new("Venomkiss Claws",        "icon.teskel.gloves_01e", Flat(CritChance, 0.05f)),
                new("Venomkiss Steps",        "icon.teskel.boots_01e",  Flat(MoveSpeed, 0.25f)),
            ]);

        // Worn whole it gives 15, 25 and 40 health, 80 in all, and 1% and 2% lifesteal, so 3%. By
        // the text of the third bonus, losing half of one's health grants +25% attack speed.
        Set("bloodforged", "Bloodforged Iron", "berserker", level: 4, tint: 0xC9573F,
            two:   (Flat(Lifesteal, 0.02f), "+2% lifesteal"),
            three: "Every 10% health you lose grants +5% attack speed until the room is cleared.",
            full:  (Flat(MaxHealth, 40), "+40 health and a blood aura"),
            [
                new("Bloodforged Helm",       "icon.teskel.helmet_02a", Flat(MaxHealth, 15)),
                new("Bloodforged Mail",       "icon.teskel.armor_01a",  Flat(MaxHealth, 25)),
                new("Bloodforged Fists",      "icon.teskel.gloves_01a", Flat(Lifesteal, 0.01f)),
                new("Bloodforged Boots",      "icon.teskel.boots_01a",  Flat(MoveSpeed, 0.1f)),
            ]);

        // Damage reduction is spread over helm, boots and the full bonus: 3%, 2% and 6% make 11%.
        Set("mountain_king", "Mountain King's Fury", "berserker", level: 18, tint: 0xD6A648,
            two:   (Pct(AreaSize, 0.2f), "+20% area size"),
            three: "Slams and Ground Slam leave fissures that erupt a second later.",
            full:  (Flat(DamageReduction, 0.06f), "+6% damage reduction and a golden aura"),
            [
                new("Crown of the Deep",      "icon.teskel.helmet_02d", Flat(DamageReduction, 0.03f)),
                new("Runeplate",              "icon.teskel.armor_01d",  Flat(MaxHealth, 35)),
                new("Stonefists",             "icon.teskel.gloves_01d", Pct(AreaSize, 0.1f)),
                new("Deepdelver Boots",       "icon.teskel.boots_01d",  Flat(DamageReduction, 0.02f)),
            ]);

        // Its two-piece bonus strengthens poison damage, while the gloves raise StatusPower, a
        // separate stat.
        Set("beaked_mourner", "Beaked Mourner", "plague", level: 4, tint: 0xA9C97A,
            two:   (Pct(PoisonDamage, 0.2f), "+20% poison damage"),
            three: "Your poison pools heal you for 1% of your health per second while you stand in them.",
            full:  (Pct(PotionPower, 0.25f), "+25% potion power and a sickly aura"),
            [
                new("Beaked Mask",            "icon.teskel.hat_01a",    Flat(MaxShield, 10)),
                new("Mourner's Coat",         "icon.496.a_clothing01",  Flat(MaxHealth, 15)),
                new("Waxed Gloves",           "icon.teskel.gloves_01b", Pct(StatusPower, 0.1f)),
                new("Mourner's Boots",        "icon.teskel.boots_01b",  Flat(MoveSpeed, 0.15f)),
            ]);

        // Cooldown reduction comes to 13% with all four pieces: 5% from the hood and 8% from the
        // full bonus.
        Set("miasma_weaver", "Miasma Weaver", "plague", level: 18, tint: 0x6F8F3F,
            two:   (Pct(AreaSize, 0.2f), "+20% area size"),
            three: "Enemies dying in your poison spawn a plague rat that fights for you.",
            full:  (Flat(CooldownReduction, 0.08f), "+8% cooldown reduction and a miasma aura"),
            [
                new("Weaver's Hood",          "icon.teskel.hat_01f",    Flat(CooldownReduction, 0.05f)),
                new("Miasma Robes",           "icon.496.a_clothing02",  Flat(MaxHealth, 22)),
                new("Weaver's Gloves",        "icon.teskel.gloves_01e", Pct(AreaSize, 0.12f)),
                new("Weaver's Boots",         "icon.teskel.boots_01e",  Flat(MoveSpeed, 0.2f)),
            ]);
    }

    /// <param name="three">The player reads the text of the effect instead. This one stands in where that is missing.</param>
    private static void Set(
        string id, string name, string classId, int level, uint tint,
        (StatMod Mod, string Text) two, string three, (StatMod Mod, string Text) full, Piece[] pieces)
    {
        // The numbers in these keys are not the piece counts; translations and effects know them as they are.
        ContentDB.Sets.Add(new()
        {
            Id = id,
            ClassId = classId,
            Tint = Color.FromRgb(tint),
            PieceIds = [.. pieces.Select(AddPiece)],
            Bonuses =
            [
                new() { Pieces = 2, DescKey = Describe("bonus2", two.Text), Mods = [two.Mod] },
                new() { Pieces = 3, DescKey = Describe("bonus4", three), EffectKey = $"set.{id}.4" },
                new() { Pieces = 4, DescKey = Describe("bonus5", full.Text), Mods = [full.Mod] },
            ],
        });
        // Only the name is given, as the descriptions belong to the single bonuses.
        ContentDB.Sets.Text(id, name);

        // Local, so that it can build keys from the id of the set at hand. It runs while the
        // bonuses are being created, so the default texts are registered before the set is added.
        string Describe(string ending, string text)
        {
            // For vigil and the ending "bonus2" this gives "set.vigil.bonus2". Both parts are
            // fixed names for translations, so changing a set's id cuts it off from its translated
            // texts.
            string key = $"set.{id}.{ending}";
            Loc.AddDefault(key, text);
            return key;
        }

        // Called once per piece as PieceIds is filled, so the items exist before their set is
        // added. PieceIds has to be a finished list: a lazy query would run this again, and add
        // the items again, each time it was read. A fifth piece would fail on s_Slots, while with
        // fewer than four the full bonus could never be reached.
        string AddPiece(Piece piece, int index)
        {
            // The id joins set and slot: index 0 of vigil gives "vigil_helm", index 3
            // "vigil_boots". The slot part comes from the enum member's name, so renaming a
            // GearSlot member would change the ids of pieces. Lowering is invariant to keep ids
            // the same under every system language.
            var item = ContentDB.Items.Add(new()
            {
                Id = $"{id}_{s_Slots[index].ToString().ToLowerInvariant()}",
                Slot = s_Slots[index],
                ClassId = classId,
                SetId = id,
                Rarity = Rarity.Epic,
                FixedRarity = true,
                MinItemLevel = level,
                DropWeight = PieceDropWeight,
                IconKey = piece.Icon,
                Implicit = [piece.Mod],
            });
            // Text returns the item, so naming it and handing its id to PieceIds is one step.
            return ContentDB.Items.Text(item.Id, piece.Name).Id;
        }
    }

    /// <summary>
    /// What differs from piece to piece; slot, class, level and rarity come from the position and
    /// from the set. A piece has exactly one implicit stat.
    /// </summary>
    private readonly record struct Piece(string Name, string Icon, StatMod Mod);
}
