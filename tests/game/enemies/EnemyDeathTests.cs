/*
 * Checks what follows the death of an enemy: who is told, who is paid, and what happens when
 * enemies are removed in the midst of it. The counts come from the Kills list, the service's Died
 * event and a fake loot service. Several tests subscribe to events that are raised while the
 * killing hit is still being dealt and act or take their reading there, so the order of steps
 * inside that hit is what they pin down.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EnemyDeathTests : EnemyTest
{
    private readonly Fake m_Loot;
    private int m_Deaths;

    public EnemyDeathTests()
    {
        m_Loot = Fake.Register<ILootService>();
        Service.Died += _ => m_Deaths++;
    }

    /// <summary>
    /// Died is raised once for each cause, while kills and loot go only with a real kill or a loud
    /// KillAll.
    /// </summary>
    [Theory]
    [InlineData(DeathCause.Killed,        1, 1)]
    [InlineData(DeathCause.Detonated,     0, 0)]
    [InlineData(DeathCause.Expired,       0, 0)]
    [InlineData(DeathCause.KillAllLoud,   1, 1)]
    [InlineData(DeathCause.KillAllSilent, 0, 0)]
    public void OnlyAKillIsAnnouncedAndPays(DeathCause cause, int kills, int loot)
    {
        // The comparison relies on the order of the enum: the KillAll causes have to come after
        // the others.
        var enemy = Spawn(options: new() { DropsLoot = true, PlaySpawnFx = cause >= DeathCause.KillAllLoud });
        Step();
        switch (cause)
        {
            case DeathCause.Killed: enemy.Health.Kill(Hero.SceneObject); break;
            case DeathCause.Detonated: enemy.SelfDestruct(); break;
            case DeathCause.Expired: enemy.Expire(null); break;
            default: Service.KillAll(silent: cause == DeathCause.KillAllSilent); break;
        }

        // A second kill of an enemy that is already dying must not raise any of the three counts.
        enemy.Health.Kill();
        Assert.Equal((kills, loot, 1), (Kills.Count, m_Loot.CallsOf("DropEnemyLoot").Count(), m_Deaths));
        Assert.False(enemy.IsAlive);
        StepSeconds(1.5);
        Assert.True(enemy.IsReleased);
    }

    [Fact]
    public void AFriendsKillIsThePartysAndBeginsWithTheHost()
    {
        var friend = FakeHero.SpawnFriend();
        // Filled in while the friend is still acting, so true means that the event itself is
        // raised with the host as the acting hero.
        bool? isHosts = null;
        EventBus.Subscribe<EnemyKilledEvent>(_ => isHosts = Party.IsActing(Party.Own));
        using (Party.Act(friend))
            Spawn().Health.Kill(friend.SceneObject);
        Assert.True(isHosts);
    }

    /// <summary>A kill may end the run or the room, which removes and respawns enemies while the killing hit is still under way.</summary>
    [Fact]
    public void AnEnemyThatIsRemovedDuringItsOwnDeathIsGoneForGood()
    {
        EnemyController? next = null;
        EventBus.Subscribe<EnemyKilledEvent>(_ =>
        {
            Service.DespawnAll();
            next = Spawn("skeleton");
        });
        var enemy = Spawn(options: new() { DropsLoot = true });
        // The deadly hit also carries a burn and a push, so whatever TakeDamage still does after
        // the death meets an enemy that is already released. Neither loot nor harm to the newly
        // spawned skeleton may come of it.
        enemy.Health.TakeDamage(HitOf(1000f) with { Status = StatusType.Burn, StatusChance = 1f, Knockback = 5f });

        Assert.True(enemy.IsReleased);
        Assert.Empty(m_Loot.CallsOf("DropEnemyLoot"));
        StepSeconds(2);
        Assert.True(next!.IsLiving);
    }

    [Fact]
    public void AnEnemyThatIsRemovedBetweenAHitAndItsDeathDoesNotDie()
    {
        var enemy = Spawn();
        // This event comes after the damage but before the death, so removing the enemy here has
        // to prevent the kill.
        EventBus.Subscribe<DamageTakenEvent>(_ => Service.DespawnAll());
        enemy.Health.TakeDamage(HitOf(1000f));
        Assert.True(enemy.IsReleased);
        Assert.Empty(Kills);
    }

    [Fact]
    public void TheRoomStaysShutWhileSomethingBurstsOutOfTheLastEnemy()
    {
        var splitter = ContentDB.Enemies.All.First(def => def.Archetype == EnemyArchetype.Splitter);
        var counts = new List<int>();
        // Counted during the kill event: what bursts out must already count for the room by then,
        // or the room would see zero enemies and open.
        EventBus.Subscribe<EnemyKilledEvent>(_ => counts.Add(Service.AliveCountingForRoom));
        Spawn(splitter, new() { CountsForRoom = true }).Health.Kill();
        Assert.True(Assert.Single(counts) > 0);
    }

    [Fact]
    public void AFlyerKeepsItsHeightWhileItDies()
    {
        var bat = Spawn("ice_bat");
        StepSeconds(1);
        bat.Health.Kill();
        Step();
        Assert.InRange(bat.VisualRoot.Transform.LocalPosition.Y, 0.25f, 0.4f);
    }

    [Fact]
    public void AFullGuardBreaksAsSoonAsTheEnemyCanBeStaggered()
    {
        var enemy = Spawn(new EnemyDef { Id = "ogre", Tier = EnemyTier.Heavy, Health = 1000f });
        StepSeconds(0.3);
        enemy.Health.TakeDamage(HitOf(10f));
        Assert.Equal(10f, enemy.Guard.Value);
        // Filled directly instead of by more hits. While the enemy is hidden the full guard must
        // wait, and the vulnerability stays at 1.
        enemy.Guard.Value = enemy.Guard.Threshold;
        enemy.SetHidden(true);
        StepSeconds(0.3);
        Assert.Equal(1f, enemy.Health.VulnerabilityMultiplier);

        enemy.SetHidden(false);
        Step();
        // The guard breaks in the first step after the enemy shows itself. For 1.5 seconds it
        // takes 1.35 times the damage and hardly moves; a second later both have ended.
        Assert.Equal(1.35f, enemy.Health.VulnerabilityMultiplier);
        var place = enemy.Pos;
        StepSeconds(1.5);
        Assert.Equal(0f, Vector2.Distance(place, enemy.Pos), 0.3f);
        StepSeconds(1);
        Assert.Equal(1f, enemy.Health.VulnerabilityMultiplier);
        Assert.True(Vector2.Distance(place, enemy.Pos) > 0.3f);
    }
}
