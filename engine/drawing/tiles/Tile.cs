namespace Veyldrift.Engine;

/// <summary>What a cell of a tile layer shows, shared by any number of cells.</summary>
public class Tile : Asset
{
    public Tile(Sprite? sprite, Color color)
    {
        Sprite = sprite;
        Color = color;
        Name = sprite?.Name ?? "";
    }

    public Tile(Sprite? sprite) : this(sprite, Color.White) { }

    public Sprite? Sprite { get; }

    public Color Color { get; }

    /// <summary>Whether the whole cell counts for a collider on the layer.</summary>
    public bool IsSolid { get; init; }

    /// <summary>Whether a cell that holds it may have a colour and a matrix of its own.</summary>
    public bool AllowsOverrides { get; init; }

    internal virtual Sprite? SpriteAt(Vector2Int cell, double time) => Sprite;
}
