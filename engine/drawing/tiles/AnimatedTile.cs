namespace Veyldrift.Engine;

/// <summary>A tile that plays its frames by game time; <see cref="Tile.Sprite"/> is the first of them.</summary>
public class AnimatedTile(Sprite[] frames, Color color, float speed) : Tile(frames.FirstOrDefault(), color)
{
    private const float MinSpeed = 0.1f;
    private const float SecondsBetweenNeighbours = 0.13f;

    public IReadOnlyList<Sprite> Frames => frames;

    /// <summary>Frames a second.</summary>
    public float Speed { get; } = MathF.Max(MinSpeed, speed);

    /// <summary>Whether all cells play in step.</summary>
    public bool Synced { get; init; }

    /// <summary>The seconds by which a cell is ahead of the clock.</summary>
    public float StartTimeAt(Vector2Int cell) => Synced ? 0f : ((5 * cell.Y - cell.X) & 7) * SecondsBetweenNeighbours;

    internal override Sprite? SpriteAt(Vector2Int cell, double time) =>
        frames.Length < 2 ? Sprite : frames[(long)((time + StartTimeAt(cell)) * Speed) % frames.Length];
}
