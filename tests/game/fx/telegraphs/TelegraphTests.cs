/*
 * Checks the warnings that Fx.TelegraphCircle and Fx.TelegraphLine draw before an attack lands.
 * Each test creates one, lets time pass, and reads its named child sprites through Part or looks
 * at whether it is still active. An attacker, where given, is a faked IPaced whose answers for
 * pace, break-off, destruction and position are changed while the warning runs.
 */
using Veyldrift.Contracts;
using Veyldrift.FX;

namespace Veyldrift.Tests;

public sealed class TelegraphTests : FxTest
{
    [Fact]
    public void ACircleFillsUntilTheAttackLandsThenFlashes()
    {
        // The default colour stands for no choice, and the ring then shows Danger.Red.
        var warning = Fx.TelegraphCircle(new Vector2(2f, 1f), 2f, 1f, default)!;
        Assert.Equal(2f, Part(warning, "Core").Bounds.Extents.X, 0.001f);

        StepSeconds(0.5);
        // Halfway through, the fill has 0.56 of the radius and not 0.5: 1.12 of 2 units. The
        // tolerance of 0.03 is tight enough to tell the two apart.
        Assert.Equal(0.56f * 2f, Part(warning, "Fill").Bounds.Extents.X, 0.03f);
        Assert.Equal(Danger.Red, Part(warning, "Ring").Color.WithAlpha(1f));

        // At 1.02 s the attack has just landed and the ring is white; at 1.14 s the flash is over.
        StepSeconds(0.52);
        Assert.Equal(Color.White, Part(warning, "Ring").Color.WithAlpha(1f));
        StepSeconds(0.12);
        Assert.False(warning.Active);
    }

    [Fact]
    public void ALineCoversItsBandFromTheAttackerOn()
    {
        var warning = Fx.TelegraphLine(Vector2.One, Vector2.Up, 6f, 0.5f, 1f, Color.White)!;
        StepSeconds(0.5);

        var (band, fill) = (Part(warning, "Body").Bounds, Part(warning, "Fill").Bounds);
        // From (1, 1) upwards with length 6 and width 0.5, the band spans x 0.75 to 1.25 and y 1
        // to 7. At half time the fill has covered 3 of the 6 units, so it ends at y 4.
        Assert.Equal((new Vector2(0.75f, 1f), new Vector2(1.25f, 7f)), (Rounded(band.Min), Rounded(band.Max)));
        Assert.Equal((1f, 4f), (fill.Min.Y, fill.Max.Y), Near);
        // Which edge lies on the left depends on the direction, so the smaller of the two is
        // compared.
        Assert.Equal(band.Min.X, MathF.Min(Part(warning, "EdgeTop").Bounds.Min.X, Part(warning, "EdgeBottom").Bounds.Min.X), 0.001f);
    }

    [Theory]
    [InlineData(0f,  1f)]
    [InlineData(2f,  0f)]
    [InlineData(float.NaN, 1f)]
    public void NothingWarnsOfNothing(float size, float seconds)
    {
        Assert.Null(Fx.TelegraphCircle(default, size, seconds, Color.White));
        Assert.Null(Fx.TelegraphLine(default, Vector2.Right, size, 1f, seconds, Color.White));
    }

    [Fact]
    public void OnlyWarningsOfTheSameShapeMakeRoom()
    {
        for (int line = 0; line < TelegraphSystem.MostLive; line++)
            Fx.TelegraphLine(default, Vector2.Right, 1f, 1f, 1f, Color.White);
        // With the lines at the limit, the first circle finds no other circle to replace, and the
        // lines all stay. The second circle then takes over the first one's object, although every
        // line is older.
        var circle = Fx.TelegraphCircle(default, 1f, 1f, Color.White)!;
        Assert.Equal(TelegraphSystem.MostLive, Shown("TelegraphLine").Count);

        Assert.Same(circle, Fx.TelegraphCircle(default, 1f, 1f, Color.White));
    }

    [Fact]
    public void WarningsStandStillWithTheAttackThatTheyAnnounce()
    {
        var warning = Fx.TelegraphCircle(default, 1f, 0.3f, Color.White)!;
        Clock.TimeScale = 0f;
        StepSeconds(1.0);
        Assert.True(warning.Active);
    }

    /// <summary>Chilled to a quarter of its speed, it strikes four times as late.</summary>
    [Fact]
    public void AWarningKeepsToItsAttackersTime()
    {
        var attacker = Fake.Of<IPaced>();
        ((Fake)(object)attacker).Answers("Pace", 0.25f);
        var warning = Fx.TelegraphCircle(default, 1f, 0.5f, new Color(1f, 0f, 0f), attacker)!;
        // At a pace of 0.25, a warning of 0.5 s needs 2 s. After 1.95 s only about 0.49 s have
        // passed for it, so the ring may not be white yet.
        StepSeconds(1.95);
        Assert.NotEqual(Color.White, Part(warning, "Ring").Color.WithAlpha(1f));

        ((Fake)(object)attacker).Answers("IsDestroyed", true);
        StepSeconds(0.2);
        Assert.False(warning.Active);
    }

    [Fact]
    public void TheWarningOfABrokenOffAttackGoesAtOnce()
    {
        var attacker = Fake.Of<IPaced>();
        ((Fake)(object)attacker).Answers("Pace", 0f).Answers("BrokenOff", 3);
        var warning = Fx.TelegraphCircle(default, 1f, 0.5f, Color.White, attacker)!;
        // A pace of 0 holds the warning far beyond its 0.5 s. The count of 3 from the start does
        // not end it; the change to 4 does, at the next step.
        StepSeconds(2.0);
        Assert.True(warning.Active);

        ((Fake)(object)attacker).Answers("BrokenOff", 4);
        Step();
        Assert.False(warning.Active);
    }

    [Theory]
    [InlineData(false, 1f)]
    [InlineData(true,  4f)]
    public void AWarningAroundItsAttackerMovesWithIt(bool follows, float x)
    {
        var body = new SceneObject("Bomber");
        var attacker = Fake.Of<IPaced>();
        ((Fake)(object)attacker).Answers("Pace", 1f).Answers("Transform", body.Transform);
        var warning = Fx.TelegraphCircle(Vector2.Right, 1f, 0.5f, Color.White, attacker, follows)!;
        // The body moves 3 units, so a following circle that began at x 1 ends at 4, and the other
        // stays at 1.
        body.Transform.Position = new Vector2(3f, 0f);
        Step();

        Assert.Equal(x, warning.Transform.Position.X);
    }

    /// <summary>
    /// Serves Assert.Equal as the comparer for pairs, with 0.1 of play for each number.
    /// </summary>
    private static bool Near((float, float) a, (float, float) b) =>
        MathF.Abs(a.Item1 - b.Item1) < 0.1f && MathF.Abs(a.Item2 - b.Item2) < 0.1f;

    /// <summary>
    /// Three decimals take away float noise, so that the corners can be compared exactly as tuples.
    /// </summary>
    private static Vector2 Rounded(Vector2 point) => new(MathF.Round(point.X, 3), MathF.Round(point.Y, 3));

    private static SpriteRenderer Part(SceneObject warning, string name) => warning.FindChild(name)!.Get<SpriteRenderer>()!;
}
