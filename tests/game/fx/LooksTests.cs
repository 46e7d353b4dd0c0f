/*
 * Checks the light, picture and air that the effects service gives to places, and the short-lived
 * flashes and loot beams laid over them. Tests set a place, add weather, gloom or a flash, and
 * compare the global light, the post-processing or the particle systems. Influences are layered on
 * the place's own values, so taking one away must restore exactly what was there before.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.FX;

namespace Veyldrift.Game.Tests;

public sealed class LooksTests : ContentTest
{
    private readonly FxService m_Effects;

    public LooksTests()
    {
        new SceneObject("camera").Add<Camera>();
        m_Effects = new SceneObject("effects").Add<FxService>();
        GameServices.Register<IFxService>(m_Effects);
        Step();
    }

    private static Light Ambient => Light.FindGlobal()!;

    private static PostProcessing Picture => Graphics.PostProcessing!;

    [Fact]
    public void GloomAndWeatherDarkenAPlaceUntilTheNext()
    {
        m_Effects.SetHubLighting();
        float town = Ambient.Intensity;
        var crypts = ContentDB.Biomes["crypts"];
        m_Effects.SetBiomeLighting(crypts);
        Step();
        float plain = Ambient.Intensity;
        Assert.Equal(PlaceLook.Of(crypts).Ambient, Ambient.Color);
        float vignette = Picture.VignetteIntensity;

        m_Effects.SetWeatherDarkness(1f, seconds: 0f);
        // Full darkness leaves 60% of the place's light but not less than 0.2. Full gloom, below,
        // leaves half with the same floor.
        Assert.Equal(MathF.Max(0.2f, 0.6f * plain), Ambient.Intensity, 0.001f);
        m_Effects.SetWeatherDarkness(0f, seconds: 0f);
        m_Effects.SetEncounterGloom(1f, seconds: 2f);
        // Slightly longer than the two seconds asked for, so the gloom has fully arrived.
        Step(seconds: 2.1);
        Assert.Equal(MathF.Max(0.2f, 0.5f * plain), Ambient.Intensity, 0.001f);
        Assert.Equal(vignette + 0.22f, Picture.VignetteIntensity, 0.001f);

        // Not a number counts as no gloom and a negative time as at once: the light is back
        // without a step.
        m_Effects.SetEncounterGloom(float.NaN, -3f);
        Assert.Equal(plain, Ambient.Intensity, 0.001f);
        m_Effects.SetMorning(1f);
        Assert.True(Ambient.Intensity > plain);
        m_Effects.SetHubLighting();
        Assert.Equal(town, Ambient.Intensity, 0.001f);
    }

    [Fact]
    public void AFurtherFlashOfLightReplacesTheDimmest()
    {
        // Twenty flashes of strength 1 to 20 compete for 16 places, so 1 to 4 give way and 5 is
        // the dimmest left.
        for (int i = 0; i < 20; i++)
            m_Effects.LightFlash(Vector2.Zero, Color.White, intensity: i + 1f, radius: 2f, seconds: 1f);
        // Far out of view, this one must be ignored despite its strength; had it taken a place,
        // the dimmest would be 6.
        m_Effects.LightFlash(new Vector2(500f, 0f), Color.White, 99f, 2f, 1f);

        var shining = Shining();
        Assert.Equal(16, shining.Count);
        Assert.Equal(5f, shining.Min(light => light.Intensity));

        Step(seconds: 0.5);
        // Halfway through, the brightest has fallen from 20 to a quarter, so the light fades with
        // the square of the time left.
        Assert.Equal(5f, Shining().Max(light => light.Intensity), 0.01f);
        Step(seconds: 0.6);
        Assert.Empty(Shining());
    }

    [Fact]
    public void AFindKeepsItsBeamWhenItsRarityChanges()
    {
        var find = new SceneObject("find");
        var beam = m_Effects.LootBeam(find, Rarity.Common, isSet: false)!;
        // Asking again for the same find must restyle the existing beam, as a second one would
        // shine on top of it.
        Assert.Same(beam, m_Effects.LootBeam(find, Rarity.Mythic, isSet: true));
        Step(seconds: 1);

        Assert.Equal(new Vector2(8f, 4.7f).X, beam.FindChild("Glow")!.Transform.LocalScale.X);
        // The width is fixed while the height pulses by up to 6% around 4.7.
        Assert.InRange(beam.FindChild("Glow")!.Transform.LocalScale.Y, 4.7f * 0.94f, 4.7f * 1.06f);
        Assert.Equal(18f, beam.Get<LootBeamFx>()!.SceneObject.FindChild("Sparkles")!.Get<ParticleSystem>()!.Rate);
    }

    [Fact]
    public void TheAirStaysAsLongAsAnybodyWantsItAndAStormInItsPlace()
    {
        m_Effects.SetHubLighting();
        m_Effects.SetAmbient(AmbientKind.Dust, Color.White, enabled: true);
        // The town itself still wants dust, so withdrawing the separate wish must not stop it.
        m_Effects.SetAmbient(AmbientKind.Dust, Color.White, enabled: false);
        var dust = Scene.Find<ParticleSystem>()!;
        Assert.True(dust.IsPlaying());

        m_Effects.SetBiomeLighting(ContentDB.Biomes.All.First(biome => biome.Ambient == AmbientKind.Snow));
        Assert.False(dust.IsPlaying());
        m_Effects.SetWeatherBoost(AmbientKind.Snow, rate: 20f, speed: 0.05f);
        var snow = dust.SceneObject.Parent!.FindChild("Ambient Snow")!.Get<ParticleSystem>()!;
        // The requested speed of 0.05 is raised to 0.2. Returning to the town has to undo both the
        // rate and the speed.
        Assert.Equal((120f, 0.2f), (snow.Rate, snow.SimulationSpeed));
        m_Effects.SetHubLighting();
        Assert.Equal((10f, 1f), (snow.Rate, snow.SimulationSpeed));
    }

    /// <summary>
    /// Filters by name and activity, which leaves out the global light and flashes that have ended.
    /// </summary>
    private static List<Light> Shining() =>
        [.. Light.All.ToArray().Where(light => light.SceneObject.Name == "LightFlash" && light.SceneObject.Active)];
}
