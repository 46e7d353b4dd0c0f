/*
 * Checks the full-screen overlay: its fades, its loading text, its blocking of clicks and its
 * frame counter. Fades run as routines on the overlay itself and share one alpha, so tests start
 * them, step time and read that alpha, or look up the child parts by name.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Tests;

public sealed class FlowOverlayTests : FlowTest
{
    [Fact]
    public void ANewerFadeTakesOverFromWhereTheOlderStood()
    {
        var older = Overlay.StartRoutine(Overlay.FadeTo(0f, 0.8f));
        StepSeconds(0.4);
        // The first fade is halfway, near 0.5. The new one must start there and stop the older
        // routine, or two would write the same alpha.
        Overlay.StartRoutine(Overlay.FadeTo(1f, 0.3f));
        Step();

        Assert.False(older!.IsRunning);
        Assert.InRange(Overlay.Alpha, 0.45f, 0.55f);
        Settle();
        Assert.Equal(1f, Overlay.Alpha);
    }

    [Fact]
    public void AStallDoesNotSwallowAFade()
    {
        Overlay.StartRoutine(Overlay.FadeTo(0f, 0.8f));
        Step(seconds: 3);

        // A single 3 s frame may cost the 0.8 s fade at most 0.05 of alpha; counted in full it
        // would have finished unseen.
        Assert.InRange(Overlay.Alpha, 0.95f, 0.99f);
    }

    [Theory]
    [InlineData(0.5f, true, true)]
    [InlineData(0.005f, true, false)]
    [InlineData(0.0005f, false, false)]
    public void ANearlyClearOverlayLetsClicksThroughAndTakesItsTextAlong(float alpha, bool shown, bool blocks)
    {
        var place = FakeCover.Lay(Cover.Scene);
        Overlay.SetLoading(true);
        Overlay.SetAlpha(alpha);

        var black = Part<Image>("Fade");
        Assert.Equal((shown, blocks), (black.IsActiveAndEnabled, black.IsPointerTarget));
        Assert.InRange(Part<CanvasText>("Loading").Color.A, 0.1f * alpha, alpha);

        // With no cover laid, even an alpha of 0.5 must let clicks through.
        place.Cover = Cover.None;
        Overlay.SetAlpha(alpha);
        Assert.False(black.IsPointerTarget);
    }

    /// <summary>
    /// Against 60, 54 frames (90%) are still green and 35 are red. Target -1 still judges 53 as
    /// yellow, and the label stops at 240.
    /// </summary>
    [Theory]
    [InlineData(60, 54, "54 FPS", "6EDC78")]
    [InlineData(-1, 53, "53 FPS", "FFCE54")]
    [InlineData(60, 35, "35 FPS", "EB4848")]
    [InlineData(30, 30, "30 FPS", "6EDC78")]
    [InlineData(360, 360, "240 FPS", "6EDC78")]
    public void TheCounterJudgesTheRateByItsTarget(int target, int fps, string label, string color)
    {
        Loc.SetLanguage(Language.English);
        Pacing.TargetFrameRate = target;
        Overlay.Fps.DebugForced = true;
        Overlay.Fps.SetVisibleBySetting(false);

        // As many frames as the rate, each 1/fps long, make one second of play.
        Step(fps, 1.0 / fps);

        var text = Part<CanvasText>("Fps");
        Assert.Equal((true, label), (text.Enabled, text.Text));
        Assert.Contains(color, text.Color.ToHex());
    }

    private T Part<T>(string name) where T : Component
    {
        // Inactive parts are included because a nearly clear overlay switches its image off.
        // Single fails on a missing or doubled name.
        var parts = new List<T>();
        Overlay.SceneObject.GetAllInChildren(parts, includeInactive: true);
        return parts.Single(part => part.SceneObject.Name == name);
    }
}
