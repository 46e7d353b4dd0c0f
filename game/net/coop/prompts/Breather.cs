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

    private int m_InRow;
    private double m_LastQuestion = double.NegativeInfinity;
    private double m_LastWord = double.NegativeInfinity;

    private static double Now => Clock.PreciseRealTime;

    private static double BreathNow => GameServices.Get<IGameFlow>() is { Paused: true } ? MenuSeconds : BreathSeconds;

    public bool IsNeeded => m_InRow > MostInRow && Now - m_LastWord < BreathNow;

    public void NoteQuestion()
    {
        m_InRow = m_InRow <= MostInRow && Now - m_LastQuestion < RowSeconds ? m_InRow + 1 : 1;
        m_LastQuestion = m_LastWord = Now;
    }

    public void NoteAnswer() => m_LastWord = Now;

    /// <summary>The player wants the menu now.</summary>
    public void TakeBreath()
    {
        m_InRow = MostInRow + 1;
        m_LastWord = Now;
    }
}
