/*
 * Plays boss attacks frame by frame and checks when and where they strike, whom they hit and how
 * they end. Most tests build a boss with a single attack through FightWith, step until a state or
 * a call shows up, and then compare. Area damage and effects are fakes that record their calls, so
 * a test reads the centre of a blast or a warning from the call's arguments. HasStruck says for
 * each kind of attack what counts as its blow. Tests put walls, enemies and status fakes in place
 * before they create the boss.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class BossAttackTests : BossTest
{
    private readonly Fake m_Area;
    private readonly Fake m_Fx;

    public BossAttackTests()
    {
        m_Area = Fake.Register<IAreaDamage>();
        m_Fx = Fake.Register<IFxService>();
    }

    [Fact]
    public void AChargeRunsPastTheHeroHitsOnceAndComesAgain()
    {
        var boss = FightWith(BossAttackKind.Charge, count: 2, damage: 20);
        var hits = Hear<DamageTakenEvent>();

        StepUntil(() => boss.Position.X > 7f);
        // The touch of the body can hurt as well, so the bound of 15 singles out the ram with its
        // damage of 20.
        Assert.Single(hits, hit => hit.Info.Amount > 15f);

        // A second line is the warning for the second charge, and the state below shows that it
        // still belongs to the attack.
        StepUntil(() => m_Fx.CallsOf("TelegraphLine").Count() == 2);
        Assert.Equal(BossState.Attacking, boss.State);
    }

    /// <summary>It shoots from high above the body with which it runs.</summary>
    [Fact]
    public void EvenTheTallestLordRunsIntoAHeroWhoStandsStill()
    {
        var boss = Fight(Def([1f], [new BossAttackDef { Kind = BossAttackKind.Charge }], spriteSet: "boss.reaper"));
        var hits = Hear<DamageTakenEvent>();

        StepUntil(() => boss.Position.X > 7f);
        Assert.NotEmpty(hits);
    }

    /// <summary>It hits the pillar on its way to the hero, and the second of its charges never comes.</summary>
    [Fact]
    public void AWallEndsAChargeAndDazesTheBoss()
    {
        AddWall(new(3.5f, 0.5f), new(1f, 3f));
        var boss = FightWith(BossAttackKind.Charge, count: 2);

        StepUntil(() => boss.State == BossState.Stunned);

        // The pillar's near face is at x = 3, its centre at 3.5 less half its width. The front of
        // the body has to stop there or shortly before it.
        Assert.InRange(boss.Position.X + boss.BodyRadius, 2.5f, 3.01f);
        Assert.Single(m_Fx.CallsOf("TelegraphLine"));
    }

    [Fact]
    public void WithAWallRightAheadItChargesTowardsTheMiddle()
    {
        var boss = FightWith(BossAttackKind.Charge);
        boss.PlaceAt(new(9f, 0f));
        Hero.Teleport(new(9.8f, 0.5f));

        StepUntil(() => m_Fx.CallsOf("TelegraphLine").Any());

        // Argument 1 is the direction of the line. The hero is to the right of the boss, so aiming
        // at him would make X positive, but the line must point almost straight left.
        Assert.True(((Vector2)m_Fx.CallsOf("TelegraphLine").Single()[1]!).X < -0.9f);
    }

    /// <summary>Where the circle lies, and how far the body follows its blow.</summary>
    [Theory]
    [InlineData(2f, 5f, 2.8f, 1.2f)]
    [InlineData(2f, 0.4f, 0.4f, 0f)]
    [InlineData(3f, 5f, 0f, 0f)]
    public void ASlamLandsWhereItWasAnnounced(float radius, float heroAt, float reach, float lunge)
    {
        // With radius 2 the circle lies up to 2.8 ahead and the body follows by 1.2. A hero at 0.4
        // is nearer than that, so the circle lies on him and the body stays. With radius 3 the
        // circle lies around the boss itself.
        Hero.Teleport(new(heroAt, 0f));
        var boss = FightWith(BossAttackKind.Slam, radius: radius);

        StepUntil(() => m_Area.CallsOf("Explode").Any());

        Assert.Equal(new Vector2(reach, 0f), (Vector2)m_Area.CallsOf("Explode").Single()[0]!);
        Assert.Equal(new Vector2(reach, 0f), (Vector2)m_Fx.CallsOf("TelegraphCircle").Single()[0]!);
        Assert.Equal(lunge, boss.Position.X, 0.01f);
    }

    [Theory]
    [InlineData(0, 3, 3)]
    [InlineData(5, 4, 1)]
    [InlineData(6, 4, 0)]
    public void ABossCallsAtMostSixMinions(int alive, int asked, int called)
    {
        var enemies = AddEnemies();
        var boss = FightWith(BossAttackKind.Summon, asked);
        // Summoned through the boss, so that they count as its own: with 5 alive and 4 asked for,
        // there is room for 1.
        for (int i = 0; i < alive; i++)
            boss.Summon(ContentDB.Enemies["skeleton"], Vector2.Zero);

        StepSeconds(2);

        Assert.Equal(alive + called, enemies.Alive.Count);
    }

    [Fact]
    public void APatternComesAsOftenAsItsAttackHasIt()
    {
        var boss = FightWith(BossAttackKind.Pattern, count: 3);
        StepUntil(() => boss.Brain.AttacksPerformed == 1);

        Assert.Equal(3, Fired.Count());
    }

    [Fact]
    public void ATeleportEndsInTheOpenNearTheHero()
    {
        var boss = FightWith(BossAttackKind.Teleport, radius: 3f);

        StepUntil(() => boss.IsHidden);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Ignored);
        StepUntil(() => !boss.IsHidden);

        Assert.InRange(Vector2.Distance(boss.Position, Hero.Position), 2.3f, 3.7f);
        Assert.Equal(1f, boss.Figure.Alpha);
    }

    [Fact]
    public void ALaserStartsOnTheHeroAndThenSweepsAway()
    {
        var boss = FightWith(BossAttackKind.Laser, damage: 5);
        var hits = Hear<DamageTakenEvent>();
        // Level with the start of the beam, so that the first hit must point straight to the
        // right.
        Hero.Teleport(new(5f, boss.CenterHeight - 0.55f));

        StepUntil(() => hits.Count > 0);
        Assert.Equal(1f, hits[0].Info.Direction.X, 0.01f);
        StepSeconds(1);
        int atFirst = hits.Count;
        StepSeconds(1);

        // The hero has not been moved, so the hits stop because the beam has turned away from him.
        Assert.Equal(atFirst, hits.Count);
        StepUntil(() => boss.State != BossState.Attacking);
        // Beams may stay on as children of the boss, but only switched off.
        Assert.DoesNotContain(boss.SceneObject.Children.ToArray(), child => child.Name.StartsWith("Beam") && child.Active);
    }

    /// <summary>A friend stands in the same beam, a little further out, or safe behind a pillar.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALaserBurnsWhoeverStandsInItAsFarAsTheNextWall(bool hasPillar)
    {
        // The pillar covers x from 4.75 to 5.25, between the hero at 4 and the friend at 6, so it
        // shields the friend alone.
        if (hasPillar)
            AddWall(new(5f, 1f), new(0.5f, 4f));

        var friend = FakeHero.SpawnFriend();
        friend.Health.Setup(Team.Player, 1000f);
        var boss = FightWith(BossAttackKind.Laser, damage: 5);
        var hits = Hear<DamageTakenEvent>();
        Hero.Teleport(new(4f, boss.CenterHeight - 0.55f));
        friend.Teleport(new(6f, boss.CenterHeight - 0.55f));
        StepSeconds(4);
        Assert.Contains(hits, hit => ReferenceEquals(hit.Target, Hero.Health));
        Assert.Equal(!hasPillar, hits.Exists(hit => ReferenceEquals(hit.Target, friend.Health)));
    }

    [Fact]
    public void AChargeHitsEachHeroInItsWayOnce()
    {
        var friend = FakeHero.SpawnFriend();
        friend.Health.Setup(Team.Player, 1000f);
        friend.Teleport(new(7f, 0f));
        var boss = FightWith(BossAttackKind.Charge, damage: 20);
        var hits = Hear<DamageTakenEvent>();
        StepUntil(() => boss.Position.X > 7.5f);

        // Besides, its mere touch hurts.
        var rams = hits.Where(hit => hit.Info.Knockback == 9f).Select(hit => hit.Target);
        // Each of them once, in the order in which the boss reaches them.
        Assert.Equal([Hero.Health, friend.Health], rams);
    }

    [Theory]
    [InlineData(0, 8)]
    [InlineData(6, 6)]
    [InlineData(40, 24)]
    public void SomeDropsOfARainFallWhereTheHeroRuns(int asked, int drops)
    {
        var boss = FightWith(BossAttackKind.Rain, asked);
        Hero.Velocity = new(0f, 2f);

        StepUntil(() => m_Area.CallsOf("DelayedBlast").Any());
        StepUntil(() => boss.State != BossState.Attacking);

        var centers = m_Area.CallsOf("DelayedBlast").Select(call => (Vector2)call[0]!).ToList();
        // Asking for none gives 8, and 40 is cut down to 24. Aggression then adds its share, and
        // 0.51 allows for rounding to whole drops.
        Assert.Equal(drops * (1f + boss.Aggression), centers.Count, 0.51f);
        Assert.Equal(Hero.Position, centers[0]);
        // The second drop is ahead of the hero by 0.6 seconds of his running: 2 * 0.6 = 1.2.
        Assert.Equal(Hero.Position + new Vector2(0f, 1.2f), centers[1]);
    }

    [Fact]
    public void HazardsLieForAWhileWhereTheirCirclesWere()
    {
        FightWith(BossAttackKind.Hazard, count: 3);

        StepUntil(() => m_Area.CallsOf("SpawnZone").Any());

        var zones = m_Area.CallsOf("SpawnZone").Select(call => call[0]).ToList();
        Assert.Equal(3, zones.Count);
        Assert.Equal(zones, m_Fx.CallsOf("TelegraphCircle").Select(call => call[0]));
        Assert.Equal(Hero.Position, zones[0]);
        Assert.All(m_Area.CallsOf("SpawnZone"), zone => Assert.Equal(6f, zone[2]));
    }

    [Fact]
    public void AJumpLandsInItsCircleAndCannotBeHitInTheAir()
    {
        var boss = FightWith(BossAttackKind.Jump);

        StepUntil(() => boss.IsAirborne);
        // Read while the boss is still in the air, so that the landing below is held to a place
        // announced beforehand.
        var target = (Vector2)m_Fx.CallsOf("TelegraphCircle").Single()[0]!;
        StepSeconds(0.2);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Ignored);
        StepUntil(() => !boss.IsAirborne);

        Assert.Equal(Hero.Position, target);
        Assert.Equal(target, boss.Position);
        Assert.Equal(target, m_Area.CallsOf("Explode").Single()[0]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void AShieldComesWithTheMinionsThatHoldItUp(int count)
    {
        var enemies = AddEnemies();
        var boss = FightWith(BossAttackKind.Shield, count);

        StepUntil(() => boss.Shield.IsUp);
        Assert.Equal(count, enemies.Alive.Count);
        StepSeconds(7);

        // Nobody kills the minions, so two of them keep the shield up past these 7 seconds.
        // Without any, it runs out by itself.
        Assert.Equal(count > 0, boss.Shield.IsUp);
    }

    /// <summary>Its own time stands still, but nothing may hang in the air for ever.</summary>
    [Fact]
    public void AFrozenBossStopsItsChargeButFinishesItsJump()
    {
        var status = Fake.Of<IStatusReceiver>();
        // AttachStatus has to answer with this fake before the boss is created, so that the
        // switches below reach the boss.
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        var frost = ((Fake)(object)status).Answers("IsDisabled", false).Answers("IncomingDamageMultiplier", 1f).Answers("SpeedMultiplier", 1f);
        var boss = FightWith(BossAttackKind.Jump);
        StepUntil(() => boss.IsAirborne);
        frost.Answers("IsDisabled", true);
        // It has to come down within the limit although IsDisabled stays true all the while.
        StepUntil(() => !boss.IsAirborne, atMost: 6);

        frost.Answers("IsDisabled", false);
        StepUntil(() => boss.State == BossState.Idle);
        boss.Brain.QueueAttack(new BossAttackDef { Kind = BossAttackKind.Charge });
        StepUntil(() => boss.SceneObject.Get<PhysicsBody>()!.Velocity.Length > 5f);
        frost.Answers("IsDisabled", true);
        // A charge, unlike the jump, has to stand still within two frames.
        Step(2);
        Assert.Equal(Vector2.Zero, boss.SceneObject.Get<PhysicsBody>()!.Velocity);
    }

    /// <summary>Whoever wields ice must not learn that the marks lie.</summary>
    [Theory]
    [InlineData(BossAttackKind.Slam)]
    [InlineData(BossAttackKind.Charge)]
    [InlineData(BossAttackKind.Laser)]
    [InlineData(BossAttackKind.Hazard)]
    [InlineData(BossAttackKind.Jump)]
    public void ASlowedBossStrikesWhenItsWarningIsOver(BossAttackKind kind)
    {
        var status = Fake.Of<IStatusReceiver>();
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        ((Fake)(object)status).Answers("IncomingDamageMultiplier", 1f).Answers("SpeedMultiplier", 0.4f);
        var boss = FightWith(kind);
        string mark = kind is BossAttackKind.Charge or BossAttackKind.Laser ? "TelegraphLine" : "TelegraphCircle";
        StepUntil(() => m_Fx.CallsOf(mark).Any());
        // Counted from the end, the fourth argument is the length of the warning and the second is
        // whoever sets its pace, for lines and circles alike.
        object?[] warning = m_Fx.CallsOf(mark).First();
        float shown = 0f;
        StepUntil(() =>
        {
            // Adds up the warning's own time: a frame is 1/60 of a second, scaled by the pace. At
            // a pace of 0.4 a warning of 1 second would take 150 frames.
            shown += ((IPaced)warning[^2]!).Pace / 60f;
            return HasStruck(boss, kind);
        });

        Assert.Same(boss, warning[^2]);
        Assert.Equal((float)warning[^4]!, shown, 0.05f);
    }

    /// <summary>Whoever dodges by the sword dodges in time. The shots of a pattern leave long after the attack has begun.</summary>
    [Theory]
    [InlineData(BossAttackKind.Slam, false)]
    [InlineData(BossAttackKind.Hazard, false)]
    [InlineData(BossAttackKind.Jump, false)]
    [InlineData(BossAttackKind.Laser, false)]
    [InlineData(BossAttackKind.Pattern, false)]
    [InlineData(BossAttackKind.Slam, true)]
    [InlineData(BossAttackKind.Laser, true)]
    public void TheSwordStaysUpUntilTheBlow(BossAttackKind kind, bool freezes)
    {
        var status = Fake.Of<IStatusReceiver>();
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        var frost = ((Fake)(object)status).Answers("IncomingDamageMultiplier", 1f).Answers("SpeedMultiplier", 1f);
        var services = new SceneObject("Services");
        services.Add<ProjectileService>();
        GameServices.Register<IPatternService>(services.Add<PatternService>());
        var sword = Art.Anim("boss.skeleton_king.attack")!;
        var boss = Fight(Def([1f], [new BossAttackDef { Kind = kind }], spriteSet: "boss.skeleton_king"));
        StepUntil(() => boss.State == BossState.Attacking);
        StepSeconds(0.25);
        frost.Answers("IsDisabled", freezes);
        // A freeze of one second in the middle of the wind-up must hold the raised sword too, or
        // the animation would run ahead of the blow.
        StepSeconds(freezes ? 1 : 0);
        frost.Answers("IsDisabled", false);
        while (!HasStruck(boss, kind))
        {
            // The picture before the blow has to stand in each frame until the attack strikes, and
            // the picture of the blow has to come in the same step as the strike.
            Assert.Same(sword.Frames[sword.Blow - 1], boss.Renderer.Sprite);
            Step();
        }

        Assert.Same(sword.Frames[sword.Blow], boss.Renderer.Sprite);
    }

    /// <summary>Between it and its hero lies a pit, or the ground under its feet gives way.</summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(-1f)]
    public void ABossOnFootKeepsOffPits(float edge)
    {
        // The pit is a strip two units wide. With edge 2 it lies ahead of the boss, from 2 to 4;
        // with edge -1 it lies under its start, from -1 to 1.
        Fake.Register<IDungeonService>().Answers("IsWalkable", true).Does("IsPit", at => ((Vector2)at[0]!).X > edge && ((Vector2)at[0]!).X < edge + 2f);
        var boss = FightWith(BossAttackKind.Charge, count: 3);
        // Time to get off the strip for a boss that began on it. The 600 frames after that allow
        // no step back.
        StepSeconds(1);

        for (int frame = 0; frame < 600; frame++)
        {
            Step();
            Assert.False(boss.Position.X > edge && boss.Position.X < edge + 2f, $"It stands over the pit at {boss.Position}.");
        }
    }

    [Fact]
    public void ABlowThatWillNotComeIsNotAwaited()
    {
        var boss = Fight(Def([1f], [new BossAttackDef { Kind = BossAttackKind.Hazard }], spriteSet: "boss.skeleton_king"));
        StepUntil(() => boss.State == BossState.Attacking);
        StepSeconds(0.5);
        // With the hero dead half a second into the attack, the hazard is given up, and the raised
        // sword has to go back to the idle pictures within two frames.
        Hero.Health.Kill();
        Step(2);

        Assert.Contains(boss.Renderer.Sprite, Art.Anim("boss.skeleton_king.idle")!.Frames);
    }

    /// <summary>
    /// Tells by its outward effect whether the blow has fallen. Slam and jump share the last arm,
    /// since both end in an Explode call. For a charge it is the speed that counts, as the run
    /// itself is the blow.
    /// </summary>
    private bool HasStruck(BossController boss, BossAttackKind kind) => kind switch
    {
        BossAttackKind.Charge  => boss.SceneObject.Get<PhysicsBody>()!.Velocity.Length > 5f,
        BossAttackKind.Laser   => boss.Beam(0).SceneObject.Active,
        BossAttackKind.Hazard  => m_Area.CallsOf("SpawnZone").Any(),
        BossAttackKind.Pattern => ProjectileService.Instance!.Active.Count > 0,
        _                      => m_Area.CallsOf("Explode").Any(),
    };

    private static void AddWall(Vector2 center, Vector2 size) =>
        new SceneObject("Wall", null, center) { Layer = Layers.Walls }.Add<BoxCollider>().Size = size;

    /// <summary>
    /// Puts up a real enemy service, in which a test can count the minions. Call it before the
    /// fight, so that the boss has somewhere to summon them.
    /// </summary>
    private static EnemyService AddEnemies()
    {
        var enemies = new SceneObject("Enemies").Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        return enemies;
    }

    /// <summary>
    /// With a single attack to its name the boss has nothing else to choose, so a test knows what
    /// comes next.
    /// </summary>
    private BossController FightWith(BossAttackKind kind, int count = 1, float damage = 10f, float radius = 2f)
    {
        var attack = new BossAttackDef { Kind = kind, Count = count, Damage = damage, Radius = radius };
        return Fight(Def([1f], [attack]));
    }
}
