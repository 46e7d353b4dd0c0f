/*
 * Plays a hero in one room through the input a player would give, with a manner that decides where
 * it walks, dashes and presses. Meet must come first, as it sets the room, the places and the way
 * that the rest reads. The caller then repeats Step, or StepOut to send the hero back. When a
 * thought is due, open screens are answered first, and else the hero strikes and moves; after that
 * the session advances. Until the hero has been inside, Step only brings it in through the gate.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>Knows nothing of the room: it sees pits and strikes at foes, but keeps to its manner, whatever comes.</summary>
internal sealed class Newcomer
{
    private const double ThoughtSeconds = 0.05;
    private const double PressGapSeconds = 0.4;
    private const double StoppedAfterSeconds = 0.4;
    private const double InsideSeconds = 1;
    private const double LongestTrigger = 3;
    private const float LeastWay = 0.15f;
    private const float Reach = 0.5f;
    private const float BesideMiddle = 1.6f;
    private const float Probe = 0.55f;
    private const float TurnChance = 0.15f;
    private const int LongestLeap = 3;

    private readonly Session m_Session;
    private readonly Hands m_Hands;
    private readonly Rng m_Rng;
    private readonly Screens m_Screens;
    private readonly Legs m_Legs;
    private Explorer m_Explorer;
    private RoomController m_Room = null!;
    private Manner m_Manner;
    private Vector2 m_Start;
    private Vector2 m_Gate;
    private Vector2 m_Way;
    private Vector2 m_LastFeet;
    private double m_MovedAt;
    private double m_InsideAt;
    private double m_NextThought;
    private double m_NextPress;
    private bool m_HasStopped;

    public Newcomer(Session session, PlayOptions options)
    {
        m_Session = session;
        m_Hands = options.UsesPad ? new PadHands() : new KeyboardHands();
        m_Rng = new Rng(options.Seed);
        m_Screens = new Screens(session, m_Hands, m_Rng);
        m_Legs = new Legs(session, m_Hands, m_Rng);
        m_Explorer = new Explorer(session, m_Hands, m_Legs, m_Rng);
    }

    /// <summary>It has been in the room.</summary>
    public bool HasComeIn => !double.IsPositiveInfinity(m_InsideAt);

    /// <param name="start">Where it stands, a few steps before the gate.</param>
    /// <param name="inward">The way through the gate.</param>
    public void Meet(RoomController room, Manner manner, Vector2 start, Vector2 gate, Vector2 inward)
    {
        (m_Room, m_Manner, m_Start, m_Gate, m_Way) = (room, manner, start, gate, inward);
        (m_InsideAt, m_HasStopped) = (double.PositiveInfinity, false);
        // Its own state starts afresh with each room, while hands, legs and screens are kept.
        m_Explorer = new Explorer(m_Session, m_Hands, m_Legs, m_Rng);
    }

    public void Step() => Step(Behave);

    /// <summary>It has seen enough, and goes back to where it came from.</summary>
    public void StepOut() => Step((hero, grid) => m_Explorer.GoTo(hero, grid, m_Start, Reach));

    public void Rest() => m_Hands.LetGo();

    private static bool IsPit(CellGrid grid, Vector2 place)
    {
        var (x, y) = CellGrid.WorldToCell(place);
        return grid.Has(x, y, CellFlags.Pit);
    }

    private void Step(Action<PlayerController, CellGrid> move)
    {
        if (m_Session.Seconds >= m_NextThought)
        {
            // Thinks about twenty times a second of session time (1 / 0.05), or in each step while
            // the legs are careful, since a next thought at 0 is already due.
            m_NextThought = m_Legs.IsCareful ? 0 : m_Session.Seconds + ThoughtSeconds;
            if (!m_Screens.Answer() && Party.Own.Hero is PlayerController { IsAlive: true } hero && m_Room.Exists())
            {
                Strike(hero);
                move(hero, m_Room.Floor.Grid);
            }
        }

        // Taps end only after the session has advanced, or it would not see what was pressed in
        // this thought.
        m_Session.Step();
        m_Hands.EndTaps();
    }

    private void Strike(PlayerController hero)
    {
        var foe = Fighter.Target(hero);
        if (foe is { } goal)
            m_Hands.Aim(Ways.BodyOf(hero.Position), goal);
        // A weapon that charges is held until the charge is full and then let go. Others are held
        // but for the first 0.1 seconds of every 3: at 6.05 the remainder is 0.05 and the trigger
        // is up, at 6.2 it is down again.
        m_Hands.Fire(foe is not null
            && (hero.Weapons.Current is { ChargeTime: > 0f } ? hero.Weapons.Charge01 < 1f : m_Session.Seconds % LongestTrigger > ThoughtSeconds * 2));
    }

    private void Behave(PlayerController hero, CellGrid grid)
    {
        // The mark moves only once the hero is more than 0.15 away from it, so trembling on the
        // spot does not count as getting on.
        if (Vector2.Distance(hero.Position, m_LastFeet) > LeastWay)
            (m_LastFeet, m_MovedAt) = (hero.Position, m_Session.Seconds);
        if (!HasComeIn)
        {
            ComeIn(hero, grid);
            return;
        }

        // For the first second inside, the manners guarded by this fall to the default case and go
        // straight on, away from the gate.
        bool isNew = m_Session.Seconds - m_InsideAt < InsideSeconds;
        switch (m_Manner)
        {
            case Manner.StopsInTheMiddle:
                m_Explorer.GoTo(hero, grid, m_Room.Center, BesideMiddle);
                break;
            case Manner.UsesAtOnce or Manner.StandsOnIt:
                GoToThing(hero, grid);
                break;
            case Manner.DashesAtAll:
                Dash(hero);
                break;
            case Manner.HugsTheWalls when !isNew:
                Hug(hero, grid);
                break;
            case Manner.FleesIntoCorners when !isNew:
                Flee(hero, grid);
                break;
            case Manner.TurnsBack when !isNew:
                Run(hero, grid, Vector2.Dot(hero.Position - m_Start, m_Way) < Reach ? Vector2.Zero : -m_Way);
                break;
            default:
                // Once it has not got on for 0.4 seconds it stays stopped until the next Meet,
                // even if something shoves it along.
                m_HasStopped |= m_Session.Seconds - m_MovedAt > StoppedAfterSeconds;
                Run(hero, grid, m_HasStopped ? Vector2.Zero : m_Way);
                break;
        }
    }

    private void ComeIn(PlayerController hero, CellGrid grid)
    {
        if (m_Room.ContainsInterior(hero.Position, 0.3f))
            m_InsideAt = m_MovedAt = m_Session.Seconds;
        // Measured along the way only: with the gate at x = 10 and the way (1, 0), it walks
        // straight on from x = 9.45, and before that the explorer leads it.
        if (Vector2.Dot(hero.Position - m_Gate, m_Way) > -Probe)
            m_Hands.Walk(m_Way);
        else
            m_Explorer.GoTo(hero, grid, m_Gate, 0.3f);
    }

    /// <summary>Nobody runs into a pit that is there to be seen: one leaps over it, or stops.</summary>
    private void Run(PlayerController hero, CellGrid grid, Vector2 way)
    {
        // A dash is left alone, or the hero would stop itself in the middle of its leap.
        if (way != Vector2.Zero && !hero.IsDashing && IsPit(grid, hero.Position + Probe * way))
        {
            // One walkable cell at 1, 2 or 3 units ahead is enough: with pits at 1 and 2 and floor
            // at 3 it leaps, with pits at all three it stops.
            bool canLeap = hero.DashCharges > 0 && Enumerable.Range(1, LongestLeap).Any(far =>
            {
                var (x, y) = CellGrid.WorldToCell(hero.Position + far * way);
                return grid.IsWalkable(x, y);
            });
            if (canLeap)
                m_Hands.Do(Deed.Dash);
            else
                way = Vector2.Zero;
        }

        m_Hands.Walk(way);
    }

    private bool IsOpen(PlayerController hero, CellGrid grid, Vector2 way) =>
        Legs.IsFree(hero.Position, way, Probe) && !IsPit(grid, hero.Position + Probe * way) && m_Room.ContainsInterior(hero.Position + Probe * way, 0f);

    /// <summary>The wall stays on its right.</summary>
    private void Hug(PlayerController hero, CellGrid grid)
    {
        var right = new Vector2(m_Way.Y, -m_Way.X);
        // With the way ahead and the right both shut it turns left without a test. If left is shut
        // too, the next thought turns again, so a dead end is left in two turns.
        if (!IsOpen(hero, grid, m_Way))
            m_Way = IsOpen(hero, grid, right) ? right : -right;
        else if (IsOpen(hero, grid, right) && m_Rng.Chance(TurnChance))
            m_Way = right;
        m_Hands.Walk(m_Way);
    }

    private void Flee(PlayerController hero, CellGrid grid)
    {
        var away = (hero.Position - (Fighter.Target(hero) ?? m_Start)).Normalized;
        // A way must lead away by more than 0.1 to be taken: with away (1, 0), the way (0, 1)
        // gives 0 and is passed over. If none is left, as in a corner, it stands.
        var (best, gain) = (Vector2.Zero, 0.1f);
        foreach (var way in Legs.Directions)
        {
            if (Vector2.Dot(way, away) > gain && IsOpen(hero, grid, way))
                (best, gain) = (way, Vector2.Dot(way, away));
        }

        m_Hands.Walk(best);
    }

    private void Dash(PlayerController hero)
    {
        var thing = NearestThing(hero);
        var goal = Fighter.Target(hero) ?? (thing.Exists() ? thing.Transform.Position : m_Room.Center);
        // On top of the goal there is no clear direction to it, so a random one keeps the hero
        // dashing about.
        m_Hands.Walk(Vector2.Distance(goal, hero.Position) < Reach ? m_Rng.Pick(Legs.Directions.ToArray()) : (goal - hero.Position).Normalized);
        if (hero.DashCharges > 0 && !hero.IsDashing)
            m_Hands.Do(Deed.Dash);
    }

    private void GoToThing(PlayerController hero, CellGrid grid)
    {
        var thing = NearestThing(hero);
        if (!thing.Exists())
        {
            m_Explorer.GoTo(hero, grid, m_Room.Center, BesideMiddle);
            return;
        }

        // StandsOnIt passes this by and only walks onto the thing. UsesAtOnce stands still and
        // presses at most once in 0.4 seconds.
        if (hero.CurrentInteractable == thing && m_Manner == Manner.UsesAtOnce)
        {
            m_Hands.Walk(Vector2.Zero);
            if (m_Session.Seconds < m_NextPress)
                return;

            m_NextPress = m_Session.Seconds + PressGapSeconds;
            m_Hands.Do(Deed.Interact);
            return;
        }

        m_Explorer.GoTo(hero, grid, thing.Transform.Position, Reach);
    }

    private IInteractable? NearestThing(PlayerController hero)
    {
        // CanInteract is asked while this hero's turn is held, as FirstOrDefault runs the filter
        // before the method returns and the turn ends.
        using var turn = Party.Act(hero);
        return HandSights.ThingsAround(hero.Position)
            .FirstOrDefault(thing => thing.CanInteract && m_Room.Bounds.Contains(CellGrid.WorldToCell(thing.Transform.Position)));
    }
}
