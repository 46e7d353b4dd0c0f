using System.Collections.Concurrent;
using System.Net;

namespace Veyldrift.Server;

/// <summary>Everybody who has come of late, by address; and what was refused, of which the operator hears once a minute.</summary>
internal sealed class Origins(ServerSettings settings, TimeProvider time, ILogger<Origins> log)
{
    private const int NetworkBytes = 6;

    private static readonly TimeSpan s_Minute = TimeSpan.FromMinutes(1);

    private readonly ConcurrentDictionary<IPAddress, Origin> m_Known = [];
    private readonly ConcurrentDictionary<string, int> m_Refused = [];
    private long m_LastReport = time.GetTimestamp();

    public Origin Of(IPAddress? address) => m_Known.GetOrAdd(GroupOf(address ?? IPAddress.None), group => new Origin(group, settings.Limits, time));

    /// <param name="what">In the plural, for the log.</param>
    public void NoteRefusal(string what, Origin origin)
    {
        m_Refused.AddOrUpdate(what, 1, static (_, count) => count + 1);
        origin.CountRefusal();
    }

    /// <summary>
    /// Who is to go when all room is taken: of the address that has most of it, or else was refused most of late, whoever has been silent
    /// longest. So nobody can fill the server from a few addresses, and one who has just come gets to speak.
    /// </summary>
    /// <param name="choose">Who of an address goes first, if not the most silent.</param>
    public T MakeRoom<T>(IEnumerable<T> all, string what, Func<IEnumerable<T>, T>? choose = null) where T : ITakesRoom
    {
        choose ??= static its => its.MinBy(static it => it.LastHeard)!;
        var spare = all.GroupBy(static it => it.Origin)
            .Select(group => (Origin: group.Key, Count: group.Count(), First: choose(group)))
            .OrderByDescending(static its => its.Count).ThenByDescending(static its => its.Origin.Refused).ThenBy(static its => its.First.LastHeard)
            .First().First;
        NoteRefusal(what, spare.Origin);
        return spare;
    }

    /// <summary>Call it now and then.</summary>
    public void Tend()
    {
        if (time.GetElapsedTime(m_LastReport) < s_Minute)
            return;

        m_LastReport = time.GetTimestamp();
        var refused = m_Refused.Keys.Order().Select(what => m_Refused.TryRemove(what, out int count) ? $"{count} {what}" : "").ToList();
        var origins = m_Known.Values.Select(static origin => (origin.Address, Times: origin.TakeRefusals())).OrderByDescending(static it => it.Times);
        if (origins.FirstOrDefault() is { Times: > 0 } worst)
            log.LogWarning("Refused within a minute: {Refused}. {Times} of them from {Address}.", string.Join(", ", refused), worst.Times, worst.Address);
        foreach (var origin in m_Known.Values.Where(static origin => origin.IsForgotten))
            m_Known.TryRemove(origin.Address, out _);
    }

    /// <summary>A household has one address of IPv4, but up to 65,536 networks of IPv6, which make up a /48.</summary>
    private static IPAddress GroupOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();

        byte[] bytes = address.GetAddressBytes();
        bytes.AsSpan(Math.Min(bytes.Length, NetworkBytes)).Clear();
        return new IPAddress(bytes);
    }
}
