using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>The hazards of a floor at work: those planned with it, and what fights and event rooms add and take away.</summary>
public sealed class HazardField : Component
{
    /// <summary>This device's hero starts to fall.</summary>
    public event Action? Fell { add { } remove { } }

    public FloorInstance? Floor { get; set; }

    public bool HasHazards => false;

    public void Build(CellGrid grid, BiomeTheme theme, DungeonPainter painter, List<HazardPatch>? patches, Vector2 spawn) => SetSafeSpot(spawn);

    /// <summary>Where both heroes come back after a fall, until they have stood on safe ground.</summary>
    public void SetSafeSpot(Vector2 position) { }

    /// <summary>Makes floor cells pits, or gives back those that it made.</summary>
    public void SetDrop(IReadOnlyList<Vector2Int>? cells, bool drop, bool liquid) { }

    /// <summary>Floods floor cells with lava, ice or poison, or drains those that it flooded.</summary>
    public void SetPool(IReadOnlyList<Vector2Int>? cells, HazardKind kind, bool on) { }
}
