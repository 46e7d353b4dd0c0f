namespace Veyldrift.Engine;

/// <summary>Carried by the scene mirror; all three draw alike.</summary>
public enum TileRenderMode { Chunk, Individual, Batched }
