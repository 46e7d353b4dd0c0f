/*
 * Checks status effects on a body: damage over time, stacking, immunity, combos and the marks
 * drawn on it. The constructor makes a foe of 1000 health with a StatusController; the tests apply
 * statuses, let game time pass with Play or Step, and then read the loss from Lost or question the
 * controller. A power or duration of 0 makes the status fall back on its defaults. xUnit creates a
 * new instance for each test case, so the foe starts unhurt and without statuses.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class StatusTests : ShotTest
{
    private readonly Health m_Foe;
    private readonly StatusController m_Status;

    public StatusTests()
    {
        GameServices.Register<ICombatComponents>(new CombatComponents());
        // The foe has far more health than the statuses here take away, so it survives and Lost
        // shows the full damage.
        m_Foe = AddFoe(Vector2.Zero, health: 1000f);
        m_Status = Afflict(m_Foe);
    }

    private float Lost => m_Foe.Max - m_Foe.Current;

    /// <summary>
    /// Seven doses of poison cost 40, five times the 8 of one dose, so stacks beyond the fifth add
    /// nothing. Weaken does no damage, yet it must still run out.
    /// </summary>
    [Theory]
    [InlineData(StatusType.Burn, 1, 12f)]
    [InlineData(StatusType.Poison, 1, 8f)]
    [InlineData(StatusType.Poison, 7, 40f)]
    [InlineData(StatusType.Bleed, 1, 7.5f)]
    [InlineData(StatusType.Weaken, 1, 0f)]
    public void AStatusHurtsTwiceASecondUntilItEnds(StatusType type, int times, float expected)
    {
        for (int i = 0; i < times; i++)
            m_Status.ApplyStatus(type, 0f, 0f);

        // Damage comes in ticks half a second apart, so nothing may be lost after 0.4 s. A tick at
        // the moment of applying would fail here.
        Play(0.4f);
        Assert.Equal(0f, Lost);

        Play(5f);
        Assert.Equal(expected, Lost, 0.01f);
        Assert.False(m_Status.HasStatus(type));
    }

    /// <summary>As a sporeling's blast, and a step through a puddle after it.</summary>
    [Theory]
    [InlineData(Team.Player, 22f)]
    [InlineData(Team.Enemy, 70f)]
    public void AWeakDoseOfPoisonIsNoSecondStrongOneForAHero(Team team, float expected)
    {
        // The team decides how the doses add up. Power is damage per second, and 1.1 s holds two
        // half-second ticks. A player's stacks keep their own power: 14 + 4 × 2 = 22. For an enemy
        // all five count as the strongest: 5 × 14 = 70.
        m_Foe.Team = team;
        m_Status.ApplyStatus(StatusType.Poison, 14f, 4f);
        for (int i = 0; i < 4; i++)
            m_Status.ApplyStatus(StatusType.Poison, 2f, 3f);

        Play(1.1f);
        Assert.Equal(expected, Lost, 0.01f);
    }

    /// <summary>
    /// A status added to the enum without a default duration would show up in this list beside None
    /// and fail the test.
    /// </summary>
    [Fact]
    public void EachStatusHasItsRow() =>
        Assert.Equal([StatusType.None], Enum.GetValues<StatusType>().Where(static status => StatusRules.DefaultDuration(status) == 0f));

    [Fact]
    public void WhatBurnsOnWhenItsFireIsOutIsStillTheDungeonsDeed()
    {
        var fire = new SceneObject("Fire");
        m_Status.ApplyStatus(StatusType.Burn, 10f, 3f, fire);
        // The source is gone before the first tick at half a second, so the hit examined below is
        // dealt without it and must still carry the Hazard flag.
        fire.Destroy();
        Play(1f);
        Assert.True(m_Foe.LastHit.Has(DamageFlags.Hazard));
    }

    [Fact]
    public void AWoundBleedsFasterInMotion()
    {
        // In 0.6 s there is one half-second tick, worth 4 × 0.5 = 2 at rest. The expected 5 is two
        // and a half times that, because the foe is moved before each step.
        m_Status.ApplyStatus(StatusType.Bleed, 4f, 0.6f);
        for (int frame = 0; frame < 40; frame++)
        {
            m_Foe.Transform.Position += Vector2.Right * 0.02f;
            Step();
        }

        Assert.Equal(5f, Lost, 0.01f);
    }

    [Fact]
    public void AWeakerStatusLeavesTheStrongerAsItWas()
    {
        m_Status.ApplyStatus(StatusType.Burn, 10f, 3f);
        // The second burn is both weaker and shorter. It may neither replace the first nor cut it
        // down: 10 a second for 3 s still makes 30.
        m_Status.ApplyStatus(StatusType.Burn, 1f, 0.5f);
        Play(4f);

        Assert.Equal(30f, Lost, 0.01f);
    }

    [Theory]
    [InlineData(StatusType.Burn, 1.2f)]
    [InlineData(StatusType.Haste, 4f)]
    public void OnlyWhatHarmsABossIsShorter(StatusType type, float seconds)
    {
        m_Foe.IsBoss = true;
        m_Status.ApplyStatus(type, 0f, 0f);

        // Checking a tenth of a second before and after the expected end pins the duration down
        // from both sides.
        Play(seconds - 0.1f);
        Assert.True(m_Status.HasStatus(type));
        Play(0.2f);
        Assert.False(m_Status.HasStatus(type));
    }

    [Fact]
    public void TheThirdChillFreezesAndTheThawedStayImmuneForAWhile()
    {
        // One chill slows to 0.7 and a second to 0.625. The third turns into a freeze, which uses
        // up the stacks, so ChillStacks is back at 0 while the speed is 0.
        m_Status.ApplyStatus(StatusType.Chill, 0f, 0f);
        Assert.Equal(0.7f, m_Status.SpeedMultiplier, 0.001f);
        m_Status.ApplyStatus(StatusType.Chill, 0f, 0f);
        Assert.Equal(0.625f, m_Status.SpeedMultiplier, 0.001f);
        m_Status.ApplyStatus(StatusType.Chill, 0f, 0f);
        Assert.True(m_Status.IsDisabled);
        Assert.Equal(0f, m_Status.SpeedMultiplier);
        Assert.Equal(0, m_Status.ChillStacks);

        // The freeze is over by now and the immunity has begun. Chills still stack, but stop at
        // two instead of freezing, and a direct Freeze is refused as well.
        Play(1.6f);
        for (int i = 0; i < 3; i++)
            m_Status.ApplyStatus(StatusType.Chill, 0f, 0f);
        m_Status.ApplyStatus(StatusType.Freeze, 0f, 0f);
        Assert.False(m_Status.IsDisabled);
        Assert.Equal(2, m_Status.ChillStacks);

        Play(1.5f);
        // The two stacks have been kept, so a single chill is enough to freeze once the immunity
        // has run out.
        m_Status.ApplyStatus(StatusType.Chill, 0f, 0f);
        Assert.True(m_Status.HasStatus(StatusType.Freeze));
    }

    [Fact]
    public void RegenHealsOnceASecondButNotBeyondTheMaximum()
    {
        m_Foe.TakeDamage(DamageInfo.Simple(50f, Team.Player));
        m_Status.ApplyStatus(StatusType.Regen, 0f, 5f);
        // The first heal comes after a full second: nothing at 0.9 s, then 30 at 1.1 s, which
        // leaves 20 of the 50 lost. The next 30 would overshoot, so the loss must end at exactly
        // 0.
        Play(0.9f);
        Assert.Equal(50f, Lost);
        Play(0.2f);
        Assert.Equal(20f, Lost, 0.01f);
        Play(3f);
        Assert.Equal(0f, Lost);
    }

    [Fact]
    public void MultipliersReachTheHealth()
    {
        // Curse adds its power to the damage taken, 10 × (1 + 0.5) = 15, while Weaken lowers only
        // what the foe deals.
        m_Status.ApplyStatus(StatusType.Curse, 0.5f, 5f);
        m_Status.ApplyStatus(StatusType.Weaken, 0f, 0f);
        m_Foe.TakeDamage(DamageInfo.Simple(10f, Team.Player));

        Assert.Equal(15f, Lost);
        Assert.Equal(0.75f, m_Status.OutgoingDamageMultiplier);
    }

    [Fact]
    public void AShockLeapsToTheTwoNearestAndNoFurther()
    {
        var near = Afflict(AddFoe(new Vector2(1f, 0f)));
        var middle = Afflict(AddFoe(new Vector2(0f, 2f)));
        var far = Afflict(AddFoe(new Vector2(-3f, 0f)));
        // The hero stands closest of all, so a leap that ignored the layer would pick it first.
        var hero = Afflict(AddFoe(new Vector2(0.5f, 0f), layer: Layers.Player));

        m_Status.ApplyStatus(StatusType.Shock, 7f, 1f);
        Play(0.2f);

        Assert.True(near.HasStatus(StatusType.Shock));
        Assert.True(middle.HasStatus(StatusType.Shock));
        Assert.False(far.HasStatus(StatusType.Shock));
        Assert.False(hero.HasStatus(StatusType.Shock));
        // The shock arrives with its full power of 7, and just once: it must not leap back and
        // forth between the bodies.
        Assert.Equal(93f, near.SceneObject.Get<Health>()!.Current);
    }

    [Theory]
    [InlineData(StatusType.Shock, StatusType.Chill)]
    [InlineData(StatusType.Chill, StatusType.Shock)]
    [InlineData(StatusType.Shock, StatusType.Freeze)]
    public void IceAndLightningShatterForTwiceTheHit(StatusType first, StatusType second)
    {
        m_Status.ApplyStatus(first, 0f, 0f);
        m_Foe.TakeDamage(DamageInfo.Simple(20f, Team.Player) with { Status = second, StatusChance = 1f });
        // Taken after the blow, so that the 40 below is the shatter alone, twice the hit of 20.
        // Both statuses are used up at once, but the damage follows in the next step.
        float hit = Lost;
        Assert.False(m_Status.HasStatus(first) || m_Status.HasStatus(second));
        Step();

        Assert.Equal(40f, Lost - hit, 0.01f);
    }

    [Fact]
    public void FireAndPoisonBlastAllAroundOnceInAWhile()
    {
        // The blast goes through IAreaDamage, so a real service has to be registered before the
        // two statuses meet.
        GameServices.Register<IAreaDamage>(new SceneObject("[AreaDamage]").Add<AreaDamageService>());
        var neighbour = AddFoe(new Vector2(0.1f, 0f));

        m_Status.ApplyStatus(StatusType.Poison, 0f, 0f);
        m_Status.ApplyStatus(StatusType.Burn, 0f, 0f);
        Step();
        Assert.Equal(15f, Lost, 0.01f);
        Assert.InRange(neighbour.Current, 85f, 86f);
        Assert.False(m_Status.HasStatus(StatusType.Burn) || m_Status.HasStatus(StatusType.Poison));

        // The second pair comes too soon after the first blast: no more damage is done, and the
        // burn stays on instead of being used up.
        m_Status.ApplyStatus(StatusType.Poison, 0f, 0f);
        m_Status.ApplyStatus(StatusType.Burn, 0f, 0f);
        Step();
        Assert.Equal(15f, Lost, 0.01f);
        Assert.True(m_Status.HasStatus(StatusType.Burn));
    }

    [Fact]
    public void HeroesSufferNoCombos()
    {
        // Here the layer makes the hero. The same pairs that shatter or explode on a foe simply
        // stay side by side.
        var hero = Afflict(AddFoe(new Vector2(9f, 0f), layer: Layers.Player));
        foreach (var type in new[] { StatusType.Shock, StatusType.Chill, StatusType.Burn, StatusType.Poison })
            hero.ApplyStatus(type, 0f, 0f);
        Step();

        Assert.Equal(100f, hero.SceneObject.Get<Health>()!.Current);
        Assert.True(hero.HasStatus(StatusType.Chill) && hero.HasStatus(StatusType.Burn));
    }

    [Fact]
    public void ABodyThatComesBackIsFreeOfAllStatuses()
    {
        m_Status.ApplyStatus(StatusType.Stun, 0f, 0.1f);
        Play(0.2f);
        // The first stun has run out and left an immunity, so this one has no effect. The poison
        // is there to show that running statuses are cleared too.
        m_Status.ApplyStatus(StatusType.Stun, 0f, 0f);
        m_Status.ApplyStatus(StatusType.Poison, 0f, 0f);
        Assert.False(m_Status.IsDisabled);

        // Switching the object off and on is how a body comes back. It must drop both the poison
        // and the stun immunity, or the last stun would fail.
        m_Foe.SceneObject.Active = false;
        m_Foe.SceneObject.Active = true;
        Assert.False(m_Status.HasStatus(StatusType.Poison));
        m_Status.ApplyStatus(StatusType.Stun, 0f, 0f);
        Assert.True(m_Status.IsDisabled);
    }

    [Fact]
    public void TheBodyShowsItsStatusesWithoutGarbage()
    {
        var picture = m_Foe.SceneObject.Add<SpriteRenderer>();
        picture.Sprite = ProceduralSprites.Orb;
        m_Status.ApplyStatus(StatusType.Bleed, 0f, 9f);
        m_Status.ApplyStatus(StatusType.Stun, 0f, 9f);
        for (int stack = 0; stack < 3; stack++)
            m_Status.ApplyStatus(StatusType.Poison, 0f, 9f);
        // The marks are created in these steps, before the measurement, so that the 40 steps below
        // show only the running cost.
        Step(2);
        Assert.Equal(1 + 3 + 3, Shown());
        Assert.Equal(0, Allocation.Of(() => Step(40)));

        m_Foe.SceneObject.Active = false;
        m_Foe.SceneObject.Active = true;
        Step();
        Assert.Equal(0, Shown());

        int Shown()
        {
            // Counts the enabled renderers below the foe except its own picture, so marks that are
            // merely switched off do not count.
            List<SpriteRenderer> all = [];
            m_Foe.SceneObject.GetAllInChildren(all);
            return all.Count(renderer => renderer.Enabled && renderer != picture);
        }
    }

    /// <summary>
    /// Attaches the controller through CombatComponents and casts it, because the tests need
    /// members of the concrete class such as ChillStacks.
    /// </summary>
    private static StatusController Afflict(Health body) => (StatusController)new CombatComponents().AttachStatus(body.SceneObject)!;
}
