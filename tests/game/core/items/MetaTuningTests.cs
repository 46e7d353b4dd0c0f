/*
 * Fixes the price of services and the experience for a level to known results.
 */
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class MetaTuningTests
{
    /// <summary>
    /// Floors below 0 count as 0, and the least price is 1. Larger prices are multiples of 5, with
    /// ties going to the even multiple: 52.5 gives 50, 57.5 gives 60.
    /// </summary>
    [Theory]
    [InlineData(10f, -3, 10)]
    [InlineData(0f, 4, 1)]
    [InlineData(10f, 10, 33)]
    [InlineData(40f, 5, 75)]
    [InlineData(52.5f, 0, 50)]
    [InlineData(57.5f, 0, 60)]
    [InlineData(100f, 20, 795)]
    public void ServicesGetDearerWithEveryFloor(float baseGold, int globalFloor, int price) =>
        Assert.Equal(price, MetaTuning.RunPrice(baseGold, globalFloor));

    [Theory]
    [InlineData(0, 80f)]
    [InlineData(2, 234f)]
    [InlineData(10, 2839f)]
    [InlineData(29, 14785f)]
    public void EveryLevelTakesMoreExperience(int level, float xp) => Assert.Equal(xp, MetaTuning.XpToNext(level));
}
