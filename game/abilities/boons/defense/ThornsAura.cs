using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Brambles around the hero tear at whoever comes close, and at whoever strikes.</summary>
[Effect("boon.thorns_aura")]
internal sealed class ThornsAura : EffectBase
{
    private const float ThornsPerStack = 4f;
    private const float Radius = 1.8f;
    private const float DamageFactor = 0.4f;

    private Interval m_Pulse = new(1f);
    private PooledVisual? m_Ring;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Thorns, ThornsPerStack * Stacks));
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            OnDispose();
            return;
        }

        if (!m_Ring.Exists())
        {
            m_Ring = PooledVisual
                .Spawn(ProceduralSprites.Shore, Player.Position, Palette.Earth.WithAlpha(0.3f), DrawLayers.FloorDecal, order: 1)
                .SetWorldSize(2f * Radius)
                .Follow(Player.SceneObject.Transform)
                .Spin(20f)
                .Pulse(0.04f, 3f);
        }
        if (m_Pulse.Tick(deltaTime))
            Tear();
    }

    protected override void OnDispose()
    {
        m_Ring.OrNone()?.Release();
        m_Ring = null;
    }

    private void Tear()
    {
        using var targets = Targets.InRadius(Center, Radius);
        foreach (var target in targets.Items)
        {
            var at = Targets.Point(target);
            ProcHit(
                target, WeaponDamage * DamageFactor * StackScale, Element.Physical, at - Center, knockback: 1f,
                flags: DamageFlags.Thorns | DamageFlags.NoHitStop);
            Cue.Fx("fx.hit", at, SharedRandom.Range(0f, 360f), scale: 0.7f, tint: Palette.Earth);
        }
    }
}
