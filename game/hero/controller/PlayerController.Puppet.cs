using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Player;

// On the host, the online guest's hero goes where the guest's own game has already walked it. Distances are in units, speeds in units a second.
public sealed partial class PlayerController
{
    private const float SmallestPoseAim = 0.7f;
    private const float FastestPose = 20f;
    private const float FastestFollowing = 25f;
    private const float PullToPose = 12f;
    private const float FurthestBehindPose = 3f;
    private const float ApartBeyond = 2f;
    private const float LongestPoseAhead = 0.1f;

    // For when the pose that ends a dash has been lost.
    private const float LongestPoseDash = 0.66f;

    private Pose m_Pose = new() { Aim = Vector2.Right };

    /// <summary>The hero follows the poses of the online guest.</summary>
    public bool Puppet { get; private set; }

    /// <summary>Counts the host's relocations, so that a pose from before one is known by its age. The puppet then waits for a newer one.</summary>
    public uint Epoch
    {
        get;
        set
        {
            field = value;
            m_Pose = new Pose { Aim = m_Pose.Aim, AimEngaged = m_Pose.AimEngaged };
            ApartFor = 0f;
        }
    }

    /// <summary>Told when the puppet was teleported, and where to.</summary>
    public Action<PlayerController, Vector2>? HostMoved { get; set; }

    /// <summary>Told when something has pushed the puppet, which the guest's own hero has to follow.</summary>
    public Action<Vector2>? HostPushed { get; set; }

    /// <summary>Told when the puppet has got a dash back.</summary>
    public Action? DashRefunded { get; set; }

    /// <summary>The guest has walked on from where the host put the puppet last.</summary>
    public bool HasPose => m_Pose.HasPlace;

    /// <summary>How far the puppet is from where the guest last was.</summary>
    public float PoseGap => m_Pose.HasPlace ? Vector2.Distance(m_Pose.Position, Position) : 0f;

    /// <summary>
    /// For how many seconds the puppet has tried in vain to come near its guest. While the game stands still it cannot try.
    /// </summary>
    public float ApartFor { get; private set; }

    /// <summary>The host holds the puppet, and the guest's own hero has to come along.</summary>
    public bool HostDriven => Puppet && MovementLocked;

    private int LayersWalkedThrough => Puppet ? s_DashedThrough : 0;

    public void MakePuppet()
    {
        Puppet = true;
        m_Body.ExcludedLayers = s_DashedThrough;
    }

    public void SetPose(uint epoch, Vector2 position, Vector2 velocity, bool dashing, Vector2 aim, bool aimEngaged)
    {
        if (!Puppet)
            return;

        if (aim.Length > SmallestPoseAim)
            (m_Pose.Aim, m_Pose.AimEngaged) = (aim.Normalized, aimEngaged);
        if (epoch != Epoch)
            return;

        m_Pose.HasPlace = !HostDriven;
        m_Pose.Position = position;
        m_Pose.Velocity = velocity.Limited(FastestPose);
        m_Pose.Dashing = dashing;
        m_Pose.Time = Clock.PreciseRealTime;
    }

    /// <summary>The guest has drawn its other weapon.</summary>
    public void SwapWeapons()
    {
        using (NetHooks.Turn(isGuests: true))
            m_Weapons.Swap();
    }

    /// <summary>The guest's own game shows and plays what its hero does, so the host must not send that along.</summary>
    private NetHooks.TurnScope PuppetTurn() => NetHooks.Turn(NetHooks.GuestTurn || Puppet);

    private void FollowPose(float step)
    {
        // A push that it did not follow must not carry it off later, when the host holds it.
        m_Knockback = Vector2.Zero;
        if (m_Body.ExcludedLayers != s_DashedThrough)
            m_Body.ExcludedLayers = s_DashedThrough;
        if (!m_Pose.HasPlace)
        {
            m_Body.Velocity = Vector2.Zero;
            ApartFor = 0f;
            return;
        }

        float age = (float)Math.Clamp(Clock.PreciseRealTime - m_Pose.Time, 0.0, LongestPoseAhead);
        var target = m_Pose.Position + age * m_Pose.Velocity;
        var gap = target - Position;
        ApartFor = gap.Length > ApartBeyond ? ApartFor + step : 0f;
        if (gap.Length > FurthestBehindPose)
        {
            Transform.Position = target;
            m_Body.Velocity = m_Pose.Velocity;
            return;
        }

        m_Walk = m_Pose.Velocity;
        m_Body.Velocity = (m_Pose.Velocity + PullToPose * gap).Limited(FastestFollowing);
    }

    private void TickPoseDash(float deltaTime)
    {
        if (IsDashing && m_DashTime > LongestPoseDash)
            m_Pose.Dashing = false;
        if (!m_Pose.Dashing)
            EndDash();
        else if (!IsDashing && !IsDown)
            StartPoseDash();
        if (IsDashing)
            m_DashTime += deltaTime;
    }

    private void StartPoseDash()
    {
        m_Dashes.Spend();
        using (NetHooks.Turn(isGuests: true))
            BeginDash(WantedDash);
        EventBus.Publish(new PlayerDashedEvent(m_DashDirection, this));
    }

    /// <summary>A puppet looks where its guest looks.</summary>
    private void TakePoseAim()
    {
        m_AimAssist.Clear();
        AimDirection = m_Pose.Aim;
        AimEngaged = m_Pose.AimEngaged;
        m_LookDirection = IsMoving && !AimEngaged ? m_Intent.Move.Normalized : AimDirection;
    }

    private record struct Pose
    {
        public bool HasPlace;
        public Vector2 Position;
        public Vector2 Velocity;
        public bool Dashing;
        public Vector2 Aim;
        public bool AimEngaged;
        public double Time;
    }
}
