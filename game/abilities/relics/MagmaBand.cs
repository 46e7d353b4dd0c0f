/*
 * Counts kills and, on every fifth, breaks the ground open where the victim stood: a slam first,
 * then a burning pool. The kill handler only queues the spot, and OnTick takes at most one per
 * call. That spreads eruptions over several ticks and keeps kills they may cause from erupting
 * inside the same call.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Under every fifth dead the ground breaks open, and magma comes out.</summary>
[Effect("rift.magma_band")]
internal sealed class MagmaBand : EffectBase
{
    private const int KillsToBreak = 5;
    private const float DamageFactor = 1.5f;
    private const float PoolFactor = 0.4f;
    private const float BurnFactor = 0.3f;
    private const float LeastBurn = 3f;

    private readonly ProcQueue m_Cracks = new(capacity: 4);
    private int m_Kills;

    protected override void OnActivate()
    {
        OnKill(kill =>
        {
            if (++m_Kills < KillsToBreak)
                return;

            m_Kills = 0;
            m_Cracks.Enqueue(kill.Target.Transform.Position);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Cracks.TryDequeue(out var at))
            Erupt(at);
    }

    private void Erupt(Vector2 at)
    {
        // StackScale goes into the slam and the pool, but the burn below uses WeaponDamage alone.
        // With WeaponDamage 20 and a scale of 2, the slam gets 60, the pool 16 and the burn 6.
        float damage = WeaponDamage * StackScale;
        Shockwave.Slam(Player, at, new(Radius: 1.8f, DamageFactor * damage)
        {
            Element = Element.Fire,
            Status = new StatusSpec(StatusType.Burn, 1f, MathF.Max(LeastBurn, BurnFactor * WeaponDamage), 3f),
            Knockback = 3f,
            Flags = AbilityFlags.Proc,
            Intensity = 0.6f,
            FxKey = "fx.fire",
        });
        Zones.Spawn(
            Player, at, radius: 1.4f, duration: 3f, PoolFactor * damage, Element.Fire, tickInterval: 0.5f, Palette.Magma.WithAlpha(0.35f),
            fxKey: "fx.fire");
        Cue.Fx("fx.fenwy_lucifer.wave_big", at, scale: 0.6f, tint: Palette.Magma);
        Cue.LightFlash(at, Palette.Magma, intensity: 1.4f, radius: 3f, seconds: 0.3f);
    }
}
