/*
 * Plays a guest's hero against a host scripted by the test, to show which of the host's words it
 * follows and what it does by itself. The constructor lets the other player host, joins it and
 * waits until the hero stands in the town at epoch 7. From there Order sends placements, drives
 * and pushes, and Show sends HUD snapshots on a clock that moves on with each call. StepUntil and
 * PlayOn also collect the guest's answers, which IntentOf and CountUses read.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Stats;
using Veyldrift.UI;

namespace Veyldrift.Game.Tests;

/// <summary>The guest's own hero, which answers its player at once and its host in time.</summary>
public sealed class OwnHeroTests : OnlineTest
{
    private static readonly Vector2 s_Start = new(4f, 3f);

    /// <summary>
    /// The host's clock in milliseconds, sent as HostMs. Show adds 66 before it sends, so the first
    /// snapshot says 1066.
    /// </summary>
    private uint m_Now = 1000;

    public OwnHeroTests()
    {
        Assert.True(Other.StartHost(port: null, out string error), error);
        Assert.True(CoopNetGuest.Join("127.0.0.1", Other.LocalPort, null, null, out error), error);
        StepUntil(() => IsConnected);
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);
        Order(HeroOrder.Relocate, 7, s_Start);
        EnterRun("first", floor: 1);
        Show(new GuestHud { InRun = false });
        StepUntil(() => Party.Own.Hero is PlayerController { GuestOwn: true });
    }

    /// <summary>
    /// Looked up afresh at each use, since entering a run replaces the hero; a test that needs the
    /// old one keeps it in a local.
    /// </summary>
    private static PlayerController Hero => (PlayerController)Party.Own.Hero!;

    [Fact]
    public void TheHeroWalksAtOnceAndStopsAtTheHostsWalls()
    {
        Assert.Equal((s_Start, 7u), (Hero.Position, Hero.Epoch));
        // Only the cells at x = 6 are wall. The hero starts at 4 and has to come to rest at 5.68,
        // which is 0.32 short of 6.
        Say(CoopMessage.WallGrid, body => NetWalls.Write(body, new RectInt(0, 0, 10, 10), static (x, _) => x == 6), GuestPeer);
        Step(5);

        SimulatedInput.SetKey(Key.D, down: true);
        Step(3);
        Assert.True(Hero.Position.X > s_Start.X);
        Step(90);
        Assert.Equal(5.68f, Hero.Position.X, 0.05f);
    }

    [Fact]
    public void TheHostHasTheLastWord()
    {
        var elsewhere = new Vector2(-3f, 1f);
        // Epoch 6 is older than the hero's 7, so this drive must be ignored.
        Order(HeroOrder.Drive, 6, elsewhere);
        Step(10);
        Assert.Equal(s_Start, Hero.Position);

        Order(HeroOrder.Drive, 7, s_Start + Vector2.Up);
        StepUntil(() => Hero.Position.Y > s_Start.Y + 0.9f);
        Order(HeroOrder.Relocate, 8, elsewhere);
        StepUntil(() => Hero.Position == elsewhere);
        IntentOf(8);

        // The host says it again until it has heard the answer, and an older word may come late.
        Order(HeroOrder.Relocate, 8, s_Start);
        // Neither order goes beyond the 8 that the hero already has, so it must stay, even though
        // 8 now comes with another place.
        Order(HeroOrder.Relocate, 7, s_Start);
        Step(10);
        Assert.Equal(elsewhere, Hero.Position);
    }

    [Fact]
    public void AHeroThatTheHostHoldsFastStandsStillHereToo()
    {
        Show(new GuestHud { Locked = true });
        StepUntil(static () => Hero.MovementLocked);
        SimulatedInput.SetKey(Key.D, down: true);
        Step(20);
        Assert.Equal(s_Start, Hero.Position);
    }

    /// <summary>On a gamepad, the button that goes back also uses the way out.</summary>
    [Theory]
    [InlineData(false, 30, false)]
    [InlineData(true, 70, false)]
    [InlineData(true, 30, true)]
    public void ThePressThatClosesAScreenIsNotRepeatedInTheWorldOutOfHabit(bool isForGood, int framesUntilHeard, bool walksOn)
    {
        // The first tap comes while the screen is up, the others 10, 21 and 42 frames after it
        // closes, or 10, 61 and 82 when framesUntilHeard is 70. Just one of the four may count.
        // For a prompt that is for good, walking on brings the shorter times back.
        Show(new GuestHud { Prompt = "Leave", UseIsForGood = isForGood });
        StepUntil(static () => GuestSeat.Prompt.Exists());
        var pad = SimulatedInput.PlugPad();
        var screen = FakeCover.Lay(Cover.Panel);
        Step(5);
        Use();
        screen.Cover = Cover.None;
        SimulatedInput.SetStick(pad, PadStick.Left, walksOn ? Vector2.Right : default);
        Step(10);
        Use();
        Step(framesUntilHeard - 20);
        Use();
        Step(20);
        Use();
        StepUntil(() => CountUses() > 0);
        // Listens on for 30 frames, so that a second use sent late is counted too.
        PlayOn(30);
        Assert.Equal(1, CountUses());

        void Use()
        {
            SimulatedInput.Tap(pad, PadButton.East);
            Step();
        }

        int CountUses()
        {
            // Each Read fills the same counters, and Hear takes messages in the order they came,
            // so the result is the total in the newest intent.
            byte[] presses = new byte[IntentCodec.Counters];
            do
                IntentCodec.Read(Hear(CoopMessage.Intent), out _, presses, out _, out _, out _);
            while (HasHeard(CoopMessage.Intent));
            return presses[Deeds.OfHeroes.IndexOf(Deeds.Of(Deed.Interact))];
        }
    }

    [Fact]
    public void WhatPushesTheHeroOnTheHostPushesItHere()
    {
        Order(HeroOrder.Push, 7, new Vector2(8f, 0f));
        StepUntil(() => Hero.Position.X > s_Start.X + 0.3f);
    }

    [Fact]
    public void AFallIsSeenUntilTheHostHasPutTheHeroBack()
    {
        // The size below 1 makes the hero look as if it falls; the placement at epoch 8 has to end
        // that.
        Order(HeroOrder.Drive, 7, s_Start, size: 0.4f);
        StepUntil(() => Hero.LooksFalling);
        Order(HeroOrder.Relocate, 8, s_Start + Vector2.Up);
        StepUntil(() => Hero.Epoch == 8);
        Assert.False(Hero.LooksFalling);
    }

    [Fact]
    public void AtTheEndOfALeapThePictureRunsAfterTheHero()
    {
        var landing = s_Start + new Vector2(4f, 0f);
        Order(HeroOrder.Drive, 7, s_Start + new Vector2(2f, 0f));
        StepUntil(() => Hero.Position.X > s_Start.X + 0.5f);
        Order(HeroOrder.Relocate, 8, landing);
        float seen = 0f;
        StepUntil(() =>
        {
            (float before, seen) = (seen, Hero.VisualRoot.Transform.Position.X);
            // Checked once a frame, so it bounds each move of the picture, even when the hero
            // itself is set down at x = 8. A before of 0 means there is no earlier reading to
            // compare.
            Assert.True(before == 0f || seen - before < 1.2f, $"The picture jumps by {seen - before}.");
            return Hero.Epoch == 8;
        });
        StepUntil(() => Hero.VisualRoot.Transform.Position == landing);
    }

    [Fact]
    public void ARunBeginsWhereTheHostHasPutTheHeroAndALateWordFromTheTownDoesNotEndIt()
    {
        var floor = new Vector2(50f, 40f);
        var town = Hero;
        Order(HeroOrder.Relocate, 8, floor);
        Show(new GuestHud { InRun = true, Gold = 12, Act = 2, Flask = 1, FlaskMax = 3 });
        StepUntil(() => Hero.Exists() && Hero != town);
        Assert.Equal(floor, Hero.Position);
        Assert.Equal((true, 12, 2, 1), (GuestSeat.InRun, GuestSeat.Run!.Gold, GuestSeat.Run.Act, HudControls.Remote!.Value.Flask));

        var hero = Hero;
        // Show adds 66 again, so this snapshot is 134 ms older than the last, 998 against 1132,
        // and its InRun must not count.
        m_Now -= 200;
        Show(new GuestHud { InRun = false });
        Step(10);
        Assert.True(hero.Exists() && GuestSeat.InRun);
    }

    [Fact]
    public void ABoonThatChangesTheDashIsFeltAtOnce()
    {
        Show(new GuestHud { InRun = true });
        StepUntil(() => GuestSeat.InRun && Hero.Run is not null);
        int before = Hero.BonusDashCharges;
        GuestSeat.Boons["b_double_dash"] = 1;
        GuestSeat.Boons["b_light_feet"] = 2;
        Step(20);
        Assert.Equal(before + 1, Hero.BonusDashCharges);
        Assert.Equal(0.24f, Hero.Stats.Get(StatType.DashCooldownReduction), 3);

        GuestSeat.Boons.Clear();
        Step(20);
        Assert.Equal(before, Hero.BonusDashCharges);
        Assert.Equal(0f, Hero.Stats.Get(StatType.DashCooldownReduction));
    }

    private void Order(HeroOrder order, uint epoch, Vector2 at, float size = 1f) => Say(CoopMessage.HeroCmd, body =>
    {
        body.Byte((byte)order);
        body.VarUInt(epoch);
        body.Vec2(at);
        if (size < 1f)
            body.Fraction(size);
    }, GuestPeer);

    private void Show(GuestHud hud)
    {
        m_Now += 66;
        // These fields replace whatever the caller has set, so a test can't choose its own health,
        // class or speed.
        hud = hud with { HostMs = m_Now, ClassId = "knight", Health = 50, MaxHealth = 100, MoveSpeed = 5, Traction = 1 };
        Say(CoopMessage.HudSnapshot, hud.Write, GuestPeer);
    }

    /// <summary>Waits for the guest to report that it has followed a placement.</summary>
    private void IntentOf(uint epoch)
    {
        GuestPose pose;
        do
            IntentCodec.Read(Hear(CoopMessage.Intent), out _, new byte[IntentCodec.Counters], out _, out _, out pose);
        while (pose.Epoch != epoch);
        Assert.Equal(Hero.Position, pose.Position);
    }
}
