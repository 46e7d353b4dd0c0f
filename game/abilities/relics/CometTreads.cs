using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A dash leaves stardust on the floor, which hurts and chills.</summary>
[Effect("rift.comet_treads")]
internal sealed class CometTreads : EffectBase
{
    private const float TrailSeconds = 0.28f;
    private const float StepLength = 0.7f;
    private const float DamageFactor = 0.4f;

    private Countdown m_Trail;
    private Vector2 m_LastStep;

    protected override void OnActivate()
    {
        OnOwnDash(_ =>
        {
            if (!Alive)
                return;

            m_Trail.Start(TrailSeconds);
            LeaveDust();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Trail.IsRunning && Alive && Vector2.Distance(m_LastStep, Player.Position) >= StepLength)
            LeaveDust();
        m_Trail.Tick(deltaTime);
    }

    private void LeaveDust()
    {
        m_LastStep = Player.Position;
        Zones.Spawn(
            Player, m_LastStep, radius: 0.8f, duration: 2f, DamageFactor * WeaponDamage, Element.Arcane, tickInterval: 0.5f,
            Palette.Star.WithAlpha(0.45f), new StatusSpec(StatusType.Chill, 0.6f, 0.3f, 1.5f), "fx.sparkle");
    }
}
