using Veyldrift.Combat;

namespace Veyldrift.Player;

/// <summary>Heals a hero for a share of the damage that it deals, in lumps, and only so much in a second.</summary>
internal sealed class Lifesteal
{
    private const float SecondsBetweenHeals = 0.25f;
    private const float SmallestCap = 2f;
    private const float CapPerHealth = 0.05f;
    private const float SmallestShownHeal = 1f;

    private Interval m_HealDue = new(SecondsBetweenHeals);
    private double m_WindowStart = double.NegativeInfinity;
    private float m_TakenInWindow;
    private float m_Pending;

    public void Take(float damageDealt, float rate, Health health)
    {
        if (rate <= 0f)
            return;

        if (Clock.PreciseTime - m_WindowStart >= 1)
        {
            m_WindowStart = Clock.PreciseTime;
            m_TakenInWindow = 0f;
        }

        float cap = MathF.Max(SmallestCap, CapPerHealth * health.Max);
        float taken = MathF.Max(0f, MathF.Min(rate * damageDealt, cap - m_TakenInWindow));
        m_TakenInWindow += taken;
        m_Pending += taken;
    }

    /// <summary>What comes due at full health, or after death, is lost.</summary>
    public void Tick(Health health, float deltaTime)
    {
        if (m_Pending <= 0f || !m_HealDue.Tick(deltaTime))
            return;

        health.Heal(m_Pending, showNumber: m_Pending >= SmallestShownHeal);
        m_Pending = 0f;
    }
}
