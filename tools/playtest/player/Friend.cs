using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>The second player on the same device: joins in the town, stays near the first, fights, uses what lies about, answers what it is asked and helps up.</summary>
internal sealed class Friend
{
    /// <summary>So close one stands to help another up.</summary>
    public const float Helping = 0.8f;

    private const double ThoughtSeconds = 0.05;
    private const float Near = 4f;

    // For so long it goes its own way, and for so long it stays with the first hero.
    private const float LongestMood = 20f;

    private static readonly PadButton[] s_Buttons = Enum.GetValues<PadButton>();

    private readonly Session m_Session;
    private readonly PadHands m_Hands = new();
    private readonly Rng m_Rng;
    private readonly Screens m_Screens;
    private readonly Fighter m_Fighter;
    private readonly Explorer m_Explorer;
    private double m_NextThought;
    private double m_MoodEnds;
    private bool m_IsCurious;
    private int m_Choices;
    private bool m_IsLeaving;
    private bool m_HasLeft;
    private bool m_IsWild;

    public Friend(Session session, int seed)
    {
        m_Session = session;
        m_Rng = new Rng(seed);
        m_Screens = new Screens(session, m_Hands, m_Rng);
        m_Fighter = new Fighter(session, m_Hands, m_Rng);
        m_Explorer = new Explorer(session, m_Hands, new Legs(session, m_Hands, m_Rng), m_Rng);
        session.Stepped += Step;
        session.Started += () => m_Hands.PlugAnew();
    }

    /// <summary>Now and then it presses whatever is under its thumbs.</summary>
    public bool Hammers { get; init; }

    public static PlayerController? Hero => Party.Friend.Hero as PlayerController;

    /// <summary>It has had enough: it pulls the plug, or holds the button for it until it is gone.</summary>
    public void Leave(bool byPlug)
    {
        m_Session.Tell(byPlug ? "the friend's pad is unplugged" : "the friend leaves");
        m_Hands.LetGo();
        m_IsLeaving = !byPlug;
        m_HasLeft = true;
        if (byPlug)
            m_Hands.PlugAnew();
    }

    /// <summary>Any button at any time, menus and all.</summary>
    private void Hammer()
    {
        if (m_Session.Seconds >= m_MoodEnds || !Hero.Exists())
            m_IsWild = false;
        Hold(m_Rng.Chance(0.5f), m_Rng.Pick(s_Buttons));
        if (m_Rng.Chance(0.2f))
            m_Hands.Walk(m_Rng.InsideUnitCircle());
        if (!m_IsWild)
            LetGo();
    }

    private void LetGo()
    {
        m_Hands.LetGo();
        Hold(false, s_Buttons);
    }

    private void Hold(bool down, params ReadOnlySpan<PadButton> buttons)
    {
        foreach (var button in buttons)
            SimulatedInput.SetPadButton(m_Hands.Pad, button, down);
    }

    private void Step()
    {
        m_Hands.EndTaps();
        if (m_Session.Seconds < m_NextThought)
            return;

        m_NextThought = m_Session.Seconds + ThoughtSeconds;
        if (m_IsWild)
        {
            Hammer();
            return;
        }

        m_IsLeaving &= Hero.Exists();
        Hold(m_IsLeaving, PadButton.Select);
        if (!m_IsLeaving)
            Think();
    }

    private void Think()
    {
        if (Hero.OrNone() is not { } hero)
        {
            bool mayJoin = m_Session.State == GameState.Hub
                ? Party.Own.Hero.Exists()
                : !m_HasLeft && GameServices.Get<IRunService>()?.HostRun?.SeatOf(FriendSeat.ThisDevice) is not null;
            m_Hands.LetGo();
            Hold(mayJoin, PadButton.LeftShoulder, PadButton.RightShoulder);
            m_Choices = m_Rng.Range(0, ContentDB.Classes.Count);
            return;
        }

        if (InputFocus.Asks == Asked.Friend && m_Screens.Answer())
            return;

        if (GameServices.Get<IDungeonService>() is not DungeonService dungeon || (dungeon.Floor?.Grid ?? dungeon.Hub?.Grid) is not { } grid
            || Party.Own.Hero.OrNone() is not { } host || hero.IsDown || GameServices.Get<IUIService>() is { AnyPanelOpen: true } or { RunChoiceOpen: true })
        {
            m_Hands.LetGo();
            return;
        }

        if (hero.IsHubMode && m_Choices-- > 0)
        {
            m_Hands.Do(Deed.Swap);
            return;
        }

        if (m_Session.Seconds >= m_MoodEnds)
        {
            m_IsCurious = !m_IsCurious;
            m_IsWild = Hammers && m_Rng.Chance(0.5f);
            LetGo();
            m_MoodEnds = m_Session.Seconds + m_Rng.Range(1f, LongestMood);
        }

        if (!host.IsAlive)
            m_Explorer.GoTo(hero, grid, host.Position, Helping);
        else if (m_Fighter.Fight(hero, grid))
            return;
        else if (m_IsCurious && !hero.IsHubMode)
            m_Explorer.Explore(hero, grid, dungeon.Floor);
        else
            m_Explorer.GoTo(hero, grid, host.Position, Near);
        m_Hands.Fire(false);
    }
}
