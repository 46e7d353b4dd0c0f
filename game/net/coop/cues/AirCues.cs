/*
 * Carries the light, gloom, weather, ambience and veil of the host's world to the guest. The
 * host's side writes the fields of a cue one after another without names or tags, so Read must
 * take them back in the same order and with matching types. Light, mood, weather and ambience end
 * in the effects service, while the veil belongs to the guest object, which creates and keeps it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

/// <summary>The light of a biome.</summary>
/// <param name="BiomeId">None stands for the town.</param>
internal readonly record struct LookCue(string? BiomeId) : ICue<LookCue>
{
    public static PresentationKind Kind => PresentationKind.Look;

    public void Write(NetWriter body) => body.String(BiomeId);

    public static LookCue Read(NetReader body) => new(body.String());

    public void Play(CoopNetGuest guest)
    {
        // An id that this game's content lacks is treated like none: both give the light of the
        // town.
        if (ContentDB.Biomes.TryGet(BiomeId, out var biome))
            NetRefs.Tell<IFxService>(fx => fx.SetBiomeLighting(biome), "Look");
        else
            NetRefs.Tell<IFxService>(static fx => fx.SetHubLighting(), "Look");
    }
}

/// <param name="Mood">The gloom of a fight or the darkness of the weather, as <see cref="NetHooks"/> numbers them.</param>
internal readonly record struct MoodCue(byte Mood, float Amount, float Seconds) : ICue<MoodCue>
{
    public static PresentationKind Kind => PresentationKind.Mood;

    public void Write(NetWriter body)
    {
        body.Byte(Mood);
        body.Float(Amount);
        body.Float(Seconds);
    }

    public static MoodCue Read(NetReader body) => new(Mood: body.Byte(), Amount: body.FiniteFloat(), Seconds: body.Seconds());

    public void Play(CoopNetGuest guest)
    {
        var fx = GameServices.Get<IFxService>();
        // A number that is neither of the two moods does nothing. Weather darkness also needs an
        // effects service that implements IWeatherFx; the cast gives null for a missing service as
        // well as for one without weather.
        if (Mood == NetHooks.MoodGloom)
            fx?.SetEncounterGloom(Amount, Seconds);
        else if (Mood == NetHooks.MoodWeather)
            (fx as IWeatherFx)?.SetWeatherDarkness(Amount, Seconds);
    }
}

internal readonly record struct WeatherBoostCue(AmbientKind Weather, float Rate, float Speed) : ICue<WeatherBoostCue>
{
    public static PresentationKind Kind => PresentationKind.WeatherBoost;

    public void Write(NetWriter body)
    {
        body.Byte((byte)Weather);
        body.Float(Rate);
        body.Float(Speed);
    }

    /// <summary>
    /// The cast from a byte checks nothing, so a number without a name in AmbientKind gets as far
    /// as Play, which has to test it.
    /// </summary>
    public static WeatherBoostCue Read(NetReader body) =>
        new(Weather: (AmbientKind)body.Byte(), Rate: body.FiniteFloat(), Speed: body.FiniteFloat());

    public void Play(CoopNetGuest guest)
    {
        if (Enum.IsDefined(Weather))
            (GameServices.Get<IFxService>() as IWeatherFx)?.SetWeatherBoost(Weather, Rate, Speed);
    }
}

internal readonly record struct AmbienceCue(AmbientKind Ambience, Color32 Tint, bool On) : ICue<AmbienceCue>
{
    public static PresentationKind Kind => PresentationKind.Ambience;

    public void Write(NetWriter body)
    {
        body.Byte((byte)Ambience);
        body.Color32(Tint);
        body.Bool(On);
    }

    public static AmbienceCue Read(NetReader body) => new(Ambience: (AmbientKind)body.Byte(), Tint: body.Color32(), On: body.Bool());

    public void Play(CoopNetGuest guest)
    {
        // Drops a number that names no ambience before it can reach the service.
        if (Enum.IsDefined(Ambience))
            GameServices.Get<IFxService>()?.SetAmbient(Ambience, Tint, On);
    }
}

internal readonly record struct VeilCue(Color32 Edge, Color32 Haze, float Strength) : ICue<VeilCue>
{
    public static PresentationKind Kind => PresentationKind.Veil;

    public void Write(NetWriter body)
    {
        body.Color32(Edge);
        body.Color32(Haze);
        body.Float(Strength);
    }

    public static VeilCue Read(NetReader body) => new(Edge: body.Color32(), Haze: body.Color32(), Strength: body.FiniteFloat());

    /// <summary>
    /// The guest creates no veil for a strength of 0.001 or less if it has none yet; an existing
    /// one is still set, so that it can fade out.
    /// </summary>
    public void Play(CoopNetGuest guest) => guest.SetVeil(Edge, Haze, Strength);
}
