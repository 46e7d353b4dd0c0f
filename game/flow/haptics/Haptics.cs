using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Flow;

/// <summary>Short pulses in the player's hands. On a desktop they rumble the pad; no phone's vibrator can be reached.</summary>
public sealed class Haptics : IHaptics
{
    private bool m_AskedForVibrator;

    public void Pulse(float strength01, float seconds)
    {
        if (!Profile.IsLoaded || !Profile.Data.Settings.Vibration || strength01 is not > 0f || seconds is not > 0f)
            return;

        if (GamePlatform.IsDesktop)
        {
            PadRumble.Pulse(strength01, seconds);
            return;
        }

        if (!m_AskedForVibrator && !Device.TryReachVibrator(out string error))
            Log.Warning($"[Flow] Haptics unavailable: {error}");
        m_AskedForVibrator = true;
    }
}
