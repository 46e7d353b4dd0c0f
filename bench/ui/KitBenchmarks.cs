/*
 * Measures a host step with many widgets of the game's UI kit on one canvas, to show what they
 * cost while nothing happens to them. Steady starts a new windowless host for each kind, so no
 * widgets of an earlier kind are left in the count.
 */
using Veyldrift.Core;
using Veyldrift.UI;

namespace Veyldrift.Bench;

internal static class KitBenchmarks
{
    [Benchmark("ui-kit", "The ticks of 500 kit texts, of 100 with shadows and of 200 slots, without drawing")]
    private static void Ticks()
    {
        Steady("500 texts", 500, (root, index) => UIKit.Text(root, $"Text {index}"));
        Steady("100 shadowed texts", 100, (root, index) => CoreTextFx.DropShadow(UIKit.Text(root, $"Text {index}"), Color.Black));
        Steady("200 slots", 200, (root, index) => CoreWidgets.RaritySlot(root, 30f, CoreSprites.Diamond, UITheme.Gold, "+3", () => { }));
    }

    private static void Steady(string name, int count, Action<UIRect, int> build)
    {
        using var host = new Host(new HostOptions { HasWindow = false, Size = new(1920, 1080) });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        // Set before anything is built, so that all texts are made at the largest scale.
        TextScaler.SetScale(TextScaler.Max);
        var root = UIKit.CreateCanvas("Canvas", 10).Rect;
        for (int index = 0; index < count; index++)
            build(root, index);

        // Building lies outside the round; only the steps after it count.
        Measure.Rounds(name, () => host.Step());
    }
}
