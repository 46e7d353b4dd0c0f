/*
 * Reads the collision partners that a started game has set for a layer and compares them as one
 * bit mask, so an extra partner fails as much as a missing one.
 */
using Veyldrift.Combat;

namespace Veyldrift.Tests;

public sealed class CollisionTests : GameTest
{
    [Theory]
    [InlineData(Layers.Player, new[] { 0, 9, 12, 13, 14, 15, 16, 18 })]
    [InlineData(Layers.Enemy, new[] { 8, 9, 12, 16, 18 })]
    [InlineData(Layers.Flying, new[] { 8, 9, 12, 18 })]
    public void AStartedGameKnowsWhoCollidesWithWhom(int layer, int[] others) =>
        Assert.Equal(Layers.Mask(others), Physics.LayersCollidingWith(layer));
}
