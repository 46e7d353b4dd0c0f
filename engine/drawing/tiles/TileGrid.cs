namespace Veyldrift.Engine;

/// <summary>Gives the tile layers on and below its object their cells. Without one, a cell is one unit square.</summary>
[TemplateSettings]
public sealed class TileGrid : Component
{
    public Vector2 CellSize { get => Read(field); set => Change(ref field, value); } = Vector2.One;

    public Vector2 CellGap { get => Read(field); set => Change(ref field, value); }

    internal override void OnAttached() => MoveCells();

    internal override void OnDetached() => MoveCells();

    private void Change(ref Vector2 setting, Vector2 value)
    {
        if (!CanWrite)
            return;

        setting = value;
        MoveCells();
    }

    /// <summary>To the colliders below, other cells are the same as another place.</summary>
    private void MoveCells() => Owner.Transform.Invalidate();
}
