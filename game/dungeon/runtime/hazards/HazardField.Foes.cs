using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

// Enemies are looked at now and then only, and never those that fly.
public sealed partial class HazardField
{
    private const float FoesEvery = 0.2f;

    /// <summary>Pools hurt enemies in every third look.</summary>
    private const int LooksPerPoolHit = 3;

    private Interval m_FoesDue = new(FoesEvery);
    private int m_Looks;

    private void TickFoes(float deltaTime)
    {
        if (!m_FoesDue.Tick(deltaTime))
            return;

        bool poolsHurt = ++m_Looks % LooksPerPoolHit == 0;
        if (!HasHazards || DRefs.Enemies?.Alive is not { Count: > 0 } living)
            return;

        // A death takes an enemy off the list, and may bring others.
        using var foes = Borrowed<IEnemy>.CopyOf(living);
        foreach (var foe in foes.Items)
        {
            if (foe.Exists() && foe.IsAlive && !foe.Def.Flying && foe.Health is var health && health.Exists() && health.IsAlive)
                Hurt(health, foe.Transform.Position, poolsHurt);
        }
    }

    private void Hurt(Health foe, Vector2 feet, bool poolsHurt)
    {
        var cell = CellGrid.WorldToCell(feet);
        if (IsInsidePit(feet))
        {
            Cue.Fx("fx.dust", feet, scale: 0.9f, tint: LiquidLook.Dust);
            foe.Kill(SceneObject);
            return;
        }

        TrapAt(cell)?.Strike(foe, SceneObject, isFoe: true);
        if (poolsHurt && PoolHits.At(Grid.Flags(cell.X, cell.Y), SceneObject) is { } hit)
            foe.TakeDamage(hit);
    }
}
