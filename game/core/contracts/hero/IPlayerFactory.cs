namespace Veyldrift.Contracts;

/// <summary>Makes and removes this device's own hero.</summary>
public interface IPlayerFactory
{
    /// <summary>Without a run, it is the hub's hero.</summary>
    IPlayer Spawn(string? classId, Vector2 position, RunState? runOrNull);

    void Despawn();
}
