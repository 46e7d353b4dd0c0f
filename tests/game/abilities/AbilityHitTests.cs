/*
 * Checks how an ability's hit is built, aimed, scaled and remembered, using a test hero and the
 * foes that AddFoe places around it. A test sets stats, flags or a faked service first, then calls
 * a static helper such as Hit, Targets, Power or StatusTracker and compares the outcome with exact
 * numbers. Targets and Power learn of enemies and of the run through services, so their fakes are
 * registered before the call. StatusTracker holds state between calls and remembers nothing once
 * it has been released.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class AbilityHitTests : EffectTest
{
    /// <summary>
    /// A random crit would change the damage, so the chance is zero and the exact sums below hold.
    /// </summary>
    public AbilityHitTests() => Hero.Stats.SetBase(StatType.CritChance, 0f);

    /// <summary>
    /// The general and the elemental bonus are added before they multiply: 10 × (1 + 0.5 + 0.5) =
    /// 20, and the outgoing modifier then adds 1 for 21. Status chance is a plain sum, 0.5 + 0.2,
    /// while knockback grows by its share, 2 × 1.5 = 3.
    /// </summary>
    [Fact]
    public void AHitCarriesTheHerosStatsAndCountsAsItsOwn()
    {
        Hero.Stats.SetBase(StatType.Damage, 0.5f);
        Hero.Stats.SetBase(StatType.FireDamage, 0.5f);
        Hero.Stats.SetBase(StatType.StatusChance, 0.2f);
        Hero.Stats.SetBase(StatType.Knockback, 0.5f);
        DamageInfo landed = default;
        Hero.HitLanded += (hit, _, _) => landed = hit;
        Hero.OutgoingDamageModifiers += (hit, _) => hit with { Amount = hit.Amount + 1f };

        Hit.Single(Hero, AddFoe(Vector2.One), 10f, Element.Fire, AbilityFlags.Proc, knockback: 2f, status: new(StatusType.Burn, 0.5f));

        Assert.Equal(21f, landed.Amount, 0.001f);
        Assert.Equal(0.7f, landed.StatusChance, 0.001f);
        Assert.Equal(3f, landed.Knockback);
        Assert.Equal(Vector2.Up, landed.Direction);
        Assert.True(landed.IsProc() && !landed.IsDirect());
    }

    [Fact]
    public void AnAreaHitSparesHeroesButNotCrates()
    {
        var near = AddFoe(new(1f, 0f));
        var far = AddFoe(new(3f, 0f));
        var crate = AddFoe(new(0f, -1f), layer: Layers.Destructible);
        crate.Team = Team.Neutral;
        // Stands nearest to the centre, yet its layer keeps it at 100, while the neutral crate
        // loses 10 like a foe.
        var friend = AddFoe(new(0.5f, 0f), layer: Layers.Player);

        Assert.Equal(2, Hit.Area(Hero, Vector2.Zero, 2f, 10f, Element.Ice, DamageFlags.None));
        Assert.Equal([90f, 100f, 90f, 100f], new[] { near, far, crate, friend }.Select(target => target.Current));
    }

    [Theory]
    [InlineData(DamageFlags.Melee, true, true)]
    [InlineData(DamageFlags.Melee | DamageFlags.Skill, true, false)]
    [InlineData(DamageFlags.Projectile | AbilityFlags.Proc, false, false)]
    [InlineData(DamageFlags.DamageOverTime, false, false)]
    [InlineData(DamageFlags.Explosion, true, false)]
    public void SideHitsAreToldFromTheHerosOwn(DamageFlags flags, bool isDirect, bool isWeaponHit)
    {
        Assert.Equal(isDirect, Blow(1f, flags).IsDirect());
        Assert.Equal(isWeaponHit, Blow(1f, flags).IsWeaponHit());
    }

    [Fact]
    public void AnAimedSkillPicksTheCursorsThenTheLockedThenTheOneAhead()
    {
        var ahead = AddFoe(new(4f, 0.3f));
        var nearBehind = AddFoe(new(-2f, 0.3f));
        var enemies = Fake.Register<IEnemyService>();
        enemies.Answers("Alive", new[] { ahead, nearBehind }.Select(AsEnemy).ToList());

        Assert.Equal(ahead, Targets.PickAimed(Hero, Vector2.Right, 9f));
        // With a reach of 3 the foe ahead, 4 away, drops out, so the pick falls back to the one
        // behind.
        Assert.Equal(nearBehind, Targets.PickAimed(Hero, Vector2.Right, 3f));

        Hero.AimTarget = nearBehind.Transform;
        Assert.Equal(nearBehind, Targets.PickAimed(Hero, Vector2.Right, 9f));
        // The cursor is about 1.2 from the foe ahead and outranks the lock, which is still set on
        // the other.
        Hero.Cursor = new(3f, 1f);
        Assert.Equal(ahead, Targets.PickAimed(Hero, Vector2.Right, 9f));
        Assert.Equal(nearBehind, Targets.Nearest(Vector2.Zero, 9f));
        Assert.Equal(ahead, Targets.Nearest(Vector2.Zero, 9f, except: nearBehind));
        Assert.Null(Targets.Nearest(Vector2.Zero, 1.5f));
    }

    [Fact]
    public void PowerFollowsTheDepthOfTheRunAndTheWeapon()
    {
        var run = Fake.Register<IRunService>();
        run.Answers("InRun", true).Answers("HostRun", new RunState { GlobalFloor = 10 });
        Assert.Equal(21f, Power.Weapon(Hero));

        ((Fake)(object)Hero.Weapons).Answers("Current", new WeaponDef { Damage = 12f, ProjectileCount = 4 });
        Assert.Equal(24f, Power.Weapon(Hero));
        // The first stack counts in full and each further one adds 0.75, so four give 1 + 3 × 0.75
        // = 3.25; zero stacks count as one.
        Assert.Equal([1f, 1f, 1.75f, 3.25f], new[] { 0, 1, 2, 4 }.Select(Power.StackScale));
    }

    [Fact]
    public void AStatusIsRememberedAfterACombosUseAndInTheFrameOfDeath()
    {
        StatusTracker.Acquire();
        var foe = AddFoe(Vector2.One);
        var status = (StatusController)new CombatComponents().AttachStatus(foe.SceneObject)!;
        Hit.Single(Hero, foe, 1f, Element.Fire, DamageFlags.None, status: new(StatusType.Burn, 1f, 0f, 2f));
        Assert.True(StatusTracker.Has(foe, StatusType.Burn));
        Assert.False(StatusTracker.Has(foe, StatusType.Poison));

        status.ClearStatus(StatusType.Burn);
        Play(1f);
        bool? atDeath = null;
        // The question is put while the death is being announced, because the memory is gone two
        // frames later.
        EventBus.Subscribe<EntityDiedEvent>(death => atDeath = StatusTracker.Has(death.Target, StatusType.Burn));
        foe.Kill();
        Assert.True(atDeath);
        Step(2);
        Assert.False(StatusTracker.Has(foe, StatusType.Burn));

        StatusTracker.Release();
        var other = AddFoe(Vector2.One);
        StatusTracker.Note(other, StatusType.Burn, 5f);
        Assert.False(StatusTracker.Has(other, StatusType.Burn));
    }

    [Fact]
    public void ACleanseLeavesWhatDoesGood()
    {
        var status = new CombatComponents().AttachStatus(Hero.SceneObject)!;
        foreach (var type in new[] { StatusType.Poison, StatusType.Haste, StatusType.Stun })
            status.ApplyStatus(type, 0f, 0f);

        Assert.Equal(2, StatusUtil.Cleanse(Hero.SceneObject));
        Assert.True(status.HasStatus(StatusType.Haste));
    }

    private static IEnemy AsEnemy(Health health)
    {
        // The object behind the interface is itself a Fake, which is why the cast can teach it an
        // answer.
        var enemy = Fake.Of<IEnemy>();
        ((Fake)(object)enemy).Answers("Health", health);
        return enemy;
    }
}
