/*
 * Feeds simulated keys, mouse and pad into the input service and checks the one intent it builds
 * per frame. A test sets devices or screen buttons, calls Next to run a single frame, and compares
 * the result. Presses must appear once, while held buttons and directions last. Covers and text
 * entry decide what is heard at all.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Tests;

public sealed class InputServiceTests : GameTest
{
    private const double SlowFrame = 0.4;

    private static readonly Vector2 s_FreeGround = new(900f, 400f);
    /// <summary>
    /// The middle of the picture, raised by the chest's height at ten pixels a unit; aim is
    /// measured from here.
    /// </summary>
    private static readonly Vector2 s_Hand = new(640f, 360f + 10f * HeroBody.Chest.Y);

    private readonly IInputService m_Input;
    private readonly Gamepad m_Pad;
    private readonly Reader m_Flow;

    public InputServiceTests()
    {
        // Ten pixels are a unit, and the hero stands in the middle of the picture.
        new SceneObject("Camera").Add<Camera>().Size = Screen.Height / 20f;
        FakeHero.SpawnHost();
        // Added before the input service, and this order must stay: a reader that came later could
        // not show that the intent is ready in time.
        m_Flow = new SceneObject("Flow").Add<Reader>();
        m_Input = m_Flow.Input = new SceneObject("InputService").Add<InputService>();
        m_Pad = PlugPad();
        Step();
    }

    public static TheoryData<Deed, Key[], PadButton> Bindings => new()
    {
        { Deed.Dash,      [Key.Space, Key.LeftShift], PadButton.South },
        { Deed.Skill,     [Key.Q],                    PadButton.West },
        { Deed.Swap,      [Key.Tab],                  PadButton.North },
        { Deed.Flask,     [Key.F],                    PadButton.LeftShoulder },
        { Deed.Potion,    [Key.R],                    PadButton.RightShoulder },
        { Deed.Interact,  [Key.E],                    PadButton.East },
        { Deed.Pause,     [Key.Escape],               PadButton.Start },
        { Deed.Bag,       [Key.I],                    PadButton.Select },
        { Deed.Map,       [Key.M],                    PadButton.Up },
    };

    [Theory, MemberData(nameof(Bindings))]
    public void ATapIsInExactlyOneIntentHoweverLongTheFrameAndAlsoWhileTimeStandsStill(Deed press, Key[] keys, PadButton button)
    {
        // With time standing still, presses must be heard all the same, or nobody could end a
        // pause.
        Clock.TimeScale = 0f;
        foreach (var key in keys)
        {
            Tap(key);
            // Even a frame of 0.4 seconds gives one press, and the next frame gives none.
            Assert.Equal([press], PressesOf(Next(SlowFrame)));
            Assert.Equal(m_Input.Intent, m_Flow.Seen);
            Assert.Empty(PressesOf(Next()));
        }

        // The button is not released, so the second frame shows that holding it is no new press.
        SetPadButton(m_Pad, button, true);
        Assert.Equal([press], PressesOf(Next()));
        Assert.Empty(PressesOf(Next()));
    }

    [Fact]
    public void TheStrongestDeviceMovesTheHero()
    {
        // The first 0.18 of the stick is dead and the rest is stretched: (0.59 - 0.18) / (1 -
        // 0.18) = 0.5.
        SetStick(m_Pad, PadStick.Left, new(0.18f, 0f));
        Assert.Equal(Vector2.Zero, Next().Move);

        SetStick(m_Pad, PadStick.Left, new(0f, 0.59f));
        Assert.Equal(0.5f, Next().Move.Y, 3);

        // The stick still points up with half strength, but the keys give full length and win. Two
        // keys together are no faster than one.
        SetKey(Key.A, true);
        SetKey(Key.Down, true);
        var diagonal = Next().Move;
        Assert.Equal(1f, diagonal.Length, 3);
        Assert.True(diagonal is { X: < 0f, Y: < 0f });

        // A and D cancel each other out, which leaves the down key.
        SetKey(Key.D, true);
        Assert.Equal(Vector2.Down, Next().Move);
    }

    [Fact]
    public void TheRightStickAimsAndSilencesTheMouseForASecond()
    {
        // 200 pixels above the hand are 20 units, which the aim point adds to the chest's height.
        MoveMouse(s_Hand + new Vector2(0f, 200f));
        var intent = Next();
        Assert.True(intent.AimActive && intent.AimFromMouse);
        Assert.Equal(Vector2.Up, intent.Aim);
        Assert.Equal(20f + HeroBody.Chest.Y, intent.AimPoint.Y, 3);

        // A tilt of 0.25 is too weak to take the aim from the mouse; 0.3 is enough.
        SetStick(m_Pad, PadStick.Right, new(0.25f, 0f));
        Assert.True(Next().AimFromMouse);
        SetStick(m_Pad, PadStick.Right, new(-0.3f, 0f));
        intent = Next();
        Assert.Equal((Vector2.Left, false), (intent.Aim, intent.AimFromMouse));

        SetStick(m_Pad, PadStick.Right, Vector2.Zero);
        // The mouse moves while it is silenced. After 0.9 seconds it still does not aim; after 1.1
        // it does.
        MoveMouse(s_Hand + new Vector2(0f, 300f));
        Assert.False(Next(0.9).AimActive);
        Assert.True(Next(0.2).AimFromMouse);
        // A mouse at rest for two seconds stops aiming until a click wakes it, and letting go does
        // not end that at once.
        Assert.False(Next(2).AimActive);
        SetMouseButton(MouseButton.Left, true);
        Assert.True(Next().AimFromMouse);
        SetMouseButton(MouseButton.Left, false);
        Assert.True(Next().AimFromMouse);
    }

    [Fact]
    public void ACursorOnTheHandAimsNowhere()
    {
        // A tenth of a pixel is a hundredth of a unit, too short to give a direction.
        MoveMouse(s_Hand + new Vector2(0.1f, 0f));
        Assert.False(Next().AimActive);
    }

    [Fact]
    public void EveryClickStartsAnAttackEvenWhenTheButtonWasUpOnlyBetweenTwoFrames()
    {
        MoveMouse(s_FreeGround);
        SetMouseButton(MouseButton.Left, true);
        Assert.Equal((true, true), FireOf(Next()));
        Assert.Equal((true, false), FireOf(Next()));

        // Both frames find the button down, so comparing its state would miss this click; the
        // press itself has to be noticed.
        SetMouseButton(MouseButton.Left, false);
        SetMouseButton(MouseButton.Left, true);
        Assert.Equal((true, true), FireOf(Next()));

        SetMouseButton(MouseButton.Left, false);
        Assert.Equal((false, false), FireOf(Next()));

        // The trigger counts as pulled somewhere above 0.4 and no later than 0.45. Pulling it
        // further is no second press.
        SetTrigger(m_Pad, PadButton.RightTrigger, 0.4f);
        Assert.Equal((false, false), FireOf(Next()));
        SetTrigger(m_Pad, PadButton.RightTrigger, 0.45f);
        Assert.Equal((true, true), FireOf(Next()));
        SetTrigger(m_Pad, PadButton.RightTrigger, 1f);
        Assert.Equal((true, false), FireOf(Next()));
    }

    [Fact]
    public void AClickThatStartsOnTheInterfaceNeverFires()
    {
        EventSystem.Ensure();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.CatchesPointer = true;
        var button = canvas.Rect.AddChild<Image>("Button");
        button.IsPointerTarget = true;
        button.Rect.Stretch();

        MoveMouse(s_FreeGround);
        SetMouseButton(MouseButton.Left, true);
        Assert.False(Next().Fire);
        // The button under the pointer is gone but the mouse is still held. The click began on the
        // interface, so it must not turn into an attack now.
        canvas.SceneObject.Destroy();
        Assert.False(Next().Fire);

        SetMouseButton(MouseButton.Left, false);
        // This frame sees the button up, which ends the old click before a new one starts.
        Step();
        SetMouseButton(MouseButton.Left, true);
        Assert.True(Next().Fire);
    }

    [Fact]
    public void TheWheelSwapsAtMostFiveTimesASecond()
    {
        int swaps = 0;
        // Ten notches a tenth of a second apart take one second, so about half of them must be
        // ignored.
        for (int notch = 0; notch < 10; notch++)
        {
            TurnWheel(-1f);
            swaps += Next(0.1).SwapPressed ? 1 : 0;
        }

        Assert.InRange(swaps, 4, 5);
    }

    [Fact]
    public void UnderAScreenOnlyPauseBagAndMapAreHeard()
    {
        // Held since before the menu opens; under it, walking and firing have to stop at once.
        SetKey(Key.W, true);
        SetMouseButton(MouseButton.Left, true);
        Step();
        var screen = FakeCover.Lay(Cover.Menu);
        Assert.Equal(default, Next());

        Tap(Key.Space);
        Tap(Key.Escape);
        Tap(Key.I);
        Tap(Key.M);
        m_Input.PressSkill();
        m_Input.SetAttackButtonHeld(true);
        // The whole intent is compared, so skill, attack button and held keys must leave no trace
        // in it.
        Assert.Equal(new PlayerIntent { PausePressed = true, BagPressed = true, MapPressed = true }, Next());

        screen.Cover = Cover.None;
        Step(2);
        var intent = Next();
        // Presses made under the screen are not made up for later. The attack is the exception,
        // because what is still held starts it anew.
        Assert.Empty(PressesOf(intent).Except([Deed.Attack]));
        Assert.Equal((true, true), FireOf(intent));
    }

    [Fact]
    public void ButtonsOnTheScreenCountOnceInTheNextIntent()
    {
        // Two presses before one frame are one press.
        m_Input.PressFlask();
        m_Input.PressFlask();
        m_Input.SetAttackButtonHeld(true);
        m_Input.SetAttackButtonHeld(false);
        var intent = Next();
        Assert.True(intent.FlaskPressed);
        // Held and let go before the frame: nothing is held any more, but the attack must still
        // start.
        Assert.Equal((false, true), FireOf(intent));
        Assert.Equal(default, Next());
    }

    [Fact]
    public void OnAScreenADirectionOfThePadOpensNoMap()
    {
        FakeCover.Lay(Cover.Menu);
        Tap(m_Pad, PadButton.Up);
        Tap(m_Pad, PadButton.Select);
        // Select still opens the bag, so only the direction is kept from the game here.
        Assert.Equal([Deed.Bag], PressesOf(Next()));
    }

    [Fact]
    public void WhileATextIsTypedNoKeyPlays()
    {
        TextInput.Begin(default);
        SetKey(Key.W, true);
        Tap(Key.Space);
        Tap(Key.Escape);
        Assert.Equal(default, Next());

        TextInput.End();
        // W is still down and moves the hero at once, but the keys tapped while typing are
        // forgotten.
        Assert.Equal(new PlayerIntent { Move = Vector2.Up }, Next());
    }

    [Fact]
    public void BuildingTheIntentAllocatesNothing()
    {
        SetKey(Key.W, true);
        MoveMouse(s_FreeGround);
        SetMouseButton(MouseButton.Left, true);
        // Ten frames first, so that the measured one holds no first press and no first-use setup.
        Step(10);
        Assert.Equal(0, Allocation.Of(() => Step()));
    }

    /// <summary>
    /// Runs exactly one frame, as a second one would already have dropped the presses.
    /// </summary>
    private PlayerIntent Next(double seconds = 1.0 / 60)
    {
        Step(1, seconds);
        return m_Input.Intent;
    }

    private static (bool Held, bool Pressed) FireOf(PlayerIntent intent) => (intent.Fire, intent.FirePressed);

    private static IEnumerable<Deed> PressesOf(PlayerIntent intent) => Enum.GetValues<Deed>().Where(intent.Presses.Has);

    /// <summary>The game's flow is older than the input service, and must see the same intent as the hero.</summary>
    private sealed class Reader : Component
    {
        public IInputService Input { get; set; } = null!;

        public PlayerIntent Seen { get; private set; }

        protected override void OnTick(float deltaTime) => Seen = Input.Intent;
    }
}
