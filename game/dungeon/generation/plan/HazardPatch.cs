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
}
