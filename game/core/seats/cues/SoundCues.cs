/*
 * Carries sounds, music and the effects that go with them, such as shake, flash and rumble, to the
 * guest. Besides writing and reading their fields, the cues state how they are to be delivered.
 * IsPredicted marks those that the guest's own game makes for its hero, MayGetLost those that are
 * not worth sending again, and Reaches leaves out sounds beyond the view. Music keeps all three
 * defaults, since a lost change of track would leave the guest with the wrong one.
 */
namespace Veyldrift.Net;

/// <summary>A sound of the world, or of the display where it has no place.</summary>
public readonly record struct SoundCue(string Key, Vector2? At, float Volume, float Pitch, float Variance) : ICue<SoundCue>
{
    /// <summary>What bosses say must not get lost, nor end at the edge of the view.</summary>
    private const string BossVoicePrefix = "sfx.bv.";

    /// <summary>
    /// Pitch travels as a byte in steps of 1/64, which covers 1/64 to about 3.98. A pitch of 1 is
    /// sent as 64 and returns exactly; 1.1 is sent as 70 and returns as 1.09375.
    /// </summary>
    private const float PitchSteps = 64f;
    /// <summary>
    /// Variance travels as a byte that spreads 0 to 1 over 255 steps: 0.05 is sent as 13 and
    /// returns as about 0.051.
    /// </summary>
    private const float VarianceSteps = 255f;

    public static PresentationKind Kind => PresentationKind.Sound;

    public static bool IsPredicted => true;

    private bool IsBossVoice => Key.StartsWith(BossVoicePrefix, StringComparison.Ordinal);

    public static bool MayGetLost(in SoundCue cue) => !cue.IsBossVoice;

    /// <summary>
    /// A boss's voice passes first, wherever it sounds. A sound without a place passes too, as
    /// there is nothing to compare with the view; the others need their place inside it.
    /// </summary>
    public static bool Reaches(in SoundCue cue, Rect view) => cue.IsBossVoice || cue.At is not { } place || view.Contains(place);

    public void Write(NetWriter body)
    {
        body.String(Key);
        body.Bool(At is not null);
        if (At is { } place)
            body.Vec2(place);
        body.Fraction(Volume);
        // Clamping comes before the cast, which would otherwise wrap: a pitch of 5 gives 320 and
        // would arrive as 64, a pitch of 1. The lower bound of 1 keeps the pitch above zero.
        body.Byte((byte)Maths.Clamp(Maths.RoundToInt(Pitch * PitchSteps), 1, 255));
        body.Byte((byte)Maths.Clamp(Maths.RoundToInt(Variance * VarianceSteps), 0, 255));
    }

    /// <summary>
    /// The place is read only when its flag is set, as in Write. A pitch byte of 0, which Write
    /// does not produce, is raised to 1, so the pitch stays above zero here as well.
    /// </summary>
    public static SoundCue Read(NetReader body) => new(
        Key: body.String(),
        At: body.Bool() ? body.Vec2() : null,
        Volume: body.Fraction(),
        Pitch: Math.Max(body.Byte(), (byte)1) / PitchSteps,
        Variance: body.Byte() / VarianceSteps);
}

/// <param name="Key">Empty to stop the music.</param>
/// <param name="Variant">Which of the track's versions the host hears.</param>
public readonly record struct MusicCue(string? Key, int Variant) : ICue<MusicCue>
{
    public static PresentationKind Kind => PresentationKind.Music;

    public void Write(NetWriter body)
    {
        body.String(Key);
        body.VarInt(Variant);
    }

    public static MusicCue Read(NetReader body) => new(Key: body.String(), Variant: body.VarInt());
}

public readonly record struct ShakeCue(float Trauma) : ICue<ShakeCue>
{
    public static PresentationKind Kind => PresentationKind.Shake;

    public static bool IsPredicted => true;

    public static bool MayGetLost(in ShakeCue cue) => true;

    public void Write(NetWriter body) => body.Float(Trauma);

    public static ShakeCue Read(NetReader body) => new(body.FiniteFloat());
}

public readonly record struct FlashCue(Color32 Color, float Seconds) : ICue<FlashCue>
{
    public static PresentationKind Kind => PresentationKind.Flash;

    /// <summary>
    /// Predicted like the shake, but MayGetLost keeps its default, so a lost flash is sent again.
    /// </summary>
    public static bool IsPredicted => true;

    public void Write(NetWriter body)
    {
        body.Color32(Color);
        body.Float(Seconds);
    }

    public static FlashCue Read(NetReader body) => new(Color: body.Color32(), Seconds: body.Seconds());
}

public readonly record struct ChromaCue(float Intensity, float Seconds) : ICue<ChromaCue>
{
    public static PresentationKind Kind => PresentationKind.Chroma;

    public static bool IsPredicted => true;

    public static bool MayGetLost(in ChromaCue cue) => true;

    public void Write(NetWriter body)
    {
        body.Float(Intensity);
        body.Float(Seconds);
    }

    public static ChromaCue Read(NetReader body) => new(Intensity: body.FiniteFloat(), Seconds: body.Seconds());
}

public readonly record struct RumbleCue(float Strength, float Seconds) : ICue<RumbleCue>
{
    public static PresentationKind Kind => PresentationKind.Rumble;

    /// <summary>
    /// May get lost like the shake, but is not marked as predicted.
    /// </summary>
    public static bool MayGetLost(in RumbleCue cue) => true;

    public void Write(NetWriter body)
    {
        body.Float(Strength);
        body.Float(Seconds);
    }

    public static RumbleCue Read(NetReader body) => new(Strength: body.FiniteFloat(), Seconds: body.Seconds());
}
