using System.Globalization;

namespace Veyldrift.Playtest;

/// <summary>
/// Holds what the host's game has for its guest against what the guest's player reads. Each of the two tells it once a second, and news may
/// take a moment; a difference that stays is a finding.
/// </summary>
internal sealed class SameStory
{
    /// <summary>How far the time of the host's game is ahead of the machine's, as each of the two has it.</summary>
    public const string Lead = "lead";

    // In lines, of which one comes each second.
    private const int Memory = 6;
    private const int Patience = 6;

    // A host whose game is closed or loads tells nothing, and the guest still reads the last of it.
    private const int MostUnheld = 2;

    // A busy machine holds the two up for some seconds, but not for half of a minute.
    private const int ClockMemory = 60;
    private const int MostClockErrors = 25;
    private const double ClockError = 0.08;

    private readonly Queue<Dictionary<string, string>> m_Held = [];
    private readonly Queue<double> m_Lags = [];
    private readonly Dictionary<string, int> m_Wrong = [];
    private readonly HashSet<string> m_Told = [];
    private readonly Lock m_Lock = new();
    private int m_Unheld;

    public int Findings => m_Told.Count;

    public void Hear(string line, bool isHosts)
    {
        var facts = line.Split(';').Select(static fact => fact.Split('=', 2)).ToDictionary(static fact => fact[0], static fact => fact[1]);
        lock (m_Lock)
        {
            if (!isHosts)
            {
                Compare(facts);
                return;
            }

            m_Unheld = 0;
            m_Held.Enqueue(facts);
            if (m_Held.Count > Memory)
                m_Held.Dequeue();
        }
    }

    private static double LeadOf(Dictionary<string, string> facts) => double.Parse(facts[Lead], CultureInfo.InvariantCulture);

    /// <summary>What the guest reads must be something that the host has held a moment ago.</summary>
    private void Compare(Dictionary<string, string> read)
    {
        if (m_Held.Count == 0 || ++m_Unheld > MostUnheld)
            return;

        // A slow frame tells its time late.
        CheckClock(m_Held.Max(LeadOf) - LeadOf(read));
        foreach (var (what, value) in read.Where(static fact => fact.Key != Lead))
        {
            m_Wrong[what] = m_Held.Any(held => held[what] == value) ? 0 : m_Wrong.GetValueOrDefault(what) + 1;
            if (m_Wrong[what] == Patience)
                Tell(what, $"The guest reads {what} [{value}], and the host holds [{m_Held.Last()[what]}]");
        }
    }

    private void CheckClock(double lag)
    {
        m_Lags.Enqueue(lag);
        if (m_Lags.Count <= ClockMemory)
            return;

        m_Lags.Dequeue();
        double usual = m_Lags.Order().ElementAt(ClockMemory / 2);
        if (m_Lags.Count(late => Math.Abs(late - usual) > ClockError) > MostClockErrors)
            Tell(Lead, $"The guest sees the host's world now early, now late: [{string.Join("; ", m_Lags.Select(static late => $"{late:0.00}"))}]");
    }

    private void Tell(string what, string text)
    {
        if (m_Told.Add(what))
            Console.WriteLine($"FOUND: {text}");
    }
}
