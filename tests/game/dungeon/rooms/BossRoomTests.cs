/*
 * Plays boss rooms through with the real BossService: visit the room, wait until a boss is active,
 * kill it, and wait for the way on. The service is registered in the constructor, before a test
 * builds its floor. Loot and the run are faked where a test needs certain answers, and those fakes
 * too are registered before Build. The portal is looked up in the whole scene rather than through
 * the room.
 */
using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class BossRoomTests : FloorTest
{
    private readonly BossService m_Bosses = new();

    public BossRoomTests() => GameServices.Register<IBossService>(m_Bosses);

    private static IEnumerable<Portal> Portals => FindAll<Portal>();

    [Fact]
    public void TheWayOnOpensOnceWhenTheBossAndAllOthersAreDown()
    {
        var cleared = Hear<RoomClearedEvent>();
        Build(bossFloor: true);
        var room = RoomOf(RoomType.Boss);
        Visit(room);
        Assert.True(room.DoorsClosed);
        StepSeconds(1.5);
        var boss = m_Bosses.Active!;
        Assert.Equal("osric", boss.Def.Id);

        // It got out of the room, and its master is dead.
        var guard = Enemies.Spawn(ContentDB.Enemies["zombie"], room.Center, new() { CountsForRoom = true })!;
        // Far outside the room the guard cannot be reached, yet it counts for the room. It has to
        // be brought back, or the room could never be cleared.
        guard.Transform.Position = new Vector2(-500f, 0f);
        boss.Health.Kill();
        StepSeconds(6);
        Assert.False(room.Cleared);
        Assert.True(room.ContainsInterior(guard.Transform.Position, -1.5f));

        // Only this second death clears the room, and it does so with a single event and a single
        // portal.
        guard.Health.Kill();
        StepSeconds(3);
        Assert.True(room.Cleared);
        Assert.False(room.DoorsClosed);
        Assert.Single(cleared);
        Assert.Single(Portals);
    }

    /// <summary>
    /// Offsets of the chest from the middle of the room.
    /// </summary>
    [Theory]
    [InlineData(0f, 2f)]
    [InlineData(0f, 4.3f)]
    [InlineData(1f, -0.5f)]
    [InlineData(-2.5f, 3f)]
    public void TheWayOnHidesNeitherTheChestNorWhoeverOpensIt(float x, float y)
    {
        Build(bossFloor: true);
        var room = RoomOf(RoomType.Boss);
        var chest = room.Center + new Vector2(x, y);
        // The chest has to stand before the boss dies, because the portal's place depends on it.
        WorldInteractable.Add(new SceneObject("Chest", room.SceneObject, chest), "", null, radius: 0.7f, default, UsePriority.Chest, isForGood: false);
        Visit(room);
        StepSeconds(1.5);
        m_Bosses.Active!.Health.Kill();
        StepSeconds(4);

        var portal = Assert.Single(Portals);
        var feet = portal.Transform.Position;
        Assert.True(Vector2.Distance(feet, chest) > 1.5f);
        // HiddenGround is measured from the portal's feet, so the chest's position is made
        // relative to them. The next check does the same one unit below the chest, for whoever
        // opens it.
        Assert.False(portal.Interactable.HiddenGround.Contains(chest - feet));
        Assert.False(portal.Interactable.HiddenGround.Contains(chest + Vector2.Down - feet));
    }

    [Fact]
    public void WhoeverWantsToLeaveIsAskedAboutWhatLiesThereForEither()
    {
        bool hasChest = true;
        Member[] missing = [];
        // Both answers read the local variables at the time of the call, so the test changes the
        // situation by assigning to them.
        Fake.Register<ILootService>().Does("HasLordsChest", _ => hasChest).Does("HasLootFor", call => missing.Contains(call[0]));
        Build(bossFloor: true);
        Visit(RoomOf(RoomType.Boss));
        StepSeconds(1.5);
        m_Bosses.Active!.Health.Kill();
        StepSeconds(4);
        var portal = Assert.Single(Portals);
        FakeHero.SpawnFriend(Hero.Position);
        // The closed chest comes before everything else; loot left behind is asked about only once
        // it is open.
        Assert.Contains("still closed", AskedOf(Party.Own));

        hasChest = false;
        missing = [Party.Own];
        Assert.Contains("What you leave here is lost", AskedOf(Party.Own));
        Assert.Contains("for Player 1", AskedOf(Party.Friend));
        missing = [Party.Friend];
        Assert.Contains("for Player 2", AskedOf(Party.Own));
        missing = [Party.Own, Party.Friend];
        Assert.Contains("for you and Player 2", AskedOf(Party.Own));
        missing = [];
        // With chest and loot settled, one question is left, and it falls away when the profile
        // has the bishop's flag.
        Assert.Contains("Whoever sits in there", AskedOf(Party.Own));
        Profile.Load();
        Profile.Data.SetFlag("npc.bishop");
        Assert.Equal("", AskedOf(Party.Own));

        string AskedOf(Member member)
        {
            // The question depends on who is acting, so it has to be asked inside this scope. No
            // question at all becomes an empty text.
            using (Party.Act(member))
                return portal.Question!()?.Body ?? "";
        }
    }

    [Fact]
    public void WithoutABossTheRoomHoldsAnOrdinaryFight()
    {
        // Takes back what the constructor registered, and does so before the floor is built.
        GameServices.Unregister<IBossService>();
        Build(bossFloor: true);
        var room = RoomOf(RoomType.Boss);

        FightOut(room);
        StepSeconds(2);

        Assert.Single(Portals);
    }

    /// <summary>
    /// The reaper needs act 4 and a normal run. Unmet, it comes without any gloom; once met, it
    /// needs a gloom tier, here 1; once beaten, it stays away even then.
    /// </summary>
    [Theory]
    [InlineData("",                       0, 4, RunMode.Normal, true)]
    [InlineData("",                       0, 3, RunMode.Normal, false)]
    [InlineData("",                       0, 4, RunMode.Daily,  false)]
    [InlineData("reaper.met",             0, 4, RunMode.Normal, false)]
    [InlineData("reaper.met",             1, 4, RunMode.Normal, true)]
    [InlineData("reaper.met,reaper.beaten", 1, 4, RunMode.Normal, false)]
    public void TheReaperComesOnceAndThenOnlyWithTheGloom(string flags, int gloom, int act, RunMode mode, bool comes)
    {
        Profile.Load();
        // Empty entries are dropped, so the rows without flags set none.
        foreach (string flag in flags.Split(',', StringSplitOptions.RemoveEmptyEntries))
            Profile.Data.SetFlag(flag);
        var run = new RunState { Act = act, Config = { Mode = mode, GloomTier = gloom } };
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", run);
        Build("mire", act: act, bossFloor: true);

        Visit(RoomOf(RoomType.Boss));
        StepSeconds(2);

        Assert.Equal(comes, m_Bosses.Active!.Def.Id == "veyl_reaper");
        // The meeting itself sets the flag. In a row where the reaper stays away, the flag is
        // there only if the row brought it along.
        Assert.Equal(comes || flags != "", Profile.Data.HasFlag("reaper.met"));
        if (!comes)
            return;

        m_Bosses.Active.Health.Kill();
        StepSeconds(5);
        Assert.True(Profile.Data.HasFlag("reaper.beaten"));
        Assert.False(ReaperRule.FellToIt);
    }

    [Fact]
    public void AMiniBossLeavesAnEliteChestAndTheMerchantWhomItHeld()
    {
        var loot = Fake.Register<ILootService>();
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState { Act = 2 });
        // The floor is an ordinary one; First throws if it has no such room.
        var room = Build().Rooms.First(static room => room.Plan.Variant == RoomVariant.EliteMiniBoss);

        Visit(room);
        StepSeconds(1);
        Assert.Equal("vesk", m_Bosses.Active!.Def.Id);
        m_Bosses.Active.Health.Kill();
        StepSeconds(5);

        Assert.True(room.Cleared);
        // Exactly one call may have "gold" as its second argument; the other arguments are left
        // open.
        Assert.Single(loot.CallsOf("SpawnChest"), call => call is [_, "gold", ..]);
        Assert.Contains(room.SceneObject.Children.ToArray(), child => child.Name == "Caged_merchant");
    }

    /// <summary>
    /// Searches lazily and anew on each use, inactive objects included. The roots are copied first,
    /// so the scene may change while a caller is still looping.
    /// </summary>
    private static IEnumerable<T> FindAll<T>() where T : Component
    {
        var found = new List<T>();
        foreach (var root in Scene.Roots.ToArray())
        {
            root.GetAllInChildren(found, includeInactive: true);
            foreach (var thing in found)
                yield return thing;
        }
    }
}
