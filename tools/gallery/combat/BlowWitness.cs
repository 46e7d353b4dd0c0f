/*
 * Raises a flag whenever something strikes and lowers it when asked, so a caller can tell which
 * moments saw a blow. It puts itself in the place of the registered area damage service and hands
 * each call on to the former one. Shots are noticed by a per-frame look at the projectile count,
 * and direct blows through the hero's damage event.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Gallery;

/// <summary>Sees when a blast goes off, a shot leaves or a blow meets the hero.</summary>
internal sealed class BlowWitness : IAreaDamage
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this still gets the former service.
    /// Fetched after the registration, it would be this object, and Explode would call itself
    /// without end.
    /// </summary>
    private readonly IAreaDamage m_Area = GameServices.Get<IAreaDamage>()!;
    private int m_Shots;
    private bool m_HasSeen;

    public BlowWitness(Health hero)
    {
        GameServices.Register<IAreaDamage>(this);
        // Projectile hits are left out because a shot already counts when it leaves.
        hero.Damaged += (hit, _) => m_HasSeen |= !hit.Has(DamageFlags.Projectile);
        Mover.Play(_ =>
        {
            int shots = ProjectileService.Instance.OrNone()?.Active.Count ?? 0;
            // Only a rise counts: 2 to 3 shots sets the flag, 3 to 2 leaves it as it was.
            m_HasSeen |= shots > m_Shots;
            m_Shots = shots;
        });
    }

    /// <summary>Whether anything has struck since the last question.</summary>
    public bool Tell()
    {
        bool hasSeen = m_HasSeen;
        m_HasSeen = false;
        return hasSeen;
    }

    public int Explode(Vector2 center, float radius, DamageInfo damage, string? fxKey = null, Color tint = default, bool falloff = false)
    {
        m_HasSeen = true;
        return m_Area.Explode(center, radius, damage, fxKey, tint, falloff);
    }

    public SceneObject? SpawnZone(
        Vector2 center, float radius, float duration, DamageInfo tickDamage, float tickInterval, Color color, string? fxKey = null)
    {
        m_HasSeen = true;
        return m_Area.SpawnZone(center, radius, duration, tickDamage, tickInterval, color, fxKey);
    }

    public void DelayedBlast(Vector2 center, float radius, float delay, DamageInfo damage, Color color, string? fxKey = null) =>
        m_Area.DelayedBlast(center, radius, delay, damage, color, fxKey);

    public void ClearTeam(Team team) => m_Area.ClearTeam(team);
}
