namespace Veyldrift.Engine;

/// <summary>Thrown when an engine member is used after the frame in which its owner was cleaned up.</summary>
public sealed class DestroyedException(EngineObject thing)
    : InvalidOperationException($"The {thing.GetType().Name} {thing.Id} was destroyed and is still in use.");
