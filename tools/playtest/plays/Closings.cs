namespace Veyldrift.Playtest;

/// <summary>
/// The moments at which the game is closed and started again: mostly soon after one another, so that every moment has its turn, and now
/// and then so late that floors are won in between.
/// </summary>
internal sealed class Closings
{
    private readonly Session m_Session;
    private readonly PlayOptions m_Options;
    private readonly Rng m_Rng;

    public Closings(Session session, PlayOptions options, Rng rng)
    {
        m_Session = session;
        m_Options = options;
        m_Rng = rng;
        SetNext();
    }

    public double NextAt { get; set; }

    public int Count { get; private set; }

    /// <summary>Nothing of the old game tells the table of the run any more, so that it begins anew.</summary>
    public void CloseWhenDue(ref RunTable table)
    {
        if (m_Session.Seconds < NextAt)
            return;

        Count++;
        SetNext();
        table.Dispose();
        m_Session.Restart();
        table = new RunTable(m_Session);
    }

    private void SetNext() => NextAt =
        m_Options.CloseSeconds is { } seconds ? m_Session.Seconds + 1 - seconds * Math.Log(1 - m_Rng.Value()) : double.PositiveInfinity;
}
