using System.Collections.Concurrent;

namespace Veyldrift.Server;

/// <summary>Who has given wrong codes and passwords of late, by sign-in: neighbours at the same address do not pay for it.</summary>
internal sealed class Guessers(ServerSettings settings, TimeProvider time)
{
    private static readonly TimeSpan s_Minute = TimeSpan.FromMinutes(1);

    private readonly ConcurrentDictionary<string, Allowance> m_Left = [];
    private long m_LastTidied = time.GetTimestamp();

    public bool MustWait(string player) => m_Left.TryGetValue(player, out var left) && !left.Has(1);

    public void NoteWrong(string player)
    {
        Tidy();
        m_Left.GetOrAdd(player, _ => new Allowance(settings.Limits.WrongGuesses, settings.Limits.WrongGuesses / s_Minute.TotalSeconds, time)).Charge(1);
    }

    /// <summary>After a minute everything has been regained.</summary>
    private void Tidy()
    {
        long last = Volatile.Read(ref m_LastTidied);
        if (time.GetElapsedTime(last) < s_Minute || Interlocked.CompareExchange(ref m_LastTidied, time.GetTimestamp(), last) != last)
            return;

        foreach (var (player, left) in m_Left)
        {
            if (left.Idle > s_Minute)
                m_Left.TryRemove(player, out _);
        }
    }
}
