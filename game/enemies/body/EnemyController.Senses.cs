using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    /// <summary>The hero that it hunts: in co-op the nearest one.</summary>
    public IPlayer? TargetHero => throw new NotImplementedException();

    public bool HasPlayer => throw new NotImplementedException();

    public Vector2 PlayerPos => throw new NotImplementedException();

    public Vector2 PlayerVel => throw new NotImplementedException();

    /// <summary>As of the last think.</summary>
    public float DistToPlayer { get; private set; } = float.MaxValue;

    public float LiveDistToPlayer => throw new NotImplementedException();

    /// <summary>As of the last think.</summary>
    public bool HasLos { get; private set; }

    /// <summary>It shoots only at what it sees.</summary>
    public bool RequiresLos { get; private set; }

    /// <summary>It hunts.</summary>
    public bool Aggro { get; private set; }

    /// <summary>Where it was spawned.</summary>
    public Vector2 Home { get; private set; }

    public float TimeSinceDamaged => throw new NotImplementedException();

    /// <summary>How much harder the act makes it, from 0.</summary>
    public float Aggression { get; private set; }

    /// <summary>The layers that stop it.</summary>
    public int ObstacleMask => throw new NotImplementedException();

    public static bool IsLiveHero(IPlayer? hero) => throw new NotImplementedException();

    public bool LineOfSight(Vector2 from, Vector2 to) => throw new NotImplementedException();

    public bool IsBlocked(Vector2 dir, float distance) => throw new NotImplementedException();

    /// <summary>How far it is to the first wall, at most <paramref name="max"/>.</summary>
    public float WallDistance(Vector2 origin, Vector2 dir, float max) => throw new NotImplementedException();

    public bool IsValidSpot(Vector2 point, float radius) => throw new NotImplementedException();

    /// <summary>A free place around a point; the point itself and false when there is none.</summary>
    public bool FindSpot(Vector2 around, float minR, float maxR, bool needLos, out Vector2 spot, int tries) =>
        throw new NotImplementedException();

    public void SetAggro(bool alertOthers) => throw new NotImplementedException();
}
