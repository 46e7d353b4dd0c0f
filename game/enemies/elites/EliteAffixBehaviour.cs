using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>What an elite's affix does. Its body keeps it for the next elite that it becomes.</summary>
public sealed class EliteAffixBehaviour
{
    public void Setup(EnemyController owner, EliteAffix affix) { }

    public void Tick(float deltaTime) { }

    public void FixedTick(float step) { }

    public void OnDamaged(DamageInfo info, DamageResult result) { }

    public void OnShieldBroken() { }

    /// <summary>With the health and shield that a hero lost.</summary>
    public void OnDealtDamage(float dealt) { }

    public void OnDeathSpawns() { }

    public void OnDeath() { }

    public void SetVisible(bool visible) { }

    public void HideVisuals() { }

    public void OnFrameChanged() { }

    public void Teardown() { }

    public void Dispose() { }
}
