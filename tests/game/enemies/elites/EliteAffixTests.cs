/*
 * Checks what each elite affix adds to an enemy, and how elites are marked by glow, name and
 * outline. The constructor registers a fake for area damage, so that blasts are recorded instead
 * of dealt. SpawnElite gives a skeleton the affix under test and lets it settle, and the tests
 * then hurt it, kill it or let time pass. Results are read from its health, motor and renderers,
 * from the service's list of living enemies, or from the fakes' calls.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EliteAffixTests : EnemyTest
{
    private readonly Fake m_Blasts;

    public EliteAffixTests() => m_Blasts = Fake.Register<IAreaDamage>();

    /// <summary>
    /// Healing follows the damage dealt but never falls below 4 a blow: 2 dealt heals 5, while 0.1
    /// in the same proportion would heal only 0.25. Two blows take it from 50 to 60 or 58.
    /// </summary>
    [Theory]
    [InlineData(2f, 5f)]
    [InlineData(0.1f, 4f)]
    public void AVampireLivesOnWhatItTakes(float dealt, float healed)
    {
        var elite = SpawnElite(EliteAffix.Vampiric);
        elite.Health.Setup(Team.Enemy, 100f);
        Hurt(elite, 50f);
        elite.OnDealtDamageToPlayer(dealt);
        elite.OnDealtDamageToPlayer(dealt);
        Assert.Equal(50f + 2f * healed, elite.Health.Current, 0.001f);
    }

    /// <summary>It lies underground when its hero falls, and gives up.</summary>
    [Fact]
    public void AnEliteBurrowerIsMarkedWhereverItComesUp()
    {
        Hero.Teleport(new(7f, 0f));
        var elite = Spawn("rift_rootgnawer", new() { Elite = true, Affix = EliteAffix.Hasted });
        // The countdown ends the wait after 600 steps, so an elite that never dives fails the test
        // instead of hanging it.
        for (int left = 600; !elite.IsHidden && left > 0; left--)
            Step();
        // The glow is a child of the ground root and has to go out by itself while the body is
        // hidden.
        Assert.False(IsMarked());

        Hero.Health.Kill();
        StepSeconds(0.5);
        Assert.False(elite.IsHidden);
        Assert.True(IsMarked());

        bool IsMarked() => elite.GroundRoot.FindChild("EliteGlow")!.Get<SpriteRenderer>()!.Enabled;
    }

    [Fact]
    public void ItsNameTurnsFaintWhereItWouldHideAHero()
    {
        var elite = SpawnElite(EliteAffix.Hasted);
        var name = elite.SceneObject.GetInChildren<WorldText>()!;
        for (int left = 20; left > 0; left--)
        {
            Step();
            // The name moves with its elite, so the hero is put back after each step, with the
            // chest exactly where the name is drawn.
            Hero.Transform.Position = name.Transform.Position - HeroBody.Chest;
        }

        Assert.True(name.Color.A < 0.4f);
        Hero.Transform.Position = new(50f, 0f);
        StepSeconds(0.2);
        Assert.Equal(1f, name.Color.A);
    }

    [Fact]
    public void AShieldRegrowsAfterThreeQuietSeconds()
    {
        var elite = SpawnElite(EliteAffix.Shielded);
        Hurt(elite, elite.Health.Shield);
        StepSeconds(2.9);
        // This blow falls just before the three seconds are over and starts the wait anew. That is
        // why the shield is still empty 5.8 seconds after it broke.
        Hurt(elite, 1f);
        StepSeconds(2.9);
        Assert.Equal(0f, elite.Health.Shield);

        // With the 2.9 seconds before, this makes 7.1 quiet seconds: 3 of waiting and about 4 to
        // fill up completely.
        StepSeconds(4.2);
        Assert.Equal(elite.Health.MaxShield, elite.Health.Shield);
    }

    [Fact]
    public void AFrenzyComesOnceAndStays()
    {
        var elite = SpawnElite(EliteAffix.Frenzied);
        float speed = elite.Motor.BaseMoveSpeed;
        // At 60 percent health nothing happens yet; the next blow takes it to 40 percent and sets
        // off the frenzy at once, without a step in between.
        Hurt(elite, 0.4f * elite.Health.Max);
        StepSeconds(0.1);
        Assert.Equal(speed, elite.Motor.BaseMoveSpeed);

        Hurt(elite, 0.2f * elite.Health.Max);
        var red = elite.Tint;
        Assert.Equal(1.3f * speed, elite.Motor.BaseMoveSpeed, 0.001f);

        // Healed to full and brought down to 20 percent, it crosses the threshold again. An
        // unchanged tint shows that the frenzy was not applied twice.
        elite.Health.Heal(elite.Health.Max);
        Hurt(elite, 0.8f * elite.Health.Max);
        Assert.Equal(red, elite.Tint);
    }

    [Theory]
    [InlineData(3f, false)]
    [InlineData(0f, true)]
    public void ArcaneOrbsHitWhomTheyPassButNotBehindAWall(float hits, bool isWalled)
    {
        var elite = SpawnElite(EliteAffix.Arcane);
        // The elite is pinned, so that its distance to hero and wall stays the same while the orbs
        // circle.
        elite.Motor.SetFreezePosition(true);
        Hero.Teleport(elite.Pos + new Vector2(1.3f, 0.4f));
        if (isWalled)
            Wall(elite.Pos + new Vector2(0.9f, 0f), new(0.2f, 3f));
        float health = Hero.Health.Current;
        StepSeconds(2.4);

        // Three orbs pass it once in 2.4 seconds, and none hits it twice in passing.
        Assert.Equal(hits, (health - Hero.Health.Current) / (0.6f * elite.HeavyDamage * elite.DamageMul), 0.01f);
    }

    /// <summary>
    /// An elite removed by KillAll leaves neither blast nor children, even when the removal is not
    /// silent. Only death by damage does.
    /// </summary>
    [Theory]
    [InlineData(EliteAffix.Explosive, 1, 0)]
    [InlineData(EliteAffix.Splitting, 0, 2)]
    public void WhatItLeavesItLeavesOnlyWhenItIsSlain(EliteAffix affix, int blasts, int children)
    {
        SpawnElite(affix);
        Service.KillAll(silent: false);
        Assert.Empty(m_Blasts.CallsOf("DelayedBlast"));
        Assert.Empty(Service.AliveControllers);

        // Registered only now, so that it records nothing of the first elite.
        var loot = Fake.Register<ILootService>();
        SpawnElite(affix).Health.Kill();
        Assert.Equal(blasts, m_Blasts.CallsOf("DelayedBlast").Count());
        Assert.Equal(children, Service.AliveControllers.Count);
        Assert.All(Service.AliveControllers, child => Assert.False(child.IsElite));

        // Each kill changes the list of the living, so the loop runs over a copy. Only the parent
        // may drop loot, hence the single call at the end.
        foreach (var child in Service.AliveControllers.ToArray())
            child.Health.Kill();
        Assert.Equal(true, Assert.Single(loot.CallsOf("DropEnemyLoot"))[2]);
    }

    [Fact]
    public void ItsOutlineLeavesTheFlashAndTheDissolveAlone()
    {
        var elite = SpawnElite(EliteAffix.Hasted);
        var values = new PropertyBlock();
        // Flash and outline share one property block. Whoever writes it must read it first, or the
        // values of the other are lost.
        elite.BodyRenderer.ReadBlock(values);
        values.Set(SpriteProperties.FlashAmount, 0.5f);
        elite.BodyRenderer.WriteBlock(values);
        Step();

        elite.BodyRenderer.ReadBlock(values);
        Assert.Equal(0.5f, values.GetFloat(SpriteProperties.FlashAmount));
        Assert.Equal(1f, values.GetFloat(SpriteProperties.OutlineSize));

        elite.Health.Kill();
        Step();
        elite.BodyRenderer.ReadBlock(values);
        Assert.True(values.IsSet(SpriteProperties.FlashAmount));
        Assert.False(values.IsSet(SpriteProperties.OutlineColor));
    }

    private static void Hurt(EnemyController enemy, float amount) => enemy.Health.TakeDamage(HitOf(amount));

    private EnemyController SpawnElite(EliteAffix affix)
    {
        var elite = Spawn("skeleton", new() { Elite = true, Affix = affix, DropsLoot = true });
        // Touching the hero must not deal damage, which would blur the health the tests measure.
        elite.ContactEnabled = false;
        StepSeconds(0.2);
        return elite;
    }
}
