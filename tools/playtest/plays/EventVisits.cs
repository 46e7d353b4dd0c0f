/*
 * Forces one kind of event room, lets a tester play, and counts first visits to such rooms. The
 * number of the visit decides whether the hero is poor or rich and whether the game is restarted
 * or the hero killed a little later. Enter only sets the time for that; Play carries it out
 * between two steps. The tester asks LeastTaken which card to press, so that the choices get their
 * turns. Begin runs again whenever the session starts, to set the forced kind and the listener
 * anew.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Plays run after run in which each floor has one kind of event, until it has been met often enough.</summary>
internal sealed class EventVisits
{
    private const int Enough = 14;
    private const float GoldOfTheRich = 2000;

    // Long enough to stand before a question, or in the middle of a trial.
    private const float LongestCalmSeconds = 12f;

    private readonly Session m_Session;
    private readonly RoomVariant m_Kind;
    private readonly double m_LongestSeconds;
    private readonly Tester m_Tester;
    private readonly Rng m_Rng;
    private readonly Subscriptions m_Heard = new();

    /// <summary>How often each choice was taken.</summary>
    private readonly Dictionary<string, int> m_Choices = [];
    private int m_Visits;
    private bool m_IsPoor;
    private double m_MischiefAt = double.PositiveInfinity;
    private Action? m_Mischief;

    public EventVisits(Session session, RoomVariant kind, PlayOptions options)
    {
        m_Session = session;
        m_Kind = kind;
        m_LongestSeconds = options.Minutes * 60;
        m_Rng = new Rng(options.Seed + (int)kind);
        m_Tester = new Tester(session, options) { Preference = LeastTaken };
        session.Started += Begin;
        Begin();
    }

    public void Play()
    {
        // The count goes up on entering, so the loop runs on through the fourteenth visit and ends
        // when the fifteenth begins.
        while (m_Visits <= Enough && m_Session.Seconds < m_LongestSeconds && !m_Session.Progress.IsStuck)
        {
            m_Tester.Step();
            if (m_Session.Seconds < m_MischiefAt)
                continue;

            // Cleared before the call, so that it happens once. A finite time is only ever set
            // together with an action, which is why that cannot be null here.
            m_MischiefAt = double.PositiveInfinity;
            m_Mischief!();
        }

        m_Heard.Clear();
    }

    public override string ToString() =>
        $"{m_Visits} visits; {string.Join(", ", m_Choices.OrderBy(static choice => choice.Key).Select(static choice => $"{choice.Key} {choice.Value}"))}";

    private static void Fall()
    {
        if (Party.Own.Hero.OrNone() is { IsAlive: true } hero)
            hero.Health.Kill(null);
    }

    private void Begin()
    {
        EventRooms.DebugForce = m_Kind;
        m_Heard.Clear();
        m_Heard.Listen<RoomEnteredEvent>(Enter);
    }

    private void Enter(RoomEnteredEvent entered)
    {
        // Other rooms and second visits leave a mischief that is still due as it was.
        if (!entered.FirstVisit || GameServices.Get<IRunService>()?.HostRun is not { } run || !IsHere())
            return;

        m_Visits++;
        m_IsPoor = m_Visits % 3 == 0;
        // Every third visit is a poor one. A rich hero is raised to 2000 but keeps more if it has
        // it: 500 becomes 2000, 3500 stays.
        run.Gold = m_IsPoor ? 0 : Math.Max(run.Gold, (int)GoldOfTheRich);
        m_Session.Purse.Recount();
        // Visits 1 and 8 bring a restart, 6 and 13 a fall. As 3 and 7 share no factor, poor and
        // rich visits both meet each case in time.
        m_Mischief = (m_Visits % 7) switch
        {
            1 => m_Session.Restart,
            6 => Fall,
            _ => null,
        };
        m_MischiefAt = m_Mischief is null ? double.PositiveInfinity : m_Session.Seconds + m_Rng.Range(0.5f, LongestCalmSeconds);
        m_Session.Tell($"visit {m_Visits}, {(m_IsPoor ? "poor" : "rich")}");
    }

    private bool IsHere() => GameServices.Get<IDungeonService>()?.CurrentRoom is RoomController room && room.Plan.Variant == m_Kind;

    /// <summary>Of the cards on the table; none elsewhere.</summary>
    private Selectable? LeastTaken(List<Selectable> buttons)
    {
        if (!IsHere())
            return null;

        Selectable? best = null;
        int fewest = int.MaxValue;
        foreach (var button in buttons)
        {
            // The single bar matters: TryAdd runs first and makes the entry that the lookup then
            // reads. A name never seen wins at once, even over another at zero; among known names
            // the first with the lowest count wins.
            if (NameOf(button) is { } name && m_Choices.TryAdd(name, 0) | m_Choices[name] < fewest)
                (best, fewest) = (button, m_Choices[name]);
        }

        // Counted when it is proposed, not when it is pressed.
        if (best.Exists())
            m_Choices[NameOf(best)!]++;
        return best;
    }

    private string? NameOf(Selectable button)
    {
        // Poor and rich are counted apart, so a card often taken with gold still gets its turn
        // without.
        string means = m_IsPoor ? " (poor)" : "";
        if (button.SceneObject.Name == "Leave")
            return $"leave{means}";

        // The button may sit deep inside its card, so the search climbs from it to the first
        // parent named as one.
        for (var part = button.SceneObject; part.Exists(); part = part.Parent)
        {
            if (part.Name.StartsWith("Card"))
                return $"'{TitleOf(part)}'{means}";
        }

        return null;
    }

    private static string TitleOf(SceneObject card)
    {
        List<TextElement> texts = [];
        card.GetAllInChildren(texts);
        // Texts of one or two characters, such as a short number, are passed over as titles.
        return texts.Find(static text => text.IsActiveAndEnabled && text.Text.Length > 2).OrNone()?.Text ?? card.Name;
    }
}
