using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Player;

// Speeds are in units a second, accelerations in units a second squared.
public sealed partial class PlayerController
{
    private const float Acceleration = 60f;
    private const float Deceleration = 85f;
    private const float KnockbackDecay = 11f;
    private const float SlowestKnockback = 0.05f;
    private const float FastestKnockback = 14f;

    // A longer teleport takes the pet and the camera along at once.
    private const float LongestUnnoticedTeleport = 6f;

    // Time to see where a fall has ended, and to let go. A turn by more than 25 degrees is another way.
    private const float HeldWaySeconds = 0.5f;
    private const float SameWay = 0.9f;

    // Whoever is brought elsewhere has no fall to see first, and lava kills soon. Farther ahead, there is time to stop.
    private const float HeldWaySecondsBeforeHarm = 1f;
    private const float SeenAhead = 2f;
    private const float Stride = 0.5f;

    private Vector2 m_Walk;
    private Vector2 m_Knockback;
    private Vector2 m_WayIntoHarm;
    private Countdown m_HeldWay;
    private bool m_WasFalling;

    public Vector2 Velocity => m_IsBuilt ? m_Body.Velocity : Vector2.Zero;

    public float MoveSpeed => GuestOwn && m_HostSpeed > 0f
        ? m_HostSpeed
        : Stats.Get(StatType.MoveSpeed) * (m_Status.Exists() ? MathF.Max(0f, m_Status.SpeedMultiplier) : 1f);

    /// <summary>How well the hero's steps grip; 1 on ordinary ground.</summary>
    public float MovementTraction { get; set => field = Maths.Clamp(value, 0.05f, 4f); } = 1f;

    public void ApplyKnockback(Vector2 impulse)
    {
        if (!m_IsBuilt || IsDashing || IsDown)
            return;

        m_Knockback = (m_Knockback + impulse).Limited(FastestKnockback);

        // What its own weapon does to it, the guest's own game does too.
        if (Puppet && !HostDriven && !NetHooks.GuestTurn)
            HostPushed?.Invoke(impulse);
    }

    public void Teleport(Vector2 position)
    {
        var from = Position;
        Halt();
        Transform.Position = position;
        m_Interactor.ForceRefresh();
        m_AimAssist.Clear();
        if (Puppet)
        {
            m_Pose.HasPlace = false;
            PlayerServices.Try((Hero: this, position), static it => it.Hero.HostMoved?.Invoke(it.Hero, it.position), "puppet.moved");
        }

        if ((position - from).LengthSquared <= LongestUnnoticedTeleport * LongestUnnoticedTeleport)
            return;

        m_Pet.OrNone()?.Snap(position + s_BesideHero * new Vector2(-FacingSign, 1f), puff: false);
        if (!IsFriend)
            LeadCamera();
    }

    /// <summary>Whoever was brought here while they ran, and would run on into harm, first sees where they stand. In harm, nobody is held.</summary>
    public void LookBeforeHarm()
    {
        var way = m_Intent.Move.Normalized;
        if (way == Vector2.Zero || GameServices.Get<IDungeonService>() is not { } dungeon || dungeon.IsHarmful(Position))
            return;

        for (float ahead = Stride; ahead <= SeenAhead; ahead += Stride)
        {
            if (!dungeon.IsHarmful(Position + ahead * way))
                continue;

            m_WayIntoHarm = way;
            m_HeldWay.Start(HeldWaySecondsBeforeHarm);
            return;
        }
    }

    /// <summary>Puts the view on the hero at once.</summary>
    public void LeadCamera() =>
        PlayerServices.Tell(PlayerServices.Camera, Transform, static (camera, hero) => camera.Follow(hero, snap: true), "camera.Follow");

    protected override void OnFixedTick(float step)
    {
        if (!IsInPlay)
            return;

        // From wherever the host leads a puppet, no pose from before may call it back.
        if (HostDriven)
            m_Pose.HasPlace = false;

        if (Puppet && !HostDriven)
            FollowPose(step);
        else if (m_IsDriven)
            FollowDrive();
        else if (IsDashing)
            m_Body.Velocity = DashVelocity;
        else
            Walk(step);
    }

    private void Walk(float step)
    {
        bool stays = MovementLocked || m_WayIntoHarm != Vector2.Zero;
        var wanted = stays ? Vector2.Zero : m_Intent.Move.Limited(1f) * MoveSpeed;
        float rate = wanted.LengthSquared >= m_Walk.LengthSquared ? Acceleration : Deceleration;
        m_Walk = Vector2.MoveTowards(m_Walk, wanted, step * (GuestOwn ? m_HostTraction : MovementTraction) * rate);

        m_Knockback *= MathF.Exp(-KnockbackDecay * step);
        if (m_Knockback.LengthSquared < SlowestKnockback * SlowestKnockback)
            m_Knockback = Vector2.Zero;
        m_Body.Velocity = m_Walk + m_Knockback;
    }

    /// <summary>Whoever still holds the way that led into a pit would run into it again before they see where they stand.</summary>
    private void TickWayIntoHarm(float deltaTime)
    {
        var way = m_Intent.Move.Normalized;
        bool isFalling = LooksFalling;
        if (isFalling && !m_WasFalling)
            m_WayIntoHarm = way;
        m_WasFalling = isFalling;

        if (isFalling)
            m_HeldWay.Start(HeldWaySeconds);
        else
            m_HeldWay.Tick(deltaTime);
        if (m_HeldWay.IsOver || IsDashing || IsCarried || Vector2.Dot(way, m_WayIntoHarm) < SameWay)
            m_WayIntoHarm = Vector2.Zero;
    }

    private void Halt()
    {
        EndDash();
        m_Walk = m_Knockback = m_Body.Velocity = Vector2.Zero;
    }
}
