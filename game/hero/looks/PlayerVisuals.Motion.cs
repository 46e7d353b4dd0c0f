/*
 * Animates the living hero's picture from the frame's movement. LateTick drives it: it picks a
 * clip, advances the spring and the bob, and turns their sum into the scale of the body; for a
 * dead hero TickDeath sets that scale instead. Events such as OnHit, OnCast and OnDashStart mostly
 * just push m_Spring or start a timer, and the next LateTick shows the result. LateTick also runs
 * the light, sparks, lean and see-through copies, whose order matters.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// What moves by itself: a spring squashes the body, steps bob it, and the clips follow the hero's pace. It runs on game time.
public sealed partial class PlayerVisuals
{
    private const float LongestStep = 0.05f;
    /// <summary>
    /// Pull and drag let the spring swing slightly past rest, then settle in roughly a third of a
    /// second.
    /// </summary>
    private const float SpringPull = 260f;
    private const float SpringDrag = 17f;
    private const float SmallestScale = 0.45f;

    private const float WalksAbove = 0.35f;
    private const float RunsAbove = 3f;
    private const float TurnsBeyond = 0.05f;
    private const float DashClipSpeed = 1.7f;
    private const float HitClipSeconds = 0.2f;

    private const float BodyBob = 0.045f;
    private const float WeaponBob = 0.035f;
    private const float WeaponRestPerSecond = 0.5f;
    private const float StepSeconds = 0.34f;
    private const float FirstStepSeconds = 0.12f;
    private const float DustBehindFeet = 0.15f;

    private const float GhostSeconds = 0.03f;
    private const float GhostLife = 0.22f;
    private const float BlinksPerSecond = 12f;
    private const float BlinkVisibleShare = 0.65f;

    private const float CatchUpPerSecond = 18f;
    private const float LeastBehind = 0.03f;

    // Where the picture still is, seen from the hero.
    private Vector2 m_Behind;

    // How far the body's scale is from 1.
    private Vector2 m_Spring;
    private Vector2 m_SpringVelocity;
    private float m_BobPhase;
    private float m_WeaponBob;
    private Countdown m_HitClip;
    private Countdown m_Blink;
    private Interval m_Ghost = new(GhostSeconds);
    private Interval m_Step = new(StepSeconds);

    /// <summary>Once a frame, after all heroes have moved.</summary>
    public void LateTick(in VisualFrame frame, float deltaTime)
    {
        // Steps longer than about 0.075 seconds would make the spring below grow instead of
        // settle, so a slow frame counts as 0.05.
        deltaTime = MathF.Min(deltaTime, LongestStep);
        float speed = frame.Velocity.Length;
        float pace = frame.MoveSpeed > 0.01f ? Maths.Clamp(speed / frame.MoveSpeed, 0f, 2f) : 0f;
        if (!m_Dead)
        {
            Face(frame.LookDirection.X);
            m_HitClip.Tick(deltaTime);
            PlayClip(frame.Dashing, speed, pace);
        }

        StandOnFeet();
        // The exponential makes the pace independent of the frame rate. A gap of 1 unit drops
        // under 0.03, where CatchUpFrom ends it, after about 0.2 seconds.
        if (m_Behind != Vector2.Zero)
            CatchUpFrom(m_Behind * MathF.Exp(-CatchUpPerSecond * deltaTime));
        m_SpringVelocity += (-SpringPull * m_Spring - SpringDrag * m_SpringVelocity) * deltaTime;
        m_Spring += m_SpringVelocity * deltaTime;
        float bob = !m_Dead && speed > WalksAbove && !frame.Dashing ? Walk(frame.Velocity, pace, deltaTime) : Rest(deltaTime);
        if (m_Dead)
            TickDeath();
        else
            SquashBody(new Vector2(-0.6f * bob, bob));

        // Adds its shift to the weapon's position, so PoseWeapon must have set that anew this
        // frame, or the shifts would pile up.
        ThrowBody(deltaTime);
        if (frame.Dashing && m_Ghost.Tick(deltaTime))
            AfterimagePool.Spawn(BodyRenderer, PlayerTuning.GhostColor, GhostLife);
        TickBlink(deltaTime);
        TickLight(frame.LightRadiusMultiplier);
        TickSparks(deltaTime);
        KeepGlint();
        LeanBody(frame);
        // Stays last, because it copies the body and weapon as the steps above have left them.
        ShowThrough(frame.IsFriend);
    }

    /// <summary>The hero has been put elsewhere in passing: its picture runs after it instead of jumping.</summary>
    /// <param name="behind">From where the hero is now to where it was.</param>
    public void CatchUpFrom(Vector2 behind)
    {
        m_Behind = behind.Length > LeastBehind ? behind : Vector2.Zero;
        Visual.Transform.LocalPosition = m_Behind;
        ShadowTransform.LocalPosition = m_Behind + ShadowAboveFeet * Vector2.Up;
    }

    /// <summary>Stretches the body along the dash.</summary>
    public void OnDashStart(Vector2 direction)
    {
        float level = MathF.Abs(direction.X), upright = 1f - level;
        // A level dash gives 0.32 wider and 0.18 lower, a dash straight up the reverse. Expects a
        // direction of length 1.
        Squeeze(0.32f * level - 0.18f * upright, 0.32f * upright - 0.18f * level);
        m_Ghost.DueIn(0f);
    }

    public void OnDashEnd() => m_Spring += new Vector2(-0.08f, 0.06f);

    public void OnHit()
    {
        Squeeze(0.22f, -0.2f);
        m_HitClip.Start(HitClipSeconds);
    }

    public void OnCast()
    {
        Squeeze(-0.12f, 0.18f);
        // The larger boost wins, so a cast does not cut short the brighter light of a revival.
        m_LightBoost = MathF.Max(m_LightBoost, CastLight);
    }

    /// <summary>Never shortens a blinking that goes on longer.</summary>
    public void Blink(float seconds) => m_Blink.Extend(seconds);

    /// <summary>
    /// Replaces the spring and stops it, so quick hits in a row do not add up. Gentler pushes
    /// elsewhere are added to it.
    /// </summary>
    private void Squeeze(float x, float y)
    {
        m_Spring = new Vector2(x, y);
        m_SpringVelocity = Vector2.Zero;
    }

    private void Face(float lookX)
    {
        // A look between -0.05 and 0.05 keeps the present side, so aiming almost straight up or
        // down does not make the hero flicker.
        if (FacingLeft ? lookX > TurnsBeyond : lookX < -TurnsBeyond)
        {
            FacingLeft = !FacingLeft;
            m_Spring += new Vector2(-0.1f, 0.05f);
        }

        BodyRenderer.FlipX = FacingLeft;
    }

    private void PlayClip(bool dashing, float speed, float pace)
    {
        // The first match wins: hit, dash, strike while standing, walk. The strike holds the run
        // clip still at speed 0 to show the legs apart. A missing run clip falls back to idle
        // below.
        var (clip, clipSpeed) = (m_Idle, 1f);
        if (m_HitClip.IsRunning && m_Hit is not null)
            clip = m_Hit;
        else if (dashing)
            (clip, clipSpeed) = (m_Run, DashClipSpeed);
        else if (m_Strike.IsRunning && speed <= WalksAbove)
            (clip, clipSpeed) = (m_Run, 0f);
        else if (speed > WalksAbove)
            (clip, clipSpeed) = (m_Run, Maths.Clamp(pace, 0.7f, 1.5f));

        Animator.Play(clip ?? m_Idle);
        Animator.Speed = clipSpeed;
    }

    private float Walk(Vector2 velocity, float pace, float deltaTime)
    {
        m_BobPhase += deltaTime * (7f + 7f * pace);
        m_WeaponBob = WeaponBob * MathF.Abs(MathF.Sin(m_BobPhase));
        if (m_Step.Tick(deltaTime))
        {
            var feet = Visual.Transform.Position;
            Cue.Sfx("sfx.footstep", feet, volume: 0.16f, pitchVariance: 0.15f);
            if (velocity.Length > RunsAbove)
                Cue.Fx("fx.dust", feet - DustBehindFeet * velocity.Normalized, scale: 0.45f);
        }

        // At full pace the phase gains 14 radians a second, so the body bobs by up to 0.045 about
        // 4.5 times a second. A pace above 1 quickens the bob but does not deepen it.
        return MathF.Min(pace, 1f) * BodyBob * MathF.Sin(2f * m_BobPhase);
    }

    private float Rest(float deltaTime)
    {
        m_BobPhase = 0f;
        m_WeaponBob = Maths.MoveTowards(m_WeaponBob, 0f, WeaponRestPerSecond * deltaTime);
        // Set again on each resting frame, so the first footstep sounds 0.12 seconds after setting
        // off, not 0.34.
        m_Step.DueIn(FirstStepSeconds);
        return 0f;
    }

    private void SquashBody(Vector2 bob)
    {
        var scale = WholePixels(Vector2.Max(SmallestScale * Vector2.One, Vector2.One + m_Spring + bob));
        Squash.LocalScale = scale;
        ShadowTransform.LocalScale = m_ShadowScale * new Vector2(0.9f + 0.1f * scale.X, 1f);
    }

    /// <summary>The body grows and shrinks by whole pixels, or it would shimmer.</summary>
    private Vector2 WholePixels(Vector2 scale)
    {
        var size = BodyRenderer.Sprite.OrNone()?.Rect.Size ?? Vector2.One;
        // A sprite 20 pixels high at scale 1.04 would be 20.8 pixels; it becomes 21, a scale of
        // 1.05.
        return new Vector2(MathF.Round(scale.X * size.X) / size.X, MathF.Round(scale.Y * size.Y) / size.Y);
    }

    private void TickBlink(float deltaTime)
    {
        if (m_Blink.IsOver || m_Dead)
            return;

        m_Blink.Tick(deltaTime);
        // Visible for 65% of each twelfth of a second. The check for the end comes first, so that
        // a blink cannot finish on a hidden frame.
        BodyRenderer.Enabled = m_Blink.IsOver || Maths.Repeat(Clock.RealTime * BlinksPerSecond, 1f) < BlinkVisibleShare;
        WeaponPivot.SceneObject.Active = BodyRenderer.Enabled;
    }

    private void StopBlink()
    {
        m_Blink.Stop();
        BodyRenderer.Enabled = true;
        WeaponPivot.SceneObject.Active = true;
    }
}
