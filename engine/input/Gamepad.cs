namespace Veyldrift.Engine;

/// <summary>One gamepad as this frame sees it: neutral without focus and once unplugged. Plugged in again, it is a new one.</summary>
public sealed class Gamepad
{
    private const float TriggerPressedAt = 0.5f;
    private const float TriggerReleasedBelow = 0.4f;
    private const float UsedAbove = 0.3f;

    private readonly ButtonStates m_Buttons = new(Enum.GetValues<PadButton>().Length);
    private Axes m_Reported;
    private Axes m_Axes;

    private readonly string? m_Serial;

    /// <param name="serial">None for a pad that does not tell.</param>
    internal Gamepad(string name, PadSigns signs, string? serial)
    {
        Name = name;
        Signs = signs;
        m_Serial = serial;
    }

    public string Name { get; }

    public PadSigns Signs { get; }

    public bool IsConnected { get; private set; }

    /// <summary>Raw, without a dead zone; up is positive and the length at most 1.</summary>
    public Vector2 LeftStick => m_Axes.LeftStick.Limited(1f);

    public Vector2 RightStick => m_Axes.RightStick.Limited(1f);

    /// <summary>0 to 1.</summary>
    public float LeftTrigger => m_Axes.LeftTrigger;

    public float RightTrigger => m_Axes.RightTrigger;

    /// <summary>The four directions as a vector of length 1 or 0.</summary>
    public Vector2 DirectionPad => new Vector2(Tilt(PadButton.Left, PadButton.Right), Tilt(PadButton.Down, PadButton.Up)).Normalized;

    /// <summary>The speeds of the two motors as last set, 0 to 1.</summary>
    public (float Low, float High) Rumble { get; private set; }

    internal bool IsPlugged { get; set; } = true;

    /// <summary>Whether it may be the other, plugged in again. Of two pads of one model, not all can be told apart.</summary>
    public bool MayBe(Gamepad other) => Name == other.Name && (m_Serial is null || other.m_Serial is null || m_Serial == other.m_Serial);

    public bool IsHeld(PadButton button) => m_Buttons.IsHeld((int)button);

    /// <summary>True in the one frame in which the button went down.</summary>
    public bool WasPressed(PadButton button) => m_Buttons.WasPressed((int)button);

    public bool WasReleased(PadButton button) => m_Buttons.WasReleased((int)button);

    /// <summary>Lasts until it is changed, the pad is unplugged or the focus is lost. A pad without motors stays still.</summary>
    public void SetRumble(float low, float high) => Rumble = IsConnected && App.HasFocus ? (MotorSpeed(low), MotorSpeed(high)) : default;

    public override string ToString() => Name;

    internal void ReportButton(PadButton button, bool down)
    {
        if (button is PadButton.LeftTrigger or PadButton.RightTrigger)
            ReportTrigger(button, down ? 1f : 0f);
        else if (m_Buttons.Set((int)button, down) && down)
            Gamepads.NoteUse(this);
    }

    internal void ReportStick(PadStick stick, float? x, float? y)
    {
        ref var tilt = ref stick == PadStick.Left ? ref m_Reported.LeftStick : ref m_Reported.RightStick;
        float before = tilt.Length;
        tilt = new Vector2(x ?? tilt.X, y ?? tilt.Y);
        NoteTravel(before, tilt.Length);
    }

    internal void ReportTrigger(PadButton trigger, float amount)
    {
        ref float pull = ref trigger == PadButton.LeftTrigger ? ref m_Reported.LeftTrigger : ref m_Reported.RightTrigger;
        NoteTravel(pull, amount);
        pull = Maths.Clamp01(amount);
        m_Buttons.Set((int)trigger, pull >= (m_Buttons.IsDown((int)trigger) ? TriggerReleasedBelow : TriggerPressedAt));
    }

    internal void BeginFrame()
    {
        IsConnected = IsPlugged;
        bool neutral = !IsConnected || !App.HasFocus;
        m_Buttons.BeginFrame(neutral);
        m_Axes = neutral ? default : m_Reported;
        if (IsConnected)
            return;

        // No later frame will come by to clear the releases.
        m_Buttons.Clear();
        Rumble = default;
    }

    private static float MotorSpeed(float speed) => speed > 0f ? MathF.Min(speed, 1f) : 0f;

    private float Tilt(PadButton less, PadButton more) => (IsHeld(more) ? 1f : 0f) - (IsHeld(less) ? 1f : 0f);

    private void NoteTravel(float before, float after)
    {
        if (before <= UsedAbove && after > UsedAbove)
            Gamepads.NoteUse(this);
    }

    private record struct Axes
    {
        public Vector2 LeftStick;
        public Vector2 RightStick;
        public float LeftTrigger;
        public float RightTrigger;
    }
}
