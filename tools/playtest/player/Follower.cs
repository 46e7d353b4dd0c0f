/*
 * Lets a guest play by thinking twenty times a second at most and stepping the session on every
 * call. Each thought answers open screens first, then waits unless both its own living hero and
 * the partner are there, and only then fights and follows. The partner's places go into m_Trail,
 * and Follow walks to the next mark, round corners with m_Scout's help, or dashes where the trail
 * leaps. Fight runs before the button press, which reads the Intent that it sets.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Plays as the guest of an online game: it goes where the host has gone, and fights what the host fights.</summary>
internal sealed class Follower(Session session, Hands hands, Rng rng)
{
    private const double ThoughtSeconds = 0.05;
    private const double PressGapSeconds = 1.5;
    private const string FightIntent = "fights";
    private const double PlanSeconds = 0.5;
    private const float ReachedWithin = 0.35f;
    private const float CloseEnough = 0.9f;
    private const float HealthToDrink = 0.5f;
    private const float StepLength = 0.5f;
    private const float JourneyLength = 8f;

    // The partner may come back, and then there was no need to leap after it.
    private const double LeapAfterSeconds = 5;
    private const float SightRange = 8f;

    private readonly Screens m_Screens = new(session, hands, rng);
    private readonly Legs m_Legs = new(session, hands, rng);
    private readonly Trail m_Trail = new();
    private readonly Scout m_Scout = new(session);
    private List<Vector2Int> m_Way = [];
    private Vector2 m_LastFeet;
    private double m_NextPlan;
    private double m_LeapAt;
    private double m_NextThought;
    private double m_NextPress;

    public string Intent
    {
        get;
        private set
        {
            // Tells the session only of changes, as Intent is set on every thought.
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
        // Taps end after the session's step, so that a press from this thought lasts through it.
        hands.EndTaps();
    }

    private void Think()
    {
        if (m_Screens.Answer())
        {
            Intent = $"answers screens, last with {m_Screens.Pressed}";
            return;
        }

        if (Party.Own.Hero.OrNone() is not { IsAlive: true } hero || !GuestSeat.Partner.Exists())
        {
            Intent = "waits for a hero and its partner";
            hands.LetGo();
            return;
        }

        // More than 8 units between two thoughts is no walk but a journey to another place, where
        // the old marks would lead nowhere.
        if (Vector2.Distance(hero.Position, m_LastFeet) > JourneyLength)
            m_Trail.Forget();
        m_LastFeet = hero.Position;
        m_Trail.Note(GuestSeat.Partner.Position, session.Seconds);
        Fight(hero);
        Follow(hero, GuestSeat.Partner.Position);
        if (session.Seconds >= m_NextPress)
        {
            m_NextPress = session.Seconds + PressGapSeconds;
            // Below half health every second press on average is a flask. The others use the skill
            // in a fight and otherwise whatever is at hand, which lets the guest through doors and
            // portals without looking for them.
            hands.Do(hero.Health.Normalized < HealthToDrink && rng.Chance(0.5f) ? Deed.Flask : Intent == FightIntent ? Deed.Skill : Deed.Interact);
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
        // Called without a foe too, so that the trigger is let go when the last one is gone.
        hands.Fire(nearest is not null);
        Intent = nearest is null ? "follows its partner" : FightIntent;
    }

    private void Follow(IPlayer hero, Vector2 partner)
    {
        var (feet, way) = (hero.Position, partner - hero.Position);
        // Being close is not enough to stop: with a wall or a gap between them the guest keeps to
        // the trail.
        if (m_Trail.NextFor(feet) is not { } next || (way.Length < CloseEnough && Legs.IsFree(feet, way, way.Length)))
        {
            m_Legs.Stand();
            return;
        }

        if (!next.IsLeap)
        {
            // Pushed on by each thought that walks, so the five seconds run from the last step
            // before the leap.
            m_LeapAt = session.Seconds + LeapAfterSeconds;
            var direction = Towards(feet, next.Place);
            // Half a unit ahead is tested, and a hazard there is crossed with a dash at once,
            // without the wait.
            if (m_Scout.LeadsIntoHazard(feet, StepLength * direction))
                Leap(hero, direction);
            else
                m_Legs.Walk(hero, direction);
            return;
        }

        m_Legs.Stand();
        if (session.Seconds >= m_LeapAt)
            Leap(hero, next.Place - feet);
    }

    private void Leap(IPlayer hero, Vector2 way)
    {
        m_Legs.Stand();
        // Without a charge the hero stays standing, since walking on would lead into what it
        // should leap over.
        if (hero.DashCharges == 0)
            return;

        // The direction goes to the hands before the press, so that the dash has one to take.
        hands.Walk(way.Normalized);
        hands.Do(Deed.Dash);
    }

    /// <summary>Straight on, or round the corner if the partner was out of sight for a while.</summary>
    private Vector2 Towards(Vector2 feet, Vector2 place)
    {
        var leg = place - feet;
        if (m_Scout.IsOpen(feet, leg))
            return leg.Normalized;

        if (session.Seconds >= m_NextPlan)
        {
            m_NextPlan = session.Seconds + PlanSeconds;
            // No way gives an empty list, and the hero then heads straight for the place.
            m_Way = m_Scout.Find(feet, place) ?? [];
        }

        var body = Ways.BodyOf(feet);
        // Drops the cells already reached, several at once if need be, so that the hero does not
        // turn back for one behind it.
        while (m_Way.Count > 0 && Vector2.Distance(body, CellGrid.CellCenter(m_Way[0])) < ReachedWithin)
            m_Way.RemoveAt(0);
        return m_Way.Count > 0 ? (CellGrid.CellCenter(m_Way[0]) - body).Normalized : leg.Normalized;
    }
}
