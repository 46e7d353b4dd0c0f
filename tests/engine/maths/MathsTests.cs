/*
 * Pins down the number helpers of the engine: rounding, angles, vectors, colours, rectangles,
 * hashing, noise and the shared random source. The tests mostly call one pure function and compare
 * its result with a value worked out by hand, at the edges where a plain formula would go wrong.
 * Noise and randomness are judged by shares over many samples, which come out alike on each run
 * because the sample places and the seed are fixed. The last test inspects the types of the
 * engine's assembly by reflection instead.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine.Tests;

public sealed class MathsTests
{
    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.5f, 2)]
    [InlineData(-2.5f, -2)]
    public void HalvesRoundToEven(float value, int rounded) => Assert.Equal(rounded, Maths.RoundToInt(value));

    /// <summary>
    /// The tolerance grows with the values: 0.0005 in 1000 is a share of 5e-7 and passes, 0.00001
    /// in 1 is twenty times that share and fails. Beside zero there is no slack, so even 1e-30
    /// differs.
    /// </summary>
    [Theory]
    [InlineData(1000f, 1000.0005f, true)]
    [InlineData(1f, 1.00001f, false)]
    [InlineData(0f, 1e-30f, false)]
    [InlineData(0f, 0f, true)]
    public void NearlyEqualIsRelative(float a, float b, bool equal) => Assert.Equal(equal, Maths.NearlyEqual(a, b));

    /// <summary>
    /// Angles lie above -180 and up to 180. A y of -1e-30 would round to -180, which has to come
    /// out as 180.
    /// </summary>
    [Theory]
    [InlineData(-1f, 0f, 180f)]
    [InlineData(-1f, -1e-30f, 180f)]
    [InlineData(0f, -2f, -90f)]
    [InlineData(0f, 0f, 0f)]
    public void AnglesLieInTheHalfOpenTurn(float x, float y, float angle) => Assert.Equal(angle, new Vector2(x, y).Angle);

    /// <summary>
    /// A half turn could go either way; it is given as +180.
    /// </summary>
    [Theory]
    [InlineData(350f, 10f, 20f)]
    [InlineData(10f, 350f, -20f)]
    [InlineData(90f, -90f, 180f)]
    public void TheShortestTurnIsFound(float from, float to, float turn) => Assert.Equal(turn, Maths.DeltaAngle(from, to));

    [Fact]
    public void VectorsLandExactlyAndBearBeingTiny()
    {
        // The goal is about 0.95 away, less than the step of 5, so the result must be the goal
        // itself and not a sum that rounds close to it.
        var goal = new Vector2(0.1f, 0.7f);
        Assert.Equal(goal, Vector2.MoveTowards(Vector2.One, goal, 5f));
        Assert.Equal(Vector2.Zero, new Vector2(1e-5f, 0f).Normalized);
        Assert.Equal(Vector2.Up, Vector2.Right.Rotated(90f));
    }

    [Theory]
    [InlineData(float.PositiveInfinity)]
    [InlineData(4f)]
    public void SmoothDampArrivesWithoutOvershootOrSpeeding(float maxSpeed)
    {
        float place = 0f, velocity = 0f;
        for (int frame = 0; frame < 100; frame++)
        {
            // The step of 0.05 s allows 0.2 units a frame at speed 4, so 10 units take at least 50
            // of the 100 frames. The range also forbids going backwards or past 10; with an
            // infinite speed only those two limits remain.
            float next = Maths.SmoothDamp(place, 10f, ref velocity, 0.12f, 0.05f, maxSpeed);
            Assert.InRange(next, place, MathF.Min(10f, place + maxSpeed * 0.05f + 1e-4f));
            place = next;
        }

        Assert.Equal(10f, place, 1e-3f);
    }

    /// <summary>
    /// A leading space makes " F8000" six characters long, yet it is refused, as a number parser
    /// that skips blanks would not do.
    /// </summary>
    [Theory]
    [InlineData("#FF8000", 0xFF8000FF)]
    [InlineData("ff800040", 0xFF800040)]
    [InlineData("#F80", null)]
    [InlineData(" F8000", null)]
    [InlineData("#GG8000", null)]
    public void ColourTextsAreSixOrEightDigits(string text, uint? rgba)
    {
        bool isColor = Color.TryParse(text, out var color);
        Color32 bytes = color;
        // Red goes into the highest byte, so the packed number reads like the text; a text without
        // alpha gets FF.
        Assert.Equal(rgba, isColor ? (uint)(bytes.R << 24 | bytes.G << 16 | bytes.B << 8 | bytes.A) : null);
    }

    /// <summary>
    /// Hue 1 is hue 0 again. Hue 0.25 lies halfway from yellow to green, so red is 0.5, and 127.5
    /// rounds up to 80 in hex.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f, "FF0000")]
    [InlineData(1f, 1f, "FF0000")]
    [InlineData(0.25f, 1f, "80FF00")]
    [InlineData(0.5f, 0.5f, "80FFFF")]
    public void HuesGoRoundTheWheel(float hue, float saturation, string hex) =>
        Assert.Equal(hex, Color.FromHsv(hue, saturation, 1f).ToHex());

    /// <summary>
    /// The colour keeps 3 and -1; only the conversion cuts them to 255 and 0. 0.25 * 255 = 63.75
    /// rounds to 64.
    /// </summary>
    [Fact]
    public void BytesCutWhatColoursKeep() => Assert.Equal(new Color32(255, 0, 64), (Color32)new Color(3f, -1f, 0.25f));

    [Fact]
    public void ARectHoldsItsLowerEdgesOnly()
    {
        var rect = new Rect(1, 1, 2, 2);
        Assert.Equal((true, false, false), (rect.Contains(new(1, 1)), rect.Contains(new(3, 2)), rect.Contains(new(2, 3))));
    }

    /// <summary>
    /// string.GetHashCode differs from one process to the next in .NET, so a hash that has to last
    /// needs a fixed value to be held against.
    /// </summary>
    [Fact]
    public void TheTextHashIsStable() => Assert.Equal(0x1A47E90B, Maths.StableHash("abc"));

    [Fact]
    public void NoiseHasTheSharesThatMossFlamesAndPatchesCountOn()
    {
        // 317 samples to a row, with uneven steps so that they fall on many different fractions of
        // a unit.
        float[] values = [.. Enumerable.Range(0, 100_000).Select(i => Noise.At(i % 317 * 0.731 - 100, i / 317 * 0.677 - 100))];

        Assert.Equal(0.47, values.Average(), 0.01);
        Assert.Equal(0.21, ShareAbove(0.65f), 0.015);
        Assert.Equal(0.08, ShareAbove(0.78f), 0.01);
        Assert.Equal(0.045, ShareAbove(0.84f), 0.01);

        double ShareAbove(float limit) => values.Count(value => value > limit) / (double)values.Length;
    }

    [Fact]
    public void NoiseStaysSmoothFarOutAndDoesNotRepeat()
    {
        // Near 14.5 million a float holds whole numbers only, so noise that narrowed its
        // coordinates to float would jump here instead of changing by at most 0.03 per 0.01.
        const double AfterAWeek = 24.0 * 7 * 86_400;
        for (double x = AfterAWeek; x < AfterAWeek + 3; x += 0.01)
            Assert.Equal(Noise.At(x, 0.3), Noise.At(x + 0.01, 0.3), 0.03f);

        Assert.All([256, 4096, 65_536], period => Assert.NotEqual(Row(0), Row(period)));

        static float[] Row(int start) => [.. Enumerable.Range(start, 8).Select(x => Noise.At(x + 0.5, 0.5))];
    }

    [Fact]
    public void TheSharedRandomSourceRepeatsWithItsSeedAndKeepsItsBounds()
    {
        Assert.Equal(Draw(), Draw());
        // The upper bound 5 is left out. Half the radius covers a quarter of the disc's area,
        // hence the share of 0.25 for evenly spread points below.
        Assert.Equal([2, 3, 4], Draw().Select(draw => draw.Number).Distinct().Order());
        Assert.Equal(0.25, Draw().Count(draw => draw.Point.Length < 0.5f) / 2000.0, 0.03);

        static (int Number, Vector2 Point)[] Draw()
        {
            SharedRandom.Seed(5);
            return [.. Enumerable.Range(0, 2000).Select(_ => (SharedRandom.Range(2, 5), SharedRandom.InsideUnitDisc))];
        }
    }

    /// <summary>
    /// The text that the compiler makes for a record prints all its properties, and so never ends for one of its own type.
    /// </summary>
    [Fact]
    public void ValuesThatOfferMoreOfTheirKindCanBePrinted()
    {
        // Picks types with a public instance property of their own type whose parameterless
        // ToString is generated; such a type needs a ToString written by hand. A failure lists
        // their names.
        var endless =
            from type in typeof(Matrix2D).Assembly.GetTypes()
            where type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Any(property => property.PropertyType == type)
            where type.GetMethod(nameof(ToString), [])?.IsDefined(typeof(CompilerGeneratedAttribute)) == true
            select type.Name;

        Assert.Empty(endless);
    }
}
