using Veyldrift.Combat;

namespace Veyldrift.Abilities;

// What effects do most. Their hits carry the mark of AbilityFlags.Proc, so that they do not set off other effects.
internal abstract partial class EffectBase
{
    private const float PopupHeight = 0.9f;

    /// <param name="direction">Of any length; without one it pushes upwards.</param>
    protected DamageResult ProcHit(
        Health? target, float damage, Element element, Vector2 direction = default, float knockback = 0f, StatusSpec status = default,
        DamageFlags flags = DamageFlags.None) =>
        Hit.Single(Player, target, damage, element, flags | AbilityFlags.Proc, direction, knockback, status);

    /// <summary>Hits everything around a point, breakable things included, and returns how many.</summary>
    protected int ProcArea(
        Vector2 center, float radius, float damage, Element element, float knockback = 0f, StatusSpec status = default,
        DamageFlags flags = DamageFlags.None, Health? exclude = null) =>
        Hit.Area(
            Player, center, radius, damage, element, flags | DamageFlags.Explosion | AbilityFlags.Proc, knockback, status,
            exclude: exclude);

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

    /// <summary>Keeps in mind who has which status, for <see cref="StatusTracker.Has"/>.</summary>
    protected void TrackStatuses() => Attach(StatusTracker.Acquire, StatusTracker.Release);
}
