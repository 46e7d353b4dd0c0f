namespace Veyldrift.Engine;

/// <summary>A renderer that shows in the picture, with its own layer and order and the number of the draw in which it ends.</summary>
public readonly record struct DrawEntry(Renderer Renderer, SortingLayer Layer, int Order, int Batch);
