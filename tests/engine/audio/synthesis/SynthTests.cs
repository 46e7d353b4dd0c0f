/*
 * Checks single sounds and the limiter by measuring samples: the tuning of instruments, the
 * repeatability of takes and the ceiling on peaks. Sounds come from small recipes read by
 * RecipeBook, and Strength measures how strongly a pitch is present in them.
 */
namespace Veyldrift.Engine.Synthesis.Tests;

public sealed class SynthTests
{
    [Theory]
    [InlineData("string ring 3", "d2", 73.42)]
    [InlineData("string ring 3", "a4", 440)]
    [InlineData("string ring 3", "d6", 1174.66)]
    [InlineData("saw spread 4 env 0 0 1 0", "d5", 587.33)]
    [InlineData("bar ring 3", "e5", 659.26)]
    public void InstrumentsAreInTune(string layer, string note, double hertz)
    {
        // The note goes behind the first word: "string ring 3" with d2 becomes "string d2 ring 3".
        var book = RecipeBook.Read([("test", $"sound test 2\n{layer.Insert(layer.IndexOf(' '), " " + note)}")]);
        Assert.Empty(book.Errors);
        float[] samples = book.Sounds["test"].Render(0);
        // Tries 121 pitches from 60 cents below to 60 above; the strongest may be off by 4 at
        // most.
        double best = Enumerable.Range(-60, 121).MaxBy(cents => Strength(samples, hertz * Math.Pow(2, cents / 1200.0)));
        Assert.InRange(best, -4, 4);
    }

    /// <summary>How much of one pitch the first second holds.</summary>
    private static double Strength(float[] samples, double hertz)
    {
        double real = 0, imaginary = 0;
        for (int i = 0; i < Block.Rate; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * hertz * i / Block.Rate);
            // Fades both ends of the second to 0, so that cutting the sound there does not smear
            // its power over neighbouring pitches.
            double window = 1 - Math.Cos(Math.Tau * i / Block.Rate);
            real += samples[i] * cos * window;
            imaginary += samples[i] * sin * window;
        }
        return real * real + imaginary * imaginary;
    }

    [Fact]
    public void TakesDifferButEachIsAlwaysTheSame()
    {
        var book = RecipeBook.Read([("test", "sound test 0.2 takes 2\nvary 2 0\nsine 440 env 0 0.1")]);
        var sound = book.Sounds["test"];
        Assert.Equal(sound.Render(0), sound.Render(0));
        Assert.NotEqual(sound.Render(0), sound.Render(1));
    }

    [Fact]
    public void TheLimiterLetsNoPeakThrough()
    {
        // One limiter runs through all blocks, so loud bursts also meet the state that earlier
        // blocks left behind.
        var limiter = new Limiter(0.9f);
        var dice = new Dice(7);
        for (int block = 0; block < 2000; block++)
        {
            float size = dice.Next() < 0.1f ? 8 * dice.Next() : 0.3f;
            float[] left = [.. Enumerable.Range(0, Block.Size).Select(_ => size * dice.Swing())];
            float[] right = [.. left.Select(sample => sample / 2)];
            limiter.Run(left, right);
            Assert.True(left.Max(MathF.Abs) < 0.9001f);
        }
    }
}
