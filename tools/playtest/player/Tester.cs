/*
 * Plays one hero by keyboard or pad. The owner calls Step in a loop: it lets Think decide what the
 * hands do, about every 0.05 seconds or on each step while the legs are careful, then moves the
 * session on and ends the taps. Think goes down a fixed order of urgency and stops at the first
 * case that applies: waiting for the friend's answer, screens, no living hero, a fallen friend, a
 * fight, the bag, and last exploring. The parts that do the work share one pair of hands and one
 * random generator.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>Plays the game by its devices alone; it may look at everything.</summary>
internal sealed class Tester
{
    private const double ThoughtSeconds = 0.05;
    /// <summary>
    /// Share of full health the hero must have more of before it goes to a fallen friend; at 0.4 or
    /// less it looks after itself.
    /// </summary>
    private const float HealthToHelp = 0.4f;

    // One of two who play looks into the bag so often. What it shows and does there must be for this player and not for the other.
    private const double BagGapSeconds = 60;

    private readonly Session m_Session;
    private readonly Hands m_Hands;
    private readonly Screens m_Screens;
    private readonly Fighter m_Fighter;
    private readonly Legs m_Legs;
    private readonly Explorer m_Explorer;
    private double m_NextThought;
    private double m_NextBag = BagGapSeconds;

    public Tester(Session session, PlayOptions options)
    {
        m_Session = session;
        m_Hands = options.UsesPad ? new PadHands() : new KeyboardHands();
        if (m_Hands is PadHands pad)
            session.Started += () => pad.PlugAnew();
        // Shared by all four parts, so an extra draw in one shifts what the others get from the
        // same seed.
        var rng = new Rng(options.Seed);
        m_Legs = new Legs(session, m_Hands, rng);
        m_Screens = new Screens(session, m_Hands, rng);
        m_Fighter = new Fighter(session, m_Hands, rng);
        m_Explorer = new Explorer(session, m_Hands, m_Legs, rng);
        // Takes the place of any earlier source. A play with an account of its own sets it after
        // making the tester, as CoopGuestPlay does.
        session.Intent = () => Intent;
    }

    /// <inheritdoc cref="Explorer.GoesRoundTown"/>
    public bool GoesRoundTown
    {
        get => m_Explorer.GoesRoundTown;
        init => m_Explorer.GoesRoundTown = value;
    }

    /// <inheritdoc cref="Explorer.Shares"/>
    public bool Shares { init => m_Explorer.Shares = value; }

    /// <inheritdoc cref="Screens.Preference"/>
    public Func<List<Selectable>, Selectable?>? Preference { init => m_Screens.Preference = value; }

    /// <summary>None if it plays with keyboard and mouse.</summary>
    public PadHands? Pad => m_Hands as PadHands;

    /// <summary>What it is about, for a finding.</summary>
    public string Intent
    {
        get;
        private set
        {
            if (field != value)
                m_Session.Tell(value);
            field = value;
        }
    } = "";

    /// <summary>Takes its hands off, so that something else can play.</summary>
    public void Rest() => m_Hands.LetGo();

    public void Step()
    {
        if (m_Session.Seconds >= m_NextThought)
        {
            Think();
            // Zero makes the next step think again. Otherwise a thought at 10 seconds is followed
            // by one at about 10.05.
            m_NextThought = m_Legs.IsCareful ? 0 : m_Session.Seconds + ThoughtSeconds;
        }

        m_Session.Step();
        m_Hands.EndTaps();
    }

    private void Think()
    {
        if (!PlayerDevices.HasKeys(InputFocus.Asks))
        {
            Intent = "waits for its friend's answer";
            m_Hands.LetGo();
            return;
        }

        if (m_Screens.Answer())
        {
            Intent = $"answers screens, last with {m_Screens.Pressed}";
            return;
        }

        if (Party.Own.Hero is not PlayerController { IsAlive: true } hero || GameServices.Get<IDungeonService>() is not DungeonService dungeon
            || (dungeon.Floor?.Grid ?? dungeon.Hub?.Grid) is not { } grid)
        {
            Intent = "waits for a hero";
            m_Hands.LetGo();
            return;
        }

        if (Friend.Hero.OrNone() is { IsDown: true } fallen && hero.Health.Normalized > HealthToHelp)
        {
            Intent = "helps its friend up";
            // The fighter is not asked on this path, so nothing else here would let go of a fire
            // button held since the last fight.
            m_Hands.Fire(false);
            m_Explorer.GoTo(hero, grid, fallen.Position, Friend.Helping);
            return;
        }

        if (m_Fighter.Fight(hero, grid))
        {
            Intent = "fights";
            m_Explorer.Replan();
            return;
        }

        m_Hands.Fire(false);
        if (Party.IsPair && m_Session.Seconds >= m_NextBag)
        {
            m_NextBag = m_Session.Seconds + BagGapSeconds;
            m_Hands.Do(Deed.Bag);
            return;
        }

        m_Explorer.Explore(hero, grid, dungeon.Floor);
        Intent = m_Explorer.Intent;
    }
}
