/*
 * Checks how a hero's stats, class and weapon turn a base damage into a finished hit, and how they
 * set the rate of fire. Each test sets the stats of a fake hero, calls DamageCalc and compares the
 * result, without applying the hit to anyone. The base damage is 10 throughout, so the expected
 * amounts show the multiplier at a glance.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class DamageCalcTests : GameTest
{
    private readonly FakeHero m_Hero;

    public DamageCalcTests()
    {
        m_Hero = FakeHero.SpawnHost();
        // Without this, a chance crit could change any of the amounts below.
        m_Hero.Stats.SetBase(StatType.CritChance, 0f);
    }

    /// <summary>
    /// A bonus counts only if the element, flag or target fits: fire damage leaves ice alone, and
    /// elite damage does nothing to a boss. A Damage stat of -2 would make the hit negative, yet 1
    /// is left.
    /// </summary>
    [Theory]
    [InlineData(StatType.Damage,      0.5f,  Element.Physical, DamageFlags.Melee, 15f)]
    [InlineData(StatType.Damage,      -2f,   Element.Physical, DamageFlags.Melee, 1f)]
    [InlineData(StatType.FireDamage,  0.5f,  Element.Fire,     DamageFlags.Melee, 15f)]
    [InlineData(StatType.FireDamage,  0.5f,  Element.Ice,      DamageFlags.Melee, 10f)]
    [InlineData(StatType.SkillDamage, 0.5f,  Element.Physical, DamageFlags.Skill, 15f)]
    [InlineData(StatType.SkillDamage, 0.5f,  Element.Physical, DamageFlags.Melee, 10f)]
    [InlineData(StatType.BossDamage,  0.5f,  Element.Physical, DamageFlags.Melee, 15f)]
    [InlineData(StatType.EliteDamage, 0.5f,  Element.Physical, DamageFlags.Melee, 10f)]
    public void StatsRaiseTheHitsThatTheyAreMeantFor(StatType stat, float value, Element element, DamageFlags flags, float amount)
    {
        var boss = new SceneObject("Boss").Add<Health>();
        // Marked as a boss, so that the boss and elite rows can be told apart.
        boss.Setup(Team.Enemy, 100f, boss: true);
        m_Hero.Stats.SetBase(stat, value);

        Assert.Equal(amount, DamageCalc.FromPlayer(m_Hero, 10f, element, flags, target: boss).Amount, 0.001f);
    }

    /// <summary>
    /// Forbidding a crit wins over forcing one. With -9 the crit multiplier would be 1 - 9 = -8,
    /// but a crit counts at least 1, so the hit stays at 10.
    /// </summary>
    [Theory]
    [InlineData(true,  false, 0.5f, 15f)]
    [InlineData(true,  true,  0.5f, 10f)]
    [InlineData(false, false, 0.5f, 10f)]
    [InlineData(true,  false, -9f,  10f)]
    public void ACritNeverWeakensAHit(bool isForced, bool isForbidden, float extraDamage, float amount)
    {
        m_Hero.Stats.SetBase(StatType.CritDamage, 1f + extraDamage);
        var spec = new PlayerHitSpec { BaseDamage = 10f, ForceCrit = isForced, NoCrit = isForbidden };

        Assert.Equal(amount, DamageCalc.FromPlayer(m_Hero, spec).Amount, 0.001f);
    }

    [Fact]
    public void AWeaponInTheRightHandsHitsHarderAndBringsItsStatus()
    {
        var axe = new WeaponDef { Archetype = WeaponArchetype.Axe, Knockback = 3f, Element = Element.Fire, Status = StatusType.Burn, StatusChance = 0.9f };
        ((Fake)(object)m_Hero.Weapons).Answers(nameof(IWeaponHolder.Current), axe);
        // The axe is now the kind this class prefers, which is worth a tenth more: 10 becomes 11.
        m_Hero.Class = new ClassDef { PreferredArchetypes = [WeaponArchetype.Axe] };
        m_Hero.Stats.SetBase(StatType.StatusChance, 0.3f);

        var blow = DamageCalc.FromPlayer(m_Hero, 10f, Element.Fire, DamageFlags.Melee);
        // The weapon's 0.9 and the hero's 0.3 together would exceed certainty, so the status
        // chance stops at 1.
        Assert.Equal((11f, 3f, StatusType.Burn, 1f), (blow.Amount, blow.Knockback, blow.Status, blow.StatusChance));

        // The skill flag alone takes away the weapon's bonus, knockback and status, even though
        // the hit is still a melee one.
        var skill = DamageCalc.FromPlayer(m_Hero, 10f, Element.Fire, DamageFlags.Melee | DamageFlags.Skill);
        Assert.Equal((10f, 0f, StatusType.None, 0f), (skill.Amount, skill.Knockback, skill.Status, skill.StatusChance));
    }

    /// <summary>
    /// 100 attacks at half as much again would be 150 and are held at 30. A weapon without a rate
    /// gets 2, and a speed of -5 still leaves 0.4, a fifth of the weapon's own 2.
    /// </summary>
    [Theory]
    [InlineData(100f, 0.5f, 30f)]
    [InlineData(0f,   0f,   2f)]
    [InlineData(2f,   -5f,  0.4f)]
    public void FireRatesStayWithinReason(float attacks, float speed, float rate)
    {
        m_Hero.Stats.SetBase(StatType.AttackSpeed, speed);

        Assert.Equal(rate, DamageCalc.FireRate(new WeaponDef { AttacksPerSecond = attacks }, m_Hero), 0.001f);
    }
}
