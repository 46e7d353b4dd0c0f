using Veyldrift.Combat;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>An effect on everyone close to the hero, once a second. A wreath on the floor shows how far it reaches.</summary>
/// <param name="wreath">The key of its picture, which is as large as the aura.</param>
internal abstract class AuraEffect(string wreath, float radius) : EffectBase
{
    private const float WreathAlpha = 0.8f;

    private Interval m_Pulse = new(1f);
    private PooledVisual? m_Wreath;

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            Hide();
            return;
        }

        if (!m_Wreath.Exists())
        {
            m_Wreath = PooledVisual
                .Spawn(wreath, Player.Position, Color.White.WithAlpha(WreathAlpha), 2f * radius, DrawLayers.FloorDecal, order: 3, PropFactory.Lit)
                .SetScale(Vector2.One)
                .Follow(Player.SceneObject.Transform);
        }
        if (!m_Pulse.Tick(deltaTime))
            return;

        using var targets = Targets.InRadius(Center, radius);
        foreach (var target in targets.Items)
            Touch(target, Targets.Point(target));
    }

    protected override void OnDispose() => Hide();

    private void Hide()
    {
        m_Wreath.OrNone()?.Release();
        m_Wreath = null;
    }

    /// <param name="target">An enemy in reach.</param>
    /// <param name="at">The middle of its body.</param>
    protected abstract void Touch(Health target, Vector2 at);
}
