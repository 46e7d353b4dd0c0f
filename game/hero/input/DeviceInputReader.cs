using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>What keyboard, mouse and the host's gamepad say in this frame. Times are real time.</summary>
public sealed class DeviceInputReader
{
    private const float PadMoveDeadZone = 0.18f;
    private const float PadAimDeadZone = 0.25f;
    private const float PadTriggerThreshold = 0.4f;
    private const float MouseAimMemory = 2f;
    private const float PadAimMemory = 1f;
    private const float WheelCooldown = 0.2f;
    private const float SmallestWheelTurn = 0.01f;
    private const float StillMousePixels = 2f;

    private float m_LastMouseUseTime = float.NegativeInfinity;
    private float m_LastPadAimTime = float.NegativeInfinity;
    private float m_NextWheelTime;
    private Vector2 m_LastMousePos;
    private bool m_MouseFireBlocked;

    public Presses Presses { get; private set; }

    /// <summary>At most 1 long, like <see cref="PadMove"/>.</summary>
    public Vector2 KeyboardMove { get; private set; }

    public Vector2 PadMove { get; private set; }

    /// <summary>Of length 1 while <see cref="PadAimActive"/>, else zero.</summary>
    public Vector2 PadAim { get; private set; }

    public bool PadAimActive { get; private set; }

    public bool PadFire { get; private set; }

    public bool MouseAimActive { get; private set; }

    public bool MouseFire { get; private set; }

    /// <summary>The button went down in this frame, also when it was let go only just before.</summary>
    public bool MouseFirePressed { get; private set; }

    public Vector2 MouseScreen { get; private set; }

    /// <summary>Zero inside the dead zone, and from there on evenly up to length 1.</summary>
    public static Vector2 DeadZone(Vector2 tilt, float deadZone) =>
        tilt.Length is var length && length > deadZone
            ? tilt / length * Maths.InverseLerp(deadZone, 1f, length)
            : Vector2.Zero;

    public void Read(bool ignoreMouse)
    {
        Presses = default;
        ReadKeyboard();
        ReadPad(PlayerDevices.OfHost);
        if (ignoreMouse)
            m_MouseFireBlocked = MouseFire = MouseFirePressed = MouseAimActive = false;
        else
            ReadMouse();
    }

    private static float Tilt(Key less, Key lessToo, Key more, Key moreToo) =>
        (Keyboard.IsHeld(more) || Keyboard.IsHeld(moreToo) ? 1f : 0f) - (Keyboard.IsHeld(less) || Keyboard.IsHeld(lessToo) ? 1f : 0f);

    /// <summary>On a screen the directions move the pad's focus, and open nothing.</summary>
    private static bool MovesFocus(PadButton button) => button >= PadButton.Up && !InputFocus.IsInWorld;

    /// <summary>The trigger attacks by how far it is pulled, and on a phone bag and map are buttons on the screen.</summary>
    private static bool IsPadsPress(Deed deed) => deed != Deed.Attack && (GamePlatform.IsDesktop || deed is not (Deed.Bag or Deed.Map));

    private static bool WasAnyPressed(ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            if (Keyboard.WasPressed(key))
                return true;
        }

        return false;
    }

    private void ReadKeyboard()
    {
        KeyboardMove = new Vector2(Tilt(Key.A, Key.Left, Key.D, Key.Right), Tilt(Key.S, Key.Down, Key.W, Key.Up)).Limited(1f);
        foreach (var row in Deeds.All)
        {
            if (row.Of != Deeds.AskedOf.Screen && WasAnyPressed(row.Keys))
                Presses = Presses.With(row.Deed);
        }
    }

    private void ReadPad(Gamepad? pad)
    {
        var aim = pad?.RightStick ?? Vector2.Zero;
        PadMove = DeadZone(pad?.LeftStick ?? Vector2.Zero, PadMoveDeadZone);
        PadAimActive = aim.Length > PadAimDeadZone;
        PadAim = PadAimActive ? aim.Normalized : Vector2.Zero;
        PadFire = pad?.RightTrigger > PadTriggerThreshold;
        ReadPadButtons();
        if (PadAimActive)
            m_LastPadAimTime = Clock.RealTime;
    }

    private void ReadPadButtons()
    {
        foreach (var (deed, of, button, _) in Deeds.All)
        {
            if (of != Deeds.AskedOf.Screen && PlayerDevices.HasHostPressed(button) && IsPadsPress(deed) && !MovesFocus(button))
                Presses = Presses.With(deed);
        }
    }

    private void ReadMouse()
    {
        float now = Clock.RealTime;
        MouseScreen = Mouse.Position;
        if (Vector2.Distance(MouseScreen, m_LastMousePos) > StillMousePixels)
        {
            m_LastMousePos = MouseScreen;
            m_LastMouseUseTime = now;
        }

        // A click that starts on a button never fires, even when it is dragged off. One on what lay over the world does, once that is gone.
        if (Mouse.WasPressed(MouseButton.Left))
            m_MouseFireBlocked = InputFocus.HeroesHear && EventSystem.IsPointerOverUI();
        MouseFire = Mouse.IsHeld(MouseButton.Left) && !m_MouseFireBlocked;
        MouseFirePressed = MouseFire && Mouse.WasPressed(MouseButton.Left);

        // What follows a click, as the rest of a burst does, goes where the click went.
        if (MouseFire)
            m_LastMouseUseTime = now;

        // The right stick silences a mouse that is merely pushed, and a resting cursor stops aiming.
        MouseAimActive = Mouse.IsOverPicture && now - m_LastPadAimTime >= PadAimMemory && now - m_LastMouseUseTime < MouseAimMemory;

        if (MathF.Abs(Mouse.Wheel) > SmallestWheelTurn && now >= m_NextWheelTime)
        {
            Presses = Presses.With(Deed.Swap);
            m_NextWheelTime = now + WheelCooldown;
        }
    }
}
