/*
 * Serves as the rough box of a search: Around or Grown makes it wide enough, and Touches picks
 * what deserves an exact test.
 */
namespace Veyldrift.Engine;

/// <summary>An upright box by its corners, edges included.</summary>
internal readonly record struct Area(Vector2 Min, Vector2 Max)
{
    public static Area Of(Bounds bounds) => new(bounds.Min, bounds.Max);

    public static Area Around(Vector2 point, float reach) => new Area(point, point).Grown(reach);

    public Area Grown(float margin) => new(Min - new Vector2(margin, margin), Max + new Vector2(margin, margin));

    /// <summary>
    /// A gap on either axis is enough to part them.
    /// </summary>
    public bool Touches(in Area other) => Min.X <= other.Max.X && other.Min.X <= Max.X && Min.Y <= other.Max.Y && other.Min.Y <= Max.Y;
}
