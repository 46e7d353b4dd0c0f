/*
 * Holds the mirror's messages until the clock allows them and then plays them in the order of the
 * host's time. Enqueue reads the time from the header; reliable messages stay in order of arrival,
 * while states are sorted by time. Each frame PlayDue calls PlayNext until nothing more is due.
 * Playing a state also sets the start and length of the glides that MoveTo makes from it. Headers
 * and contents are read through the one reader m_In, so a message must be done with before the
 * next is begun.
 */
namespace Veyldrift.Net.Mirror;

// Messages wait until the clock has reached them. Of those still waiting, only the header has been read.
public sealed partial class MirrorView
{
    private const int MostPlayedInFrame = 4096;
    private const int MostWaitingStates = 4096;
    private const long MostWaitingBytes = 64L << 20;
    private const double NoState = -1;
    private const float ShortestGlide = 1f / 90f;
    private const float LongestGlide = 0.25f;

    private readonly Queue<Batch> m_Reliable = new();
    private readonly List<Batch> m_States = [];
    private readonly NetReader m_In = new();
    private long m_WaitingBytes;

    /// <summary>The host's time of the newest state that was played.</summary>
    private double m_LastState = NoState;
    private double m_GlideStart;
    private float m_GlideSeconds = MirrorClock.UsualGap;

    private void Enqueue(byte[] data, int offset, int length, bool isReliable)
    {
        Batch batch;
        try
        {
            m_In.Reset(data, offset, length);
            batch = new Batch(MirrorHeader.Read(m_In).Seconds, data, offset, length);
        }
        catch (NetReadException exception)
        {
            Report($"Bad {(isReliable ? "reliable" : "state")} header: {exception.Message}");
            return;
        }

        if (isReliable)
            EnqueueReliable(batch);
        else
            EnqueueState(batch);
    }

    private void EnqueueReliable(in Batch batch)
    {
        // Only reliable messages count towards these bytes, and PlayNext gives the bytes back;
        // states are limited by their number.
        if (m_WaitingBytes + batch.Length > MostWaitingBytes)
        {
            Report("Bad reliable batch: too many are waiting");
            return;
        }

        m_WaitingBytes += batch.Length;
        m_Reliable.Enqueue(batch);
    }

    private void EnqueueState(in Batch batch)
    {
        // A state older than the newest played one is dropped, but one of the same moment is kept,
        // since it may tell of other nodes.
        if (batch.Time < m_LastState || m_States.Count >= MostWaitingStates)
            return;

        m_Clock.NoteArrival(batch.Time, Clock.PreciseRealTime);
        int place = m_States.Count;
        // The search stops behind equal times, so messages of one moment keep their order of
        // arrival. With 1.00 and 1.10 waiting, 1.05 goes between them.
        while (place > 0 && m_States[place - 1].Time > batch.Time)
            place--;
        m_States.Insert(place, batch);
    }

    private void PlayDue()
    {
        for (int count = 0; count < MostPlayedInFrame && PlayNext(); count++) { }
    }

    private bool PlayNext()
    {
        bool hasReliable = m_Reliable.TryPeek(out var reliable);
        // Reliable messages go first, and one that is not due yet holds back those behind it.
        if (hasReliable && IsDue(reliable.Time))
        {
            m_Reliable.Dequeue();
            m_WaitingBytes -= reliable.Length;
            ApplyReliableNow(reliable.Data, reliable.Offset, reliable.Length);
            return true;
        }

        if (m_States.Count == 0)
            return false;

        // A state may need what an earlier reliable message makes. It plays once the one before it is reached, and is glided to.
        var state = m_States[0];
        bool isNewer = state.Time > m_LastState;
        // With 2.00 played and 2.03 waiting, the latter plays when the clock reaches 2.00, just as
        // the glide to it must begin. Another message of the moment already played skips both
        // checks.
        if (isNewer && ((hasReliable && reliable.Time < state.Time) || (m_LastState >= 0 && !IsDue(m_LastState))))
            return false;

        m_States.RemoveAt(0);
        PlayState(state);
        return true;
    }

    private void PlayState(in Batch state)
    {
        if (state.Time < m_LastState)
            return;

        // Further messages of the same moment leave these values as they are, so their nodes glide
        // in step with the others.
        if (state.Time > m_LastState)
        {
            m_GlideStart = m_LastState >= 0 ? m_LastState : state.Time - MirrorClock.UsualGap;
            m_LastState = state.Time;
            // The lower limit also keeps the length above zero, by which MirrorGlide divides.
            m_GlideSeconds = Maths.Clamp((float)(state.Time - m_GlideStart), ShortestGlide, LongestGlide);
        }

        ApplyStateNow(state.Data, state.Offset, state.Length);
    }

    /// <param name="Time">The host's, in seconds.</param>
    private readonly record struct Batch(double Time, byte[] Data, int Offset, int Length);
}
