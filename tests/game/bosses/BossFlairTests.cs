/*
 * Tests the traits that belong to single bosses, taken by id from ContentDB. FightWithout rebuilds
 * such a boss with 1000 health and a single plain attack, and InPhase builds on it to beat the
 * boss down to a later phase. The constructor registers fakes for area damage and effects and a
 * real enemy service before any boss is spawned. The tests then read the calls which those fakes
 * recorded, the minions alive, or the pushes summed up by FeltPushes on the hero.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>What makes single bosses unlike all others, each with the phases and attacks that it has in the game.</summary>
public sealed class BossFlairTests : BossTest
{
    /// <summary>
    /// As a fake it only records zones and blasts, so nothing laid on the ground hurts the hero
    /// here.
    /// </summary>
    private readonly Fake m_Area;
    private readonly Fake m_Fx;
    /// <summary>
    /// The real service, because summoned minions have to live and be counted.
    /// </summary>
    private readonly EnemyService m_Enemies;

    public BossFlairTests()
    {
        m_Area = Fake.Register<IAreaDamage>();
        m_Fx = Fake.Register<IFxService>();
        m_Enemies = new SceneObject("Enemies").Add<EnemyService>();
        GameServices.Register<IEnemyService>(m_Enemies);
        // Enough health for the hero to outlive long fights; tests that need him dead kill him
        // outright.
        Hero.Health.Setup(Team.Player, 1e6f);
    }

    /// <summary>Each row names the boss, what happens to it, and the share of a shot from the right that still counts.</summary>
    [Theory]
    [InlineData("caedric", -1f, 0.65f)]
    [InlineData("caedric", 1f, 1f)]
    [InlineData("headsman", -1f, 1f)]
    public void AShieldedFrontTakesTheForceOfShots(string id, float flies, float share)
    {
        var boss = FightWithout(id);
        // A shot flying left meets Caedric's front and does 10 × 0.65 = 6.5; one flying right
        // comes from behind and does the full 10. The headsman has no such guard and serves as the
        // comparison.
        var shot = HitOf(10f) with { Flags = DamageFlags.Projectile, Direction = new(flies, 0f) };

        Assert.Equal(10f * share, boss.Health.TakeDamage(shot).Total, 0.01f);
    }

    [Theory]
    [InlineData(0, 1f)]
    [InlineData(1, 0.85f)]
    [InlineData(4, 0.55f)]
    public void VeskIsWardedByHisDead(int minions, float share)
    {
        var boss = FightWithout("vesk");
        // One minion takes off 0.15. Four would take off 0.6 and leave 0.4, but the expected share
        // is 0.55, so the ward stops growing at three.
        for (int i = 0; i < minions; i++)
            boss.Summon(ContentDB.Enemies["skeleton"], new(-8f, i));

        Assert.Equal(10f * share, boss.Health.TakeDamage(HitOf(10f)).Total, 0.01f);
    }

    [Fact]
    public void BlightrootsRootsWaitForTheHeroToRise()
    {
        FightWithout("blightroot");
        Hero.Health.Kill();
        StepSeconds(8);
        Assert.Empty(m_Area.CallsOf("DelayedBlast"));

        Hero.Health.Revive(1f, 0f);
        StepSeconds(4.1);
        // Single also proves that the eight seconds of the hero's death were not made up for by
        // several roots at once. Argument 0 is the place, argument 3 the hit.
        object?[] root = m_Area.CallsOf("DelayedBlast").Single();
        Assert.Equal(Hero.Position, root[0]);
        Assert.Equal(StatusType.Poison, ((DamageInfo)root[3]!).Status);
    }

    [Fact]
    public void VeskShootsFromAfarOnceAHeroHasStoodCloseForLong()
    {
        var boss = FightWithout("vesk");
        Hero.Teleport(new(1.5f, 0f));
        StepUntil(() => Fired.Contains("boss_vesk_bolts"), atMost: 8);

        // The hero stood 1.5 away and the boss has no move speed of its own here, so the distance
        // comes from its retreat before the bolts.
        Assert.InRange(Vector2.Distance(boss.Position, Hero.Position), 5f, 7f);
    }

    [Fact]
    public void TheWidowBlinksAwayFromADeepWound()
    {
        var boss = FightWithout("pale_widow");
        StepSeconds(3);
        // Six hundredths of the health, 60 of 1000, in one blow; she must be hidden within a
        // second.
        boss.Health.TakeDamage(HitOf(0.06f * boss.Health.Max));

        StepUntil(() => boss.IsHidden, atMost: 1);
    }

    /// <summary>Osric's bones fly from the wall that has stopped him, and Vharzul's way burns.</summary>
    [Theory]
    [InlineData("osric", 8, 0)]
    [InlineData("vharzul", 0, 5)]
    public void ALordsChargeLeavesSomethingBehind(string id, int bones, int leastFlames)
    {
        var shots = Fake.Register<IProjectileService>();
        var boss = InPhase(id, 1);
        // The hero stands far to the right, so the charge towards him carries the boss on until a
        // wall stops and stuns it.
        Hero.Teleport(new(9.5f, 0f));
        boss.Brain.QueueAttack(new BossAttackDef { Kind = BossAttackKind.Charge });
        StepUntil(() => boss.State == BossState.Stunned);

        Assert.Equal(bones, shots.CallsOf("Fire").Count());
        // For Osric the range is 0 to 0, which allows no flame at all; for Vharzul it is 5 to 20.
        Assert.InRange(m_Area.CallsOf("SpawnZone").Count(), leastFlames, 4 * leastFlames);
    }

    [Fact]
    public void ANewPhaseThrowsBackWhoeverStandsClose()
    {
        Hero.SceneObject.Add<FeltPushes>();
        var boss = FightWithout("osric");
        Hero.Teleport(new(2f, 0f));
        boss.Health.TakeDamage(HitOf(1e6f));
        Step();

        // The hero stands to the right of the boss, so a push away from it has a positive X.
        Assert.True(Hero.SceneObject.Get<FeltPushes>()!.Sum.X > 0f);
    }

    [Fact]
    public void TheSumpMotherFallsApartWhenHalfBeaten()
    {
        InPhase("sump_mother", 1);
        Assert.Equal(3, m_Enemies.Alive.Count);
    }

    [Fact]
    public void OneDeepWoundSplitsTheRotfatherButNotTwiceInASecond()
    {
        var boss = InPhase("rotfather", 1);

        // Two wounds in the same moment count as one split, hence two minions. After 1.1 seconds a
        // smaller wound of 3 percent is enough for two more.
        boss.Health.TakeDamage(HitOf(0.05f * boss.Health.Max));
        boss.Health.TakeDamage(HitOf(0.05f * boss.Health.Max));
        Assert.Equal(2, m_Enemies.Alive.Count);

        StepSeconds(1.1);
        boss.Health.TakeDamage(HitOf(0.03f * boss.Health.Max));
        Assert.Equal(4, m_Enemies.Alive.Count);
    }

    [Fact]
    public void GnarlHealsUpToWhereHisPhaseBeganUnlessHeBurns()
    {
        var status = Fake.Of<IStatusReceiver>();
        Fake.Register<ICombatComponents>().Answers("AttachStatus", status);
        var fire = ((Fake)(object)status).Answers("SpeedMultiplier", 1f).Answers("IncomingDamageMultiplier", 1f);
        var boss = InPhase("gnarl", 1);
        // The threshold of the current phase is the ceiling up to which he may heal.
        float start = boss.CurrentPhase.Threshold * boss.Health.Max;
        boss.Health.TakeDamage(HitOf(0.05f * boss.Health.Max));
        float wounded = boss.Health.Current;

        // The fake says yes whatever status is asked for, so he counts as burning.
        fire.Answers("HasStatus", true);
        StepSeconds(2.9);
        // A tick of damage over time lands in the middle of the six seconds. What it really took
        // is subtracted, so the equality below means that nothing was healed.
        wounded -= boss.Health.TakeDamage(HitOf(1f) with { Flags = DamageFlags.DamageOverTime }).Total;
        StepSeconds(3.1);
        Assert.Equal(wounded, boss.Health.Current);
        Assert.Contains(m_Fx.CallsOf("TextPopup"), popup => Equals(popup[1], Loc.T("ui.bosses.seared")));

        fire.Answers("HasStatus", false);
        StepSeconds(2);
        // Two seconds give back 15 to 25 of 1000 health. About 50 are missing, so the eight
        // seconds that follow are more than enough to reach the ceiling, and he must not pass it.
        Assert.InRange(boss.Health.Current, wounded + 0.015f * boss.Health.Max, wounded + 0.025f * boss.Health.Max);
        StepSeconds(8);
        Assert.InRange(boss.Health.Current, start - 0.5f, start);
    }

    [Fact]
    public void TheGolemReelsWithoutItsArmourAndCanBeHurtMore()
    {
        var boss = FightWithout("glacier_golem");

        // One point more than the shield holds, so the armour breaks with this blow.
        boss.Health.TakeDamage(HitOf(boss.Health.Shield + 1f));
        Assert.Equal(BossState.Stunned, boss.State);
        // Two bonuses multiply while the armour is gone: 10 × 1.25 × 1.2 = 15. After 5.1 seconds
        // both have ended.
        Assert.Equal(10f * 1.25f * 1.2f, boss.Health.TakeDamage(HitOf(10f)).Total, 0.01f);

        StepSeconds(5.1);
        Assert.Equal(BossState.Idle, boss.State);
        Assert.Equal(10f, boss.Health.TakeDamage(HitOf(10f)).Total, 0.01f);

        boss.Health.TakeDamage(HitOf(1e6f));
        StepUntil(() => boss.Phase == 1);
        // Entering a new phase brings the whole armour back.
        Assert.Equal(boss.Health.MaxShield, boss.Health.Shield);
    }

    /// <summary>Between the blows he cools down a little, so that three are not enough. After that he begins anew.</summary>
    [Fact]
    public void TheFourthBlowInARowOverheatsTheBrute()
    {
        var boss = FightWithout("furnace_brute");
        for (int blow = 1; blow <= 5; blow++)
        {
            boss.Brain.QueueAttack(new BossAttackDef { Kind = BossAttackKind.Slam, Telegraph = 0f, Recovery = 0.1f });
            // The count is one ahead of the blows because FightWithout has already waited for one
            // volley.
            StepUntil(() => boss.Brain.AttacksPerformed == blow + 1);
            Assert.Equal(blow == 4, boss.State == BossState.Stunned);
            // Waits out the recovery, or the stun after the fourth blow, before the next slam is
            // queued.
            StepUntil(() => boss.State == BossState.Idle);
        }
    }

    [Fact]
    public void EveryWoundQuickensTheHeadsmanUpToTheThirdAndForAWhile()
    {
        var boss = FightWithout("headsman");
        List<float> speeds = [];
        for (int wound = 0; wound < 4; wound++)
        {
            // Read before each wound, so the list holds the speeds after 0, 1, 2 and 3 wounds.
            speeds.Add(boss.Flair.MoveMultiplier);
            Hero.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy, boss.SceneObject));
        }

        // Equal to its own sorted and distinct values, the list must rise strictly. The fourth
        // wound then adds nothing to the third.
        Assert.Equal(speeds.Distinct().Order(), speeds);
        Assert.Equal(speeds[3], boss.Flair.MoveMultiplier);
        StepSeconds(13);
        Assert.Equal(1f, boss.Flair.MoveMultiplier);
    }

    [Fact]
    public void TheReaperComesToTheHeroHarvestsAndTakesTheDarknessWithIt()
    {
        var boss = FightWithout("veyl_reaper");
        Assert.Equal(0.35f, m_Fx.CallsOf("SetEncounterGloom").Single()[0]);

        StepUntil(() => m_Area.CallsOf("DelayedBlast").Any());
        // The boss cannot walk here, so standing this close to the hero is the work of its own
        // trait.
        Assert.InRange(Vector2.Distance(boss.Position, Hero.Position), 1.5f, 3f);

        boss.Health.Kill();
        Assert.Equal(0f, m_Fx.CallsOf("SetEncounterGloom").Last()[0]);
    }

    [Fact]
    public void NhalgorsHolesPullTheHeroUntilHeDies()
    {
        Hero.SceneObject.Add<FeltPushes>();
        var boss = InPhase("nhalgor", 2);
        var pushes = Hero.SceneObject.Get<FeltPushes>()!;
        // The last zone laid on entering phase 2 is taken as a hole, and its first argument is the
        // centre.
        var hole = (Vector2)m_Area.CallsOf("SpawnZone").Last()[0]!;
        Hero.Teleport(hole + new Vector2(2f, 0f));

        // Changes of phase push the hero too, so the sum is cleared before the pull is measured.
        // He stands to the right of the hole, so a pull has a negative X.
        pushes.Sum = Vector2.Zero;
        Step();
        Assert.True(pushes.Sum.X < 0f);

        boss.Health.Kill();
        pushes.Sum = Vector2.Zero;
        Step(3);
        Assert.Equal(Vector2.Zero, pushes.Sum);
    }

    [Fact]
    public void TheUnblinkingShootsWhereTheHeroStoodStill()
    {
        var shots = Fake.Register<IProjectileService>();
        FightWithout("unblinking");
        // Velocity alone makes the hero count as moving; four seconds of it must bring no warning
        // line.
        Hero.Velocity = Vector2.Up;
        StepSeconds(4);
        Assert.Empty(m_Fx.CallsOf("TelegraphLine"));

        Hero.Velocity = Vector2.Zero;
        StepUntil(() => m_Fx.CallsOf("TelegraphLine").Any());
        var from = (Vector2)m_Fx.CallsOf("TelegraphLine").Single()[0]!;
        // Taken before the hero is moved, because the shot must go to where he stood when the line
        // appeared, not to where he is 0.6 seconds later.
        var stood = Hero.Position + HeroBody.Chest;
        Hero.Teleport(new(0f, -6f));
        StepSeconds(0.6);

        var shot = (ProjectileSpec)shots.CallsOf("Fire").Single()[0]!;
        Assert.Equal((stood - from).Angle, shot.Direction.Angle, 0.1f);
        Assert.True(shot.Deflectable);
    }

    [Fact]
    public void TheUnblinkingKeepsToItsWarningLineWhenItStandsOnTheSpotItAimedAt()
    {
        var shots = Fake.Register<IProjectileService>();
        var boss = FightWithout("unblinking");
        StepUntil(() => m_Fx.CallsOf("TelegraphLine").Any());
        var warned = (Vector2)m_Fx.CallsOf("TelegraphLine").Single()[1]!;

        // Puts the boss's centre on the very spot it aimed at. A direction worked out anew from
        // there would have no length, so the shot has to keep the one it warned with.
        boss.PlaceAt(boss.PlayerCenter - new Vector2(0f, boss.CenterHeight));
        Hero.Teleport(new(0f, -6f));
        StepSeconds(0.6);

        var shot = (ProjectileSpec)shots.CallsOf("Fire").Single()[0]!;
        Assert.Equal(warned.Angle, shot.Direction.Angle, 0.1f);
    }

    /// <summary>She darkens both heroes of a party, whomever she hunts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MotherHushGivesTheLightBackToAllWhomSheTookItFrom(bool dies)
    {
        var friend = FakeHero.SpawnFriend(new(2f, 0f));
        friend.Health.Setup(Team.Player, 1e6f);
        var boss = FightWithout("mother_hush");
        StepUntil(() => friend.Stats.HasSource(SecretMinis.HushSource));
        Assert.True(Hero.Stats.HasSource(SecretMinis.HushSource));

        // Far from her, the friend gets his light back within 4.1 seconds. If she dies, both
        // heroes must have it back at once, without a step.
        friend.Teleport(new(-9f, 5f));
        if (dies)
            boss.Health.Kill();
        else
            StepSeconds(4.1);

        Assert.False(friend.Stats.HasSource(SecretMinis.HushSource) || Hero.Stats.HasSource(SecretMinis.HushSource));
        Assert.Equal(0f, m_Fx.CallsOf("SetEncounterGloom").Last()[0]);
    }

    [Fact]
    public void TheStillbornChargesAtAFlaskAndStealsItsEmbers()
    {
        var boss = FightWithout("stillborn");
        // Leaves room to heal; at full health the stolen embers could not be seen.
        boss.Health.TakeDamage(HitOf(0.2f * boss.Health.Max));
        float wounded = boss.Health.Current;

        EventBus.Publish(new FlaskUsedEvent(2, Hero));
        StepUntil(() => boss.Health.Current > wounded);
        // The theft heals 2 percent of the full health, 20 of 1000.
        Assert.Equal(wounded + 0.02f * boss.Health.Max, boss.Health.Current, 0.01f);

        boss.Despawn();
        // No assertion follows: the test passes if a flask used after the boss has gone does not
        // throw.
        EventBus.Publish(new FlaskUsedEvent(1, Hero));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void HalfBeatenTheWyrmFliesAwayUnlessItIsHunted(int gloomTier)
    {
        var run = new RunState { Config = new RunConfig { GloomTier = gloomTier } };
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", run).Answers("EnemyDamageMultiplier", 1f);
        var lair = new SceneObject("Lair");
        // The sleeping body is laid before the boss comes, since its fate is followed along with
        // the boss's.
        Assert.NotNull(Service.LaySleeper("hoard_wyrm", lair, new(-4f, 1f)));
        var boss = FightWithout("hoard_wyrm");
        var body = lair.GetInChildren<HoardWyrmBody>()!;

        boss.Health.TakeDamage(HitOf(1e6f));
        StepSeconds(4);

        // On tier 0 the first change of phase sends the wyrm away, and the body goes with it. On
        // tier 1 both stay, and the body goes only after the kill.
        Assert.Equal(gloomTier == 0, boss.IsDestroyed);
        Assert.Equal(gloomTier == 0, body.IsDestroyed);
        if (gloomTier == 0)
            return;

        boss.Health.Kill();
        StepSeconds(3);
        Assert.True(body.IsDestroyed);
    }

    /// <summary>The boss of the game, but after one volley it does only what its flair makes it do.</summary>
    private BossController FightWithout(string id)
    {
        var def = ContentDB.Bosses[id];
        // The phases keep their thresholds but lose their attacks, their speed and, through the
        // interval of 1000, any second volley within the time of a test.
        var boss = Fight(new BossDef
        {
            Id = id,
            Health = 1000f,
            IsMiniBoss = true,
            BiomeId = def.BiomeId,
            Phases = [.. def.Phases.Select(phase => phase with { Attacks = [Shoots("boss_spiral")], MoveSpeed = 0f, AttackInterval = 1000f })],
        });
        // Callers rely on this state: one attack performed and the boss idle.
        StepUntil(() => boss.Brain.AttacksPerformed == 1 && boss.State == BossState.Idle);
        return boss;
    }

    /// <summary>
    /// Each blow ends one phase at most, so the loop goes down one at a time and lets the volley of
    /// each new phase pass before the next blow. The phase asked for must exist, because a blow in
    /// the last one would kill the boss.
    /// </summary>
    private BossController InPhase(string id, int phase)
    {
        var boss = FightWithout(id);
        while (boss.Phase < phase)
        {
            int performed = boss.Brain.AttacksPerformed;
            boss.Health.TakeDamage(HitOf(1e6f));
            StepUntil(() => boss.Brain.AttacksPerformed > performed && boss.State == BossState.Idle);
        }

        return boss;
    }

    private sealed class FeltPushes : Component, IKnockbackable
    {
        /// <summary>
        /// Grows until a test clears it, so a test that wants one particular push has to reset it
        /// first.
        /// </summary>
        public Vector2 Sum { get; set; }

        public void ApplyKnockback(Vector2 impulse) => Sum += impulse;
    }
}
