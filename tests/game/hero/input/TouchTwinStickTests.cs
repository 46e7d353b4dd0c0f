/*
 * Drives the touch sticks through simulated fingers and checks the intent that InputService makes
 * of them. A test places, moves or lifts a finger, lets frames run with Step, and then reads
 * Intent, LeftStick or RightStick. Finger changes only reach the service in the next Step, so
 * changes made between two steps arrive together, and several tests depend on that. The screen is
 * fixed at 1000 by 1000, which turns the pixel distances into fractions of the 120 pixel radius.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.Save;
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Tests;

/// <summary>On a picture 1000 pixels wide and high, where a stick has a radius of 120.</summary>
public sealed class TouchTwinStickTests : GameTest
{
    /// <summary>
    /// These are only finger ids. The place where a finger lands decides which stick it gets, so
    /// finger Right at x = 20 competes for the move stick.
    /// </summary>
    private const int Left = 1;
    private const int Right = 2;

    private static readonly Vector2 s_OnLeft = new(200f, 500f);
    private static readonly Vector2 s_OnRight = new(800f, 500f);

    private readonly InputService m_Input;

    public TouchTwinStickTests() : base(new HostOptions { Size = new(1000, 1000) })
    {
        Profile.Load();
        m_Input = new SceneObject("InputService").Add<InputService>();
        Step();
    }

    /// <summary>
    /// Tests change this live object after the service was created, and the service has to take up
    /// the new value without a reload.
    /// </summary>
    private static SettingsSave Settings => Profile.Data.Settings;

    /// <summary>
    /// With no known density (0) the radius is 0.12 of the height, so 1000 gives 120 and a scale of
    /// 0.5 gives 60. At 160 dpi a scale of 3 gives 128, only twice the 64 of scale 1, because the
    /// size is limited.
    /// </summary>
    [Theory]
    [InlineData(1f, 800f, 160f, 64f)]
    [InlineData(3f, 800f, 160f, 128f)]
    [InlineData(1f, 1000f, 0f, 120f)]
    [InlineData(1f, 300f, 480f, 72f)]
    [InlineData(0.5f, 1000f, 0f, 60f)]
    public void TheRadiusKeepsItsSizeUnderTheThumbWithinTheScreensLimits(float scale, float height, float dpi, float radius) =>
        Assert.Equal(radius, TouchTwinStick.RadiusPx(scale, height, dpi), 3);

    /// <summary>
    /// The move side is the narrower one: x below 450, or above 550 for the left-handed. The
    /// borders 450 and 550 themselves belong to aiming.
    /// </summary>
    [Theory]
    [InlineData(false, 449f, true)]
    [InlineData(false, 450f, false)]
    [InlineData(true, 550f, false)]
    [InlineData(true, 551f, true)]
    public void EachThumbHasItsSideOfTheScreen(bool leftHanded, float x, bool moves)
    {
        Settings.LeftHanded = leftHanded;
        PutFinger(Left, new(x, 500f));
        Step();
        Assert.Equal((moves, !moves), (m_Input.LeftStick.Active, m_Input.RightStick.Active));

        // A second finger on the same side must not wake the other stick.
        PutFinger(Right, new(x, 400f));
        Step();
        Assert.False(m_Input.LeftStick.Active && m_Input.RightStick.Active);
    }

    [Fact]
    public void AFloatingStickFollowsTheFingerAndAFixedOneStays()
    {
        PutFinger(Left, s_OnLeft);
        MoveFinger(Left, s_OnLeft + new Vector2(240f, 0f));
        Step();
        Assert.Equal(default, m_Input.Intent.Move);
        // The finger is now at x = 680. The origin trails it by one radius, 680 - 120 = 560, which
        // is 360 from where the finger came down.
        MoveFinger(Left, s_OnLeft + new Vector2(480f, 0f));
        Step();
        Assert.Equal(Vector2.Right, m_Input.Intent.Move);
        Assert.Equal(s_OnLeft + new Vector2(360f, 0f), m_Input.LeftStick.OriginScreen);

        LiftFinger(Left);
        Step(2);
        var rest = m_Input.LeftStick;
        Assert.Equal(new StickVisualState(false, new(140f, 270f), new(140f, 270f), 120f), rest);

        Settings.FloatingJoystick = false;
        // 67.2 of 120 pixels is a deflection of 0.56, yet the intent is 0.5. A dead zone of 0.12
        // stretched to the full range gives the same: (0.56 - 0.12) / 0.88.
        PutFinger(Left, rest.OriginScreen + new Vector2(0f, 67.2f));
        Step();
        Assert.Equal(0.5f, m_Input.Intent.Move.Y, 3);
        Assert.Equal(rest.OriginScreen, m_Input.LeftStick.OriginScreen);
    }

    [Theory]
    [InlineData(0.2f, false, false)]
    [InlineData(0.3f, true, false)]
    [InlineData(0.36f, true, true)]
    public void TheAimStickFiresWhenItIsPushedFar(float deflection, bool aims, bool fires)
    {
        PutFinger(Right, s_OnRight);
        // The stick needs a frame at the starting point, or the push that follows would not be
        // measured from there.
        Step();
        MoveFinger(Right, s_OnRight + new Vector2(0f, 120f * deflection));
        Step();
        Assert.Equal((aims, fires), (m_Input.Intent.AimActive, m_Input.Intent.Fire));
        // Aim is a pure direction: a push of 0.3 already gives a vector of full length, and a push
        // too small to aim gives zero.
        Assert.Equal(aims ? Vector2.Up : Vector2.Zero, m_Input.Intent.Aim);
    }

    /// <summary>
    /// A tap must be both short and small. The touch lasts three frames of a third of the time
    /// each, after one frame of default length. FirePressed then holds for a single frame.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.15, true)]
    [InlineData(0.3f, 0.25, false)]
    [InlineData(0.35f, 0.15, false)]
    public void AShortTouchOfTheAimStickFiresOnce(float deflection, double seconds, bool fires)
    {
        PutFinger(Right, s_OnRight);
        Step();
        MoveFinger(Right, s_OnRight + new Vector2(120f * deflection, 0f));
        Step(2, seconds / 3);
        LiftFinger(Right);
        Step(1, seconds / 3);
        Assert.Equal(fires, m_Input.Intent.FirePressed);
        Step();
        Assert.False(m_Input.Intent.FirePressed || m_Input.RightStick.Active);
    }

    [Fact]
    public void ATapOnASlowFrameFiresToo()
    {
        // The finger comes and goes before any frame has seen it. A frame of 0.5 seconds is longer
        // than a tap may last, so its length must not be taken for the time of the touch.
        PutFinger(Right, s_OnRight);
        LiftFinger(Right);
        Step(2, 0.5);
        Assert.True(m_Input.Intent.FirePressed);
    }

    [Fact]
    public void AButtonTakesNoStick()
    {
        // Without the button this finger would take the aim stick, since x = 800 lies on its side.
        EventSystem.Ensure();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.CatchesPointer = true;
        var button = canvas.Rect.AddChild<Image>("Button");
        button.IsPointerTarget = true;
        button.Rect.Stretch();
        PutFinger(Right, s_OnRight);
        Step();
        Assert.False(m_Input.RightStick.Active);
    }

    [Fact]
    public void AThumbThatIsLiftedAndPutDownWithinOneFrameKeepsItsStick()
    {
        PutFinger(Left, s_OnLeft);
        Step(3);
        // Both changes arrive in the same frame, so the service sees the end of one touch and the
        // start of the next at once.
        LiftFinger(Left);
        PutFinger(Left, s_OnLeft);
        Step(2);
        MoveFinger(Left, s_OnLeft + new Vector2(200f, 0f));
        Step(2);
        Assert.Equal(Vector2.Right, m_Input.Intent.Move);
    }

    /// <summary>
    /// The resting finger lies on the move side and holds that stick first. It gives it up only
    /// after lying still long enough: 2 seconds do, 0.5 do not, and a move of 60 pixels, half a
    /// radius, shows that it is steering.
    /// </summary>
    [Theory]
    [InlineData(0f, 2, true)]
    [InlineData(0f, 0.5, false)]
    [InlineData(60f, 2, false)]
    public void AHandThatOnlyLiesThereMakesWayForTheThumb(float moved, double seconds, bool makesWay)
    {
        PutFinger(Right, new(20f, 40f));
        Step();
        MoveFinger(Right, new(20f, 40f + moved));
        Step(2, seconds / 2);
        PutFinger(Left, s_OnLeft);
        Step();
        MoveFinger(Left, s_OnLeft + new Vector2(200f, 0f));
        Step();
        Assert.Equal(makesWay, m_Input.Intent.Move == Vector2.Right);
    }

    [Theory]
    [InlineData(true, 0f, false, true)]
    [InlineData(true, 0f, true, true)]
    [InlineData(true, 60f, false, false)]
    [InlineData(false, 0f, false, true)]
    public void AThumbThatHasRestedStillSteersUnlessAnotherFingerDoes(bool floating, float moved, bool lifted, bool steers)
    {
        Settings.FloatingJoystick = floating;
        var rest = m_Input.LeftStick.OriginScreen;
        PutFinger(Left, rest);
        // Two seconds without moving make the thumb look like a resting hand, so the second finger
        // could claim the stick. It gets it only by moving, as in the row with 60 pixels.
        Step(2, 1);
        PutFinger(Right, new(20f, 40f));
        Step();
        MoveFinger(Right, new(20f, 40f + moved));
        Step();
        if (lifted)
            LiftFinger(Right);
        Step();
        MoveFinger(Left, rest + new Vector2(200f, 0f));
        Step();
        Assert.Equal(steers, m_Input.Intent.Move == Vector2.Right);
    }
}
