namespace Veyldrift.Engine;

/// <summary>Gives the tile layers on and below its object their cells. Without one, a cell is one unit square.</summary>
[TemplateSettings]
public sealed class TileGrid : Component
{
    public Vector2 CellSize { get => Read(field); set => field = CanWrite ? value : field; } = Vector2.One;

    public Vector2 CellGap { get => Read(field); set => field = CanWrite ? value : field; }
}
