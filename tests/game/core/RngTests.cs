/*
 * Pins down the random generator: its raw sequence per seed, the number of raw draws behind each
 * shaped call, and how shaped results follow from those draws. Most checks run two generators of
 * one seed side by side, which agree as long as both have drawn equally often. One draw more or
 * less shifts everything drawn later, so Draws counts them.
 */
namespace Veyldrift.Tests;

public sealed class RngTests
{
    // Saved runs rebuild their floors from seeds: these sequences may never change.
    [Theory]
    [InlineData(0,        0xFF7DCE84764CF5AA, 0xAFFA8B3E3366D9CD, 0xEE456371E3113954, 16743886, 41)]
    [InlineData(-1,       0x0490EC5AD11549E4, 0x52102F0C840E3A27, 0x7C37086BDFCCAA97, 299244,   35)]
    [InlineData(15052967, 0x517F534853C3DDB4, 0x8291F0D36BF2E13E, 0x84C4E12F360F5381, 5341011,  22)]
    public void ASeedGivesItsFixedSequence(int seed, ulong first, ulong second, ulong third, int top24Bits, int from10To100)
    {
        Rng raw = new(seed), shaped = new(seed);

        Assert.Equal([first, second, third], [raw.NextULong(), raw.NextULong(), raw.NextULong()]);
        // The float is the first draw's top 24 bits over 2^24: for seed 0, 0xFF7DCE is 16743886.
        Assert.Equal(top24Bits / 16777216f, shaped.Value());
        // The second draw decides this one: for seed 0 it leaves 31 when divided by 90, and 10 +
        // 31 is 41.
        Assert.Equal(from10To100, shaped.Range(10, 100));
    }

    [Fact]
    public void EveryCallTakesItsFixedNumberOfDraws()
    {
        Assert.Equal(0, Draws(rng => Assert.Equal(5, rng.Range(5, 5))));
        Assert.Equal(0, Draws(rng => Assert.Equal(7, rng.Range(7, 3))));
        Assert.Equal(1, Draws(rng => Assert.Equal(0, rng.Range(0, 1))));
        Assert.Equal(1, Draws(rng => Assert.InRange(rng.Range(3f, -3f), -3f, 3f)));
        Assert.Equal(2, Draws(rng => Assert.Equal((false, true), (rng.Chance(0f), rng.Chance(1f)))));
        Assert.Equal(2, Draws(rng => rng.InsideUnitCircle()));
        Assert.Equal(0, Draws(rng => Assert.Null(rng.Pick<string>([]))));
        Assert.Equal(1, Draws(rng => Assert.Equal("only", rng.Pick(["only"]))));
        Assert.Equal(0, Draws(rng => Assert.Equal(0, rng.PickWeighted<int>([], _ => 1f))));
        // With no weight above zero the first item comes back and nothing is drawn.
        Assert.Equal(0, Draws(rng => Assert.Equal(-3, rng.PickWeighted([-3, 0, 0], weight => weight))));
        Assert.Equal(0, Draws(rng => rng.Shuffle([1])));
        Assert.Equal(2, Draws(rng => rng.Shuffle([1, 2, 3])));
    }

    [Fact]
    public void ShapedDrawsFollowFromThePlainOnes()
    {
        for (int seed = 0; seed < 100; seed++)
        {
            Rng rng = new(seed), twin = new(seed);
            // The negative weight counts as nothing, so 1 holds a quarter of the total of 4.
            Assert.Equal(twin.Value() <= 0.25f ? 1 : 3, rng.PickWeighted([1, -5, 3], weight => weight));

            float angle = twin.Value() * MathF.Tau, radius = MathF.Sqrt(twin.Value());
            var point = rng.InsideUnitCircle();
            Assert.Equal(MathF.Cos(angle) * radius, point.X, 1e-5f);
            Assert.Equal(MathF.Sin(angle) * radius, point.Y, 1e-5f);

            int[] cards = [0, 1, 2];
            rng.Shuffle(cards);
            Assert.Equal(twin.Range(0, 3), cards[2]);
            Assert.Equal([0, 1, 2], cards.Order());
        }
    }

    /// <summary>
    /// The index of the next raw value in an unused twin is the number of draws taken: after two
    /// draws it is 2. Beyond nine, First throws.
    /// </summary>
    private static int Draws(Action<Rng> use)
    {
        Rng used = new(7), counted = new(7);
        use(used);
        ulong next = used.NextULong();
        return Enumerable.Range(0, 10).First(_ => counted.NextULong() == next);
    }
}
