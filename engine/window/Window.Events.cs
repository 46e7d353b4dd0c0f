using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Veyldrift.Engine;

internal sealed unsafe partial class Window
{
    // Short enough that a quit asked for by a signal does not keep anybody waiting.
    private const int IdleWaitMilliseconds = 50;

    private const ulong EchoNanoseconds = 40_000_000;

    private readonly PadDriver m_Pads = new();
    private SDL_MouseButtonEvent m_LastPress;
    private bool m_IsPumping;

    /// <summary>Called again and again while the system keeps the loop to itself, as some do while the window is dragged.</summary>
    public Action? WhileHeld { get; set; }

    /// <summary>Sleeps until the system has something to tell, or for a moment.</summary>
    public static void WaitForEvents()
    {
        if (Current is null)
            Thread.Sleep(IdleWaitMilliseconds);
        else
            SDL_WaitEventTimeout(null, IdleWaitMilliseconds);
    }

    /// <summary>A host that is stepped by hand hears nothing but the closing, so that its run depends on no stray mouse or focus.</summary>
    public void PumpEvents(bool hearsPlayer)
    {
        for (SDL_Event message; Poll(&message);)
        {
            if (hearsPlayer || message.Type == SDL_EVENT_QUIT)
                Hear(message);
        }

        m_Pads.DriveMotors();
        ReadSize();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool WatchForHold(nint unused, SDL_Event* message)
    {
        // The system marks the repaints of a live drag or resize with a 1.
        bool isHeld = message->Type == SDL_EVENT_WINDOW_EXPOSED && message->window.data1 == 1;
        if (isHeld && Current is { m_IsPumping: true } window)
        {
            window.m_IsPumping = false;
            window.ReadSize();
            Notice.Raise(window.WhileHeld);
            window.m_IsPumping = true;
        }

        return true;
    }

    private bool Poll(SDL_Event* message)
    {
        m_IsPumping = true;
        bool found = SDL_PollEvent(message);
        m_IsPumping = false;
        return found;
    }

    private static void HearKey(in SDL_KeyboardEvent key)
    {
        if (key.scancode == 0 || (int)key.scancode >= Keyboard.KeyCount)
            return;

        bool isLetter = key.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z;
        Keyboard.Report((Key)key.scancode, key.down, isLetter ? Key.A + (int)(key.key - SDL_Keycode.SDLK_A) : Key.None);
    }

    private static void ReadLayout()
    {
        Span<char> printed = stackalloc char[Key.Z - Key.A + 1];
        for (int i = 0; i < printed.Length; i++)
        {
            uint sign = (uint)SDL_GetKeyFromScancode((SDL_Scancode)(Key.A + i), SDL_Keymod.SDL_KMOD_NONE, true);

            // A key without a sign keeps its usual letter, and so does the Turkish dotless i, whose capital is one.
            printed[i] = sign is > ' ' and < char.MaxValue and not 'ı' ? char.ToUpperInvariant((char)sign) : (char)('A' + i);
        }

        Keyboard.ReportLayout(new string(printed));
    }

    private void Hear(in SDL_Event message)
    {
        switch (message.Type)
        {
            case SDL_EVENT_QUIT:
                App.Quit();
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EVENT_WINDOW_FOCUS_LOST:
                ShiftShortcut.Suspend(message.Type == SDL_EVENT_WINDOW_FOCUS_GAINED);
                App.ReportFocus(message.Type == SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EVENT_WINDOW_MINIMIZED:
                App.ReportFocus(false);
                App.ReportMinimized(true);
                break;
            case SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED:
                App.ReportMinimized(false);
                break;
            case SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EVENT_AUDIO_DEVICE_REMOVED:
                SoundDevices.ReportPlugging();
                break;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP:
                HearKey(message.key);
                break;
            case SDL_EVENT_KEYMAP_CHANGED:
                ReadLayout();
                break;
            case SDL_EVENT_TEXT_INPUT:
                TextInput.ReportText(message.text.GetText() ?? "");
                break;
            case SDL_EVENT_TEXT_EDITING:
                TextInput.ReportComposition(message.edit.GetText() ?? "");
                break;
            case SDL_EVENT_MOUSE_MOTION:
                Mouse.ReportMove(ToPicture(new(message.motion.x, message.motion.y)));
                break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE:
                Mouse.ReportLeave();
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP:
                HearButton(message.button);
                break;
            case SDL_EVENT_MOUSE_WHEEL when message.wheel.y != 0f:
                Mouse.ReportWheel(message.wheel.y);
                break;
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION or SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                HearFinger(message.tfinger);
                break;
            default:
                m_Pads.Hear(message);
                break;
        }
    }

    private void HearButton(in SDL_MouseButtonEvent press)
    {
        MouseButton? button = press.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
            _ => null,
        };
        if (button is null || (press.down && IsEcho(press)))
            return;

        if (press.down)
            m_LastPress = press;
        Mouse.ReportMove(ToPicture(new(press.x, press.y)));
        Mouse.ReportButton(button.Value, press.down);
    }

    /// <summary>
    /// Some window managers catch a click and play it again, so a very short one, like a tap on a touch pad, comes twice.
    /// </summary>
    private bool IsEcho(in SDL_MouseButtonEvent press) =>
        (press.button, press.x, press.y) == (m_LastPress.button, m_LastPress.x, m_LastPress.y) &&
        press.timestamp - m_LastPress.timestamp < EchoNanoseconds;

    private void HearFinger(in SDL_TouchFingerEvent touch)
    {
        // A laptop's touch pad reports fingers too.
        if (SDL_GetTouchDeviceType(touch.touchID) != SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT)
            return;

        long finger = (long)touch.fingerID;
        var position = ToPicture(new Vector2(touch.x, touch.y) * ToPoints(PixelSize));
        if (touch.type == SDL_EVENT_FINGER_DOWN)
            TouchScreen.ReportDown(finger, position);
        else
            TouchScreen.ReportMove(finger, position);
        if (touch.type is SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED)
            TouchScreen.ReportUp(finger, cancelled: touch.type == SDL_EVENT_FINGER_CANCELED);
    }

    private static void FindTouchScreen()
    {
        using var devices = SDL_GetTouchDevices();
        for (int i = 0; i < devices?.Count; i++)
            TouchScreen.IsPresent |= SDL_GetTouchDeviceType(devices[i]) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT;
    }
}
