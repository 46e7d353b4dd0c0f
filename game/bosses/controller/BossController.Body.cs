namespace Veyldrift.Bosses;

// Where it stands, and what it is between two places.
internal sealed partial class BossController
{
    private const int MostBeams = 4;

    private readonly BossBeam?[] m_Beams = new BossBeam?[MostBeams];
    private bool m_Charging;

    /// <summary>The point on which its feet stand.</summary>
    public Vector2 Position => m_Parts.Body.Position;

    public Vector2 Center => Position + new Vector2(0f, CenterHeight);

    /// <summary>The middle of the body that bumps into things, lower than <see cref="Center"/>.</summary>
    public Vector2 BodyCenter => Position + m_Parts.Collider.Offset;

    public float BodyRadius => m_Parts.Collider.Radius;

    /// <summary>From the feet to the <see cref="Muzzle"/>.</summary>
    public float CenterHeight => Muzzle.Transform.LocalPosition.Y;

    public float SpriteHalfWidth => m_Parts.SpriteHalfWidth;

    /// <summary>Where it shoots from.</summary>
    public SceneObject Muzzle => m_Parts.Muzzle;

    public bool IsAirborne { get; private set; }

    public bool IsHidden { get; private set; }

    /// <summary>Its touch hurts.</summary>
    public bool ContactEnabled { get; set; }

    /// <summary>In the air it can neither be hit nor touched.</summary>
    public void SetAirborne(bool airborne)
    {
        if (airborne == IsAirborne)
            return;

        IsAirborne = airborne;
        if (!airborne)
            m_Height = 0f;
        LeaveReach(airborne);
    }

    /// <summary>Between two places it can neither be hit nor touched. Its <see cref="Alpha"/> is left to the caller.</summary>
    public void SetHidden(bool hidden)
    {
        if (hidden == IsHidden)
            return;

        IsHidden = hidden;
        LeaveReach(hidden);
    }

    /// <summary>Lifts the picture; the body stays on the ground.</summary>
    public void SetHeight(float height) => m_Height = MathF.Max(0f, height);

    public void PlaceAt(Vector2 position)
    {
        m_Parts.Body.Position = position;
        m_Parts.Body.Velocity = Vector2.Zero;
    }

    /// <summary>Nothing pushes it, and it notices walls.</summary>
    public void BeginCharge()
    {
        m_Charging = true;
        m_KnockVelocity = Vector2.Zero;
        m_Parts.Body.TakeNewContacts();
    }

    public void EndCharge()
    {
        m_Charging = false;
        Halt();
    }

    /// <summary>Whether a charge has run into a wall since the last call.</summary>
    public bool ConsumeWallHit() => (m_Parts.Body.TakeNewContacts() & s_WallMask) != 0 && m_Charging;

    /// <summary>One of its four laser beams.</summary>
    public BossBeam Beam(int index)
    {
        ref var beam = ref m_Beams[Math.Clamp(index, 0, MostBeams - 1)];
        return beam.Exists() ? beam : beam = BossBeam.Create(SceneObject, index);
    }

    private void LeaveReach(bool leaves)
    {
        m_Parts.Collider.Enabled = !IsAirborne && !IsHidden && State != BossState.Dead;
        if (leaves)
            AddAttackInvuln();
        else
            RemoveAttackInvuln();
    }

    private void Halt()
    {
        SetDesiredVelocity(Vector2.Zero);
        m_Parts.Body.Velocity = Vector2.Zero;
    }

    /// <summary>Undoes whatever state an attack has left the body in, whether it ended or was cut short.</summary>
    private void ResetTransient()
    {
        m_Charging = false;
        SetAirborne(false);
        SetHidden(false);
        m_Height = 0f;
        while (m_AttackInvulnLocks > 0)
            RemoveAttackInvuln();

        SetDesiredVelocity(Vector2.Zero);
        LockFacing(false);
        SetLightBoost(0f);
        foreach (var beam in m_Beams)
            beam.OrNone()?.Show(false);
        if (State == BossState.Dead)
            return;

        ContactEnabled = m_FightStarted;
        if (State != BossState.Intro)
            Alpha = BaseAlpha;
    }
}
