namespace Veyldrift.Player;

/// <summary>When each device was last used. It tells the pad in the host's hands from one that was put down for another device.</summary>
internal sealed class DeviceWatch
{
    private const float UsedTilt = 0.3f;
    private const float UsedPull = 0.3f;
    private const float StillMousePixels = 2f;
    private const double Never = -1.0;

    /// <summary>Whoever used a pad so lately still sits there.</summary>
    private const double PresentSeconds = 30;

    // The shoulder buttons do not count: holding them to join must not make a pad look used.
    private static readonly PadButton[] s_Buttons = [PadButton.South, PadButton.East, PadButton.West, PadButton.North, PadButton.Start];

    private readonly Dictionary<Gamepad, double> m_Pads = [];
    private double m_Others = Never;

    /// <summary>Somebody plays with it right now.</summary>
    public static bool IsUsed(Gamepad pad)
    {
        if (pad.LeftStick.Length > UsedTilt || pad.RightStick.Length > UsedTilt || pad.RightTrigger > UsedPull)
            return true;

        foreach (var button in s_Buttons)
        {
            if (pad.IsHeld(button) || pad.WasPressed(button))
                return true;
        }

        return false;
    }

    public void Tick()
    {
        double now = Clock.PreciseRealTime;
        if (Keyboard.AnyHeld || Mouse.IsHeld(MouseButton.Left) || Mouse.Movement.Length > StillMousePixels || TouchScreen.IsPrimaryDown)
            m_Others = now;
        foreach (var pad in Gamepads.All)
        {
            if (IsUsed(pad))
                m_Pads[pad] = now;
        }

        foreach (var pad in m_Pads.Keys)
        {
            if (!pad.IsConnected)
                m_Pads.Remove(pad);
        }
    }

    /// <summary>Another device has been used since.</summary>
    public bool IsPutDown(Gamepad pad) => SeenAt(pad) < Math.Max(m_Others, SeenBesides(pad));

    /// <summary>
    /// Somebody plays with another pad, even if this one was used last. Keys and mouse do not tell: one player goes from them to a pad and back.
    /// </summary>
    public bool HasCompany(Gamepad pad) => SeenBesides(pad) is >= 0 and var last && Clock.PreciseRealTime - last < PresentSeconds;

    /// <summary>The one of the other pads that was used last; none when none was.</summary>
    public Gamepad? LatestBesides(Gamepad pad)
    {
        Gamepad? latest = null;
        foreach (var other in Gamepads.All)
        {
            if (other != pad && SeenAt(other) > (latest is null ? Never : SeenAt(latest)))
                latest = other;
        }

        return latest;
    }

    private double SeenBesides(Gamepad pad) => LatestBesides(pad) is { } other ? SeenAt(other) : Never;

    private double SeenAt(Gamepad pad) => m_Pads.GetValueOrDefault(pad, Never);
}
