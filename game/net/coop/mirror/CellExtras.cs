namespace Veyldrift.Net.Mirror;

/// <summary>What follows the sprite of a tile, besides its place.</summary>
[Flags]
public enum CellExtras : byte { None = 0, Color = 1, Matrix = 2 }
