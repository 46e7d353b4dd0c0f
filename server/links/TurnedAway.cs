using System.Net;

namespace Veyldrift.Server;

/// <summary>From where players came whom the host of a game did not let in. Each time their next turn is further off.</summary>
internal sealed class TurnedAway
{
    private const int LongestSeconds = 600;

    private readonly Dictionary<IPAddress, (int Seconds, long Since)> m_Pauses = [];

    public void Add(IPAddress address, TimeProvider time)
    {
        int seconds = m_Pauses.TryGetValue(address, out var last) ? Math.Min(2 * last.Seconds, LongestSeconds) : 1;
        m_Pauses[address] = (seconds, time.GetTimestamp());
    }

    public void Forgive(IPAddress address) => m_Pauses.Remove(address);

    public bool MustWait(IPAddress address, TimeProvider time) =>
        m_Pauses.TryGetValue(address, out var pause) && time.GetElapsedTime(pause.Since).TotalSeconds < pause.Seconds;
}
