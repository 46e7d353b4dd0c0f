/*
 * Passes datagrams to the link at once or, while a simulation is active, loses some and holds the
 * others back. Those are copied, because the next Begin overwrites m_Out. Tick sends the ones that
 * are due; Shutdown sends all that are left.
 */
namespace Veyldrift.Net;

public abstract partial class PacketTransport
{
    private readonly List<(double Due, ulong To, byte[] Datagram)> m_Delayed = [];

    /// <summary>A bad network for all transports of this program; none in normal play.</summary>
    public static NetSim? Simulation { get; set; }

    internal static void ResetStatics() => Simulation = null;

    /// <summary>Sends what was begun last.</summary>
    private void Post(ulong to)
    {
        if (Simulation is not { Active: true } network)
            LinkSend(to, m_Out.Written);
        else if (!network.Loses())
            m_Delayed.Add((Now + network.NextDelay(Now), to, m_Out.Written.ToArray()));
    }

    private void SendDelayed(double until)
    {
        if (m_Delayed.Count == 0)
            return;

        m_Delayed.Sort(static (a, b) => a.Due.CompareTo(b.Due));
        int due = m_Delayed.FindIndex(entry => entry.Due > until);
        // A negative index means that nothing lies beyond the limit, so all go. With 1.0, 1.2 and
        // 1.5 waiting, an until of 1.3 sends two.
        due = due < 0 ? m_Delayed.Count : due;
        for (int i = 0; i < due; i++)
            LinkSend(m_Delayed[i].To, m_Delayed[i].Datagram);
        m_Delayed.RemoveRange(0, due);
    }
}
