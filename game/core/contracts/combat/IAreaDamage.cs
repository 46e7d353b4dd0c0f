using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>Damage to everything hostile inside a circle.</summary>
public interface IAreaDamage
{
    /// <summary>Returns how many targets took the hit.</summary>
    /// <param name="tint">None stands for the colour of the hit's element.</param>
    /// <param name="falloff">The hit weakens towards the rim.</param>
    int Explode(Vector2 center, float radius, DamageInfo damage, string? fxKey = null, Color tint = default, bool falloff = false);

    /// <summary>A lingering disc that hits whatever stands in it at every tick.</summary>
    SceneObject? SpawnZone(
        Vector2 center, float radius, float duration, DamageInfo tickDamage, float tickInterval, Color color, string? fxKey = null);

    /// <summary>A warning circle first, then the explosion.</summary>
    void DelayedBlast(Vector2 center, float radius, float delay, DamageInfo damage, Color color, string? fxKey = null);

    /// <summary>Nothing of this side on the floor hurts any more: its pools fade, and its blasts do not go off.</summary>
    void ClearTeam(Team team);
}
