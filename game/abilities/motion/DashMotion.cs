using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>A dash that a skill steers: it begins fast, ends slow, and covers its whole distance unless a wall stops it.</summary>
internal sealed class DashMotion : IFixedTickable
{
    private const float ShortestSeconds = 0.05f;
    private const float LockedAfterwards = 0.04f;

    private static readonly int s_EnemyLayers = Layers.Mask(Layers.Enemy, Layers.Flying);

    private readonly PhysicsBody m_Body;
    private readonly float m_Distance;
    private readonly float m_Duration;
    private readonly int m_PassedLayers;
    private readonly Action<DashMotion, Vector2>? m_OnStep;
    private readonly Action<DashMotion>? m_OnEnd;
    private float m_Time;
    private int m_OwnExclusions;
    private bool m_IsDone;

    private DashMotion(
        IPlayer player, PhysicsBody body, Vector2 direction, float distance, float duration, bool passThroughEnemies,
        Action<DashMotion, Vector2>? onStep, Action<DashMotion>? onEnd)
    {
        Player = player;
        Direction = direction.Normalized == Vector2.Zero ? Vector2.Right : direction.Normalized;
        m_Body = body;
        m_Distance = MathF.Max(0f, distance);
        m_Duration = MathF.Max(ShortestSeconds, duration);
        m_PassedLayers = passThroughEnemies ? s_EnemyLayers : 0;
        m_OnStep = onStep;
        m_OnEnd = onEnd;
    }

    public IPlayer Player { get; }

    public Vector2 Direction { get; }

    public int Steps { get; private set; }

    /// <summary>None when the hero is dead. The controls are locked until shortly after the end.</summary>
    /// <param name="invulnerability">In seconds.</param>
    /// <param name="onStep">Gets the hero's feet in every fixed step.</param>
    public static DashMotion? Begin(
        IPlayer player, Vector2 direction, float distance, float duration, float invulnerability = 0f,
        Action<DashMotion, Vector2>? onStep = null, Action<DashMotion>? onEnd = null, bool passThroughEnemies = false)
    {
        if (!PlayerUtil.Alive(player) || player.SceneObject.Get<PhysicsBody>().OrNone() is not { } body)
            return null;

        var dash = new DashMotion(player, body, direction, distance, duration, passThroughEnemies, onStep, onEnd);
        player.Health.GrantInvulnerability(invulnerability);
        PlayerMotion.LockControls(player, dash.m_Duration + LockedAfterwards);
        player.IsCarried = true;
        AbilityRunner.AddFixed(dash);
        return dash;
    }

    public void Finish()
    {
        if (m_IsDone)
            return;

        m_IsDone = true;
        Player.IsCarried = false;
        AbilityRunner.RemoveFixed(this);

        // A dash of the hero's own passes enemies too, and gives the layers back itself.
        if (m_Body.Exists() && !Player.IsDashing)
            m_Body.ExcludedLayers &= ~m_OwnExclusions;
        m_OnEnd.Deliver(this);
    }

    void IFixedTickable.FixedTick(float step)
    {
        if (!PlayerUtil.Alive(Player))
        {
            Finish();
            return;
        }

        using var seat = Party.Act(Player);

        // The last step has been taken only now.
        if (m_Time > m_Duration - step / 2f)
        {
            Finish();
            return;
        }

        PassEnemies();
        float before = CoveredShare();
        m_Time += step;
        m_Body.Velocity = Direction * (m_Distance * (CoveredShare() - before) / step);

        Steps++;
        m_OnStep.Deliver(this, m_Body.Position + m_Body.Velocity * step);
    }

    /// <summary>In every step anew, since a dash of the hero's own that ends meanwhile takes the layers away.</summary>
    private void PassEnemies()
    {
        m_OwnExclusions |= m_PassedLayers & ~m_Body.ExcludedLayers;
        m_Body.ExcludedLayers |= m_PassedLayers;
    }

    /// <summary>The speed falls from one and a half times the mean to half of it.</summary>
    private float CoveredShare()
    {
        float time = Maths.Clamp01(m_Time / m_Duration);
        return time * (1.5f - 0.5f * time);
    }
}
