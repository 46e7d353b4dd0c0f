using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A floor before it has geometry: a tree of rooms on a coarse grid of slots, the start first.</summary>
internal sealed class SlotGraph
{
    public SlotGraph(int act) => (SlotsX, SlotsY) = act switch
    {
        <= 1 => (9, 7),
        <= 3 => (10, 7),
        <= 5 => (11, 8),
        _ => (12, 9),
    };

    public int SlotsX { get; }
    public int SlotsY { get; }
    public List<Node> Nodes { get; } = [];

    public Node Add(Vector2Int slot, RoomType type, int parent)
    {
        Nodes.Add(new Node(slot, parent) { Type = type });
        return Nodes[^1];
    }

    public int IndexAt(Vector2Int slot) => Nodes.FindIndex(node => node.Slot == slot);

    public bool IsOnBorder(Vector2Int slot) => slot.X == 0 || slot.Y == 0 || slot.X == SlotsX - 1 || slot.Y == SlotsY - 1;

    /// <summary>The free slots next to a node, from north round to west.</summary>
    public IEnumerable<Opening> OpeningsOf(int node) =>
        from side in SideUtil.All
        let slot = Nodes[node].Slot + side.Step()
        where new RectInt(0, 0, SlotsX, SlotsY).Contains(slot) && IndexAt(slot) < 0
        select new Opening(node, side, slot);

    public readonly record struct Opening(int Parent, Side Side, Vector2Int Slot);

    public sealed class Node(Vector2Int slot, int parent)
    {
        public Vector2Int Slot { get; } = slot;

        /// <summary>The node that a corridor joins this one to; -1 for the start.</summary>
        public int Parent { get; } = parent;

        public RoomType Type { get; set; }
        public RoomVariant Variant { get; set; }
    }
}
