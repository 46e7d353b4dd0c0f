using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>How red one hero's wounds make the edge of the picture.</summary>
internal sealed class WoundedEdge(Member seat)
{
    private const float HurtSeconds = 0.38f;
    private const float HurtRed = 0.4f;
    private const float LowHealth = 0.3f;
    private const float LowHealthRed = 0.35f;
    private const float LowHealthPerSecond = 1.5f;

    // Of two players at one screen, each has the side on which their hero stands.
    private const float OwnSideFrom = 1.5f;

    private Pulse m_Hurt;
    private float m_LowHealth;

    public float Damage => m_Hurt.Strength;

    public float LowHealthWeight { get; private set; }

    public float Red => MathF.Max(HurtRed * Damage, LowHealthRed * LowHealthWeight);

    /// <summary>How much of it shows on the left and on the right.</summary>
    public Vector2 Sides
    {
        get
        {
            if (Party.Friend.IsOnline || seat.Hero.OrNone() is not { } hero || Party.OtherThan(hero).OrNone() is not { } friend)
                return Vector2.One;

            float toRight = (hero.Position.X - friend.Position.X) / OwnSideFrom;
            return new Vector2(Maths.Clamp01(1f - toRight), Maths.Clamp01(1f + toRight));
        }
    }

    public bool TryPulse(float strength) => m_Hurt.TryStart(strength, HurtSeconds);

    public void Tick(float realDeltaTime, float heartbeat)
    {
        m_Hurt.Tick(realDeltaTime);
        m_LowHealth = Maths.MoveTowards(m_LowHealth, LowHealthGoal(), LowHealthPerSecond * realDeltaTime);
        LowHealthWeight = m_LowHealth * heartbeat;
    }

    private float LowHealthGoal()
    {
        bool isSeenElsewhere = seat == Party.Friend && Party.Friend.IsOnline;
        if (isSeenElsewhere || seat.Hero.OrNone()?.Health.OrNone() is not { IsAlive: true, Normalized: < LowHealth } health)
            return 0f;
        return 0.35f + 0.65f * (1f - health.Normalized / LowHealth);
    }
}
