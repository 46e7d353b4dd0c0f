namespace Veyldrift.Contracts;

/// <summary>
/// How the host uses a gamepad, or a friend one that has come back. Each of its shoulder buttons drinks, and both together ask to join as a
/// friend. Where that is possible, only letting go tells which of the two is meant; whether to wait for it is decided when the button goes down.
/// </summary>
internal sealed class PadUse(Gamepad pad)
{
    public const double Never = -1.0;

    private const float UsedAbove = 0.3f;

    /// <summary>Whoever has steered the host's hero for so long is no friend who tries the pad before joining.</summary>
    private const float SecondsUntilKnown = 10f;

    /// <summary>Whoever has steered a hero for so long has seen that it is theirs.</summary>
    private const float SecondsUntilFelt = 0.5f;

    /// <summary>Whoever plays with it may press a key now and then. Whoever plays with something else for so long has put it down.</summary>
    private const float SecondsUntilPutDown = 0.5f;

    // Holding the shoulder buttons must not make a pad look used.
    private static readonly PadButton[] s_Buttons =
    [
        PadButton.South, PadButton.East, PadButton.West, PadButton.North, PadButton.Start, PadButton.Select,
        PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right,
    ];

    private static readonly PadButton[] s_Shoulders = [PadButton.LeftShoulder, PadButton.RightShoulder];

    private readonly double m_SeenAt = Clock.PreciseRealTime;
    private Shoulder m_Left;
    private Shoulder m_Right;
    private bool m_AreTogether;
    private bool m_WasTilted;
    private float m_SecondsInWorld;
    private float m_SecondsBeside;

    public Gamepad Pad => pad;

    public double UsedAt { get; private set; } = Never;

    /// <summary>Since when it lies there, or was used last.</summary>
    public double IdleSince => Math.Max(UsedAt, m_SeenAt);

    /// <summary>In this frame.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>The host takes it up, or does something new with it.</summary>
    public bool IsTakenUp { get; private set; }

    /// <summary>It is the host who plays with it, and nobody who has only tried it.</summary>
    public bool IsKnown => m_SecondsInWorld > SecondsUntilKnown;

    /// <summary>Nobody can have felt yet whom it steers.</summary>
    public bool IsNew => m_SecondsInWorld <= SecondsUntilFelt;

    private bool IsTilted =>
        pad.LeftStick.Length > UsedAbove || pad.RightStick.Length > UsedAbove || pad.LeftTrigger > UsedAbove || pad.RightTrigger > UsedAbove;

    private bool IsLeftHeld => pad.IsHeld(PadButton.LeftShoulder);

    private bool IsRightHeld => pad.IsHeld(PadButton.RightShoulder);

    /// <summary>Once a frame.</summary>
    /// <param name="isOtherPlayed">The host plays with the keys or with another pad.</param>
    public void Look(bool isOtherPlayed)
    {
        bool isPressed = WasAnyPressed(s_Buttons);
        bool isTilted = IsTilted;
        float inWorld = InputFocus.HeroesHear ? Clock.RealDeltaTime : 0f;
        IsUsed = isPressed || isTilted;
        if (IsUsed)
        {
            UsedAt = Clock.PreciseRealTime;
            m_SecondsInWorld += inWorld;
        }

        m_SecondsBeside = IsUsed ? 0f : m_SecondsBeside + (isOtherPlayed ? inWorld : 0f);
        if (m_SecondsBeside > SecondsUntilPutDown)
            m_SecondsInWorld = 0f;

        // On a screen the shoulder buttons turn tabs.
        IsTakenUp = isPressed || (isTilted && !m_WasTilted) || (!InputFocus.IsInWorld && WasAnyPressed(s_Shoulders));
        m_WasTilted = isTilted;

        m_AreTogether |= IsLeftHeld && IsRightHeld;
        m_Left = Read(m_Left, PadButton.LeftShoulder);
        m_Right = Read(m_Right, PadButton.RightShoulder);
        m_AreTogether &= IsLeftHeld || IsRightHeld;
    }

    /// <summary>The button has gone down, or now turns out to have been meant as a press.</summary>
    public bool HasPressed(PadButton button) => button switch
    {
        PadButton.LeftShoulder  => m_Left.Counts,
        PadButton.RightShoulder => m_Right.Counts,
        _                       => pad.WasPressed(button),
    };

    private bool WasAnyPressed(PadButton[] buttons)
    {
        foreach (var button in buttons)
        {
            if (pad.WasPressed(button))
                return true;
        }

        return false;
    }

    private Shoulder Read(Shoulder before, PadButton button)
    {
        if (pad.WasPressed(button))
            return PlayerDevices.MayAskToJoin(this) ? new(Waits: true, Counts: false) : new(Waits: false, Counts: true);

        bool isLetGo = !pad.IsHeld(button);
        return new(Waits: before.Waits && !isLetGo, Counts: before.Waits && isLetGo && !m_AreTogether);
    }

    private readonly record struct Shoulder(bool Waits, bool Counts);
}
