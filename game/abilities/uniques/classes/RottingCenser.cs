using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A cloud goes with the plague doctor and poisons whoever is close.</summary>
[Effect("unique.rotting_censer")]
internal sealed class RottingCenser : EffectBase
{
    private const float Radius = 2.2f;
    private const float DamageFactor = 0.2f;
    private const float PoisonFactor = 0.25f;
    private const float PoisonSeconds = 4f;

    private Interval m_Pulse = new(1f);
    private PooledVisual? m_Aura;

    protected override void OnActivate()
    {
        TrackStatuses();
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            OnDispose();
            return;
        }

        if (!m_Aura.Exists())
        {
            m_Aura = PooledVisual
                .Spawn("ui.circle", Player.Position, Palette.Poison.WithAlpha(0.13f), 2f * Radius, DrawLayers.FloorDecal, order: 1)
                .Follow(Player.SceneObject.Transform)
                .Pulse(0.05f, 2.5f);
        }
        if (m_Pulse.Tick(deltaTime))
            PoisonAround();
    }

    protected override void OnDispose()
    {
        m_Aura.OrNone()?.Release();
        m_Aura = null;
    }

    private void PoisonAround()
    {
        float power = Hit.ProcPower(Player, PoisonFactor * WeaponDamage * StackScale, Element.Poison);
        using var near = Targets.InRadius(Center, Radius);
        foreach (var target in near.Items)
        {
            ProcHit(
                target, DamageFactor * WeaponDamage * StackScale, Element.Poison, Targets.Point(target) - Center,
                flags: DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback);
            Hit.ApplyStatus(Player, target, StatusType.Poison, power, PoisonSeconds);
        }
        Cue.Fx("fx.poison", Center + SharedRandom.InsideUnitDisc * (0.6f * Radius), scale: 0.6f, tint: Palette.Poison.WithAlpha(0.7f));
    }
}
