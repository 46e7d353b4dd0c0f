/*
 * Decides how a place is lit, graded and filled with air. Entering a biome or the hub goes through
 * Enter, which stores the place's look, resets gloom, weather and morning and clears the old air;
 * the new air is set after that. The setters for the three moods store a share from 0 to 1 and
 * call ApplyMood, which works out light and picture from m_Place and all the shares together. No
 * mood is ever written into m_Place, so each can fade out again without a trace.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.FX;

// The light, the look and the air of a place, and how encounters and weather darken them.
public sealed partial class FxService
{
    /// <summary>
    /// The ambient light never falls below this, however many moods add up.
    /// </summary>
    private const float DarkestAmbient = 0.2f;

    private static readonly Color s_GloomAmbient = Color.FromRgb(0x6A4AA0);
    private static readonly Color s_GloomVignette = Color.FromRgb(0x1A0A2A);

    private static readonly PlaceLook s_Hub = new(new(0.6f, 0.58f, 0.76f), 0.64f, new PostLook(
        VignetteColor: new(0.07f, 0.03f, 0.015f), Vignette: 0.32f, BloomTint: new(1f, 0.86f, 0.7f), BloomIntensity: 0.85f,
        ColorFilter: new(1f, 0.96f, 0.9f), Saturation: -6f, Contrast: 6f));

    private static readonly PlaceLook s_Morning = new(new(0.92f, 0.86f, 0.94f), 0.74f, new PostLook(
        VignetteColor: new(0.3f, 0.1f, 0.04f), Vignette: 0.2f, BloomTint: new(1f, 0.9f, 0.75f), BloomIntensity: 0.6f,
        ColorFilter: new(1f, 0.98f, 0.94f), Saturation: 4f, Contrast: 10f));

    private static readonly PlaceLook s_Dungeon = new(new(0.55f, 0.55f, 0.7f), 0.45f, PostLook.Default);

    private PlaceLook m_Place = s_Dungeon;
    private float m_WeatherDark;
    private float m_Morning;

    public float EncounterGloom { get; private set; }

    /// <summary>Switched off, the place's own air of that kind goes with it.</summary>
    public void SetAmbient(AmbientKind kind, Color tint, bool enabled)
    {
        NetHooks.Raise(new AmbienceCue(kind, tint, enabled));
        Ambient.Set(kind, tint, enabled ? AmbientOwner.Explicit : AmbientOwner.Explicit | AmbientOwner.Biome, enabled);
    }

    public void SetBiomeLighting(BiomeDef? biome)
    {
        NetHooks.RaiseLook(biome?.Id ?? "");
        var kind = biome?.Ambient ?? AmbientKind.Dust;
        // Without a biome the plain dungeon look is used, with dust for air. Enter has to come
        // before Ambient.Set, because it clears the air of earlier places.
        Enter(biome is null ? s_Dungeon : PlaceLook.Of(biome), AmbientOwner.Place);
        Ambient.Set(kind, AmbientPreset.DefaultTint(kind, biome), AmbientOwner.Biome, enabled: true);
    }

    public void SetHubLighting()
    {
        NetHooks.RaiseLook(null);
        Enter(s_Hub, AmbientOwner.All);
        Ambient.Set(AmbientKind.Dust, new(1f, 0.88f, 0.72f), AmbientOwner.Hub, enabled: true);
    }

    public void SetMorning(float amount01)
    {
        // Takes effect at once and, unlike gloom and weather, raises nothing through NetHooks.
        m_Morning = Share(amount01);
        ApplyMood(seconds: 0f);
    }

    public void SetEncounterGloom(float amount01, float seconds)
    {
        EncounterGloom = Share(amount01);
        NetHooks.RaiseMood(NetHooks.MoodGloom, EncounterGloom, seconds);
        ApplyMood(seconds);
    }

    public void SetWeatherDarkness(float amount01, float seconds)
    {
        m_WeatherDark = Share(amount01);
        NetHooks.RaiseMood(NetHooks.MoodWeather, m_WeatherDark, seconds);
        ApplyMood(seconds);
    }

    public void SetWeatherBoost(AmbientKind kind, float rate, float speed)
    {
        NetHooks.Raise(new WeatherBoostCue(kind, rate, speed));
        Ambient.SetBoost(kind, rate, speed);
    }

    /// <summary>
    /// NaN counts as 0. It would otherwise pass through the products in ApplyMood, and MathF.Max
    /// would hand it on instead of the darkest light.
    /// </summary>
    private static float Share(float amount) => float.IsNaN(amount) ? 0f : Maths.Clamp01(amount);

    private void Enter(in PlaceLook place, AmbientOwner airToClear)
    {
        m_Place = place;
        // A new place starts without moods, so whoever wants gloom, weather or morning there must
        // set them after entering.
        EncounterGloom = m_WeatherDark = m_Morning = 0f;

        // The screen is still black, and must not open on the light of the last place.
        ApplyMood(seconds: 0f);
        Ambient.CalmDown();
        Ambient.ClearOwners(airToClear);
    }

    private void ApplyMood(float seconds)
    {
        // Negative numbers and NaN fail the comparison and mean an immediate change.
        seconds = seconds > 0f ? seconds : 0f;
        float gloom = EncounterGloom;
        var place = m_Morning > 0f ? PlaceLook.Lerp(m_Place, s_Morning, m_Morning) : m_Place;
        // Full gloom halves the light and full weather takes two fifths of the rest. In the
        // dungeon both together give 0.45 * 0.5 * 0.6 = 0.135, which the next line raises to 0.2.
        float intensity = place.Intensity * (1f - 0.5f * gloom) * (1f - 0.4f * m_WeatherDark);
        Lighting.SetAmbient(Color.Lerp(place.Ambient, s_GloomAmbient, 0.35f * gloom), MathF.Max(DarkestAmbient, intensity), seconds);
        // Only gloom changes the picture; weather acts on the light alone. In the hub full gloom
        // takes the vignette from 0.32 to 0.54 and the saturation from -6 to -21.
        Post.SetLook(place.Post with
        {
            Vignette = place.Post.Vignette + 0.22f * gloom,
            VignetteColor = Color.Lerp(place.Post.VignetteColor, s_GloomVignette, gloom),
            Saturation = place.Post.Saturation - 15f * gloom,
        }, seconds);
    }
}
