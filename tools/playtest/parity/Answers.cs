using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Answers what a deed brings up: of the cards on the table always the one of the same place, and else yes.</summary>
internal sealed class Answers(Session session, Hands hands)
{
    /// <summary>Instead of a card: the way out, or the last card if there is none.</summary>
    public const int Leave = -1;

    private const double PressGapSeconds = 0.5;
    private const double StepGapSeconds = 0.1;

    private double m_NextPress;
    private int m_Offered;
    private Selectable? m_Target;

    /// <summary>The most cards that have lain there since the last time.</summary>
    public int TakeOffered()
    {
        int offered = m_Offered;
        m_Offered = 0;
        return offered;
    }

    /// <summary>Call it every frame. False while there is nothing to answer.</summary>
    public bool Give(int card)
    {
        if (InputFocus.IsInWorld)
            return false;

        if (session.Seconds >= m_NextPress)
            Press(card);
        return true;
    }

    private void Press(int card)
    {
        m_NextPress = session.Seconds + PressGapSeconds;
        if (CinematicState.Playing)
        {
            hands.Do(Deed.Back);
            return;
        }

        var buttons = new List<Selectable>();
        foreach (var control in Selectable.All)
        {
            if (Screens.IsButton(control))
                buttons.Add(control);
        }

        var wanted = m_Target.Exists() && buttons.Contains(m_Target) ? m_Target : Choose(buttons, card);
        if (!wanted.Exists())
        {
            hands.Do(Deed.Confirm);
            return;
        }

        m_Target = hands.Press(wanted) ? null : wanted;
        if (m_Target.Exists())
            m_NextPress = session.Seconds + StepGapSeconds;
    }

    private Selectable? Choose(List<Selectable> buttons, int card)
    {
        var cards = buttons.Where(IsOnCard).OrderBy(static button => button.Rect.ScreenRect.Center.X).ToList();
        m_Offered = Math.Max(m_Offered, cards.Count);
        if (card == Leave && buttons.Find(static button => button.SceneObject.Name == "Leave").OrNone() is { } exit)
            return exit;

        return cards.Count > 0
            ? cards[card == Leave ? ^1 : Math.Min(card, cards.Count - 1)]
            : buttons.Find(static button => button.SceneObject.Name is "Confirm" or "Continue").OrNone()
                ?? buttons.Find(static button => button.SceneObject.Name is not ("Cancel" or "Quit"));
    }

    private static bool IsOnCard(Selectable button)
    {
        for (var part = button.SceneObject; part.Exists(); part = part.Parent)
        {
            if (part.Name.StartsWith("Card", StringComparison.Ordinal) && part.Name != "Cards")
                return true;
        }

        return false;
    }
}
