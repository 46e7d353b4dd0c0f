using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Plague trail: a dash leaves pools of poison on its way.</summary>
[Effect("boon.toxic_dash")]
internal sealed class ToxicDash : EffectBase
{
    private const float TrailSeconds = 0.28f;
    private const float DistanceBetweenPools = 0.7f;
    private const float DamageFactor = 0.25f;

    private Countdown m_Trail;
    private Vector2 m_LastPool;

    protected override void OnActivate()
    {
        OnOwnDash(_ =>
        {
            if (!Alive)
                return;

            m_Trail.Start(TrailSeconds);
            LeavePool();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Trail.IsRunning && Alive && Vector2.Distance(Player.Position, m_LastPool) >= DistanceBetweenPools)
            LeavePool();
        m_Trail.Tick(deltaTime);
    }

    private void LeavePool()
    {
        m_LastPool = Player.Position;
        Zones.Spawn(
            Player, m_LastPool, radius: 0.85f, duration: 3f, WeaponDamage * DamageFactor * StackScale, Element.Poison, tickInterval: 0.5f,
            Palette.Poison.WithAlpha(0.45f), new StatusSpec(StatusType.Poison, 0.6f, Duration: 3f), "fx.poison");
    }
}
