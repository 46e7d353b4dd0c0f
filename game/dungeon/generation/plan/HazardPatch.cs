using Veyldrift.Data;

namespace Veyldrift.Dungeon;

public sealed class HazardPatch
{
    public HazardKind Kind;
    public int RoomIndex;
    public readonly List<Vector2Int> Cells = [];

    /// <summary>A timed hazard's offset, as a share of its cycle.</summary>
    public float Phase;

    /// <summary>The phase belongs to a timed course and is not drawn at random.</summary>
    public bool FixedPhase;

    public bool Liquid;
    public bool Tidal;

    /// <summary>The mean of its cells' centres.</summary>
    public Vector2 Center =>
        Cells.Aggregate(Vector2.Zero, static (sum, cell) => sum + CellGrid.CellCenter(cell)) / Math.Max(1, Cells.Count);

    /// <summary>What a hazard's cells carry.</summary>
    public static CellFlags FlagOf(HazardKind kind) => kind switch
    {
        HazardKind.Spikes => CellFlags.Spikes,
        HazardKind.Lava   => CellFlags.Lava,
        HazardKind.Ice    => CellFlags.Ice,
        HazardKind.Poison => CellFlags.Poison,
        HazardKind.Fire   => CellFlags.Fire,
        HazardKind.Thorns => CellFlags.Thorns,
        _                 => CellFlags.Pit,
    };
}
