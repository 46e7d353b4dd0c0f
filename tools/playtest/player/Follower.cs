using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Plays as the guest of an online game: it goes where the host has gone, and fights what the host fights.</summary>
internal sealed class Follower(Session session, Hands hands, Rng rng)
{
    private const double ThoughtSeconds = 0.05;
    private const double PressGapSeconds = 1.5;
    private const string FightIntent = "fights";
    private const float CloseEnough = 1.6f;

    // The partner may come back, and then there was no need to leap after it.
    private const double LeapAfterSeconds = 5;
    private const float SightRange = 8f;

    private readonly Screens m_Screens = new(session, hands, rng);
    private readonly Legs m_Legs = new(session, hands, rng);
    private readonly Trail m_Trail = new();
    private Trail.Footstep? m_Leap;
    private double m_LeapAt;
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

        m_Trail.Note(GuestSeat.Partner.Position);
        Fight(hero);
        Follow(hero, GuestSeat.Partner.Position);
        if (session.Seconds >= m_NextPress)
        {
            m_NextPress = session.Seconds + PressGapSeconds;
            hands.Do(Intent == FightIntent ? Deed.Skill : Deed.Interact);
        }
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
        Intent = nearest is null ? "follows its partner" : FightIntent;
    }

    private void Follow(IPlayer hero, Vector2 partner)
    {
        var way = partner - hero.Position;
        if (m_Trail.NextFor(hero.Position) is not { } next || (way.Length < CloseEnough && Legs.IsFree(hero.Position, way, way.Length)))
        {
            m_Legs.Stand();
            return;
        }

        if (next.IsLeap && next != m_Leap)
        {
            m_Leap = next;
            m_LeapAt = session.Seconds + LeapAfterSeconds;
        }

        if (next.IsLeap && session.Seconds < m_LeapAt)
        {
            m_Legs.Stand();
            return;
        }

        m_Legs.Walk(hero, (next.Place - hero.Position).Normalized);
        if (next.IsLeap)
            hands.Do(Deed.Dash);
    }
}
