using Veyldrift.Combat;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    public GuardMeter Guard { get; } = new();

    public bool IsGuardBroken => Guard.IsBroken;

    public void Die(DamageInfo info, DeathCause cause) => throw new NotImplementedException();

    public void SelfDestruct() => throw new NotImplementedException();

    /// <summary>It ends together with the one that called it.</summary>
    public void Expire(SceneObject? cause) => throw new NotImplementedException();

    public void KillFromService(bool silent) => throw new NotImplementedException();

    /// <summary>Back into the pool at once, without a death.</summary>
    public void DespawnImmediate() => throw new NotImplementedException();

    public void OnDealtDamageToPlayer(float dealt) => throw new NotImplementedException();

    public void Flash(Color color, float seconds) => throw new NotImplementedException();

    public void SetTint(Color tint) => throw new NotImplementedException();

    /// <summary>A word over its head.</summary>
    public void Popup(string? text, Color color, float scale) => throw new NotImplementedException();

    /// <summary>Leaves an afterimage.</summary>
    public void Ghost(Color color, float duration) => throw new NotImplementedException();
}
