namespace Veyldrift.Bosses;

// Where it stands, and what it is between two places.
internal sealed partial class BossController
{
    private const int MostBeams = 4;

    private readonly BossBeam?[] m_Beams = new BossBeam?[MostBeams];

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
            Figure.Height = 0f;
        LeaveReach(airborne);
    }

    /// <summary>Between two places it can neither be hit nor touched. Its <see cref="Alpha"/> is left to the caller.</summary>
    public void SetHidden(bool hidden)
    {
        if (hidden == IsHidden)
            return;

        IsHidden = hidden;
        LeaveReach(hidden);
        SpareWhomItTouches();
    }

    public void PlaceAt(Vector2 position)
    {
        m_Parts.Body.Position = position;
        m_Parts.Body.Velocity = Vector2.Zero;
    }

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

    /// <summary>Undoes whatever state an attack has left the body in, whether it ended or was cut short.</summary>
    public void ResetTransient()
    {
        Motor.Reset();
        SetAirborne(false);
        SetHidden(false);
        Figure.Height = 0f;
        while (m_AttackInvulnLocks > 0)
            RemoveAttackInvuln();

        Figure.LockFacing(false);
        Figure.SetLightBoost(0f);
        foreach (var beam in m_Beams)
            beam.OrNone()?.Show(false);
        if (State == BossState.Dead)
            return;

        ContactEnabled = m_FightStarted;
        if (State != BossState.Intro)
            Figure.Alpha = BaseAlpha;
    }
}
