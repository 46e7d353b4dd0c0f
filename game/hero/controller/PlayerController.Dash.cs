/*
 * Runs the hero's dash from button press to last step. Each TickDash first refills charges, then
 * moves a running dash along, and only then lets a remembered press start the next through
 * StartDash and BeginDash. While IsDashing holds, the fixed tick drives the body with DashVelocity
 * instead of walking. EndDash gives control back, and Halt calls it too, so a dash can be cut
 * short.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const float DashSeconds = 0.22f;
    private const float SafeDashSeconds = 0.18f;
    private const float SecondsPerDash = 1f;
    private const float ShortestSecondsPerDash = 0.15f;

    // A press just before a dash is possible still counts. Real time.
    private const float DashBufferSeconds = 0.1f;

    // In units a second; the dash begins fast and ends slow.
    private const float DashStartSpeed = 19.5f;
    private const float DashEndSpeed = 10.5f;
    private const float DashVisualSpeed = 8f;

    private const float GhostSeconds = 0.24f;

    private static readonly int s_DashedThrough = Layers.Mask(Layers.Enemy, Layers.Flying);

    private readonly DashStock m_Dashes = new();
    private Countdown m_DashBuffer;
    private float m_DashTime;
    private Vector2 m_DashDirection = Vector2.Right;
    private bool m_IsSafeByDash;

    public bool IsDashing { get; private set; }

    public int DashCharges => m_Dashes.Ready;

    public int BonusDashCharges { get => m_Dashes.Bonus; set => m_Dashes.Bonus = value; }

    public float DashCooldown01 => m_Dashes.Missing01(DashCooldownSeconds);

    /// <summary>
    /// Reduction is taken off in seconds, not as a share: 0.3 leaves 0.7 s, while 0.9 would leave
    /// 0.1 s and is held at 0.15 s.
    /// </summary>
    private float DashCooldownSeconds =>
        MathF.Max(ShortestSecondsPerDash, SecondsPerDash - Stats.Get(StatType.DashCooldownReduction));

    /// <summary>Where the player wants to go, and not where the hero gets: one who leans on a wall can still ram it.</summary>
    private Vector2 WantedDash => IsMoving ? m_Intent.Move.Normalized : m_LookDirection;

    /// <summary>
    /// Halfway, at 0.11 s, the speed is 15.
    /// </summary>
    private Vector2 DashVelocity => m_DashDirection * Maths.Lerp(DashStartSpeed, DashEndSpeed, m_DashTime / DashSeconds);

    public void AddDashCharges(int delta) => m_Dashes.AddBonus(delta);

    public bool RefundDash(int count)
    {
        bool wasMissing = m_Dashes.Refund(count);
        if (wasMissing && Puppet)
            DashRefunded?.Invoke();
        return wasMissing;
    }

    private void TickDash(float deltaTime, bool isLocked)
    {
        m_Dashes.Tick(deltaTime, DashCooldownSeconds);
        if (Puppet)
        {
            TickPoseDash(deltaTime);
            return;
        }

        if (m_Intent.DashPressed)
            m_DashBuffer.Start(DashBufferSeconds);
        else
            m_DashBuffer.Tick(Clock.RealDeltaTime);

        if (IsDashing)
        {
            m_DashTime += deltaTime;
            // Protection ends 0.04 s before the dash does, so its last stretch can be hurt.
            if (m_DashTime >= SafeDashSeconds)
                ReleaseDashInvulnerability();
            if (m_DashTime >= DashSeconds)
                EndDash();
        }

        // Checked after the running dash has moved on, so a buffered press can follow in the very
        // tick that ends it.
        if (m_DashBuffer.IsRunning && !IsDashing && !isLocked && DashCharges > 0)
            StartDash();
    }

    private void StartDash()
    {
        m_DashBuffer.Stop();
        m_Dashes.Spend();
        // Knockback fades only in Walk, which rests during a dash; what was left would push again
        // afterwards.
        m_Knockback = Vector2.Zero;
        BeginDash(WantedDash);
        Cue.Fx("fx.dust", Position - 0.2f * m_DashDirection, (-m_DashDirection).Angle);
        EventBus.Publish(new PlayerDashedEvent(m_DashDirection, this));
    }

    private void BeginDash(Vector2 direction)
    {
        IsDashing = true;
        m_DashTime = 0f;
        m_DashDirection = direction;
        // The locks are a count shared with arrival grace. The flag keeps the dash to one of them,
        // however often it begins.
        if (!m_IsSafeByDash)
            Health.InvulnerableLocks++;
        m_IsSafeByDash = true;
        m_Body.ExcludedLayers = s_DashedThrough;

        m_Visuals.OnDashStart(m_DashDirection);
        AfterimagePool.Spawn(BodyRenderer, PlayerTuning.GhostColor, GhostSeconds);
        Cue.Sfx("sfx.dash", Position, 0.85f);
    }

    private void EndDash()
    {
        if (!IsDashing)
            return;

        IsDashing = false;
        ReleaseDashInvulnerability();
        m_Body.ExcludedLayers = LayersWalkedThrough;
        // The hero walks on from the dash at MoveSpeed at most: 10.5 becomes 5 if MoveSpeed is 5.
        m_Walk = m_DashDirection * MathF.Min(MoveSpeed, m_Body.Velocity.Length);
        m_Visuals.OnDashEnd();
    }

    private void ReleaseDashInvulnerability()
    {
        if (m_IsSafeByDash)
            Health.InvulnerableLocks--;
        m_IsSafeByDash = false;
    }
}
