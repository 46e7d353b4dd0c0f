/*
 * Spawns companions beside the fake hero and checks whom they hit, how closely they follow, and
 * that a familiar owned by a run appears on its floors. The run service is registered before Build
 * and answers with m_Run, so a blessing written into that state later is seen by the floor. The
 * friend's case uses a separate state behind an opened party seat.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class RunCompanionTests : FloorTest
{
    private readonly RunState m_Run = new() { GlobalFloor = 10 };

    public RunCompanionTests()
    {
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.HostRun), m_Run);
        Build();
    }

    [Theory]
    [InlineData(RunCompanion.Kind.Mercenary, 23f, 2.5f)]
    [InlineData(RunCompanion.Kind.Familiar, 15f, 0f)]
    public void AnAllyFightsForItsHero(RunCompanion.Kind kind, float damage, float knockback)
    {
        RunCompanion.Spawn(Floor.Root, kind, Hero.Position, globalFloor: 10);
        var foe = Enemies.Spawn(ContentDB.Enemies["skeleton"], Hero.Position + new Vector2(3f, 0f), default)!.Health;
        StepSeconds(1);

        Assert.Equal(damage, foe.LastHit.Amount, 3);
        Assert.Equal(knockback, foe.LastHit.Knockback);
        // The blow is credited to the hero and not to the ally.
        Assert.Equal(Hero.SceneObject, foe.LastHit.Source);
    }

    [Fact]
    public void WhoeverIsHiredDoesNotStandIdleBeforeALord()
    {
        var lords = new BossService();
        // A lord is spawned through the boss service and not among the enemies, so the ally has to
        // look there for a target as well.
        GameServices.Register<IBossService>(lords);
        Hero.Health.InvulnerableLocks++;
        RunCompanion.Spawn(Floor.Root, RunCompanion.Kind.Mercenary, Hero.Position, globalFloor: 10);
        var lord = lords.Spawn(ContentDB.Bosses.All[0], Hero.Position + new Vector2(2f, 0f), new Rect(Hero.Position.X - 8f, Hero.Position.Y - 8f, 16f, 16f))!;
        StepSeconds(8);
        Assert.Equal(23f, lord.Health.LastHit.Amount, 3);
    }

    [Fact]
    public void AMercenaryKeepsNearItsHero()
    {
        var ally = RunCompanion.Spawn(Floor.Root, RunCompanion.Kind.Mercenary, Hero.Position, globalFloor: 0)!;
        // The foe cannot die, so it stays a lure at 9 units, and at 14 once the hero has stepped
        // away.
        Enemies.Spawn(ContentDB.Enemies["skeleton"], Hero.Position + new Vector2(9f, 0f), default)!.Health.InvulnerableLocks++;

        Hero.Teleport(Hero.Position - new Vector2(5f, 0f));
        StepSeconds(1.5);
        Assert.True(Vector2.Distance(ally.Transform.Position, Hero.Position) < 1.2f);

        Hero.Teleport(Hero.Position - new Vector2(20f, 0f));
        // Two steps are far too few to walk 20 units, so the ally has to be moved to its hero at
        // once.
        Step(2);
        Assert.True(Vector2.Distance(ally.Transform.Position, Hero.Position) < 1.2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFamiliarComesAlongToEveryFloor(bool isFriends)
    {
        var friends = new RunState();
        if (isFriends)
        {
            Party.OpenSeat(friends);
            FakeHero.SpawnFriend(Hero.Position);
        }

        StepSeconds(1.1);
        // Without the blessing in either run none may come.
        Assert.Equal(0, Familiars());

        (isFriends ? friends : m_Run).Blessings["ev_familiar"] = 1;
        // The first round checks the present floor and the second the one built at the end of the
        // first. The blessing stays in the run, and each floor must have exactly one familiar.
        for (int floor = 0; floor < 2; floor++)
        {
            StepSeconds(2.2);
            Assert.Equal(1, Familiars());
            Build(seed: floor);
        }
    }

    /// <summary>
    /// Counts companions of both kinds in the whole scene, so one left over from an old floor would
    /// show as a second.
    /// </summary>
    private static int Familiars()
    {
        List<RunCompanion> all = [];
        Scene.FindAll(all);
        return all.Count;
    }
}
