using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What does not fit into the hero's bag at home becomes shards, which belongs into the question before a run is given up.</summary>
internal static class FullBag
{
    /// <summary>A line of its own, or nothing if there is room for all.</summary>
    public static string Warning(RunState? run) =>
        run is not null && PiecesWithoutRoom(run) is > 0 and var pieces ? "\n" + Loc.T("ui.core.pause.abandon_full", pieces) : "";

    private static int PiecesWithoutRoom(RunState run)
    {
        if (CoreRefs.Inventory is not { } inventory)
            return 0;

        int pieces = 0;
        Dictionary<string, List<ItemInstance>> bags = [];
        foreach (var seat in run.RunsOfDevice)
        {
            // Those with a uid lie in the bag already.
            foreach (var find in seat.LootBag.Where(static item => item is { Uid: 0 }))
            {
                string keeper = ItemMath.KeeperOf(find, seat.Config.ClassId);
                var bag = bags.GetValueOrDefault(keeper) ?? (bags[keeper] = [.. inventory.BagOf(keeper)]);
                bool fits = BagRoom.Takes(inventory, bag, find, out var goes);
                if (goes is not null)
                    bag.Remove(goes);
                if (fits)
                    bag.Add(find);
                pieces += fits && goes is null ? 0 : 1;
            }
        }

        return pieces;
    }
}
