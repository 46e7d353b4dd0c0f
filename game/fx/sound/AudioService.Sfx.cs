/*
 * Plays short sounds on three pools of voices: the world, the lead and the interface.
 * PlaySfxPitched first raises the cue for the network, then drops the request if it is muted,
 * repeated too soon, without a clip, too far away or already sounding too often, and otherwise
 * starts a voice. PlayUi is the short way, with no cue, place or limit per key. Both write
 * m_LastPlayed, so a key played by one counts as a repeat for the other.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.FX;

public sealed partial class AudioService
{
    private const string LeadPrefix = "sfx.bv.";
    private const string PhaseKey = "sfx.boss_phase";
    private const string HitPrefix = "sfx.hit";
    private const string HurtKey = "sfx.player_hurt";

    private const double RepeatSeconds = 0.04;
    private const int MostOfOneKey = 3;
    private const float LoudestRequest = 2f;

    private const float WidestPan = 0.75f;
    private const float FadeBeyondView = 7f;
    private const float FaintestNearness = 0.05f;

    private const float LeadGain = 1.25f;
    private const float LeastLeadLoudness = 0.85f;
    private const float LeadPanShare = 2f / 3f;

    private readonly Dictionary<string, double> m_LastPlayed = new(128, StringComparer.Ordinal);

    public double LastHitFamilyTime { get; private set; } = -1;

    public void PlaySfx(string? sfxKey, Vector2? position, float volume, float pitchVariance) =>
        PlaySfxPitched(sfxKey, position, volume, basePitch: 1f, pitchVariance);

    /// <summary>
    /// True only if a voice was started here. The cue may have been raised even when the answer is
    /// false.
    /// </summary>
    public bool PlaySfxPitched(string? sfxKey, Vector2? position, float volume, float basePitch, float pitchVariance)
    {
        // Written as a negation so that a NaN volume is refused too.
        if (string.IsNullOrEmpty(sfxKey) || !(volume > 0f))
            return false;

        // The guest may hear what the host does not.
        NetHooks.Raise(new SoundCue(sfxKey, position, volume, basePitch, pitchVariance));
        if (SfxVolume <= 0f || IsRepeat(sfxKey) || !TryFindClip(sfxKey, out var clip, out float entryVolume))
            return false;

        // With a new phase a lord speaks and strikes the ground at once, and neither covers the other.
        bool isLead = sfxKey == PhaseKey || sfxKey.StartsWith(LeadPrefix, StringComparison.Ordinal);
        var (pan, loudness) = position is { } point ? Place(point) : (0f, 1f);
        if (isLead)
        {
            // Distance cannot silence a lead: a loudness of 0 becomes 0.85 and passes the test
            // below.
            loudness = MathF.Max(loudness, LeastLeadLoudness);
            volume *= LeadGain;
            pan *= LeadPanShare;
        }

        var voices = isLead ? m_Lead : m_World;
        // PickFree may return a voice that is still busy, whose sound is then cut off by Start.
        if (loudness <= 0f || voices.CountSounding(sfxKey) >= MostOfOneKey || voices.PickFree() is not { } voice)
            return false;

        // Noted only once a voice is found, so a dropped request does not hold back the next one.
        m_LastPlayed[sfxKey] = Clock.PreciseRealTime;
        if (sfxKey.StartsWith(HitPrefix, StringComparison.Ordinal) || sfxKey == HurtKey)
            LastHitFamilyTime = Clock.PreciseRealTime;

        float pitch = (basePitch > 0f ? basePitch : 1f) * (1f + SharedRandom.Range(-pitchVariance, pitchVariance));
        if (!isLead)
            pitch *= SlowMotionPitch();
        // Lowers the others at once instead of waiting for the next tick. The lead itself takes
        // Level, which has no duck in it.
        if (isLead)
            HushForLead();
        // The clamp comes after the lead's gain: a request of 1.8 becomes 2.25 and is cut to 2.
        voice.Start(sfxKey, clip, Maths.Clamp(volume, 0f, LoudestRequest) * entryVolume * loudness, isLead ? Level : WorldLevel, pitch, pan);
        return true;
    }

    public void PlayUi(string? sfxKey)
    {
        if (string.IsNullOrEmpty(sfxKey) || SfxVolume <= 0f || IsRepeat(sfxKey) || !TryFindClip(sfxKey, out var clip, out float entryVolume))
            return;

        m_LastPlayed[sfxKey] = Clock.PreciseRealTime;
        m_Interface.PickFree()?.Start(sfxKey, clip, entryVolume, Level, pitch: 1f, pan: 0f);
    }

    /// <summary>
    /// Counts held sounds as well, but none of the interface's.
    /// </summary>
    public int CountPlayingPrefix(string? prefix) =>
        string.IsNullOrEmpty(prefix) ? 0 : m_World.CountStartingWith(prefix) + m_Lead.CountStartingWith(prefix);

    /// <summary>By the place in the view; beyond its edge a sound fades, and far out it is not heard at all.</summary>
    private static (float Pan, float Loudness) Place(Vector2 point)
    {
        var camera = FxView.Camera;
        if (!camera.Exists() || !camera.IsOrthographic)
            return (0f, 1f);

        var half = camera.View.Size / 2f;
        var away = point - camera.View.Center;
        float pan = Maths.Clamp(away.X / half.X, -1f, 1f) * WidestPan;
        // Negative inside the view. The axis that lies farther out decides.
        float outside = MathF.Max(MathF.Abs(away.X) - half.X, MathF.Abs(away.Y) - half.Y);
        float nearness = 1f - MathF.Max(0f, outside) / FadeBeyondView;
        // At 3.5 units beyond the edge nearness is 0.5 and loudness 0.25. From about 6.65 units on
        // it is 0.
        return (pan, nearness > FaintestNearness ? nearness * nearness : 0f);
    }

    /// <summary>
    /// At half speed the pitch is 0.9. A clock that stands nearly still leaves it at 1.
    /// </summary>
    private static float SlowMotionPitch() => Clock.TimeScale is > 0.01f and < 0.99f ? 0.8f + 0.2f * Clock.TimeScale : 1f;

    private static bool TryFindClip(string key, [NotNullWhen(true)] out SoundClip? clip, out float volume)
    {
        var entry = AudioRegistry.Get(key);
        volume = entry?.Volume ?? 0f;
        clip = PickClip(entry);
        if (clip.Exists())
            return true;

        WarnOfMissing(key);
        return false;
    }

    /// <summary>
    /// Measured in real time, so slow motion does not stretch the gap.
    /// </summary>
    private bool IsRepeat(string key) => m_LastPlayed.TryGetValue(key, out double last) && Clock.PreciseRealTime - last < RepeatSeconds;

    private void HushForLead()
    {
        m_Music.SetVoiceDuck(MusicUnderLead);
        // Only ever lowers the duck. OnTick brings it back up when the lead has ended.
        if (m_SfxDuck > SfxUnderLead)
            DuckWorld(SfxUnderLead);
    }
}
