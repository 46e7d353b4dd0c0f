/*
 * Checks how the guard bar spreads a meter over its segments. A fill of 0.4 over four segments is
 * worth 1.6 of them, so the first is full, the second shows 0.6 and the rest stay dark.
 */
using Veyldrift.Combat;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class GuardBarViewTests : GameTest
{
    [Theory]
    [InlineData(0.4f, 4, 1f, 0.6f, 0f, 0f)]
    [InlineData(1f, 4, 1f, 1f, 1f, 1f)]
    [InlineData(0f, 4, 0f, 0f, 0f, 0f)]
    public void EverySegmentShowsItsPartOfTheMeter(float fill, int segments, params float[] shares)
    {
        var parent = new SceneObject("Foe");
        var bar = new GuardBarView(parent);
        bar.Layout(segments, 1.1f, Vector2.Zero);
        var meter = new GuardMeter();
        meter.Configure(GuardKind.Heavy, 100f);
        // Threshold is read after Configure. An empty meter is tested just above zero.
        meter.Value = MathF.Max(0.001f, fill * meter.Threshold);
        bar.Tick(meter, 1f, visible: true);

        var strips = new List<SpriteRenderer>();
        parent.GetAllInChildren(strips);
        var shown = strips.Where(strip => strip.SceneObject.Name == "Seg" && strip.Enabled).ToList();
        // Three gaps of a sixteenth are taken from the bar's width before it is shared among four
        // segments.
        float full = (1.1f - 3f / 16f) / 4f;
        Assert.Equal(segments, shown.Count);
        for (int index = 0; index < segments; index++)
        {
            bool isLit = shown[index].Color.R > 0.5f;
            Assert.Equal(shares[index], isLit ? shown[index].Transform.LocalScale.X / 16f / full : 0f, 0.01f);
        }
    }
}
