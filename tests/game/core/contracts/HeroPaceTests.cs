/*
 * Sets the damage meter as a delegate and checks that a negative, NaN, missing or throwing one
 * reads as zero.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class HeroPaceTests : GameTest
{
    [Theory]
    [InlineData(42f, 42f)]
    [InlineData(-3f, 0f)]
    [InlineData(float.NaN, 0f)]
    public void ThePaceIsNeverBelowZero(float measured, float expected)
    {
        HeroPace.SingleTargetDps = () => measured;

        Assert.Equal(expected, HeroPace.Dps);
    }

    [Fact]
    public void AMissingOrBrokenMeterGivesZero()
    {
        Assert.Equal(0f, HeroPace.Dps);

        HeroPace.SingleTargetDps = () => throw new InvalidOperationException();
        // The meter throws on both reads, but a single warning is left in the log.
        Assert.Equal((0f, 0f), (HeroPace.Dps, HeroPace.Dps));
        Assert.Single(Warnings);
    }
}
