/*
 * Checks where the camera rig looks and how far it zooms, with a host hero on a 1920 by 1080
 * screen. The constructor snaps the rig onto the hero at the origin, so that is the starting point
 * of the tests. They then move heroes, set bounds, focuses and zooms, step the game and read
 * Center for the smoothed view, Transform for the view with shake, and PixelScale for the zoom. At
 * rest PixelScale is 4.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class CameraRigTests : FlowTest
{
    private readonly FakeHero m_Hero;

    public CameraRigTests() : base(new HostOptions { Size = new(1920, 1080) })
    {
        m_Hero = FakeHero.SpawnHost();
        // Without an aim there is no look-ahead, so the other tests can expect the centre right on
        // the hero.
        m_Hero.AimDirection = Vector2.Zero;
        Rig.Follow(m_Hero.Transform, snap: true);
    }

    /// <summary>
    /// Screen pixels for one pixel of art. Camera.Size is half the seen height in cells of 16
    /// pixels, hence 32: at rest 1080 / (32 * 8.4375) = 4.
    /// </summary>
    private float PixelScale => Screen.Height / (32f * Rig.Camera.Size);

    /// <summary>
    /// Aim alone moves the view 1 cell ahead, and speed adds up to half a cell. A speed of NaN must
    /// end at 0 and not spread into the position.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f)]
    [InlineData(10f, 1.5f)]
    [InlineData(float.NaN, 0f)]
    public void ItLooksAheadOfAimAndSpeed(float speed, float ahead)
    {
        (m_Hero.AimDirection, m_Hero.Velocity) = (Vector2.Right, new(speed, 0f));
        StepSeconds(3);

        AssertCenter(ahead, 0f);
    }

    /// <summary>
    /// A jump of 6 cells is followed smoothly, at most 1 cell in the first frame. At 8 both ends of
    /// the range equal the jump, so the view must be there at once.
    /// </summary>
    [Theory]
    [InlineData(6f, false)]
    [InlineData(8f, true)]
    public void OnlyATeleportIsNotSmoothed(float jump, bool snaps)
    {
        m_Hero.Teleport(new(jump, 0f));
        Step();

        Assert.InRange(Rig.Center.X, snaps ? jump : 0.01f, snaps ? jump : 1f);
    }

    [Fact]
    public void TheViewStaysInsideItsBoundsAndShakeDoesNot()
    {
        Rig.SetBounds(new Rect(-5f, 2f, 100f, 10f));
        Rig.AddShakeOffset(Vector2.Left);
        Rig.AddShakeOffset(Vector2.Left);
        Rig.AddShakeOffset(new(float.NaN, 0f));
        Step();
        // Half the view is 15 cells wide, so the left edge at -5 puts the centre at 10. The bounds
        // are lower than the view, so it takes their middle: 2 + 10 / 2 = 7. Two shakes of 1 cell
        // add up to no more than 1.5, and the NaN is dropped.
        Assert.Equal((new Vector2(10f, 7f), new Vector2(8.5f, 7f)), (Rig.Center, Rig.Transform.Position));
        Step();
        Assert.Equal(Rig.Center, Rig.Transform.Position);

        // A rect without width lifts the bounds, and the view returns to the hero.
        Rig.SetBounds(new Rect(0f, 0f, 0f, 10f));
        Settle();
        AssertCenter(0f, 0f);
        Assert.Null(NetHooks.LastBounds);
    }

    [Fact]
    public void APauseStopsTheFollowingButNotAFocus()
    {
        Time.PushPause(this);
        m_Hero.Teleport(new(3f, 0f));
        Settle();
        AssertCenter(0f, 0f);

        Rig.FocusStepIn(new(0f, 20f), 3f);
        StepSeconds(2.9);
        AssertCenter(0f, 20f);
        // A step in is one whole pixel more, from 4 to 5. Just before the three seconds end, the
        // focus still holds although time is paused.
        Assert.Equal(5f, PixelScale);

        StepSeconds(3);
        Assert.Equal((false, 4f), (Rig.IsFocusing, PixelScale));
        Assert.InRange(Vector2.Distance(Rig.Center, m_Hero.Position), 0f, 0.05f);
    }

    [Fact]
    public void ADestroyedTargetLeavesTheCameraWhereItIs()
    {
        m_Hero.SceneObject.Destroy();
        Step(3);

        AssertCenter(0f, 0f);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Heroes 20 cells apart fit at normal zoom. At 40 the view steps out to about 3 / 4. An online
    /// friend has a screen of their own and is left out.
    /// </summary>
    [Theory]
    [InlineData(20f, false, 10f, 1f)]
    [InlineData(40f, false, 20f, 0.74f)]
    [InlineData(40f, true, 0f, 1f)]
    public void TwoHeroesOnOneScreenAreBothFramed(float apart, bool online, float middle, float zoom)
    {
        var friend = FakeHero.SpawnFriend(new(apart, 0f));
        Party.Friend.IsOnline = online;
        StepSeconds(2);
        AssertCenter(middle, 0f);
        Assert.Equal(zoom, Rig.Zoom, 0.021f);

        friend.SceneObject.Destroy();
        StepSeconds(1);
        Assert.Equal(1f, Rig.Zoom);
    }

    [Fact]
    public void TheViewNeitherJumpsNorWaversWhileTwoHeroesFightAtTheEdgeOfAStep()
    {
        var friend = FakeHero.SpawnFriend(Vector2.Zero);
        float largestStep = 0f;
        for (int frame = 0; frame < 300; frame++)
        {
            // The distance swings between 11.5 and 12.5 cells, around the point where the zoom
            // changes its step. After 60 frames the scale must stay at 3 and not follow the swing.
            friend.Teleport(new(0f, 12f + 0.5f * MathF.Sin(0.2f * frame)));
            float before = Rig.Camera.Size;
            Step();
            largestStep = MathF.Max(largestStep, MathF.Abs(Rig.Camera.Size - before));
            Assert.True(frame < 60 || PixelScale == 3f, $"{PixelScale} in frame {frame}");
        }

        Assert.InRange(largestStep, 0.01f, 0.2f);
    }

    [Fact]
    public void NeitherAFallenFriendNorASceneIsFramedWithTheHost()
    {
        var friend = FakeHero.SpawnFriend(new(20f, 0f));
        var scene = new SceneObject("Scene", null, new(0f, 50f));
        // A target other than the host is framed alone, even with a living friend nearby. Back on
        // the host, the middle between 0 and 20 is 10.
        Rig.Follow(scene.Transform, snap: true);
        StepSeconds(1);
        AssertCenter(0f, 50f);

        Rig.Follow(m_Hero.Transform, snap: true);
        StepSeconds(1);
        AssertCenter(10f, 0f);
        friend.Health.Kill();
        StepSeconds(1);
        AssertCenter(0f, 0f);
    }

    [Fact]
    public void AZoomInLastsWhileAnyOwnerHoldsItAndWaitsForAFocus()
    {
        var guest = new HeardCues();
        var (storm, hunt) = (new object(), new object());

        Rig.Focus(Vector2.Zero, 0.5f);
        Rig.SetZoomIn(storm, true);
        // A holder counts once however often it asks, so a single release is enough, and guests
        // hear one cue for it.
        Rig.SetZoomIn(storm, true);
        Rig.SetZoomIn(hunt, true);
        Assert.False(Rig.ZoomTweening);
        StepSeconds(1.5);
        Rig.SetZoomIn(storm, false);
        // One holder has let go, but the other keeps the view at 5.
        Assert.Equal((5f, false), (PixelScale, Rig.ZoomTweening));

        Rig.SetZoomIn(hunt, false);
        Settle();
        Assert.Equal(4f, PixelScale);
        Assert.Equal([true, true, false, false], guest.Of<CameraZoomInCue>().Select(static cue => cue.On));
    }

    /// <summary>
    /// From 4 the place zoom leads to 5. A holder on top adds a step to 6, turning round leads back
    /// to 4, and the taller window still ends on 5.
    /// </summary>
    [Theory]
    [InlineData("nothing", 5f)]
    [InlineData("turns round", 4f)]
    [InlineData("goes further", 6f)]
    [InlineData("is resized", 5f)]
    public void AZoomGlidesOntoWholePixelsWithoutAJump(string halfway, float finalScale)
    {
        Rig.SetPlaceZoom(1.25f, 0.9f);
        float largestStep = 0f;
        for (int frame = 0; frame < 100; frame++)
        {
            if (frame == 25 && halfway == "turns round")
                Rig.SetPlaceZoom(1f, 0.9f);
            if (frame == 25 && halfway == "goes further")
                Rig.SetZoomIn(this, true);
            if (frame == 25 && halfway == "is resized")
                SimulatedWindow.Resize(1920, 1160);

            float before = Rig.Camera.Size;
            Step();
            largestStep = MathF.Max(largestStep, MathF.Abs(Rig.Camera.Size - before));
        }

        // The lower end proves that the view moved at all, the upper one that no frame jumped, not
        // even when the goal changed in frame 25.
        Assert.InRange(largestStep, 0.01f, 0.1f);
        Assert.Equal(finalScale, PixelScale, 1e-4f);
        Assert.False(Rig.ZoomTweening);
    }

    [Fact]
    public void AResetForgetsTheLastWorld()
    {
        Rig.SetBounds(new Rect(50f, 50f, 100f, 100f));
        Rig.SetPlaceZoom(1.25f, 0f);
        Rig.SetZoomIn(this, true);
        Rig.Focus(new(70f, 70f), 5f, 2f);
        Step(10);

        Rig.ResetRig();
        Step();

        // Bounds, place zoom, zoom holder, focus and target must all be gone, or the next world
        // would start with the last one's view.
        Assert.Equal((Vector2.Zero, 4f, false, false), (Rig.Center, PixelScale, Rig.IsFocusing, Rig.Target.Exists()));
        Assert.Empty(NetHooks.ZoomIns);
    }

    [Fact]
    public void ItIsTheOnlyEyeAndEar()
    {
        var other = new SceneObject("Other").Add<Camera>();
        var otherEar = other.SceneObject.Add<SoundListener>();
        // The rig switches off other cameras and listeners in its own step, so one frame has to
        // pass first.
        Step();

        Assert.Equal((false, true), (other.Enabled, Rig.Camera.IsMain));
        Assert.Equal((false, true), (otherEar.Enabled, Rig.SceneObject.Get<SoundListener>().Exists()));
    }

    private void AssertCenter(float x, float y) => Assert.InRange(Vector2.Distance(Rig.Center, new(x, y)), 0f, 0.01f);
}
