using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

// The hero whom it hunts.
internal sealed partial class BossController
{
    private const float TargetSeconds = 0.6f;
    private const float HeroRadius = 0.32f;

    private Func<Vector2>? m_AimAtPlayer;
    private IPlayer? m_CoopTarget;
    private double m_ChooseTargetAt;

    /// <summary>The hero whom it hunts. In a party that is the nearer living one, and it does not change its mind at every step.</summary>
    public IPlayer? Player
    {
        get
        {
            if (!Party.IsPair)
                return Party.Own.Hero.OrNone();

            if (Clock.PreciseTime >= m_ChooseTargetAt || !m_CoopTarget.Exists() || !m_CoopTarget.IsAlive)
            {
                m_CoopTarget = Party.Nearest(Position);
                m_ChooseTargetAt = Clock.PreciseTime + TargetSeconds;
            }

            return m_CoopTarget.OrNone() ?? Party.Own.Hero.OrNone();
        }
    }

    public bool PlayerAlive => Player.OrNone() is { IsAlive: true };

    public Vector2 PlayerPosition => Player.OrNone()?.Position ?? Position + new Vector2(3f * Figure.FacingSign, 0f);

    public Vector2 PlayerCenter => PlayerPosition + HeroBody.Chest;

    public Vector2 PlayerVelocity => Player.OrNone()?.Velocity ?? Vector2.Zero;

    /// <summary>The direction from the boss's middle to the hero's, at length 1.</summary>
    public Vector2 DirToPlayer => DirectionTo(ShotOrigin, PlayerCenter, otherwise: new Vector2(Figure.FacingSign, 0f));

    /// <summary>Ahead of a hero who runs, the farther the more aggressive the boss is.</summary>
    public Vector2 AimPoint()
    {
        var target = PlayerCenter;
        if (Aggression <= 0f)
            return target;

        float speed = MathF.Max(3f, 6.5f * PatternSpeed);
        float lead = Maths.Clamp01(2.6f * Aggression) * Vector2.Distance(Center, target) / speed;
        return target + MathF.Min(Aggression + 0.3f, lead) * PlayerVelocity;
    }

    public static Vector2 CenterOf(IPlayer hero) => hero.Position + HeroBody.Chest;

    /// <summary>Whether its body touches the hero, or comes as near as the margin.</summary>
    public bool Touches(IPlayer hero, float margin = 0f) =>
        Vector2.Distance(CenterOf(hero), BodyCenter) <= BodyRadius + HeroRadius + margin;

    private static Vector2 DirectionTo(Vector2 from, Vector2 to, Vector2 otherwise) =>
        Vector2.Distance(from, to) < 0.01f ? otherwise : (to - from).Normalized;
}
