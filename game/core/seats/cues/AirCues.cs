/*
 * Carries the look of the air from the host's game to the guest's: biome light, gloom, weather,
 * ambience and veil. Each cue writes its fields one after another without names, and its Read has
 * to take them back in the same order and with matching types. None of these cues overrides the
 * defaults of ICue, so they count as not predicted, are not allowed to get lost and reach the
 * guest wherever its view is.
 */
using Veyldrift.Data;

namespace Veyldrift.Net;

/// <summary>The light of a biome.</summary>
/// <param name="BiomeId">None stands for the town.</param>
public readonly record struct LookCue(string? BiomeId) : ICue<LookCue>
{
    public static PresentationKind Kind => PresentationKind.Look;

    public void Write(NetWriter body) => body.String(BiomeId);

    public static LookCue Read(NetReader body) => new(body.String());
}

/// <param name="Mood">The gloom of a fight or the darkness of the weather, as <see cref="NetHooks"/> numbers them.</param>
public readonly record struct MoodCue(byte Mood, float Amount, float Seconds) : ICue<MoodCue>
{
    public static PresentationKind Kind => PresentationKind.Mood;

    public void Write(NetWriter body)
    {
        body.Byte(Mood);
        body.Float(Amount);
        body.Float(Seconds);
    }

    /// <summary>
    /// Named arguments are evaluated in the order in which they stand here, so this order has to
    /// follow Write; moving one changes which bytes it gets.
    /// </summary>
    public static MoodCue Read(NetReader body) => new(Mood: body.Byte(), Amount: body.FiniteFloat(), Seconds: body.Seconds());
}

public readonly record struct WeatherBoostCue(AmbientKind Weather, float Rate, float Speed) : ICue<WeatherBoostCue>
{
    public static PresentationKind Kind => PresentationKind.WeatherBoost;

    public void Write(NetWriter body)
    {
        // The kind travels as a single byte, so the numbers of AmbientKind have to stay within 0
        // to 255 and mean the same on both sides.
        body.Byte((byte)Weather);
        body.Float(Rate);
        body.Float(Speed);
    }

    public static WeatherBoostCue Read(NetReader body) =>
        new(Weather: (AmbientKind)body.Byte(), Rate: body.FiniteFloat(), Speed: body.FiniteFloat());
}

public readonly record struct AmbienceCue(AmbientKind Ambience, Color32 Tint, bool On) : ICue<AmbienceCue>
{
    public static PresentationKind Kind => PresentationKind.Ambience;

    public void Write(NetWriter body)
    {
        body.Byte((byte)Ambience);
        body.Color32(Tint);
        body.Bool(On);
    }

    public static AmbienceCue Read(NetReader body) => new(Ambience: (AmbientKind)body.Byte(), Tint: body.Color32(), On: body.Bool());
}

public readonly record struct VeilCue(Color32 Edge, Color32 Haze, float Strength) : ICue<VeilCue>
{
    public static PresentationKind Kind => PresentationKind.Veil;

    public void Write(NetWriter body)
    {
        body.Color32(Edge);
        body.Color32(Haze);
        body.Float(Strength);
    }

    public static VeilCue Read(NetReader body) => new(Edge: body.Color32(), Haze: body.Color32(), Strength: body.FiniteFloat());
}
