namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    /// <summary>A factor that the brain's temperament sets.</summary>
    public float TemperSpeed { get; set; } = 1f;

    /// <summary>What chill and haste do to it.</summary>
    public float StatusSpeed => throw new NotImplementedException();

    public float BaseMoveSpeed => throw new NotImplementedException();

    public float MoveSpeed => throw new NotImplementedException();

    public bool HasVelocityOverride { get; private set; }

    public Vector2 Velocity => throw new NotImplementedException();

    public bool IsMoving => throw new NotImplementedException();

    /// <summary>Of length 1.</summary>
    public Vector2 Facing => throw new NotImplementedException();

    public void MoveToPlayer(float speedFactor) => throw new NotImplementedException();

    public void MoveToPlayer(float speedFactor, Vector2 offset) => throw new NotImplementedException();

    public void MoveTo(Vector2 point, float speedFactor) => throw new NotImplementedException();

    public void MoveDir(Vector2 dir, float speedFactor) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    /// <summary>Moves it at exactly this velocity until <see cref="ClearVelocity"/>.</summary>
    public void SetVelocity(Vector2 velocity) => throw new NotImplementedException();

    public void ClearVelocity() => throw new NotImplementedException();

    /// <summary>Bends its way from side to side.</summary>
    public void SetWeave(float amplitude, float frequency) => throw new NotImplementedException();

    public void SetFreezePosition(bool freeze) => throw new NotImplementedException();

    public void TeleportTo(Vector2 point) => throw new NotImplementedException();

    /// <summary>Throws it, and takes its steering away for some seconds.</summary>
    public void Push(Vector2 velocity, float controlLoss) => throw new NotImplementedException();

    public void ApplyKnockback(Vector2 impulse) => throw new NotImplementedException();

    public void FaceTowards(Vector2 worldPoint) => throw new NotImplementedException();

    public void FaceDir(Vector2 dir) => throw new NotImplementedException();

    /// <summary>It faces where it goes, or its hero, again.</summary>
    public void ClearFace() => throw new NotImplementedException();
}
