namespace Veyldrift.Engine;

/// <summary>A layer of the world's picture, by its fixed id. Id 0 is "Default" and also stands for "no such layer".</summary>
public readonly record struct SortingLayer(int Id)
{
    public static SortingLayer Default => default;

    /// <summary>The place in the order from back to front; that of "Default" for an unknown id.</summary>
    public int Value => SortingLayers.ValueOf(this);

    public string Name => SortingLayers.NameAt(Value);

    /// <summary>The layer that has this name, or will have it once it is registered.</summary>
    public static SortingLayer Named(string name) => name == SortingLayers.DefaultName ? Default : new(Maths.StableHash(name) | 1);

    public override string ToString() => Name;
}
