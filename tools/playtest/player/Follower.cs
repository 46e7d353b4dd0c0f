using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Plays as the guest of an online game: it goes where the host has gone, and fights what the host fights.</summary>
internal sealed class Follower(Session session, Hands hands, Rng rng)
{
    private const double ThoughtSeconds = 0.05;
    private const double PressGapSeconds = 1.5;
    private const float StepLength = 0.5f;
    private const float ReachedWithin = 0.45f;
    private const float CloseEnough = 1.6f;

    // Nobody walks as fast: the host has dashed, perhaps over a pit, or gone to another place altogether.
    private const float DashLength = 0.42f;
    private const float JourneyLength = 8f;
    private const float SightRange = 8f;

    private readonly Screens m_Screens = new(session, hands, rng);
    private readonly List<(Vector2 Place, bool IsLeap)> m_Trail = [];
    private Vector2 m_LastPartner;
    private double m_NextThought;
    private double m_NextPress;

    public string Intent
    {
        get;
        private set
        {
            if (field != value)
                session.Tell(value);
            field = value;
        }
    } = "";

    public void Step()
    {
        if (session.Seconds >= m_NextThought)
        {
            m_NextThought = session.Seconds + ThoughtSeconds;
            Think();
        }

        session.Step();
        hands.EndTaps();
    }

    private void Think()
    {
        if (m_Screens.Answer())
        {
            Intent = $"answers screens, last with {m_Screens.Pressed}";
            return;
        }

        if (PlayerRef.Host.OrNone() is not { IsAlive: true } hero || !GuestSeat.Partner.Exists())
        {
            Intent = "waits for a hero and its partner";
            hands.LetGo();
            return;
        }

        Track(hero.Position, GuestSeat.Partner.Position);
        Fight(hero);
        Follow(hero.Position);
        if (session.Seconds >= m_NextPress)
        {
            m_NextPress = session.Seconds + PressGapSeconds;
            hands.Do(rng.Chance(0.5f) ? Deed.Interact : Deed.Skill);
        }
    }

    private void Track(Vector2 feet, Vector2 partner)
    {
        float step = Vector2.Distance(m_LastPartner, partner);
        m_LastPartner = partner;
        if (step > JourneyLength)
            m_Trail.Clear();
        if (m_Trail.Count == 0 || step > DashLength || Vector2.Distance(m_Trail[^1].Place, partner) > StepLength)
            m_Trail.Add((partner, step > DashLength));

        int reached = m_Trail.FindLastIndex(crumb => Vector2.Distance(crumb.Place, feet) < ReachedWithin);
        m_Trail.RemoveRange(0, reached + 1);
    }

    private void Fight(IPlayer hero)
    {
        GuestFoe? nearest = null;
        foreach (var foe in GuestSeat.Foes)
        {
            if (foe.Transform.Exists() && Vector2.Distance(foe.Centre, hero.Position) < SightRange
                && (nearest is not { } best || Vector2.Distance(foe.Centre, hero.Position) < Vector2.Distance(best.Centre, hero.Position)))
                nearest = foe;
        }

        if (nearest is { } target)
            hands.Aim(hero.Position, target.Centre);
        hands.Fire(nearest is not null);
        Intent = nearest is null ? "follows its partner" : "fights";
    }

    private void Follow(Vector2 feet)
    {
        if (m_Trail.Count == 0 || (m_Trail.Count < 4 && Vector2.Distance(m_Trail[^1].Place, feet) < CloseEnough))
        {
            hands.Walk(Vector2.Zero);
            return;
        }

        hands.Walk((m_Trail[0].Place - feet).Normalized);
        if (m_Trail[0].IsLeap)
            hands.Do(Deed.Dash);
    }
}
