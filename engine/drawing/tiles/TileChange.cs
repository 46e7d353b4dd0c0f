namespace Veyldrift.Engine;

/// <summary>Hears which cells of a layer one call has changed. The cells can be read only until it returns.</summary>
public delegate void TileChange(TileLayer layer, ReadOnlySpan<Vector2Int> cells);
