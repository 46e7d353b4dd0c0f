/*
 * Measures each town panel in turn: its first opening, later openings, and frames while it stays
 * open. It needs the whole game started, since the UI and the inventory come from GameServices,
 * and a full bag before the first panel opens.
 */
using System.Diagnostics;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Bench;

internal static class PanelBenchmark
{
    [Benchmark("panels", "The town's panels with a full bag: the frame in which each opens for the first time and later, and a frame while it stays open")]
    private static void Panels()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Size = new(1280, 720), Seed = 1 });
        host.Start(Startup.Stages);
        FillBag();
        host.Step(60);

        var ui = (UIService)GameServices.Get<IUIService>()!;
        var batch = new CanvasBatch();
        foreach (var panel in Enum.GetValues<HubPanel>().Where(static panel => panel != HubPanel.None))
        {
            // Timed by hand because a first opening happens only once per panel; Rounds would mix
            // it with later ones.
            long start = Stopwatch.GetTimestamp();
            Open(panel);
            Measure.Print($"{panel} first", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms", goal: 50);
            Measure.Rounds($"{panel} again", () => Open(panel), goalMs: 8, count: 20, prepare: ui.CloseAllPanels);
            // The last opening above leaves the panel open, so these rounds need no opening of
            // their own.
            Measure.Rounds($"{panel} open", Frame, count: 50);
            ui.CloseAllPanels();
        }

        Measure.Rounds("All closed", Frame, count: 50);

        void Open(HubPanel panel)
        {
            ui.OpenHubPanel(panel);
            Frame();
        }

        void Frame()
        {
            host.Step();
            batch.Gather();
        }
    }

    private static void FillBag()
    {
        // The fixed seed gives the same items on each run, so that results can be compared.
        var rng = new Rng(1);
        var inventory = GameServices.Get<IInventoryService>()!;
        // Goes by the bag's own capacity and ends only because each Add raises the count.
        while (inventory.Items.Count < inventory.Capacity)
            inventory.Add(LootRoller.RollGearOfRarity("knight", 30, (Rarity)rng.Range(0, 5), rng));
    }
}
