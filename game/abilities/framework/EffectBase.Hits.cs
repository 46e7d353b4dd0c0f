using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

// What effects do most. Their hits carry the mark of AbilityFlags.Proc, so that they do not set off other effects.
internal abstract partial class EffectBase
{
    private const float PopupHeight = 0.9f;

    private SceneObject? m_Light;

    /// <param name="direction">Of any length; without one it pushes upwards.</param>
    protected DamageResult ProcHit(
        Health? target, float damage, Element element, Vector2 direction = default, float knockback = 0f, StatusSpec status = default,
        DamageFlags flags = DamageFlags.None) =>
        Hit.Single(Player, target, damage, element, flags | AbilityFlags.Proc, direction, knockback, status);

    /// <summary>Hits everything around a point, breakable things included.</summary>
    protected void ProcArea(
        Vector2 center, float radius, float damage, Element element, float knockback = 0f, StatusSpec status = default) =>
        Hit.Area(Player, center, radius, damage, element, DamageFlags.Explosion | AbilityFlags.Proc, knockback, status);

    protected void Heal(float amount, bool showNumber = true)
    {
        if (Alive)
            PlayerHealth.Heal(amount, showNumber);
    }

    /// <summary>A word over the hero's head.</summary>
    protected void Popup(string textKey, Color color, float scale = 1f)
    {
        if (Valid)
            Cue.Popup(Center + new Vector2(0f, PopupHeight), textKey, color, scale);
    }

    /// <summary>Lets the hero shine until <see cref="GoDark"/>, or until the effect ends.</summary>
    protected void Shine(Color color, float intensity, float radius, bool flicker = false)
    {
        if (!m_Light.Exists())
            m_Light = Cue.AttachLight(Player.SceneObject, color, intensity, radius, flicker);
    }

    protected void GoDark()
    {
        Pool.Despawn(m_Light);
        m_Light = null;
    }

    /// <summary>The hero's hits do this much more to targets that have the status; 0.2 is +20 %.</summary>
    protected void HitHarder(StatusType status, float bonus)
    {
        TrackStatuses();
        Outgoing((hit, target) =>
            StatusTracker.Has(CombatUtil.HealthOf(target), status) ? hit with { Amount = hit.Amount * (1f + bonus) } : hit);
    }

    /// <summary>Keeps in mind who has which status, for <see cref="StatusTracker.Has"/>.</summary>
    protected void TrackStatuses() => Attach(StatusTracker.Acquire, StatusTracker.Release);
}
