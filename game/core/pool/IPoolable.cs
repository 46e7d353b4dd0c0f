namespace Veyldrift.Core;

/// <summary>A component on a pooled object, or below one, that makes itself fresh between two uses.</summary>
public interface IPoolable : ISceneThing
{
    /// <summary>The object stands in its place. On a new copy of an inactive template this comes before the created hook.</summary>
    void OnSpawned();

    /// <summary>The object is about to go back, and still active.</summary>
    void OnDespawned();
}
