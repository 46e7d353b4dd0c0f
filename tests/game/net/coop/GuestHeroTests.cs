/*
 * Checks how the host's copy of the guest's hero follows the poses the guest reports, and when the
 * host overrules them. Each placement by the host carries an epoch, and a pose counts only if it
 * names the current one. The constructor opens a host, connects over loopback and says hello; most
 * tests then take epoch and starting point from HearRelocation and answer with Report. Other tests
 * cover what a new guest is told of the world and when its hero cannot be hurt.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Net.Mirror;
using Veyldrift.Player;

namespace Veyldrift.Game.Tests;

/// <summary>The host's copy of the guest's hero, and what the host tells its guest of the world.</summary>
public sealed class GuestHeroTests : OnlineTest
{
    /// <summary>
    /// Counts up with each report, so that no two of them carry the same number.
    /// </summary>
    private uint m_Sequence;

    public GuestHeroTests()
    {
        Assert.True(CoopNetHost.Open(out string error), error);
        Assert.True(Other.StartClient(UdpAddress.Loopback((ushort)CoopNetHost.Instance!.Port), out error), error);
        StepUntil(() => IsConnected);
        // Nothing is heard here, so the first placement and the picture of the world are still
        // waiting for the tests.
        Say(CoopMessage.Hello, Hello.OfThisDevice().Write);
    }

    /// <summary>
    /// Asked for anew each time, since a change of class puts another controller in its place.
    /// </summary>
    private static PlayerController Friend => CoopService.Friend!;

    [Fact]
    public void TheHeroGoesWhereTheGuestHasGoneUntilTheHostPutsItElsewhere()
    {
        var (epoch, start) = HearRelocation();
        var ahead = start + new Vector2(1.5f, 0f);
        Report(epoch, ahead);
        StepUntil(() => Vector2.Distance(Friend.Position, ahead) < 0.05f);

        Friend.Teleport(start);
        var (next, put) = HearRelocation();
        // A teleport starts a new epoch, which is how the guest's older poses are told from its
        // newer ones.
        Assert.NotEqual(epoch, next);
        Assert.Equal(start, put);

        // This pose was under way when the host moved the hero.
        Report(epoch, ahead);
        Step(10);
        // The pose with the old epoch has moved nothing; the same place under the new epoch is
        // followed.
        Assert.Equal(start.X, Friend.Position.X, 0.05f);
        Report(next, ahead);
        StepUntil(() => Vector2.Distance(Friend.Position, ahead) < 0.05f);
    }

    [Fact]
    public void APlacementIsSaidAgainUntilTheGuestAnswersFromThere()
    {
        var (epoch, start) = HearRelocation();
        Report(epoch, start);
        PlayOn(10);
        Friend.Teleport(start + Vector2.Up);
        var placed = HearRelocation();
        // One teleport, the same placement twice: it is repeated as long as no pose from the new
        // epoch arrives.
        Assert.Equal(placed, HearRelocation());

        Report(placed.Epoch, placed.At);
        PlayOn(10);
        // Repeats sent before the answer came in may still be waiting, so they are cleared before
        // silence is checked.
        while (HasHeard(CoopMessage.HeroCmd))
            Hear(CoopMessage.HeroCmd);
        PlayOn(10);
        Assert.False(HasHeard(CoopMessage.HeroCmd));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHeldHeroIsLedAndThenSetFreeOnce(bool isTeleported)
    {
        var (epoch, start) = HearRelocation();
        var ahead = start + new Vector2(1.5f, 0f);
        Report(epoch, ahead);
        StepUntil(() => Vector2.Distance(Friend.Position, ahead) < 0.05f);
        Friend.ControlsLocked = true;
        var command = Hear(CoopMessage.HeroCmd);
        // While its controls are locked the host leads the hero, and that begins no new epoch.
        Assert.Equal(HeroOrder.Drive, (HeroOrder)command.Byte());
        Assert.Equal(epoch, command.VarUInt());

        // Where a leap or a pit may have taken it, and from where the guest's last pose must not call it back.
        if (isTeleported)
            Friend.Teleport(start);
        else
            Friend.Transform.Position = start;
        Friend.ControlsLocked = false;
        // Setting it free places the guest where the hero now stands, whether it was teleported or
        // simply moved.
        Assert.Equal(start, HearRelocation().At);
        Step(60);
        Assert.Equal(start, Friend.Position);
        // Exactly one epoch further in both cases: a teleport during the lock and the release
        // after it do not count twice.
        Assert.Equal(epoch + 1, Friend.Epoch);
    }

    [Fact]
    public void WhileTheHostsGameStandsStillItsGuestIsNotThrownBack()
    {
        var (epoch, start) = HearRelocation();
        var ahead = start + new Vector2(2.5f, 0f);
        GameServices.Get<ITimeService>()!.PushPause(this);
        Step(2);
        // The host's copy cannot move during the pause, so the guest gets 2.5 units ahead of it.
        // That gap must not be taken for a hero that is stuck.
        Report(epoch, ahead);
        PlayOn(90);
        Assert.Equal(epoch, Friend.Epoch);

        GameServices.Get<ITimeService>()!.PopPause(this);
        StepUntil(() => Vector2.Distance(Friend.Position, ahead) < 0.05f);
        Assert.Equal(epoch, Friend.Epoch);
    }

    [Fact]
    public void InTheTownTheHostsMenuHoldsNobodyUp()
    {
        HearRelocation();
        GameServices.Get<IGameFlow>()!.SetPaused(true);
        PlayOn(10);
        // In town the host's pause is not announced to the guest.
        Assert.False(HasHeard(PresentationKind.HostPaused));
    }

    [Fact]
    public void AHeroOfAnotherClassGoesOnWhereTheOldOneWas()
    {
        var (epoch, start) = HearRelocation();
        var knight = Friend;
        Say(CoopMessage.SetClass, body => body.String("witch"));
        StepUntil(() => Friend != knight);
        Assert.Equal("witch", Friend.ClassId);

        var ahead = start + new Vector2(1.5f, 0f);
        // The old epoch still holds for the new hero, so the guest needs no new placement and is
        // sent none.
        Report(epoch, ahead);
        StepUntil(() => Vector2.Distance(Friend.Position, ahead) < 0.05f);
        Assert.False(HasHeard(CoopMessage.HeroCmd));
    }

    [Fact]
    public void AWeaponIsDrawnOnce()
    {
        var (epoch, start) = HearRelocation();
        // Filled before the subscription, so that this change is not counted.
        Friend.Weapons.SetSlot(1, ContentDB.Weapons["w_spear"]);
        int changes = 0;
        Friend.Weapons.Changed += () => changes++;

        // The press is under way before the guest's own hero has drawn the weapon.
        Report(epoch, start, slot: 0, swaps: 1);
        PlayOn(10);
        Report(epoch, start, slot: 1, swaps: 1);
        PlayOn(10);

        Assert.Equal(1, Friend.Weapons.ActiveSlot);
        Assert.Equal(1, changes);
    }

    [Fact]
    public void AHeroThatCannotFollowBringsTheGuestBack()
    {
        var (epoch, start) = HearRelocation();
        var behindWall = start + new Vector2(0f, 2.6f);
        // The wall lies across the way, 1 unit up, and the reported place is 2.6 units up, behind
        // it.
        var wall = new SceneObject("Wall", null, start + new Vector2(0f, 1f)) { Layer = Combat.Layers.Walls }.Add<BoxCollider>();
        wall.Size = new Vector2(9f, 0.5f);
        StepUntil(() =>
        {
            // Reported again and again, as the host gives up on following only after a while.
            Report(epoch, behindWall);
            return HasHeard(CoopMessage.HeroCmd);
        });

        // The guest is brought back to where the host's hero got to, on the near side of the wall.
        Assert.InRange(HearRelocation().At.Y, start.Y - 0.1f, start.Y + 1f);
    }

    [Fact]
    public void ANewGuestIsToldOfTheWholeWorldOnce()
    {
        Assert.True(NetWalls.Read(Hear(CoopMessage.WallGrid), out var cells, out _));
        Assert.True(cells.Contains(Vector2Int.Floor(Friend.Position)));
        Assert.NotEmpty(NetProps.Read(Hear(CoopMessage.PropBoxes), out _));
        var hud = GuestHud.Read(Hear(CoopMessage.HudSnapshot));
        Assert.Equal((Friend.ClassId, Friend.Health.Current, false), (hud.ClassId, hud.Health, hud.InRun));

        Step(60);
        // Nothing in the world has changed, so walls and props are not sent a second time.
        Assert.False(HasHeard(CoopMessage.WallGrid) || HasHeard(CoopMessage.PropBoxes));
    }

    [Fact]
    public void NoBlowHurtsAHeroWhosePlayerDoesNotSeeTheFight()
    {
        var (epoch, start) = HearRelocation();
        PlayOn(3);
        Assert.True(Friend.Health.IsInvulnerable);

        // On a narrow line most of the world comes after the first picture.
        ((IMirrorSink)Session).SendReliable(new byte[100_000], 100_000);
        for (int report = 0; report < 9; report++)
        {
            Report(epoch, start);
            Step(10);
        }

        Assert.True(Friend.Health.IsInvulnerable);

        // Whoever gets a first picture of a fight also gets a moment to look at it.
        PlayOn(3);
        Assert.True(Friend.Health.IsInvulnerable);
        WatchUntilVulnerable();

        // A covered view protects the hero even though reports keep coming; once uncovered, the
        // protection ends within 3.
        Report(epoch, start, isCovered: true);
        PlayOn(3);
        Assert.True(Friend.Health.IsInvulnerable);
        Report(epoch, start);
        PlayOn(3);
        Assert.False(Friend.Health.IsInvulnerable);

        // A line that hangs shows nothing either, but whoever has missed only a glance fights on at once.
        PlayOn(60);
        Assert.True(Friend.Health.IsInvulnerable);
        Report(epoch, start);
        PlayOn(3);
        Assert.False(Friend.Health.IsInvulnerable);

        PlayOn(120);
        Assert.True(Friend.Health.IsInvulnerable);
        Report(epoch, start);
        PlayOn(3);
        Assert.True(Friend.Health.IsInvulnerable);
        WatchUntilVulnerable();

        // Reports go on while waiting, since silence would itself keep the hero protected.
        void WatchUntilVulnerable() => StepUntil(() =>
        {
            Report(epoch, start);
            return !Friend.Health.IsInvulnerable;
        });
    }

    private (uint Epoch, Vector2 At) HearRelocation()
    {
        while (true)
        {
            var command = Hear(CoopMessage.HeroCmd);
            // Other orders, such as Drive, are heard and dropped on the way to the next placement.
            if ((HeroOrder)command.Byte() == HeroOrder.Relocate)
                return (command.VarUInt(), command.Vec2());
        }
    }

    private void Report(uint epoch, Vector2 at, int slot = 0, byte swaps = 0, bool isCovered = false)
    {
        var pose = new GuestPose { Has = true, Epoch = epoch, Position = at, Aim = Vector2.Right, Slot = slot, Covered = isCovered };
        // The default arguments leave the rest of the intent empty, so a report carries a pose
        // and, at most, weapon swaps.
        Say(CoopMessage.Intent, body => IntentCodec.Write(body, default, Presses(Deed.Swap, swaps), default, ++m_Sequence, pose));
    }
}
