using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>
/// How an enemy comes into the world: it grows to its size. Called up out of nothing, it also fades in, and can neither be hurt nor touched
/// before it stands there.
/// </summary>
public sealed class EnemyEntrance
{
    private const float SummonedSeconds = 0.6f;
    private const float SummonedFrom = 0.15f;
    private const float PlainSeconds = 0.15f;
    private const float PlainFrom = 0.55f;

    private readonly EnemyController m_Owner;
    private readonly float m_From;
    private Countdown m_Time;

    public EnemyEntrance(EnemyController owner, bool isSummoned)
    {
        m_Owner = owner;
        IsSummoning = isSummoned;

        // A mimic takes the place of a chest, which is as large as itself.
        m_From = isSummoned ? SummonedFrom : owner.Def.Archetype == EnemyArchetype.Mimic ? 1f : PlainFrom;
        m_Time.Start(isSummoned ? SummonedSeconds : PlainSeconds);
        Size = m_From;
    }

    /// <summary>It has not yet arrived, and only watches.</summary>
    public bool IsOn { get; private set; } = true;

    /// <summary>It is still being called up.</summary>
    public bool IsSummoning { get; private set; }

    /// <summary>A factor on the size of the picture.</summary>
    public float Size { get; private set; }

    public void Begin()
    {
        if (m_Owner.IsElite)
            m_Owner.Sfx("sfx.elite_spawn", IsSummoning ? 0.8f : 0.9f, IsSummoning ? 0.08f : 0.1f);
        if (IsSummoning || m_Owner.IsElite)
            EnemyVoices.RequestSpawn(m_Owner, m_Owner.Pos, sting: IsSummoning);
        if (!IsSummoning)
            return;

        m_Owner.Health.InvulnerableLocks++;
        m_Owner.Fade(0f);
        Cue.Fx("fx.spawn", m_Owner.Pos, scale: MathF.Max(0.8f, 3f * m_Owner.Radius), tint: EnemyTuning.SummonViolet);
        Cue.TelegraphCircle(m_Owner.Pos, MathF.Max(0.5f, 2.2f * m_Owner.Radius), SummonedSeconds, EnemyTuning.SummonViolet);
    }

    /// <summary>True when it has arrived.</summary>
    public bool Tick(float deltaTime)
    {
        m_Time.Tick(deltaTime);
        float t = m_Time.Progress;
        Size = Maths.LerpUnclamped(m_From, 1f, EaseOutBack(t));
        if (IsSummoning)
            m_Owner.Fade(t);
        if (m_Time.IsRunning)
            return false;

        Size = 1f;
        IsOn = false;
        if (IsSummoning)
            Stand();
        return true;
    }

    /// <summary>Death comes first.</summary>
    public void BreakOff()
    {
        IsOn = false;
        IsSummoning = false;
    }

    private void Stand()
    {
        IsSummoning = false;
        m_Owner.Health.InvulnerableLocks--;
        m_Owner.Fade(1f);
        m_Owner.Flash(Color.White, 0.1f);
        m_Owner.Punch(-0.12f, 0.22f);
        if (m_Owner.Elite is { } elite)
            Cue.LightFlash(m_Owner.Center, elite.Color, 1.6f, 2.5f, 0.25f);
    }

    /// <summary>Shoots a little past its goal and comes back.</summary>
    private static float EaseOutBack(float t)
    {
        float left = t - 1f;
        return 1f + 2.70158f * left * left * left + 1.70158f * left * left;
    }
}
