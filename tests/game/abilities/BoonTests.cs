/*
 * Checks boons, and some rift and unique items, by activating them on the hero and then causing
 * the event they wait for: a strike, a wound, a dash, a kill or a new floor. Strike deals damage
 * from the hero and Suffer deals it to the hero, while Step and Play let bolts, cooldowns and
 * buffs run their course. Effects are activated before their trigger, since they react to what
 * happens afterwards. Expected values come from health or stats left over, so earlier losses
 * within a test stay in the sum.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>The hero has no weapon here, so a boon's damage starts from 6.</summary>
public sealed class BoonTests : EffectTest
{
    /// <summary>
    /// Stands in for the host's run and outlives a boon that is disposed and activated again, so
    /// uses counted here are not forgotten.
    /// </summary>
    private readonly RunState m_Run = new();

    public BoonTests()
    {
        Hero.Stats.SetBase(StatType.CritChance, 0f);
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run);
    }

    /// <summary>
    /// Neither the plain strike nor the projectile marked as a proc leaps, so the first foe just
    /// loses 10 twice. The direct projectile then hits two more foes for 4.5 each, 45% of its 10,
    /// and the fourth is left alone with two stacks.
    /// </summary>
    [Fact]
    public void AShotLeapsOnFromFoeToFoe()
    {
        var foes = new[] { 2f, 6f, 10f, 14f }.Select(x => AddFoe(new Vector2(x, 0f))).ToArray();
        Effects.Activate("boon.ricochet", Hero, stacks: 2);

        Strike(foes[0]);
        Strike(foes[0], 10f, DamageFlags.Projectile | AbilityFlags.Proc);
        Play(0.3f);
        Assert.Equal([80f, 100f, 100f, 100f], foes.Select(foe => foe.Current));

        Strike(foes[0], 10f, DamageFlags.Projectile);
        Play(0.3f);
        Assert.Equal([70f, 95.5f, 95.5f, 100f], foes.Select(foe => foe.Current));
    }

    /// <summary>
    /// The second foe falls before the bolt of the first has had time to act, so a target chosen at
    /// the moment of death may already be dead. The survivor loses 4.8, which is 0.8 × 6.
    /// </summary>
    [Fact]
    public void TheBoltOfAFallenFoeFindsWhoeverIsLeftStanding()
    {
        var foes = new[] { 1f, 1f, 100f }.Select((health, place) => AddFoe(new Vector2(1f + place, 0f), health)).ToArray();
        Have("boon.chain_on_kill");

        // One sweep fells the first two.
        Strike(foes[0]);
        Strike(foes[1]);
        Play(0.1f);
        Assert.Equal(95.2f, foes[2].Current, 0.01f);
    }

    /// <summary>
    /// The losses are multiples of 6 gathered over 1.55 s: 3 is half of it and 7.2 is 1.2 times.
    /// The dash is announced for every key, whether or not the effect needs one.
    /// </summary>
    [Theory]
    [InlineData("boon.fire_orb", 97f)]
    [InlineData("boon.static_field", 97f)]
    [InlineData("boon.thorns_aura", 95.2f)]
    [InlineData("boon.arcane_missiles", 96.4f)]
    [InlineData("boon.razor_wind", 95.8f)]
    [InlineData("boon.frost_dash", 92.8f)]
    public void WhoeverComesCloseIsHurt(string key, float healthLeft)
    {
        var foe = AddFoe(new Vector2(1.5f, 0.4f));
        using var effect = Effects.Activate(key, Hero);
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        Play(1.55f);

        Assert.Equal(healthLeft, foe.Current, 0.01f);
    }

    /// <summary>
    /// The hero moves 0.15 a frame, so a pool every 0.75 means one in five frames. The walk goes on
    /// to 6, but the last pool lies at 2.25, because the trail ends with the dash and not with the
    /// movement.
    /// </summary>
    [Fact]
    public void ADashLeavesPoolsOnItsWayOnly()
    {
        var areas = Fake.Register<IAreaDamage>();
        Effects.Activate("boon.toxic_dash", Hero);
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        for (int frame = 0; frame < 40; frame++)
        {
            Hero.Teleport(Hero.Position + new Vector2(0.15f, 0f));
            Step();
        }

        Assert.Equal([0f, 0.75f, 1.5f, 2.25f], areas.CallsOf("SpawnZone").Select(zone => MathF.Round(((Vector2)zone[0]!).X, 2)));
    }

    /// <summary>
    /// A common foe at 9% dies from a blow of 1, while at 12% it just loses that 1. A boss is not
    /// executed: at 20% it takes 1.25 instead, leaving 18.75, and at 30% the plain 1.
    /// </summary>
    [Theory]
    [InlineData(0.09f, false, 0f)]
    [InlineData(0.12f, false, 11f)]
    [InlineData(0.2f, true, 18.75f)]
    [InlineData(0.3f, true, 29f)]
    public void TheNearlyDeadAreExecutedAndStrongOnesHitHarder(float share, bool isBoss, float healthLeft)
    {
        var foe = AddFoe(Vector2.One);
        foe.IsBoss = isBoss;
        foe.SetShare(share);
        Effects.Activate("boon.executioner", Hero);
        Strike(foe, 1f);

        Assert.Equal(healthLeft, foe.Current, 0.001f);
    }

    [Fact]
    public void EachHeroHasASecondWindOfItsOwn()
    {
        var friend = FakeHero.SpawnFriend();
        // Gives the friend a run state apart from m_Run. Uses of the second wind are counted in a
        // run state, so with a shared one the first rescue could use up the other's.
        Party.OpenSeat(new RunState());
        Fake.Register<IRunService>().Answers("InRun", true).Does("HostRun", _ => m_Run);
        Have("boon.second_wind");
        Effects.Activate("boon.second_wind", friend);

        Suffer(999f);
        friend.Health.TakeDamage(DamageInfo.Simple(999f, Team.Enemy));

        Assert.True(Hero.IsAlive);
        Assert.True(friend.IsAlive);
    }

    [Fact]
    public void DeathIsCheatedByTheSecondWindFirstThenByThePhoenix()
    {
        var phoenix = Effects.Activate("boon.phoenix", Hero);
        var wind = Effects.Activate("boon.second_wind", Hero);
        Hero.Stats.SetBase(StatType.MaxShield, 20f);
        Hero.Health.ResetFull();

        // Health and shield make 120 together, so 119 is survived without help and must not spend
        // a rescue.
        Suffer(119f);
        Assert.Equal(1f, Hero.Health.Current);

        Hero.Health.ResetFull();
        // Exactly lethal. The wind answers although the phoenix was activated earlier, which shows
        // in the full 100 and in the count.
        Suffer(120f);
        Assert.Equal(100f, Hero.Health.Current);
        Assert.Equal(1, m_Run.SecondWindsUsed);

        // A new stack or a resumed run begins the boon anew, but not the count.
        wind.Dispose();
        Effects.Activate("boon.second_wind", Hero);
        // Outlasts the protection that follows a rescue, or the next blow would be ignored. Health
        // is then set to 10, so the 50 afterwards can only be the phoenix's work, the wind being
        // spent.
        Play(2f);
        Hero.Health.SetShare(0.1f);
        Suffer(999f);
        Assert.Equal(50f, Hero.Health.Current);

        phoenix.Dispose();
        Effects.Activate("boon.phoenix", Hero);
        // Neither a second floor nor a rift brings the phoenix back, and activating it anew did
        // not either, so the next blow is final.
        EventBus.Publish(new FloorStartedEvent(2, 2, 5, "", IsBossFloor: false, IsRift: false));
        EventBus.Publish(new FloorStartedEvent(2, 1, 5, "", IsBossFloor: false, IsRift: true));
        Play(2.1f);
        Suffer(999f);
        Assert.False(Hero.IsAlive);

        // A first floor outside a rift does recharge it.
        EventBus.Publish(new FloorStartedEvent(3, 1, 8, "", IsBossFloor: false, IsRift: false));
        Hero.Health.ResetFull();
        Suffer(999f);
        Assert.True(Hero.IsAlive);

        Play(2.1f);
        EventBus.Publish(new FloorStartedEvent(4, 1, 12, "", IsBossFloor: false, IsRift: false));
        // The phoenix is charged again by now, but Kill is not a blow that can be cheated.
        Hero.Health.Kill();
        Assert.False(Hero.IsAlive);
    }

    [Theory]
    [InlineData("boon.second_wind", 1.5f)]
    [InlineData("boon.phoenix", 2f)]
    public void WhoeverHasCheatedDeathHasAMomentToGetAway(string boon, float seconds)
    {
        // The usual protection after a hit is shorter than both periods tested, so it cannot be
        // what turns the blow away at the end of them.
        Hero.Health.BindStats(Hero.Stats, invulnerabilityOnHit: 0.6f);
        Have(boon);
        Suffer(999f);

        Play(seconds - 0.1f);
        Assert.True(Suffer(1f).Ignored);
        Play(0.2f);
        Assert.False(Suffer(1f).Ignored);
    }

    /// <summary>
    /// The ward is not up at once: the first blow lands, and it appears within 1.1 s. Damage over
    /// time passes through without using it up, giving 80. Of the next two blows one is swallowed
    /// whole and one lands, giving 70.
    /// </summary>
    [Fact]
    public void AWardTakesOneWholeHitAndThenHasToReturn()
    {
        Effects.Activate("boon.hearthward", Hero, stacks: 2);
        Suffer(10f);
        Play(1.1f);
        Suffer(10f, DamageFlags.DamageOverTime);
        Assert.Equal(80f, Hero.Health.Current);
        Suffer(10f);
        Suffer(10f);
        Assert.Equal(70f, Hero.Health.Current);

        // One of these two blows lands and one is swallowed, so the ward is back by 12.1 s after
        // the pause began.
        Play(11.8f);
        Suffer(10f);
        Play(0.3f);
        Suffer(10f);
        Assert.Equal(60f, Hero.Health.Current);
    }

    /// <summary>
    /// The five crits land without any time between them, which is what brings the limit into play.
    /// Together they heal 6, from 50 to 56.
    /// </summary>
    [Fact]
    public void CritsHealAFewTimesASecond()
    {
        Effects.Activate("boon.crit_heal", Hero, stacks: 2);
        Hero.Health.SetShare(0.5f);
        var foe = AddFoe(Vector2.One, health: 1000f);
        foreach (var flags in new[] { DamageFlags.Melee, AbilityFlags.Proc, DamageFlags.Melee, DamageFlags.Melee, DamageFlags.Melee })
            HitApplier.Apply(Blow(1f, flags) with { IsCrit = true }, foe, applyTargetMultipliers: false, default);

        Assert.Equal(56f, Hero.Health.Current);
    }

    /// <summary>
    /// The first blow is raised by a quarter to 12.5 and the true damage stays at 10, leaving 77.5.
    /// </summary>
    [Fact]
    public void AHoarderIsHurtMoreExceptByTrueDamage()
    {
        Have("boon.hoarder");
        Suffer(10f);
        Suffer(10f, DamageFlags.TrueDamage);

        Assert.Equal(77.5f, Hero.Health.Current);
    }

    [Fact]
    public void ADashMendsTheShieldAndWipesShotsAway()
    {
        Hero.Stats.SetBase(StatType.MaxShield, 20f);
        Have("boon.aegis_stride", "boon.ghost_step");
        // A bolt without speed stays where it is, so nothing but the dash can make it disappear.
        Shots.Fire(Bolt(speed: 0f, team: Team.Enemy));
        Step();
        Assert.Single(Flying);

        Hero.IsDashing = true;
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        Step();
        Assert.Empty(Flying);
        // The maximum was raised without refilling, so the shield starts empty and the dash brings
        // 30% of 20.
        Assert.Equal(6f, Hero.Health.Shield, 0.1f);
    }

    [Theory]
    [InlineData("boon.revenge_blast", 12f)]
    [InlineData("rift.weeping_thorncrown", 9f)]
    public void PainIsAnsweredOnceInAWhile(string key, float damage)
    {
        Have(key);
        var foe = AddFoe(Vector2.One);
        // Each round brings two wounds a frame apart but just one answer, worth 12 or 9 damage.
        // The 3 s at its end let the effect recover for the next round.
        for (int answers = 1; answers < 3; answers++)
        {
            Suffer(1f);
            Step();
            Suffer(1f);
            Step();
            Assert.Equal(100f - answers * damage, foe.Current, 0.01f);
            Play(3f);
        }
    }

    /// <summary>
    /// A blow of 10 counts as threefold above 25. The seed fixes the rolls, and the bounds are
    /// wide: 15 to 65 of 500 is 3% to 13%. The cleaver is no matter of frequency: it never does so
    /// to a common foe and does so exactly once to an elite one.
    /// </summary>
    [Theory]
    [InlineData("boon.lucky_strike", false, 15, 65)]
    [InlineData("unique.mimics_tongue", false, 5, 45)]
    [InlineData("unique.cleaver_of_kings", false, 0, 0)]
    [InlineData("unique.cleaver_of_kings", true, 1, 1)]
    public void NowAndThenABlowIsThreefold(string key, bool isElite, int fewest, int most)
    {
        SharedRandom.Seed(11);
        Have(key);
        var foe = AddFoe(Vector2.One, health: 1e6f);
        foe.IsElite = isElite;

        Assert.InRange(Enumerable.Range(0, 500).Count(_ => Strike(foe) > 25f), fewest, most);
    }

    /// <summary>
    /// Two stacks of each give 60% more speed and 50% more damage. At 1.4 s the strike deals 15 and
    /// at 1.6 s it is back to 10, which adds up to the 25 lost.
    /// </summary>
    [Fact]
    public void ADashBringsSpeedAndStrengthForAMoment()
    {
        float speed = Hero.Stats.Get(StatType.MoveSpeed);
        Effects.Activate("boon.tailwind", Hero, stacks: 2);
        Effects.Activate("boon.momentum", Hero, stacks: 2);
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));

        var foe = AddFoe(Vector2.One);
        Play(1.4f);
        Strike(foe);
        Assert.Equal(1.6f * speed, Hero.Stats.Get(StatType.MoveSpeed), 0.001f);

        Play(0.2f);
        Strike(foe);
        Assert.Equal(speed, Hero.Stats.Get(StatType.MoveSpeed), 0.001f);
        Assert.Equal(75f, foe.Current);
    }
}
