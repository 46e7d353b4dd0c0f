/*
 * Keeps one Link for each gamepad that SDL has opened, tying its handle to the Gamepad that the
 * game reads. Hear takes SDL's events: an added pad is opened and handed to Gamepads.Plug, buttons
 * and axes go to the pad's Report methods, and a removal closes the handle. The game sees these
 * reports only after the next Gamepads.BeginFrame. DriveMotors works the other way and has to be
 * called again and again, or a steady rumble runs out.
 */
using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>Joins the system's gamepads to ours: their events come in, the speeds of their motors go out.</summary>
internal sealed unsafe class PadDriver
{
    // The system wants to know how long a rumble lasts. Renewing a short one means that a game that hangs does not shake on.
    private const uint RumbleMilliseconds = 1000;
    /// <summary>
    /// Well below the 1000 ms that a rumble lasts, so a steady one has no gap even if a renewal
    /// comes some frames late.
    /// </summary>
    private const double RumbleRenewalSeconds = 0.25;

    /// <summary>
    /// An entry owns its open handle until the removal event takes it out and closes it.
    /// </summary>
    private readonly Dictionary<SDL_JoystickID, Link> m_Links = [];

    public void Hear(in SDL_Event message)
    {
        switch (message.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                Open(message.gdevice.which);
                break;
            // The guard itself takes the link out, so DriveMotors cannot meet a closed handle; an
            // id that was never opened does nothing. The Gamepad only gets its flag cleared and
            // turns neutral in its next BeginFrame.
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED when m_Links.Remove(message.gdevice.which, out var link):
                link.Pad.IsPlugged = false;
                SDL_CloseGamepad(link.Handle);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                if (m_Links.TryGetValue(message.gbutton.which, out var pressed) && Translate(message.gbutton.Button) is { } button)
                    pressed.Pad.ReportButton(button, message.gbutton.down);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when m_Links.TryGetValue(message.gaxis.which, out var link):
                // A short reaches from -32768 to 32767, so full tilt to the negative side would
                // give slightly less than -1 without the limit.
                HearAxis(link.Pad, message.gaxis.Axis, MathF.Max(-1f, message.gaxis.value / (float)short.MaxValue));
                break;
        }
    }

    public void DriveMotors()
    {
        foreach (var link in m_Links.Values)
        {
            var speeds = link.Pad.Rumble;
            // A change goes out at once, also one to zero, which stops the motors; unchanged zero
            // speeds need no renewal. A speed set at 10 s is sent then, and again in the first
            // call from 10.25 s on.
            if (speeds == link.Speeds && (speeds == default || Clock.ProcessTime < link.RenewAt))
                continue;

            (link.Speeds, link.RenewAt) = (speeds, Clock.ProcessTime + RumbleRenewalSeconds);
            // Gamepad.SetRumble has limited the speeds to 0 to 1, so the casts cannot overflow:
            // 0.5 becomes 32767.
            var (low, high) = ((ushort)(speeds.Low * ushort.MaxValue), (ushort)(speeds.High * ushort.MaxValue));
            SDL_RumbleGamepad(link.Handle, low, high, RumbleMilliseconds);
        }
    }

    /// <summary>
    /// SDL tells of one axis at a time; the null makes ReportStick keep the other axis as it was. Y
    /// is negated because SDL counts down as positive and Gamepad up.
    /// </summary>
    private static void HearAxis(Gamepad pad, SDL_GamepadAxis axis, float value)
    {
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX: pad.ReportStick(PadStick.Left, value, null); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY: pad.ReportStick(PadStick.Left, null, -value); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX: pad.ReportStick(PadStick.Right, value, null); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY: pad.ReportStick(PadStick.Right, null, -value); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER: pad.ReportTrigger(PadButton.LeftTrigger, value); break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER: pad.ReportTrigger(PadButton.RightTrigger, value); break;
        }
    }

    /// <summary>
    /// Triggers are missing here since SDL reports them as axes, from which ReportTrigger derives
    /// their button state. Null makes Hear drop a button that PadButton has no place for.
    /// </summary>
    private static PadButton? Translate(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH => PadButton.South,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST => PadButton.East,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST => PadButton.West,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH => PadButton.North,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => PadButton.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => PadButton.RightShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START => PadButton.Start,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK => PadButton.Select,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP => PadButton.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN => PadButton.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT => PadButton.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT => PadButton.Right,
        _ => null,
    };

    private void Open(SDL_JoystickID id)
    {
        // Opening a known id again would replace its link and leave the first Gamepad plugged in
        // for good.
        if (m_Links.ContainsKey(id))
            return;

        var handle = SDL_OpenGamepad(id);
        if (handle == null)
            Log.Warning($"[Input] Could not open a gamepad: {SDL_GetError()}");
        else
            m_Links[id] = new Link(handle, Gamepads.Plug(SDL_GetGamepadName(handle) ?? "Gamepad", SignsOf(handle), SDL_GetGamepadSerial(handle)));
    }

    /// <summary>The letters are known for each pad, the names of the other buttons only for its kind.</summary>
    private static PadSigns SignsOf(SDL_Gamepad* handle)
    {
        var type = SDL_GetGamepadType(handle);
        // The label of the lower button decides first. A cross means one of the PlayStation sets
        // and B means Nintendo; otherwise X on the right button means GameCube. A pad with A below
        // and B on the right, or with unknown labels, ends in the last case.
        return SDL_GetGamepadButtonLabel(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH) switch
        {
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => type switch
            {
                SDL_GamepadType.SDL_GAMEPAD_TYPE_PS3 => PadSigns.PlayStation3,
                SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 => PadSigns.PlayStation4,
                _                                    => PadSigns.PlayStation,
            },
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => PadSigns.Nintendo,
            _ when SDL_GetGamepadButtonLabel(handle, SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST) == SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_X
                => PadSigns.GameCube,
            _ => type == SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE ? PadSigns.Xbox : PadSigns.Xbox360,
        };
    }

    /// <summary>
    /// Being a class lets DriveMotors update Speeds and RenewAt in place while it walks the
    /// dictionary. Speeds are those last sent, zero at first, so a pad that was never told to
    /// rumble gets no call.
    /// </summary>
    private sealed class Link(SDL_Gamepad* handle, Gamepad pad)
    {
        public SDL_Gamepad* Handle { get; } = handle;
        public Gamepad Pad { get; } = pad;
        public (float Low, float High) Speeds { get; set; }
        public double RenewAt { get; set; }
    }
}
