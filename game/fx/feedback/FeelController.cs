/*
 * Bounds hit stops and slow motion before handing them to the time service, and gathers shake in
 * Trauma, which LateTick turns into a camera offset and then lets fade. Vibration ends in Pulse,
 * which sends a guest's over the net and spaces out the local ones by seat. Where a service is
 * missing, the request is dropped.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.FX;

/// <summary>What a blow does to the body: the picture shakes, time stands still for a moment, and the device vibrates.</summary>
internal sealed class FeelController
{
    private const float MaxOffset = 0.5f;
    private const float TraumaDecayPerSecond = 1.6f;
    private const float ShakeFrequency = 24f;
    private const float SecondAxisOffset = 41.3f;
    private const float MaxHitStop = 0.5f;
    private const float MinSlowScale = 0.05f;
    private const float SecondsBetweenPulses = 0.05f;
    private const float ShortestPulse = 0.01f;
    private const float LongestPulse = 0.6f;

    private readonly float m_Seed = SharedRandom.Range(0f, 1000f);

    /// <summary>By seat.</summary>
    private readonly double[] m_LastPulses = [double.NegativeInfinity, double.NegativeInfinity];

    /// <summary>From 0 to 1; the shake grows with its square.</summary>
    public float Trauma { get; private set; }

    private static ITimeService? Time => GameServices.Get<ITimeService>();

    public void HitStop(float seconds)
    {
        if (seconds > 0f)
            Time?.HitStop(MathF.Min(seconds, MaxHitStop));
    }

    public void SlowMo(float timeScale, float realSeconds)
    {
        // A scale of 0 is raised to 0.05, so slow motion never freezes the clock; the duration has
        // no upper limit here.
        if (realSeconds > 0f)
            Time?.SlowMo(Maths.Clamp(timeScale, MinSlowScale, 1f), realSeconds);
    }

    public void AddTrauma(float amount)
    {
        // Blows add up to a ceiling of 1, which fades in 1 / 1.6, about 0.63 seconds.
        if (amount > 0f)
            Trauma = MathF.Min(1f, Trauma + FxSettings.ShakeScale * amount);
    }

    public void ClearShake() => Trauma = 0f;

    /// <summary>In the hands of whoever acts. What is nobody's doing, all feel.</summary>
    public void Vibrate(float strength01, float seconds)
    {
        if (Party.IsAnyoneActing)
        {
            Pulse(strength01, seconds);
            return;
        }

        // Pulse gets no seat from this loop; it asks Party who is acting.
        foreach (var _ in Party.Each)
            Pulse(strength01, seconds);
    }

    /// <summary>Moves the camera for this frame; a paused game never shakes.</summary>
    public void LateTick(float realDeltaTime, bool paused)
    {
        // Emptied rather than held, so no old shake resumes after the pause.
        if (paused)
            Trauma = 0f;

        // Taken before the decay, so a fresh blow shows at its full strength first.
        var offset = ShakeOffset();
        Trauma = MathF.Max(0f, Trauma - TraumaDecayPerSecond * realDeltaTime);
        if (offset != default)
            GameServices.Get<ICameraRig>()?.AddShakeOffset(offset);
    }

    private void Pulse(float strength01, float seconds)
    {
        // Leaves before the checks below, so the cue carries unclamped values and touches no
        // seat's timer.
        if (Party.IsGuestActing)
        {
            NetHooks.Raise(new RumbleCue(strength01, seconds));
            return;
        }

        // By reference, so that the new time lands in the array; the index must be 0 or 1.
        ref double lastPulse = ref m_LastPulses[Party.Acting.Index];
        // The negated comparison turns away NaN too. A seat's first pulse passes, as its last one
        // lies infinitely far back.
        if (!(strength01 > 0f) || !FxSettings.Vibration || Clock.PreciseRealTime - lastPulse < SecondsBetweenPulses ||
            GameServices.Get<IHaptics>() is not { } haptics)
            return;

        // Set only when a pulse goes out, so a refused one does not delay the next.
        lastPulse = Clock.PreciseRealTime;
        haptics.Pulse(Maths.Clamp01(strength01), Maths.Clamp(seconds, ShortestPulse, LongestPulse));
    }

    private Vector2 ShakeOffset()
    {
        if (Trauma <= 0f)
            return default;

        double along = Clock.PreciseRealTime * ShakeFrequency;
        // The second axis reads the noise 41.3 further on, so the two do not move in step. At
        // trauma 0.5 the factor is 0.5 * 0.25 = 0.125 units.
        var way = new Vector2(Noise.At(m_Seed, along), Noise.At(m_Seed + SecondAxisOffset, along)) * 2f - Vector2.One;
        return way * (MaxOffset * Trauma * Trauma);
    }
}
