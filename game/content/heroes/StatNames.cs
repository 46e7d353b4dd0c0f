/*
 * Gives the stats their default display names in the localization table. Register passes each stat
 * with its English name to Name, which derives the text key from the enum member. The lines are
 * independent of each other, so their order has no effect.
 */
#nullable enable

using Veyldrift.Localization;
using Veyldrift.Stats;
using static Veyldrift.Stats.StatType;

namespace Veyldrift.Data;

internal static class StatNames
{
    public static void Register()
    {
        Name(MaxHealth,             "Max Health");
        Name(MaxShield,             "Max Shield");
        Name(ShieldRegenPerSec,     "Shield Regeneration");
        // The label may differ from the member's name: this one is stored under
        // "stat.shieldregendelay" whatever the text says. Rewording a label leaves its key alone,
        // while renaming the member moves the key.
        Name(ShieldRegenDelay,      "Shield Delay");
        Name(DamageReduction,       "Damage Reduction");
        Name(DodgeChance,           "Dodge Chance");
        Name(HealthRegenPerSec,     "Health Regeneration");
        Name(HealingReceived,       "Healing Received");
        Name(Lifesteal,             "Lifesteal");
        Name(Thorns,                "Thorns");
        Name(Damage,                "Damage");
        Name(AttackSpeed,           "Attack Speed");
        Name(CritChance,            "Critical Chance");
        Name(CritDamage,            "Critical Damage");
        Name(SkillDamage,           "Skill Damage");
        Name(CooldownReduction,     "Cooldown Reduction");
        Name(ProjectileSpeed,       "Projectile Speed");
        Name(ExtraProjectiles,      "Extra Projectiles");
        Name(Pierce,                "Pierce");
        Name(Knockback,             "Knockback");
        Name(AreaSize,              "Area Size");
        Name(StatusChance,          "Status Chance");
        Name(StatusPower,           "Status Power");
        Name(FireDamage,            "Fire Damage");
        Name(IceDamage,             "Ice Damage");
        Name(LightningDamage,       "Lightning Damage");
        Name(PoisonDamage,          "Poison Damage");
        Name(HolyDamage,            "Holy Damage");
        Name(ShadowDamage,          "Shadow Damage");
        Name(ArcaneDamage,          "Arcane Damage");
        // The key stays "stat.bossdamage", in the word order of the member and not of the label.
        Name(BossDamage,            "Damage to Bosses");
        Name(EliteDamage,           "Damage to Elites");
        Name(MaxEnergy,             "Max Energy");
        Name(EnergyRegenPerSec,     "Energy Regeneration");
        Name(EnergyCostReduction,   "Energy Cost Reduction");
        Name(MoveSpeed,             "Movement Speed");
        Name(DashCooldownReduction, "Dash Cooldown Reduction");
        Name(PickupRadius,          "Pickup Radius");
        Name(GoldFind,              "Gold Find");
        Name(MagicFind,             "Magic Find");
        Name(XpGain,                "XP Gain");
        Name(PotionPower,           "Potion Power");
        Name(FlaskCharges,          "Flask Charges");
        Name(LightRadius,           "Light Radius");
        Name(Luck,                  "Luck");
        Name(FlaskStrength,         "Flask Strength");
    }

    private static void Name(StatType stat, string name) => Loc.AddDefault($"stat.{stat.ToString().ToLowerInvariant()}", name);
}
