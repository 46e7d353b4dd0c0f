/*
 * Carries sounds, music and the short effects on screen and controller from the host to the guest.
 * The host's side calls Write; on the guest's side Read rebuilds the cue from the same fields in
 * the same order, since the body holds no names to tell them apart. Sounds and music go to the
 * audio service, the other effects to Cue.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>A sound of the world, or of the display where it has no place.</summary>
internal readonly record struct SoundCue(string Key, Vector2? At, float Volume, float Pitch, float Variance) : ICue<SoundCue>
{
    public static PresentationKind Kind => PresentationKind.Sound;

    public void Write(NetWriter body)
    {
        body.String(Key);
        // The flag tells Read whether a place follows. Without it, the reader would take the bytes
        // of the volume for a place. It also keeps a sound without a place apart from one at (0,
        // 0).
        body.Bool(At is not null);
        if (At is { } place)
            body.Vec2(place);
        body.Fraction(Volume);
        // Pitch and variance shrink to one byte each, so the guest hears one of at most 256 steps
        // and not always the exact value.
        body.Byte(NetProtocol.PackPitch(Pitch));
        body.Byte(NetProtocol.PackVariance(Variance));
    }

    /// <summary>
    /// Named arguments are evaluated in the order they are written here, so this order is the order
    /// of reading. Moving one would still compile, but would read the wrong bytes.
    /// </summary>
    public static SoundCue Read(NetReader body) => new(
        Key: body.String(),
        At: body.Bool() ? body.Vec2() : null,
        Volume: body.Fraction(),
        Pitch: NetProtocol.UnpackPitch(body.Byte()),
        Variance: NetProtocol.UnpackVariance(body.Byte()));

    public void Play(CoopNetGuest guest)
    {
        // Only a service with pitch control gets the pitch; the fallback plays the same sound
        // without it.
        if (GameServices.Get<IAudioService>() is IPitchedAudio audio)
            audio.PlaySfxPitched(Key, At, Volume, Pitch, Variance);
        else
            Cue.Sfx(Key, At, Volume, Variance);
    }
}

/// <param name="Key">Empty to stop the music.</param>
/// <param name="Variant">Which of the track's versions the host hears.</param>
internal readonly record struct MusicCue(string? Key, int Variant) : ICue<MusicCue>
{
    private const float FadeInSeconds = 1f;
    private const float FadeOutSeconds = 0.6f;

    public static PresentationKind Kind => PresentationKind.Music;

    public void Write(NetWriter body)
    {
        body.String(Key);
        body.VarInt(Variant);
    }

    public static MusicCue Read(NetReader body) => new(Key: body.String(), Variant: body.VarInt());

    public void Play(CoopNetGuest guest)
    {
        var audio = GameServices.Get<IAudioService>();
        // Null and empty both mean silence, so it does not matter which of the two the reader
        // returns for a missing key.
        if (string.IsNullOrEmpty(Key))
            audio?.StopMusic(FadeOutSeconds);
        else if (audio is FX.AudioService own)
            own.PlayMusicVariant(Key, Variant, FadeInSeconds);
        else
            audio?.PlayMusic(Key, FadeInSeconds);
    }
}

internal readonly record struct ShakeCue(float Trauma) : ICue<ShakeCue>
{
    public static PresentationKind Kind => PresentationKind.Shake;

    public void Write(NetWriter body) => body.Float(Trauma);

    /// <summary>
    /// Written as a plain float but read as a finite one, as the number comes from another machine
    /// and goes straight into the shake.
    /// </summary>
    public static ShakeCue Read(NetReader body) => new(body.FiniteFloat());

    public void Play(CoopNetGuest guest) => Cue.Shake(Trauma);
}

internal readonly record struct FlashCue(Color32 Color, float Seconds) : ICue<FlashCue>
{
    public static PresentationKind Kind => PresentationKind.Flash;

    public void Write(NetWriter body)
    {
        body.Color32(Color);
        body.Float(Seconds);
    }

    /// <summary>
    /// The duration is written with Float and read with Seconds, as in the other cues that last for
    /// a time; both ends must keep the same width.
    /// </summary>
    public static FlashCue Read(NetReader body) => new(Color: body.Color32(), Seconds: body.Seconds());

    public void Play(CoopNetGuest guest) => Cue.ScreenFlash(Color, Seconds);
}

internal readonly record struct ChromaCue(float Intensity, float Seconds) : ICue<ChromaCue>
{
    public static PresentationKind Kind => PresentationKind.Chroma;

    public void Write(NetWriter body)
    {
        body.Float(Intensity);
        body.Float(Seconds);
    }

    public static ChromaCue Read(NetReader body) => new(Intensity: body.FiniteFloat(), Seconds: body.Seconds());

    public void Play(CoopNetGuest guest) => Cue.ChromaticPulse(Intensity, Seconds);
}

internal readonly record struct RumbleCue(float Strength, float Seconds) : ICue<RumbleCue>
{
    public static PresentationKind Kind => PresentationKind.Rumble;

    public void Write(NetWriter body)
    {
        body.Float(Strength);
        body.Float(Seconds);
    }

    public static RumbleCue Read(NetReader body) => new(Strength: body.FiniteFloat(), Seconds: body.Seconds());

    public void Play(CoopNetGuest guest) => Cue.Vibrate(Strength, Seconds);
}
