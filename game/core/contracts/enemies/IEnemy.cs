using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A pooled enemy: once it is no longer <see cref="IsAlive"/>, the same object may come back as another.</summary>
public interface IEnemy : ISceneThing
{
    EnemyDef Def { get; }

    Health Health { get; }

    bool IsElite { get; }

    /// <summary>The room stays shut until it is dead.</summary>
    bool CountsForRoom { get; }

    bool IsAlive { get; }

    /// <summary>It is in the middle of a lunge or a blow.</summary>
    bool Striking { get; }

    /// <summary>Throws it, and takes its steering away for some seconds.</summary>
    void Push(Vector2 velocity, float controlLoss);
}
