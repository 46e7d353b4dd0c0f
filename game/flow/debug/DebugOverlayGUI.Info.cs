/*
 * Builds the text that stands above the buttons. RefreshInfo is called on each draw but does its
 * work at most once per InfoPeriod: it empties the shared builder, lets the Describe methods
 * append to it in turn, and keeps the result in m_Info for the draws in between. The order of
 * those calls is the order of the lines on screen.
 */
using System.Globalization;
using System.Text;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Flow;

// The lines above the buttons.
public sealed partial class DebugOverlayGUI
{
    private const float InfoPeriod = 0.25f;

    private readonly StringBuilder m_Text = new(256);
    private string m_Info = "";
    private double m_NextInfo;

    private void RefreshInfo()
    {
        // m_NextInfo starts at 0, so the first draw fills the text. Real time keeps it fresh while
        // the game's time scale is 0.
        if (Clock.PreciseRealTime < m_NextInfo)
            return;

        m_NextInfo = Clock.PreciseRealTime + InfoPeriod;
        m_Text.Clear();
        DescribeFlow();
        if (GameServices.Get<IRunService>() is { InRun: true, HostRun: { } run })
            DescribeRun(run);
        DescribeFight();
        m_Info = m_Text.ToString();
    }

    private void DescribeFlow()
    {
        Write($"State: <b>{FlowRuntime.Flow.OrNone()?.State.ToString() ?? "?"}</b>");
        if (FlowRuntime.Flow.OrNone() is { Paused: true })
            Write($" (menu paused)");
        if (FlowRuntime.Flow.OrNone() is { IsTransitioning: true })
            Write($" (fading)");
        Write($"   timeScale {Clock.TimeScale:0.00}");
        if (FlowRuntime.Time.OrNone() is { PauseOwnerCount: > 0 } time)
            Write($" pauses:{time.PauseOwnerCount}");
        if (FlowRuntime.Overlay.OrNone() is { Fps.CurrentFps: > 0f } overlay)
            Write($"   {overlay.Fps.CurrentFps:0} fps");
    }

    private void DescribeRun(RunState run)
    {
        Write($"\nRun: act {run.Act} floor {run.FloorInAct} (g{run.GlobalFloor}) {run.BiomeId ?? "-"}");
        Write($"  seed {run.Config.Seed}  {run.Config.Mode}");

        // A negative floor means that no rift is planned; floor 0 would count as planned.
        bool hasRift = run.RiftFloor >= 0;
        Write($"\nRift: {(hasRift ? run.RiftBiomeId : "none")} {run.RiftStage}");
        if (hasRift)
            Write($" @g{run.RiftFloor}");
        // The floor is read through the concrete class, so any other implementation ends as "-".
        string? secret = (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor?.SecretMiniId;
        Write($"   Secret here: {(string.IsNullOrEmpty(secret) ? "-" : secret)}");
    }

    private void DescribeFight()
    {
        if (!string.IsNullOrEmpty(DungeonService.DebugForceSecretMini))
            Write($"\nSecret force: {DungeonService.DebugForceSecretMini}");
        if (GameServices.Get<IEnemyService>() is { } enemies)
            Write($"\nEnemies alive: {enemies.Alive.Count}");
        if (Party.Own.Hero.OrNone() is { } hero && hero.Health.Exists())
            Write($"   Hero {hero.ClassId} HP {hero.Health.Current:0}/{hero.Health.Max:0}");
    }

    /// <summary>
    /// Taking a FormattableString delays the formatting until the culture is given: 0.25 prints as
    /// "0.25" in every system language. With a string parameter the caller's culture would already
    /// have been applied.
    /// </summary>
    private void Write(FormattableString text) => m_Text.Append(text.ToString(CultureInfo.InvariantCulture));
}
