using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>An effect on everyone close to the hero, once a second. A ring on the floor shows how far it reaches.</summary>
internal abstract class AuraEffect(Color color, float radius) : EffectBase
{
    private const float RingAlpha = 0.3f;

    private Interval m_Pulse = new(1f);
    private PooledVisual? m_Ring;

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            Hide();
            return;
        }

        if (!m_Ring.Exists())
        {
            m_Ring = PooledVisual
                .Spawn(ProceduralSprites.Shore, Player.Position, color.WithAlpha(RingAlpha), DrawLayers.FloorDecal, order: 1)
                .SetWorldSize(2f * radius)
                .Follow(Player.SceneObject.Transform)
                .Spin(20f)
                .Pulse(0.05f, 3f);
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
        m_Ring.OrNone()?.Release();
        m_Ring = null;
    }

    /// <param name="target">An enemy in the ring.</param>
    /// <param name="at">The middle of its body.</param>
    protected abstract void Touch(Health target, Vector2 at);
}
