using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>The second player on the same device: joins in the town, stays near the first, fights, uses what lies about and helps up.</summary>
internal sealed class Friend
{
    private const double ThoughtSeconds = 0.05;
    private const double PlanSeconds = 0.5;
    private const float Near = 4f;
    private const float Helping = 0.8f;

    // For so long it goes its own way, and for so long it stays with the first hero.
    private const float LongestMood = 20f;

    private readonly Session m_Session;
    private readonly PadHands m_Hands = new();
    private readonly Rng m_Rng;
    private readonly Legs m_Legs;
    private readonly Fighter m_Fighter;
    private readonly Explorer m_Explorer;
    private readonly Ways m_Ways = new();
    private List<Vector2Int> m_Way = [];
    private double m_NextThought;
    private double m_NextPlan;
    private double m_MoodEnds;
    private bool m_IsCurious;

    public Friend(Session session, int seed)
    {
        m_Session = session;
        m_Rng = new Rng(seed);
        m_Legs = new Legs(session, m_Hands, m_Rng);
        m_Fighter = new Fighter(session, m_Hands, m_Rng);
        m_Explorer = new Explorer(session, m_Hands, m_Legs);
        session.Stepped += Step;
    }

    public static PlayerController? Hero => CoopState.Companion as PlayerController;

    public Gamepad Pad => m_Hands.Pad;

    /// <summary>Holds both shoulder buttons, or select: whatever it takes to join or leave.</summary>
    public void Hold(bool down, params ReadOnlySpan<PadButton> buttons)
    {
        foreach (var button in buttons)
            SimulatedInput.SetPadButton(Pad, button, down);
    }

    /// <summary>It wants to play; else it only holds the pad.</summary>
    public bool Plays { get; set; } = true;

    private void Step()
    {
        m_Hands.EndTaps();
        if (m_Session.Seconds < m_NextThought)
            return;

        m_NextThought = m_Session.Seconds + ThoughtSeconds;
        if (Plays)
            Think();
    }

    private void Think()
    {
        if (Hero.OrNone() is not { } hero)
        {
            bool mayJoin = m_Session.State == GameState.Hub && PlayerRef.Host.Exists();
            m_Hands.LetGo();
            Hold(mayJoin, PadButton.LeftShoulder, PadButton.RightShoulder);
            return;
        }

        if (GameServices.Get<IDungeonService>() is not DungeonService dungeon || (dungeon.Floor?.Grid ?? dungeon.Hub?.Grid) is not { } grid
            || PlayerRef.Host.OrNone() is not { } host || hero.IsDown || GameServices.Get<IUIService>() is { AnyPanelOpen: true } or { RunChoiceOpen: true })
        {
            m_Hands.LetGo();
            return;
        }

        if (m_Session.Seconds >= m_MoodEnds)
        {
            m_IsCurious = !m_IsCurious;
            m_MoodEnds = m_Session.Seconds + m_Rng.Range(1f, LongestMood);
        }

        if (!host.IsAlive)
            GoTo(hero, grid, host.Position, Helping);
        else if (m_Fighter.Fight(hero, grid))
            return;
        else if (m_IsCurious && !hero.IsHubMode)
            m_Explorer.Explore(hero, grid, dungeon.Floor);
        else
            GoTo(hero, grid, host.Position, Near);
        m_Hands.Fire(false);
    }

    private void GoTo(PlayerController hero, CellGrid grid, Vector2 goal, float within)
    {
        if (Vector2.Distance(hero.Position, goal) <= within)
        {
            m_Legs.Stand();
            return;
        }

        if (m_Session.Seconds >= m_NextPlan)
        {
            m_NextPlan = m_Session.Seconds + PlanSeconds;
            m_Ways.Spread(grid, hero.Position);
            m_Way = m_Ways.Nearest(cell => Vector2.Distance(CellGrid.CellCenter(cell), goal) < MathF.Max(within, 1f)) is { } cell ? m_Ways.To(cell) : [];
        }

        m_Legs.Follow(hero, grid, m_Way);
    }
}
