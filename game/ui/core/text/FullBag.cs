using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>What does not fit into the hero's bag at home becomes shards, which belongs into the question before a run is given up.</summary>
internal static class FullBag
{
    /// <summary>A line of its own, or nothing if there is room for all.</summary>
    public static string Warning(RunState? run) =>
        run?.RunsOfDevice.Sum(PiecesWithoutRoom) is > 0 and var pieces ? "\n" + Loc.T("ui.core.pause.abandon_full", pieces) : "";

    /// <summary>Pieces with a uid lie in the bag already.</summary>
    private static int PiecesWithoutRoom(RunState run)
    {
        if (CoreRefs.Inventory is not { } inventory)
            return 0;

        var found = run.LootBag.FindAll(static item => item is { Uid: 0 });
        int replaceable = found.Count(item => !ItemMath.IsIrreplaceable(inventory.DefOf(item)));
        return Math.Max(0, Math.Min(replaceable, inventory.BagOf(run.Config.ClassId).Count + found.Count - inventory.Capacity));
    }
}
