/*
 * Holds an enemy in place, turns it to the hero and attacks once the hero is in range and seen.
 * OnBind freezes the body's position and OnDespawn has to release it, as the freeze would
 * otherwise outlast this brain's use of the body. Windup, flash and sparkle share m_Color, which
 * OnBind derives from the bullet colour.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Stands where it is for good, turns to the hero and fires; without a pattern it is a ring of bullets.</summary>
[Brain(EnemyArchetype.Turret)]
public sealed class TurretBrain : EnemyBrain
{
    private int m_FallbackCount;
    private Color m_Color;

    public override bool CanFlinch => false;

    protected override bool HasTemper => false;

    protected override bool CanWander => false;

    protected override float DefaultWindup => 0.6f;

    protected override float DefaultRecover => 0.3f;

    protected override WindupStyle WindupStyle => WindupStyle.Swell;

    protected override Color WindupColor => m_Color;

    public override void OnDespawn() => Motor.SetFreezePosition(false);

    protected override void OnBind()
    {
        Motor.SetFreezePosition(true);
        // Used only when no pattern can be played; the ring has 8 bullets by default and stays
        // between 3 and 32.
        m_FallbackCount = HabitCount("radial_count", 8, 3, 32);
        m_Color = Color.Lerp(E.BulletColor, Color.White, 0.35f);
    }

    protected override void Position(float elapsed)
    {
        Motor.Stop();
        E.FaceTowards(Senses.PlayerPos);
    }

    protected override bool WantsAttack() => IsInRange && SeesPlayer;

    protected override float WindupDuration() => PatternWindup();

    protected override void OnWindupBegin(float seconds)
    {
        Cue.LightFlash(E.Center, m_Color, 1.2f, 1.6f, LightSeconds(seconds));
    }

    protected override float ExecuteAttack()
    {
        float seconds = CanPlayPattern ? E.FirePattern() : E.FireRadialFallback(m_FallbackCount, 1f);
        Cue.Fx("fx.sparkle", E.Center, scale: 0.8f, tint: m_Color);
        return seconds;
    }
}
