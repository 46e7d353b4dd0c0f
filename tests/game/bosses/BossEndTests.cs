/*
 * Checks how a boss fight ends: phase by phase, by death in several states, by flight, or by
 * removal without a death. The tests build a definition with Def and start the boss with Spawn,
 * which leaves the intro to run, or with Fight, which gives a boss that can be hurt at once. They
 * then deal damage and step the scene until a state is reached. Results come from events gathered
 * by Hear, which has to be called before the event, and from calls recorded by the fake services.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class BossEndTests : BossTest
{
    [Fact]
    public void OneBlowEndsOnePhaseAtMost()
    {
        var phases = Hear<BossPhaseChangedEvent>();
        var boss = Fight(Def(1f, 0.6f, 0.3f));
        var shots = Fake.Register<IProjectileService>();

        // The blow is far larger than the boss's health, yet it is stopped at the next threshold:
        // the share ends just under 0.6 and not at zero.
        boss.Health.TakeDamage(HitOf(1e6f));
        Assert.InRange(boss.Health.Normalized, 0.59f, 0.6f);
        Step();
        Assert.Equal(BossState.Transition, boss.State);
        Assert.Equal(Team.Enemy, Assert.Single(shots.CallsOf("ClearTeam"))[0]);
        Assert.True(boss.Health.TakeDamage(HitOf(1e6f)).Ignored);

        StepUntil(() => boss.State == BossState.Idle);
        Assert.False(boss.IsEnraged);
        // A lock left over from the transition would keep the boss invulnerable for the rest of
        // the fight.
        Assert.Equal(0, boss.Health.InvulnerableLocks);
        // The same blow again stops at 0.3 and leads to the last phase. Phases count from 0, so
        // the two changes report 1 and 2, and rage comes only with the second.
        boss.Health.TakeDamage(HitOf(1e6f));
        StepUntil(() => boss.State == BossState.Idle && boss.Phase == 2);
        Step();

        Assert.True(boss.IsEnraged);
        Assert.Equal([1, 2], phases.Select(phase => phase.Phase));
    }

    [Fact]
    public void AShieldHoldsAsLongAsItsMinions()
    {
        var enemies = new SceneObject("Enemies").Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        var boss = Fight(Def(1f));
        IEnemy[] adds = [boss.Summon(ContentDB.Enemies["zombie"], Vector2.Up)!, boss.Summon(ContentDB.Enemies["zombie"], Vector2.Down)!];
        boss.Shield.Raise(14f, adds);

        adds[0].Health.Kill();
        Step();
        Assert.True(boss.Shield.IsUp);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Ignored);

        adds[1].Health.Kill();
        Step();
        Assert.False(boss.Shield.IsUp);
        // The fall of the shield stuns the boss, and in that time blows land again.
        StepUntil(() => boss.State == BossState.Stunned);
        Assert.True(boss.Health.TakeDamage(HitOf(10f)).Landed);
    }

    [Theory]
    [InlineData(nameof(BossState.Intro))]
    [InlineData(nameof(BossState.Attacking))]
    [InlineData(nameof(BossState.Transition))]
    [InlineData(nameof(BossState.Stunned))]
    public void WhereverItDiesTheFightIsWonOnceAndNothingStays(string stateName)
    {
        var state = Enum.Parse<BossState>(stateName);
        var enemies = new SceneObject("Enemies").Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        var loot = Fake.Register<ILootService>();
        var ui = Fake.Register<IUIService>();
        var defeats = Hear<BossDefeatedEvent>();
        var kills = Hear<EnemyKilledEvent>();
        var boss = Spawn(Def(1f, 0.5f));

        // It would fall apart into smaller ones.
        boss.Summon(ContentDB.Enemies["slug"], new(-9f, 0f));
        // Each branch leads to one state: Intro is there from the start, Attacking comes by itself
        // after the intro, Transition needs a blow down to the 0.5 threshold, and Stunned has to
        // be asked for.
        if (state != BossState.Intro)
            StepUntil(() => !boss.IsIntroPlaying);
        if (state == BossState.Transition)
            boss.Health.TakeDamage(HitOf(1e6f));
        if (state == BossState.Stunned)
            boss.Brain.Stun(5f);
        StepUntil(() => boss.State == state);

        boss.Health.Kill(Hero.SceneObject);
        // These hold at once, without a step in between; only the body takes further steps to
        // vanish.
        Assert.Equal(0, boss.Health.InvulnerableLocks);
        Assert.Empty(enemies.Alive);
        Assert.Null(Service.Active);
        StepUntil(() => !boss.Exists());

        Assert.False(Hero.ControlsLocked);
        Assert.True(Assert.Single(defeats).NoHit);
        Assert.Same(Hero.SceneObject, Assert.Single(kills, kill => kill.IsBoss).Killer);
        Assert.Single(loot.CallsOf("DropBossLoot"));
        // The counts are compared with each other, not with a fixed number, because a boss that
        // dies in its intro may not have shown its bar yet.
        Assert.Equal(ui.CallsOf("ShowBossBar").Count(), ui.CallsOf("HideBossBar").Count());
    }

    [Fact]
    public void NobodyReadsOfARageThatIsOver()
    {
        var ui = Fake.Register<IUIService>();
        var boss = Fight(Def(1f));
        // With a single phase no threshold stops the blow, so a tenth of the health is left, which
        // is low enough for rage.
        boss.Health.TakeDamage(HitOf(0.9f * boss.Health.Max));
        StepUntil(() => boss.IsEnraged);
        // The toast's first argument is kept because the same value must come back when the toast
        // is withdrawn.
        object? rage = ui.CallsOf("ShowToast").Last()[0];
        Assert.Empty(ui.CallsOf("TakeBackToast"));

        boss.Health.Kill(Hero.SceneObject);
        Assert.Equal(rage, Assert.Single(ui.CallsOf("TakeBackToast"))[0]);
    }

    [Fact]
    public void WhatItHasLaidHurtsNobodyAfterItsDeath()
    {
        GameServices.Register<ICombatComponents>(new CombatComponents());
        var areas = new SceneObject("Areas").Add<AreaDamageService>();
        GameServices.Register<IAreaDamage>(areas);
        var fx = Fake.Register<IFxService>();
        var mark = new SceneObject("Mark");
        // The fake hands out this object as the warning circle, so the test can see it switched
        // off after the death.
        fx.Answers("TelegraphCircle", mark);
        Hero.SceneObject.Layer = Layers.Player;
        Hero.SceneObject.Add<CircleCollider>().Radius = 0.3f;
        var status = new CombatComponents().AttachStatus(Hero.SceneObject)!;
        var boss = Fight(Def(1f));
        var hit = DamageInfo.Simple(5f, Team.Enemy, boss.SceneObject);
        boss.SpawnZone(Hero.Position, 2f, 9f, hit with { Status = StatusType.Poison, StatusChance = 1f }, 0.5f, default, null);
        boss.DelayedBlast(Hero.Position, 2f, 3f, hit, default, null);
        StepSeconds(1);
        // Proves that the zone reaches the hero; without this, the silence after the death would
        // mean nothing.
        Assert.True(status.HasStatus(StatusType.Poison));
        // Neither burn names the boss as its source: the hero's comes from another object, the
        // friend's from none. Both must stop hurting as well.
        status.ApplyStatus(StatusType.Burn, 5f, 9f, new SceneObject("Pool"));
        var friend = FakeHero.SpawnFriend(Hero.Position);
        new CombatComponents().AttachStatus(friend.SceneObject)!.ApplyStatus(StatusType.Burn, 5f, 9f);

        boss.Health.Kill();
        // Listening begins only after the kill, so the hits of the fight itself are not counted.
        var hits = Hear<DamageTakenEvent>();
        StepSeconds(4);
        Assert.Empty(hits);
        Assert.False(mark.Active);
    }

    [Fact]
    public void OnlyHitsOfTheFightSpoilACleanVictory()
    {
        var defeats = Hear<BossDefeatedEvent>();
        var boss = Spawn(Def(1f));
        // This hit falls into the intro and must not count; the one after the intro must.
        Hero.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy));
        StepUntil(() => !boss.IsIntroPlaying);
        Assert.True(boss.NoHitSoFar);

        Hero.Health.TakeDamage(DamageInfo.Simple(1f, Team.Enemy));
        boss.Health.Kill();
        StepUntil(() => defeats.Count > 0);

        Assert.False(defeats[0].NoHit);
    }

    /// <summary>It hunts the friend, who stands nearer. Whoever strikes the last blow, it falls in the host's turn.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OfTwoOnlyWhoWasHitHasNotWonUntouched(bool isHostHit)
    {
        var defeats = Hear<BossDefeatedEvent>();
        Member? winner = null;
        // The acting member is noted inside the handler, since it matters who acts at the moment
        // the defeat is published.
        EventBus.Subscribe<BossDefeatedEvent>(_ => winner = Party.Acting);
        var friend = FakeHero.SpawnFriend(new(1.5f, 0f));
        // Enough health to outlive the 50 damage dealt below.
        friend.Health.Setup(Team.Player, 1000f);
        var boss = Fight(Def(1f));
        (isHostHit ? Hero : friend).Health.TakeDamage(DamageInfo.Simple(50f, Team.Enemy, boss.SceneObject));
        boss.Health.Kill(friend.SceneObject);
        StepUntil(() => defeats.Count > 0);

        // If the host was hit, the pair is (false, true): his own clean victory is lost and the
        // friend's is kept.
        Assert.Equal((!isHostHit, isHostHit), (defeats[0].NoHit, defeats[0].NoHitOfFriend));
        Assert.Same(Party.Own, winner);
    }

    /// <summary>As the hoard wyrm does when it enters its second phase.</summary>
    [Fact]
    public void ABossThatFleesIsNotDefeated()
    {
        var ui = Fake.Register<IUIService>();
        var defeats = Hear<BossDefeatedEvent>();
        var kills = Hear<EnemyKilledEvent>();
        var boss = Fight(Def(1f, 0.5f));
        // Flight begins inside the handler of the phase change, so the boss must bear being told
        // to flee in the middle of that change.
        EventBus.Subscribe<BossPhaseChangedEvent>(_ => boss.Flee(1f));

        boss.Health.TakeDamage(HitOf(1e6f));
        StepUntil(() => !boss.Exists());

        Assert.True(boss.Fled);
        Assert.Empty(defeats);
        Assert.Empty(kills);
        Assert.Null(Service.Active);
        Assert.Single(ui.CallsOf("HideBossBar"));
    }

    [Fact]
    public void AllBossesCanBeRemovedWithoutADeath()
    {
        var ui = Fake.Register<IUIService>();
        var defeats = Hear<BossDefeatedEvent>();
        // One boss is still in its intro and the other already fights, so removal is tried on
        // both.
        Spawn(Def(1f));
        Fight(Def(1f));
        Hero.ControlsLocked = false;

        Service.DespawnAll();
        Step();

        Assert.Null(Service.Active);
        // Exists is asked on whatever Find returns, so finding nothing passes as well as finding a
        // destroyed boss.
        Assert.False(Scene.Find<BossController>().Exists());
        Assert.Empty(defeats);
        Assert.Equal(ui.CallsOf("ShowBossBar").Count(), ui.CallsOf("HideBossBar").Count());
    }

    [Fact]
    public void WithoutADefinitionNothingComes()
    {
        // A missing definition gives null and exactly one warning, not an exception.
        Assert.Null(Service.Spawn(null, Vector2.Zero, default));
        Assert.Single(Warnings);
    }
}
