/*
 * Lets half a minute pass in two rift biomes and reads from the fake effects service where light
 * flashes and which effects were spawned.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class LifelineFlairTests : FloorTest
{
    private readonly Fake m_Effects;

    public LifelineFlairTests() => m_Effects = Fake.Register<IFxService>();

    [Theory]
    [InlineData("rift_astral", "fx.deflect")]
    [InlineData("rift_gilded", "fx.sparkle")]
    public void ItsLightsFallOnTheFloorNearTheHero(string biome, string effect)
    {
        Build(biome);
        new SceneObject("Camera", null, Hero.Position).Add<Camera>();
        StepSeconds(30);

        Vector2[] spots = [.. m_Effects.CallsOf(nameof(IFxService.LightFlash)).Select(call => (Vector2)call[0]!)];
        Assert.InRange(spots.Length, 2, 20);
        Assert.All(spots, spot =>
        {
            var (x, y) = CellGrid.WorldToCell(spot);
            // Each flash needs a floor cell free of hazards, in a band around the hero, neither at
            // the hero's feet nor far off.
            Assert.True(Floor.Grid.IsFloor(x, y) && !Floor.Grid.Has(x, y, CellFlags.AnyHazard));
            Assert.InRange(Vector2.Distance(spot, Hero.Position), 2.4f, 6.6f);
        });
        Assert.Contains(m_Effects.CallsOf(nameof(IFxService.Spawn)), call => Equals(call[0], effect));
        // At most six children may remain after 30 seconds, so the lights cannot pile up.
        Assert.InRange(Floor.Root.FindChild("LifelineFlair")!.Children.Length, 0, 6);
    }
}
