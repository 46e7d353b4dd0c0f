using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>Plays as the guest of an online game: it goes where the host has gone, and fights what the host fights.</summary>
internal sealed class Follower(Session session, Hands hands, Rng rng)
{
    private const double ThoughtSeconds = 0.05;
    private const double PressGapSeconds = 1.5;
    private const string FightIntent = "fights";
    private const double PlanSeconds = 0.5;
    private const double LeapAfterSeconds = 40;
    private const float ReachedWithin = 0.35f;

    // In cells.
    private const int CloseEnough = 2;
    private const float SightRange = 8f;

    private readonly Screens m_Screens = new(session, hands, rng);
    private readonly Legs m_Legs = new(session, hands, rng);
    private readonly Scout m_Scout = new(session);
    private List<Vector2Int>? m_Way;
    private Rect? m_Crossing;
    private double m_NextPlan;
    private double m_LostAt;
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

        if (hero is PlayerController { LooksFalling: true })
        {
            m_Scout.RememberFall(hero.Position);
            m_Crossing = GroundOf(GuestSeat.Map?.CurrentRoom);
        }

        Fight(hero);
        Follow(hero, GuestSeat.Partner.Position);
        if (session.Seconds >= m_NextPress)
        {
            m_NextPress = session.Seconds + PressGapSeconds;
            hands.Do(Intent == FightIntent ? Deed.Skill : Deed.Interact);
        }
    }

    private static Rect? GroundOf(IRoom? room)
    {
        if (room is null)
            return null;

        var size = new Vector2(room.Bounds.Width, room.Bounds.Height);
        return new Rect(room.Center - size / 2f, size);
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
        Intent = nearest is not null ? FightIntent : m_Way is null ? "finds no way to its partner" : "follows its partner";
    }

    private void Follow(IPlayer hero, Vector2 partner)
    {
        if (session.Seconds >= m_NextPlan)
        {
            m_NextPlan = session.Seconds + PlanSeconds;
            m_Way = m_Scout.Find(hero.Position, partner);
        }

        // One fall in a room full of pits is enough: the partner will come back out of it.
        if (m_Crossing is { } crossing && crossing.Contains(partner))
        {
            m_Legs.Stand();
            return;
        }

        var body = Ways.BodyOf(hero.Position);
        while (m_Way is { Count: > 0 } && Vector2.Distance(body, CellGrid.CellCenter(m_Way[0])) < ReachedWithin)
            m_Way.RemoveAt(0);
        if (m_Way is not null)
            m_LostAt = session.Seconds;

        if (m_Way is { Count: > CloseEnough })
        {
            m_Legs.Walk(hero, (CellGrid.CellCenter(m_Way[0]) - body).Normalized);
            return;
        }

        // The partner may come back from where there is no way, and need not be leapt after.
        m_Legs.Stand();
        if (m_Way is not null || session.Seconds - m_LostAt < LeapAfterSeconds)
            return;

        m_Scout.ForgetFalls();
        hands.Walk((partner - hero.Position).Normalized);
        hands.Do(Deed.Dash);
    }
}
