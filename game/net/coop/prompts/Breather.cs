using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// A host can ask its guest one thing after another, and each question covers the menu. After many in a row the next one waits for a moment,
/// or for as long as the menu is open, from which the guest can leave.
/// </summary>
internal sealed class Breather
{
    private const int MostInRow = 6;
    private const double RowSeconds = 4;
    private const double BreathSeconds = 1.5;

    private int m_InRow;
    private double m_LastAnswer = double.NegativeInfinity;

    private static double Now => Clock.PreciseRealTime;

    public bool IsNeeded => m_InRow > MostInRow && (Now - m_LastAnswer < BreathSeconds || GameServices.Get<IGameFlow>() is { Paused: true });

    public void NoteAnswer()
    {
        m_InRow = Now - m_LastAnswer < RowSeconds ? m_InRow + 1 : 1;
        m_LastAnswer = Now;
    }
}
