using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>
/// What the hero suffers in one room, in shares of full health. It is healed at once, so that all of it can be seen, and what is written here
/// tells when it would have died.
/// </summary>
internal sealed class Harm : IDisposable
{
    private const double MomentSeconds = 0.6;
    private const float SamePlace = 0.35f;

    private readonly Session m_Session;
    private readonly Subscriptions m_Heard = new();
    private readonly List<(double At, float Share)> m_FromFloor = [];
    private readonly double m_Start;
    private Vector2 m_Stood;
    private Vector2 m_BroughtTo;

    public Harm(Session session)
    {
        (m_Session, m_Start) = (session, session.Seconds);
        m_Heard.Listen<DamageTakenEvent>(Note);
    }

    public float Lost { get; private set; }

    public int Falls { get; private set; }

    /// <summary>From where the hero had been brought back to, without a step: there was no choice.</summary>
    public int FallsAgain { get; private set; }

    /// <summary>The most that pools, traps and the like have taken within a moment.</summary>
    public float WorstMoment { get; private set; }

    public string WorstMomentBy { get; private set; } = "";

    /// <summary>None for who has lived.</summary>
    public (double Seconds, string By)? Death { get; private set; }

    /// <summary>To be called after each frame.</summary>
    public void Heal(IPlayer hero)
    {
        if (!hero.ControlsLocked)
            m_Stood = hero.Position;
        hero.Health.SetShare(1f);
    }

    public void Dispose() => m_Heard.Clear();

    private void Note(DamageTakenEvent hit)
    {
        if (Party.Own.Hero.OrNone() is not { } hero || hit.Target != hero.Health || hit.Result.HealthDamage <= 0f || hit.Info.Has(DamageFlags.Price))
            return;

        float share = hit.Result.HealthDamage / hero.Health.Max;
        Lost += share;
        if (Lost >= 1f)
            Death ??= (m_Session.Seconds - m_Start, Killer.NameOf(hit.Info));
        if (!hit.Info.Has(DamageFlags.Hazard))
            return;

        if (hit.Info.Has(DamageFlags.TrueDamage))
            Fall(hero.Position);
        m_FromFloor.RemoveAll(other => other.At < m_Session.Seconds - MomentSeconds);
        m_FromFloor.Add((m_Session.Seconds, share));
        float moment = m_FromFloor.Sum(static other => other.Share);
        if (moment > WorstMoment)
            (WorstMoment, WorstMomentBy) = (moment, Killer.NameOf(hit.Info));
    }

    private void Fall(Vector2 broughtTo)
    {
        Falls++;
        if (Vector2.Distance(m_Stood, m_BroughtTo) < SamePlace)
            FallsAgain++;
        m_BroughtTo = broughtTo;
    }
}
