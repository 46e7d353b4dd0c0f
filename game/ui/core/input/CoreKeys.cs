using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// Which device the player is using, so that prompts can name its buttons, and whether they confirm with it. On a phone it is never a
/// gamepad, and nothing but a tap confirms, unless a friend is asked, who has nothing but a gamepad there.
/// </summary>
public static class CoreKeys
{
    // Less than these is a nudged desk or a worn stick.
    private const float MouseMovePixels = 3f;
    private const float MouseRestSeconds = 0.25f;
    private const float TriggerPull = 0.4f;
    private const float StickTilt = 0.5f;

    private static readonly PadButton[] s_WakingButtons =
    [
        PadButton.South, PadButton.East, PadButton.West, PadButton.North,
        PadButton.LeftShoulder, PadButton.RightShoulder, PadButton.Start, PadButton.Select,
    ];

    private static int? s_TrackedFrame;
    private static (bool Host, bool Any) s_InUse;
    private static Vector2 s_MouseRest;
    private static float s_MouseMovedAt = float.NegativeInfinity;
    private static int? s_AwaitedFrame;
    private static int? s_ConfirmSwallowedFrame;

    /// <summary>The host's gamepad is in use.</summary>
    public static bool PadActive => Track().Host;

    /// <summary>The host's gamepad while it is in use.</summary>
    public static Gamepad? HostsPad => PadActive ? PlayerDevices.OfHost : null;

    /// <summary>The host's gamepad is in use, or that of a partner on the same device.</summary>
    public static bool AnyPadActive => Track().Any;

    /// <summary>The gamepad that was used last, while one is in use.</summary>
    public static Gamepad? AnyonesPad => AnyPadActive ? PlayerDevices.PadOf(Asked.Everyone) : null;

    /// <summary>The pad that moves a focus over the uppermost screen. None while the player whom it asks uses other devices.</summary>
    public static Gamepad? ScreenPad
    {
        get
        {
            var asked = InputFocus.Asks;
            bool isInUse = !PlayerDevices.HasKeys(asked) || (asked == Asked.Host ? PadActive : AnyPadActive);
            return isInUse ? PlayerDevices.PadOf(asked) : null;
        }
    }

    /// <summary>Some screen waits for the player to go on, so that a focus on its controls would only be in the way.</summary>
    public static bool TapAnywhereUp => Clock.Frame - s_AwaitedFrame < 2;

    private static bool OnTitle => CoreRefs.Ask(CoreRefs.Flow, static flow => flow.State == GameState.Title, "CoreKeys.IGameFlow.State");

    /// <summary>
    /// For a screen on which any confirming key leads on, to be asked in every frame. Only the uppermost hears it, and only from whom it asks.
    /// </summary>
    /// <param name="hasFocus">Among its controls is one that the pad's button shall press instead.</param>
    /// <param name="alsoUse">The key that uses things leads on as well, since it led here.</param>
    public static bool Confirms(ICover screen, bool hasFocus = false, bool alsoUse = false)
    {
        bool isForFinger = !GamePlatform.IsDesktop && PlayerDevices.HasKeys(screen.Asks);
        if (isForFinger || !ReferenceEquals(InputFocus.Top, screen))
            return false;

        if (!hasFocus)
            s_AwaitedFrame = Clock.Frame;
        bool isKeyPressed = WasConfirmKeyPressed() || (alsoUse && Keyboard.WasPressed(Key.E));
        return !InputFocus.IsPressSpent
            && ((isKeyPressed && PlayerDevices.HasKeys(screen.Asks)) || WasConfirmButtonPressed(onlyByStart: hasFocus));
    }

    /// <summary>The pad's button has pressed a control in this frame, and confirms nothing else.</summary>
    public static void SwallowConfirm() => s_ConfirmSwallowedFrame = Clock.Frame;

    internal static void ResetStatics()
    {
        s_TrackedFrame = s_AwaitedFrame = s_ConfirmSwallowedFrame = null;
        s_InUse = default;
        s_MouseRest = default;
        s_MouseMovedAt = float.NegativeInfinity;
    }

    /// <summary>Alt+Enter changes the window and confirms nothing.</summary>
    private static bool WasConfirmKeyPressed()
    {
        bool isAltHeld = Keyboard.IsHeld(Key.LeftAlt) || Keyboard.IsHeld(Key.RightAlt);
        bool enter = Keyboard.WasPressed(Key.Enter) || Keyboard.WasPressed(Key.KeypadEnter);
        return Keyboard.WasPressed(Key.Space) || (enter && !isAltHeld);
    }

    private static bool WasConfirmButtonPressed(bool onlyByStart) =>
        (!onlyByStart && s_ConfirmSwallowedFrame != Clock.Frame && PlayerDevices.WasPressed(InputFocus.Asks, Deed.Confirm))
        || (OnTitle && PlayerDevices.WasPressed(InputFocus.Asks, Deed.Pause));

    private static (bool Host, bool Any) Track()
    {
        if (GamePlatform.IsDesktop && s_TrackedFrame != Clock.Frame)
        {
            s_TrackedFrame = Clock.Frame;
            s_InUse = (IsInUse(PlayerDevices.OfHost, s_InUse.Host), IsInUse(PlayerDevices.PadOf(Asked.Everyone), s_InUse.Any));
        }

        return s_InUse;
    }

    private static bool IsInUse(Gamepad? pad, bool wasInUse)
    {
        if (pad is null)
            return false;
        if (wasInUse)
            return !KeysOrMouseUsed();
        if (!IsTouched(pad))
            return false;

        s_MouseRest = Mouse.Position;
        return true;
    }

    private static bool KeysOrMouseUsed() => Keyboard.AnyPressed || Mouse.WasPressed(MouseButton.Left) || WasMouseMoved();

    /// <summary>Measured from where the mouse has rested, since the way of a single frame depends on how many there are in a second.</summary>
    private static bool WasMouseMoved()
    {
        if (Mouse.Movement == Vector2.Zero)
            return false;

        if (Clock.RealTime - s_MouseMovedAt > MouseRestSeconds)
            s_MouseRest = Mouse.Position - Mouse.Movement;
        s_MouseMovedAt = Clock.RealTime;
        return Vector2.Distance(Mouse.Position, s_MouseRest) > MouseMovePixels;
    }

    private static bool IsTouched(Gamepad pad)
    {
        foreach (var button in s_WakingButtons)
        {
            if (pad.IsHeld(button))
                return true;
        }

        return pad.LeftTrigger > TriggerPull || pad.RightTrigger > TriggerPull
            || pad.LeftStick.Length > StickTilt || pad.RightStick.Length > StickTilt || pad.DirectionPad.Length > StickTilt;
    }
}
