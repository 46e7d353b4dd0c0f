/*
 * Follows a boss through a running fight: its intro, the choice of attacks, stuns, touch damage,
 * the hero it hunts and its sense of walls. Most tests take a boss from Fight, with attacks made
 * by Shoots, step the scene and then read Fired, the list of patterns launched so far. Spawn is
 * used where the intro or the moment after it matters. Fakes whose answers the boss needs, such as
 * its status receiver, are registered before it is created.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class BossFightTests : BossTest
{
    [Fact]
    public void ABossHoldsTheHeroUntilItsCardIsRead()
    {
        Action? onRead = null;
        // The second argument is the callback for a card that has been read. It is kept, not
        // called, so the test decides when the intro may end.
        var ui = Fake.Register<IUIService>().Does("ShowBossIntro", call => onRead = (Action)call[1]!);
        var boss = Spawn(Def(1f));

        // Time alone does not end the intro, however long the card stays open.
        StepSeconds(3);
        Assert.True(boss.IsIntroPlaying);
        Assert.True(Hero.ControlsLocked);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Ignored);

        onRead!();
        Step(2);
        Assert.False(boss.IsIntroPlaying);
        Assert.False(Hero.ControlsLocked);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Landed);
        Assert.Single(ui.CallsOf("ShowBossBar"));
    }

    [Fact]
    public void AMiniBossOnlyRoars()
    {
        var ui = Fake.Register<IUIService>();
        var boss = Spawn(Def([1f], [Shoots("boss_spiral")], isMini: true));

        // Halfway through the roar the hero can still move; after 1.5 seconds in all the intro is
        // over, and no card was shown.
        StepSeconds(0.5);
        Assert.False(Hero.ControlsLocked);
        StepSeconds(1);

        Assert.False(boss.IsIntroPlaying);
        Assert.Empty(ui.CallsOf("ShowBossIntro"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAMiniBossTurnsFuriousAndOnlyOnce(bool isMini)
    {
        var boss = Fight(Def([1f, 0.6f, 0.3f], [Shoots("boss_spiral")], isMini));
        List<float> tempers = [boss.Aggression];
        // Against thresholds of 0.6 and 0.3, a share of 0.5 brings phase 1 and 0.2 brings phase 2.
        // A mini boss grows more aggressive at the first change and stays so at the second;
        // another boss keeps its temper throughout.
        foreach (float health in (float[])[0.5f, 0.2f])
        {
            boss.Health.SetShare(health);
            StepSeconds(3);
            tempers.Add(boss.Aggression);
        }

        Assert.Equal(2, boss.Phase);
        Assert.Equal(isMini, tempers[1] > tempers[0]);
        Assert.Equal(tempers[1], tempers[2]);
    }

    [Fact]
    public void NoAttackComesTwiceInARowAndWeightlessOnesNever()
    {
        // The weight of 9 makes radial_8 the likely choice each time, which would show up as
        // repeats if the last attack were not left out of the draw.
        Fight(Def([1f], [Shoots("boss_spiral"), Shoots("radial_8", weight: 9f), Shoots("spread_5", weight: 0f)]));

        StepSeconds(40);

        var fired = Fired.ToList();
        Assert.True(fired.Count > 8);
        // Pairs every attack with the one after it: a, b, a gives (a, b) and (b, a).
        Assert.All(fired.Zip(fired.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.DoesNotContain("spread_5", fired);
    }

    [Fact]
    public void AQueuedAttackComesNextWhateverItsWeight()
    {
        var boss = Fight(Def([1f], [Shoots("boss_spiral"), Shoots("radial_8")]));

        // A weight of zero keeps an attack out of the draw, but the queue goes round the draw.
        boss.Brain.QueueAttack(Shoots("spread_5", weight: 0f));
        StepUntil(() => Fired.Any());

        Assert.Equal("spread_5", Fired.First());
    }

    [Fact]
    public void AFrozenBossNeitherAttacksNorWaitsButItsStunGoesBy()
    {
        var status = Fake.Of<IStatusReceiver>();
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        // Multipliers of 1 leave damage and speed as they are, so being disabled is the only
        // effect under test.
        var frozen = ((Fake)(object)status)
            .Answers("IsDisabled", true).Answers("IncomingDamageMultiplier", 1f).Answers("SpeedMultiplier", 1f);
        var boss = Fight(Def(1f));

        StepSeconds(5);
        Assert.Empty(Fired);

        boss.Brain.Stun(1f);
        Step();
        Assert.Equal(BossState.Stunned, boss.State);
        // The stun of one second runs out although the boss is still frozen; only its attacks and
        // the waits between them stand still.
        StepSeconds(1.1);
        Assert.Equal(BossState.Idle, boss.State);

        frozen.Answers("IsDisabled", false);
        StepUntil(() => Fired.Any());
    }

    [Fact]
    public void AChilledBossWalksMoreSlowly()
    {
        var status = Fake.Of<IStatusReceiver>();
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        var chill = ((Fake)(object)status).Answers("IncomingDamageMultiplier", 1f).Answers("SpeedMultiplier", 1f);
        var boss = Fight(ContentDB.Bosses["osric"]);
        float usual = Pace();
        chill.Answers("SpeedMultiplier", 0.5f);

        Assert.Equal(usual / 2f, Pace(), 0.01f);

        // Gives the speed that the motor has put on the body; it has to step after Roam before the
        // body is read.
        float Pace()
        {
            boss.Motor.Roam(0f);
            boss.Motor.Step(0f);
            return boss.SceneObject.Get<PhysicsBody>()!.Velocity.Length;
        }
    }

    [Fact]
    public void AStunWaitsForTheEndOfTheAttack()
    {
        var boss = Fight(Def(1f));
        StepUntil(() => Fired.Any());

        // The stun is remembered and does not break off the attack: right after the call the state
        // is still Attacking.
        boss.Brain.Stun(1f);
        Assert.Equal(BossState.Attacking, boss.State);
        StepUntil(() => boss.State != BossState.Attacking);

        Assert.Equal(BossState.Stunned, boss.State);
    }

    [Fact]
    public void ItStandsStillWhileTheHeroIsDown()
    {
        var boss = Fight(Def(1f));
        StepUntil(() => Fired.Any());

        Hero.Health.Kill();
        Step();
        Assert.Equal(BossState.Idle, boss.State);
        Assert.NotEmpty(Patterns.CallsOf("StopAll"));
        // Shots fired up to the hero's fall are the baseline; the count must not grow while he is
        // down, nor in the first 1.9 seconds after he rises.
        int fired = Fired.Count();
        StepSeconds(5);
        Assert.Equal(fired, Fired.Count());

        Hero.Health.Revive(1f, 0f);
        // Reviving the health is not relied on to tell the boss, so the event is published by
        // hand.
        EventBus.Publish(new PlayerRevivedEvent(Hero));
        StepSeconds(1.9);
        Assert.Equal(fired, Fired.Count());
        StepUntil(() => Fired.Count() > fired);
    }

    /// <summary>The step of the attack that kills the hero goes on to its next wait, and may still lift the boss off the ground.</summary>
    [Fact]
    public void AnAttackThatKillsTheHeroLeavesNoTraceOnTheBody()
    {
        // The callback below captures the variable, not its value, so it can be set up before the
        // boss exists. It must not run before Fight has returned.
        BossController boss = null!;
        Patterns.Does("Run", _ =>
        {
            Hero.Health.Kill();
            EventBus.Publish(new PlayerDiedEvent(Hero, null));
            boss.SetAirborne(true);
            boss.SetHidden(true);
            boss.Motor.SetDesiredVelocity(Vector2.Right);
            return 1;
        });
        boss = Fight(Def(1f));

        StepUntil(() => !Hero.IsAlive);
        Step();

        Assert.False(boss.IsAirborne || boss.IsHidden);
        Assert.Equal(0, boss.Health.InvulnerableLocks);
        Assert.True(boss.SceneObject.Get<CircleCollider>()!.Enabled);
        Assert.Equal(Vector2.Zero, boss.SceneObject.Get<PhysicsBody>()!.Velocity);
    }

    [Fact]
    public void ItsTouchHurtsOnlyInTheFightAndNotWhomItHasJustLetGo()
    {
        // Puts the hero on the spot where the boss stands, so that they touch all the time.
        Hero.Teleport(Vector2.Zero);
        var boss = Spawn(Def(1f));
        StepUntil(() => !boss.IsIntroPlaying);
        // The touch does nothing for the first half second after the intro and hurts by 0.7
        // seconds.
        StepSeconds(0.5);
        Assert.Equal(1f, Hero.Health.Normalized);

        StepSeconds(0.2);
        Assert.True(Hero.Health.Normalized < 1f);

        boss.SetAirborne(true);
        float health = Hero.Health.Current;
        StepSeconds(0.2);
        Assert.Equal(health, Hero.Health.Current);
    }

    [Fact]
    public void WhoeverStandsWhereItAppearsCanStepAwayFirst()
    {
        var boss = Fight(Def(1f));
        StepSeconds(1);
        boss.SetHidden(true);
        // The hero moves onto the spot while the boss is hidden. When it shows itself, the same
        // half second of grace begins again.
        Hero.Teleport(Vector2.Zero);
        Step();

        boss.SetHidden(false);
        StepSeconds(0.5);
        Assert.Equal(1f, Hero.Health.Normalized);

        StepSeconds(0.2);
        Assert.True(Hero.Health.Normalized < 1f);
    }

    [Fact]
    public void InAPartyItHuntsTheNearerLivingHero()
    {
        var friend = FakeHero.SpawnFriend(new(-2f, 0f));
        friend.Health.Setup(Team.Player, 100f);
        var boss = Fight(Def(1f));
        Assert.Same(friend, boss.Player);

        friend.Teleport(new(-9f, 0f));
        // The target is not chosen anew at every look: just after the friend has gone far away he
        // is still hunted, and the switch comes within 0.7 seconds. A death, below, changes the
        // target at once.
        Assert.Same(friend, boss.Player);
        StepSeconds(0.7);
        Assert.Same(Hero, boss.Player);

        Hero.Health.Kill();
        Assert.Same(friend, boss.Player);
    }

    [Fact]
    public void AFreePointIsFoundNearerToTheMiddle()
    {
        var boss = Fight(Def(1f));
        // The wall is 4 wide around x = 8 and so covers 6 to 10. The wished point at 9 lies inside
        // it, and a body of radius 0.5 fits only up to 5.5.
        var wall = new SceneObject("Wall", null, new(8f, 0f)) { Layer = Layers.Walls };
        wall.Add<BoxCollider>().Size = new(4f, 20f);

        var point = boss.FindFreePoint(new(9f, 0f), 0.5f, 1f);

        Assert.InRange(point.X, 2f, 5.5f);
        // From x = 1 to the wall's face at 6 are 5 units, less the radius of 0.5. Upwards, with no
        // radius, the distance is 7.
        Assert.Equal(4.5f, boss.WallDistance(new(1f, 0f), Vector2.Right, 30f, 0.5f), 0.01f);
        Assert.Equal(6f, boss.WallDistance(Vector2.Zero, Vector2.Up, 30f, 0f) - 1f, 0.01f);
    }
    [Fact]
    public void AnnouncingABlastAllocatesNothing()
    {
        GameServices.Register<IAreaDamage>(new SceneObject("Areas").Add<AreaDamageService>());
        var boss = Fight(Def(1f));

        // The whole lambda is measured, so neither the blast nor the making of its hit may
        // allocate.
        Assert.Equal(0, Allocation.Of(() => boss.DelayedBlast(Vector2.Zero, 1f, 1f, HitOf(1f), Color.White, "fx.explosion")));
    }
}
