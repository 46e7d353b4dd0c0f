using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// A host can ask its guest one thing after another, and each question covers the menu. After some in a row the next one waits for a moment,
/// and for a minute if the menu is open by then, from which the guest can leave.
/// </summary>
internal sealed class Breather
{
    private const int MostInRow = 6;
    private const double RowSeconds = 8;
    private const double BreathSeconds = 1.5;
    private const double MenuSeconds = 60;

    // Whoever puts away so many questions with the key for the menu wants the menu. The next press finds it, however slow the hand.
    private const int MostWishes = 5;
    private const double LongBreathSeconds = 6;

    private int m_InRow;
    private int m_Wishes;
    private double m_LastQuestion = double.NegativeInfinity;
    private double m_LastWord = double.NegativeInfinity;

    private static double Now => Clock.PreciseRealTime;

    private double BreathNow =>
        GameServices.Get<IGameFlow>() is { Paused: true } ? MenuSeconds : m_Wishes > MostWishes ? LongBreathSeconds : BreathSeconds;

    public bool IsNeeded => m_InRow > MostInRow && Now - m_LastWord < BreathNow;

    /// <param name="isCalledFor">The player has just used something.</param>
    public void NoteQuestion(bool isCalledFor)
    {
        if (isCalledFor || Now - m_LastWord > RowSeconds)
            m_Wishes = 0;
        m_InRow = m_InRow <= MostInRow && Now - m_LastQuestion < RowSeconds ? m_InRow + 1 : 1;
        m_LastQuestion = m_LastWord = Now;
    }

    public void NoteAnswer() => m_LastWord = Now;

    /// <summary>The player has pressed the key for the menu, and it has only put away a question.</summary>
    public void NoteWish()
    {
        if (++m_Wishes > MostWishes)
            TakeBreath();
    }

    /// <summary>The player wants the menu now.</summary>
    public void TakeBreath()
    {
        m_InRow = MostInRow + 1;
        m_LastWord = Now;
    }
}
