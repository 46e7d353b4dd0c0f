/*
 * Checks how dungeon lights are made, dimmed and released, both when the effects service supplies
 * nothing and when a fake one supplies the light. The constructor gives each test a new torch
 * object and installs m_Sink as the static DungeonLights.Sink, so the tests read from that list
 * which lights wait to be released.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class DungeonLightsTests : GameTest
{
    private readonly List<SceneObject> m_Sink = [];
    private readonly SceneObject m_Torch;

    public DungeonLightsTests()
    {
        m_Torch = new SceneObject("torch");
        DungeonLights.Sink = m_Sink;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutWorkingEffectsALightIsLocal(bool hasBrokenService)
    {
        if (hasBrokenService)
            Fake.Register<IFxService>().Fails(nameof(IFxService.AttachLight));

        var light = DungeonLights.Find(DungeonLights.Attach(m_Torch, Color.White, 1f, radius: 0.2f, flicker: false))!;

        // The requested radius of 0.2 comes out as 0.5, so a small outer radius is raised to a
        // lower limit.
        Assert.Equal(0.5f, light.OuterRadius);
        Assert.Equal(0.03f, light.InnerRadius, 1e-5f);
        Assert.Empty(m_Sink);
        Assert.Equal(hasBrokenService ? 1 : 0, Warnings.Count());
    }

    [Fact]
    public void AFlameWaversAndFadesEvenInAPause()
    {
        var flame = DungeonLights.Attach(m_Torch, Color.White, intensity: 1f, radius: 4f, flicker: true);
        var light = DungeonLights.Find(flame)!;
        // With the time scale at zero, both the fade and the flicker have to run on unscaled time
        // to pass.
        Clock.TimeScale = 0f;

        Assert.Same(flame, DungeonLights.Dim(flame, 0.5f));
        // These steps let the fade to half intensity end, so that the samples below show the
        // flicker alone.
        Step(16);

        var seen = Enumerable.Range(0, 60).Select(_ => { Step(); return light.Intensity; }).ToList();
        Assert.All(seen, intensity => Assert.InRange(intensity, 0.5f * 0.85f, 0.5f * 1.15f));
        Assert.True(seen.Max() - seen.Min() > 0.03f);
    }

    /// <summary>
    /// The radius shrinks less than the intensity: the shares match 0.7 + 0.3 * factor, capped at
    /// 1, so 0.3 gives 0.79.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.79f)]
    [InlineData(1.5f, 1f)]
    public void APooledLightIsDimmedByReplacingItAndReleasedWithItsLevel(float factor, float radiusShare)
    {
        Fake.Register<IFxService>().Does(nameof(IFxService.AttachLight), call =>
            DungeonLights.CreateLocal((SceneObject)call[0]!, (Color)call[1]!, (float)call[2]!, (float)call[3]!, flicker: false));
        var bright = DungeonLights.Attach(m_Torch, Color.White, intensity: 2f, radius: 4f, flicker: false);

        var dimmed = DungeonLights.Dim(bright, factor)!;

        Assert.False(bright.Exists());
        Assert.Equal([dimmed], m_Sink);
        Assert.Equal(2f * factor, DungeonLights.Find(dimmed)!.Intensity);
        Assert.Equal(4f * radiusShare, DungeonLights.Find(dimmed)!.OuterRadius, 1e-4f);

        DungeonLights.Release(m_Sink);
        Assert.False(dimmed.Exists());
        Assert.Empty(m_Sink);
        Assert.Null(DungeonLights.Sink);
    }
}
