/*
 * Plays a hero's death on the body and undoes it again. PlayDeath sets the state and starts the
 * clip; from then on LateTick calls TickDeath each frame, which tips, squashes and at last
 * dissolves the body by m_DeathClock. A body that stays waits before the dissolving until
 * ReleaseBody lets it go. ResetAfterDeath puts back what death changed on body, weapon, shadow and
 * light, while PlayRevive adds just a stretch and a burst of light.
 */
namespace Veyldrift.Player;

// A fallen hero tips over and dissolves, unless it may still be revived. It runs on real time.
public sealed partial class PlayerVisuals
{
    private const float TipSeconds = 0.35f;
    private const float BounceSeconds = 0.2f;
    private const float BounceAngle = 6f;
    private const float SmallestDeadScale = 0.5f;
    private const float SecondsToDissolve = 0.45f;
    private const float DissolveSeconds = 0.9f;

    private bool m_Dead;
    private bool m_DeathStays;
    private bool m_DissolveStarted;
    private bool m_FadesPlainly;
    private float m_DeathClock;

    /// <summary>A body that stays lies there until <see cref="ReleaseBody"/>; any other dissolves.</summary>
    public void PlayDeath(bool stays, bool blood)
    {
        m_Dead = true;
        m_DeathStays = stays;
        m_DissolveStarted = false;
        m_DeathClock = 0f;
        // A blink may have the body switched off at this moment, and TickBlink does nothing for
        // the dead, so it would stay invisible.
        StopBlink();
        SetWeaponHidden(true);
        m_LightTarget = DeadLight;

        Animator.Speed = 1f;
        Animator.Play(m_Death ?? m_Hit, restart: true);
        Squeeze(0.25f, -0.25f);
        if (blood)
            Cue.Fx("fx.blood", Visual.Transform.Position + CenterHeight * Vector2.Up);
    }

    /// <summary>Lets a body go that has stayed.</summary>
    public void ReleaseBody()
    {
        if (!m_Dead || !m_DeathStays)
            return;

        m_DeathStays = false;
        // The clock ran on while the body lay there. After 10 seconds the shadow would vanish at
        // once; set back to 0.45, it fades over the full 0.9 seconds.
        m_DeathClock = MathF.Min(m_DeathClock, SecondsToDissolve);
    }

    public void ResetAfterDeath()
    {
        // Must come first: DressAnew and ApplyGearGlint, called below, do nothing while m_Dead is
        // set.
        m_Dead = m_DeathStays = m_DissolveStarted = m_FadesPlainly = false;

        // Whatever still works on the body, such as its dissolving, ends with its activity.
        var body = BodyRenderer.SceneObject;
        if (body.Active)
        {
            body.Active = false;
            body.Active = true;
        }

        body.Transform.LocalScale = Squash.LocalScale = Vector2.One;
        body.Transform.LocalRotation = Squash.LocalRotation = 0f;
        BodyRenderer.Material = m_BodyMaterial;
        BodyRenderer.RemoveBlock();
        BodyRenderer.Color = m_BaseColor;
        m_GearGlint = false;
        StopBlink();

        m_Shadow.Color = s_ShadowColor;
        SetWeaponHidden(false);
        WeaponRenderer.Color = Color.White;
        m_LightTarget = 1f;
        Animator.Play(m_Idle, restart: true);
        DressAnew();
        ApplyGearGlint();
    }

    public void PlayRevive()
    {
        Squeeze(-0.35f, 0.45f);
        // Skips the climb from 0.35, which would take about half a second. The target is still
        // ResetAfterDeath's to raise.
        m_LightStrength = 1f;
        m_LightBoost = ReviveLight;
    }

    private void TickDeath()
    {
        m_DeathClock += Clock.RealDeltaTime;
        if (m_Death is null)
            TipOver();
        Squash.LocalScale = Vector2.Max(SmallestDeadScale * Vector2.One, Vector2.One + 0.5f * m_Spring);
        if (m_DeathStays || m_DeathClock < SecondsToDissolve)
            return;

        if (!m_DissolveStarted)
        {
            m_DissolveStarted = true;
            // Tried once per death. If it gives false, the frames that follow fade the body's
            // alpha instead.
            m_FadesPlainly = !TryDissolve();
        }

        if (m_FadesPlainly)
            BodyRenderer.Color = Fade(BodyRenderer.Color, Clock.RealDeltaTime / DissolveSeconds);
        float gone = Maths.Clamp01((m_DeathClock - SecondsToDissolve) / DissolveSeconds);
        // Worked out from the full shadow colour each time, so the fading does not compound from
        // frame to frame.
        m_Shadow.Color = s_ShadowColor.WithAlpha(s_ShadowColor.A * (1f - gone));
    }

    private static Color Fade(Color color, float step) => color.WithAlpha(Maths.MoveTowards(color.A, 0f, step));

    /// <summary>Onto its face, with a small bounce when it meets the floor.</summary>
    private void TipOver()
    {
        float tip = Maths.Clamp01(m_DeathClock / TipSeconds), left = 1f - tip;
        // Fast at first, then slowing: halfway through the time the body is already at 78.75
        // degrees. The bounce then lifts it to 84 and lets it back to 90 by 0.55 seconds.
        float angle = 90f * (1f - left * left * left);
        if (tip >= 1f)
            angle -= BounceAngle * MathF.Sin(MathF.PI * MathF.Min((m_DeathClock - TipSeconds) / BounceSeconds, 1f));
        Squash.LocalRotation = FacingLeft ? angle : -angle;
    }

    private bool TryDissolve() => PlayerServices.Fx is { } fx && PlayerServices.Try(
        (fx, Body: BodyRenderer), static it => it.fx.DeathDissolve(it.Body, DissolveSeconds, PlayerTuning.Ember), "fx.DeathDissolve");
}
