using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.UI;

/// <summary>What a hero can do at this moment, wherever that hero lives. The action controls draw it, and nothing else.</summary>
internal record struct HeroActions
{
    // A cost that only rounding makes too high is still paid.
    private const float EnergySlack = 0.001f;

    public WeaponDef? Weapon;
    public Rarity WeaponRarity;
    public int WeaponUpgrade;

    /// <summary>The weapon that a swap would bring.</summary>
    public WeaponDef? Other;
    public Rarity OtherRarity;
    public float Charge01;

    public SkillDef? Skill;
    public float SkillCooldown01;
    public int SkillSeconds;
    public bool SkillAffordable;

    public int DashCharges;
    public float DashRecharge01;

    public int FlaskCharges;
    public PotionDef? Potion;

    public readonly bool SkillReady => SkillCooldown01 <= 0f;

    public static HeroActions Of(IPlayer hero)
    {
        var (weapons, caster) = (hero.Weapons, hero.Skill);
        var (weapon, skill) = (weapons.Current, caster.Equipped);
        var other = weapons.SlotCount > 1 ? weapons.Get(1 - weapons.ActiveSlot) : null;
        float cost = (skill?.EnergyCost ?? 0f) * (1f - hero.Stats.Get(StatType.EnergyCostReduction));
        var (flask, potion) = Drinks();
        return new HeroActions
        {
            Weapon = weapon,
            WeaponRarity = weapon?.Rarity ?? default,
            WeaponUpgrade = weapon?.Instance?.Upgrade ?? 0,
            Other = other,
            OtherRarity = other?.Rarity ?? default,
            Charge01 = weapons.Charge01,
            Skill = skill,
            SkillCooldown01 = caster.Cooldown01,
            SkillSeconds = Maths.CeilToInt(caster.CooldownRemaining),
            SkillAffordable = cost <= 0f || hero.Energy + EnergySlack >= cost,
            DashCharges = hero.DashCharges,
            DashRecharge01 = hero.DashCooldown01,
            FlaskCharges = flask,
            Potion = potion,
        };
    }

    /// <summary>The flask's charges and the potion that is carried.</summary>
    public static (int Flask, PotionDef? Potion) Drinks()
    {
        if (HudControls.Remote is { } remote)
            return (remote.Flask, remote.Potion);
        if (CoreRefs.Potions is { } potions)
            return (potions.FlaskCharges, potions.CarriedPotion);
        return CoreRefs.RunState is { } run
            ? (run.FlaskCharges, ContentDB.Potions.TryGet(run.PotionId, out var potion) ? potion : null)
            : default;
    }
}
