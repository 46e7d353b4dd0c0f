using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>Runs the motors of a player's pad for one pulse at a time; a weaker pulse never cuts a stronger one short.</summary>
public sealed class PadRumble : Component
{
    // Motors need a moment to spin up at all.
    private const float MinSeconds = 0.09f;
    private const float MaxSeconds = 0.6f;

    // Light pulses only buzz; above this strength the heavy motor joins in.
    private const float HeavyStrength = 0.45f;
    private const float SlowestLowMotor = 0.25f;
    private const float SlowestHighMotor = 0.2f;
    private const float FastestHighMotor = 0.85f;

    private static readonly PadRumble?[] s_OfSeat = new PadRumble?[2];

    private Gamepad? m_Pad;
    private double m_Until;
    private float m_Strength;

    public static bool Running => Array.Exists(s_OfSeat, static rumble => rumble.Exists() && rumble.m_Pad is not null);

    /// <summary>Whoever acts feels it, or whom the screen asks that is pressed, if they play with a pad.</summary>
    public static void Pulse(float strength01, float seconds)
    {
        var whose = Party.IsAnyoneActing ? Party.Acting : Party.Of(InputFocus.Asks);
        var used = whose == Party.Friend ? PlayerDevices.OfFriend : CoreKeys.PadActive ? PlayerDevices.OfHost : null;
        if (!App.HasFocus || used is not { IsConnected: true } pad)
            return;

        ref var rumble = ref s_OfSeat[whose.Index];
        if (!rumble.Exists())
            rumble = new SceneObject("[PadRumble]").Add<PadRumble>();
        rumble.Begin(pad, Maths.Clamp01(strength01), Maths.Clamp(seconds, MinSeconds, MaxSeconds));
    }

    internal static void ResetStatics() => Array.Clear(s_OfSeat);

    protected override void OnTick(float deltaTime)
    {
        if (m_Pad is { IsConnected: false } || Clock.PreciseRealTime >= m_Until)
            Stop();
    }

    protected override void OnFocus(bool focused) => Stop();

    protected override void OnPaused(bool paused) => Stop();

    protected override void OnDisabled() => Stop();

    private void Begin(Gamepad pad, float strength, float seconds)
    {
        if (pad != m_Pad)
            Stop();
        else if (Clock.PreciseRealTime < m_Until && strength < m_Strength)
            return;

        (m_Pad, m_Until, m_Strength) = (pad, Clock.PreciseRealTime + seconds, strength);
        float low = strength > HeavyStrength ? Maths.Lerp(SlowestLowMotor, 1f, Maths.InverseLerp(HeavyStrength, 1f, strength)) : 0f;
        pad.SetRumble(low, Maths.Lerp(SlowestHighMotor, FastestHighMotor, strength));
    }

    private void Stop()
    {
        m_Pad?.SetRumble(0f, 0f);
        m_Pad = null;
    }
}
