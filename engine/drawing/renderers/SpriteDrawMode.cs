namespace Veyldrift.Engine;

/// <summary>Whether a sprite keeps its own size, or fills a given one by stretching or by repeating what lies inside its border.</summary>
public enum SpriteDrawMode { Simple, Sliced, Tiled }
