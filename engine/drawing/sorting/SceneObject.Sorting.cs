namespace Veyldrift.Engine;

public sealed partial class SceneObject
{
    /// <summary>Its first sorting group, kept at hand because every drawn renderer asks all its ancestors in every frame.</summary>
    internal SortingGroup? SortingGroup { get; set; }
}
