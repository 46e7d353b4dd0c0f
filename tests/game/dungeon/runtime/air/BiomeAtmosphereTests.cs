/*
 * Checks the mist, veils, caustics and wisps that a biome lays over its floor. They hang as
 * children under an Atmosphere object, which the helpers look up by name and position after each
 * Build. Wisps are followed over time as they flee, go dark and return. Other tests make sure that
 * the effects free their materials and their share of the fog along with the floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class BiomeAtmosphereTests : FloorTest
{
    /// <summary>
    /// Looked up on each use, because each Build replaces the floor; null when the floor has no
    /// such object.
    /// </summary>
    private SceneObject? Air => Floor.Root.FindChild("Atmosphere");

    [Theory]
    [InlineData("crypts",     true,  false, false)]
    [InlineData("mire",       true,  false, true)]
    [InlineData("trench",     true,  true,  false)]
    [InlineData("rift_flesh", false, false, false)]
    public void EveryPlaceHasItsOwnAir(string biome, bool hasMist, bool hasCaustics, bool hasWisps)
    {
        Build(biome);
        var rooms = Floor.Plan.Rooms.FindAll(room => !room.Hidden);
        // Shops and event rooms are left out of the mist count. The last check then demands that
        // shops have none, while event rooms are left open.
        var misty = rooms.FindAll(room => room.Type is not (RoomType.Shop or RoomType.Event));

        // Each of these rooms needs both a mist and a veil, or none of them may have the pair.
        Assert.Equal(hasMist ? misty.Count : 0, misty.Count(room => Covers("Mist", room) && Covers("Veil", room)));
        Assert.Equal(hasCaustics ? rooms.Count : 0, rooms.Count(room => Covers("Caustics", room)));
        Assert.Equal(hasWisps, Wisps().Count > 0);
        Assert.DoesNotContain(rooms, room => room.Type == RoomType.Shop && Covers("Mist", room));
    }

    [Fact]
    public void WispsFleeFromHeroesAndComeBackElsewhere()
    {
        Build("mire");
        Step();
        var wisp = Wisps()[0];
        var home = wisp.Transform.Position;

        // Close enough on the right to scare the wisp, so it has to move left by more than 0.3.
        Hero.Teleport(home + Vector2.Right * 2.3f);
        StepSeconds(0.8);
        Assert.True(wisp.Transform.Position.X < home.X - 0.3f);

        StepSeconds(1);
        // It has gone fully dark, so its move to another place can't be seen.
        Assert.Equal(0f, Brightness(wisp));

        StepSeconds(22);
        Assert.InRange(Brightness(wisp), 0.5f, 1f);
        // When it shines again it stands farther from the hero than the 2.3 that scared it off.
        Assert.True(Vector2.Distance(wisp.Transform.Position, Hero.Position) > 2.4f);
    }

    [Fact]
    public void WispsLiveWhereTheFloorHasThemWhereverAHeroStood()
    {
        Build("mire");
        Step();
        // Positions are copied out now, because the next Build takes these wisps away.
        var homes = Wisps().ConvertAll(wisp => wisp.Transform.Position);

        // The hero stands on a wisp's home to show that the places come from the floor and not
        // from where a hero happens to be.
        Hero.Teleport(homes[0]);
        Build("mire");
        Step();
        // The 0.1 leaves room for the drift of a single step.
        Assert.All(Wisps().Zip(homes), wisp => Assert.InRange(Vector2.Distance(wisp.First.Transform.Position, wisp.Second), 0f, 0.1f));
    }

    [Fact]
    public void AFrameMakesNoGarbage()
    {
        Build("mire");
        // The effects run for two seconds first, so that setting them up isn't counted in the two
        // measured ones.
        StepSeconds(2);
        Assert.Equal(0, Allocation.Of(() => StepSeconds(2)));
    }

    [Fact]
    public void NothingOfItOutlivesItsFloor()
    {
        Build("trench");
        var materials = Air!.Children.ToArray().Select(quad => quad.Get<SpriteRenderer>()!.Material).Distinct().ToList();
        // Three materials for the whole floor: rooms share them rather than each having its own.
        Assert.Equal(3, materials.Count);

        Build("frost");
        Step();
        Assert.All(materials, material => Assert.False(material.Exists()));
        FogField.Burst(Vector2.Zero, 1f);
        // The new floor has taken its own share of the fog, so a burst is kept. After ClearFloor
        // nobody holds one and the burst is dropped.
        Assert.Equal(1, FogField.Movers.Gusts.Length);

        Dungeon.ClearFloor();
        Step();
        FogField.Burst(Vector2.Zero, 1f);
        Assert.Equal(0, FogField.Movers.Gusts.Length);
    }

    [Fact]
    public void TheLowestQualityHasClearAir()
    {
        // Set before Build, which decides whether the air is made at all.
        QualityTier.Current = 0;
        Build("mire");
        Assert.False(Air.Exists());
    }

    private static float Brightness(SceneObject wisp) => wisp.FindChild("Core")!.Get<SpriteRenderer>()!.Color.A;

    private List<SceneObject> Wisps() => [.. Air.Exists() ? Air.Children.ToArray().Where(part => part.Name == "Wisp") : []];

    /// <summary>
    /// Compares for exact equality, so a part counts only if it was placed right at the room's
    /// centre.
    /// </summary>
    private bool Covers(string name, RoomPlan room) =>
        Air.Exists() && Air.Children.ToArray().Any(part => part.Name == name && part.Transform.Position == room.WorldCenter);
}
