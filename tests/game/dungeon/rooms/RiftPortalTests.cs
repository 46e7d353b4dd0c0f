/*
 * Checks when a rift portal opens in a combat room, where it stands and how the party enters it.
 * The run fake answers with a pending rift, and RiftEnterable stays unanswered until a test grants
 * it. Tests build a floor, place the host, call Open and then count the calls made to the run
 * service: a lone hero's use ends in RequestEnterRift, an agreed online one in EnterRift.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class RiftPortalTests : FloorTest
{
    private readonly RunState m_Run = new() { RiftStage = RiftStage.Pending };
    private readonly Fake m_Runs;

    public RiftPortalTests() => m_Runs = Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run)
        .Answers("RiftBiome", ContentDB.Biomes["rift_veil"]);

    [Fact]
    public void ItOpensOnceAndWhenTheRunLetsTheHeroIn()
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        Hero.Teleport(room.Center);

        var portal = Open(room)!;
        // The floor already has its portal, so a second attempt yields null and the run is not
        // notified again.
        Assert.Null(Open(room));
        Assert.Single(m_Runs.CallsOf("NotifyRiftOpened"));

        Hero.Teleport(portal.Transform.Position);
        // Two seconds are enough for it to form; that it still cannot be used is due to the run,
        // which has not let the hero in yet.
        StepSeconds(2);
        Assert.False(portal.Interactable.CanInteract);
        m_Runs.Answers("RiftEnterable", true);
        portal.Interactable.Interact(Hero);
        StepSeconds(1);
        // A request does not use the portal up, so a second one must reach the run service as
        // well.
        portal.Interactable.Interact(Hero);
        Assert.Equal(2, m_Runs.CallsOf("RequestEnterRift").Count());
    }

    /// <summary>The host fights on meanwhile, and may have walked away.</summary>
    [Fact]
    public void AnOnlineGuestIsAskedOnItsOwnScreenAndThePartyEntersTogether()
    {
        Build();
        var room = RoomOf(RoomType.Combat);
        Hero.Teleport(room.Center);
        var portal = Open(room)!;
        m_Runs.Answers("RiftEnterable", true);
        var ui = Fake.Register<IUIService>();
        Party.Friend.IsOnline = true;
        var guest = FakeHero.SpawnFriend(portal.Transform.Position);
        StepSeconds(2);

        Hero.Teleport(portal.Transform.Position);
        using (Party.Act(guest))
            portal.Interactable.Interact(guest);
        Assert.Empty(m_Runs.CallsOf("EnterRift"));

        var enter = (Action)ui.CallsOf("ShowConfirm").Single()[3]!;
        // The host walks off between question and answer. Distance is checked when the guest
        // agrees, so nothing happens, and the same callback works once the host is back.
        Hero.Teleport(portal.Transform.Position + 20f * Vector2.Right);
        Agree();
        Assert.Empty(m_Runs.CallsOf("EnterRift"));

        Hero.Teleport(portal.Transform.Position);
        Agree();
        Assert.Single(m_Runs.CallsOf("EnterRift"));
        Assert.Empty(m_Runs.CallsOf("RequestEnterRift"));

        void Agree()
        {
            using (Party.Act(guest))
                enter();
        }
    }

    [Fact]
    public void NoneOpensOutOfTurn()
    {
        Build();
        m_Run.RiftStage = RiftStage.Closed;
        Assert.Null(Open(RoomOf(RoomType.Combat)));

        // Pending again, so that the second refusal comes from the rift floor and not from the
        // stage.
        m_Run.RiftStage = RiftStage.Pending;
        Build("rift_flesh", act: 3);
        Assert.Null(Open(RoomOf(RoomType.Combat)));
    }

    [Fact]
    public void ItNeverStandsOnTheHeroOrInTheMiddle()
    {
        for (int seed = 1; seed <= 20; seed++)
        {
            Build(seed: seed);
            foreach (var room in Floor.Rooms.Where(room => room.Type == RoomType.Combat))
            {
                Hero.Teleport(room.Center);
                // Forgets the portal of the previous room; otherwise Open would yield null for the
                // floor's second combat room.
                Floor.RiftPortal = null;
                var feet = Open(room)!.Transform.Position;

                Assert.True(Vector2.Distance(feet, Hero.Position) >= 1.9f, $"seed {seed}: on the hero");
                // Rules out the centre cell and its neighbours, separately from the distance to
                // the hero, who stands at the centre too.
                Assert.False(RectInt.Around(room.Plan.CenterCell, 1).Contains(CellGrid.WorldToCell(feet)), $"seed {seed}: in the middle");
                Assert.True(room.Bounds.Contains(CellGrid.WorldToCell(feet)));
            }
        }
    }

    /// <summary>
    /// The room must hold CombatContent or the cast throws. Null means that no portal was opened.
    /// </summary>
    private static Portal? Open(RoomController room) => RiftPortal.Open((CombatContent)room.Content!);
}
