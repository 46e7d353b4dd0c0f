namespace Veyldrift.Engine;

/// <summary>What a canvas draws and the pointer can hit: an image or a text, one to a rect.</summary>
/// <remarks>It calls <see cref="UIRect.PartsChanged"/> whenever it goes live or stops being so.</remarks>
public interface IGraphic : ISceneThing
{
    UIRect Rect { get; }

    bool Enabled { get; set; }

    Color Color { get; set; }

    /// <summary>A second colour that multiplies the first; the states of controls write it. It may exceed 1.</summary>
    Color Tint { get; set; }

    /// <summary>Whether its whole rect is hit by the pointer, whatever its alpha.</summary>
    bool IsPointerTarget { get; set; }

    /// <summary>Called in every frame in which it may be seen, after layout; the place to rebuild stale geometry.</summary>
    internal void Draw(CanvasBatch batch);
}
