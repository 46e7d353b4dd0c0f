namespace Veyldrift.Net;

// The host's sounds, banners and fades, in step with the mirrored picture, which runs a little behind the host.
public sealed partial class CoopNetGuest
{
    private const int MostWaitingEvents = 256;
    private const double LongestEventWait = 1;

    /// <summary>Many short flashes are as bad as a long one.</summary>
    private const float ShortestGlare = 0.4f;

    private readonly Queue<WaitingEvent> m_Events = [];

    /// <summary>In seconds of a white screen: more than any fight brings. A host could flash without end, and nobody would see the menu.</summary>
    private readonly PeerAllowance m_Glare = new(atOnce: 2, perSecond: 1);

    internal void Flash(Color color, float seconds)
    {
        // Without alpha it has the usual strength.
        float strength = color.A > 0f ? color.A : 1f;
        if (m_Glare.TryTake(strength * MathF.Max(seconds, ShortestGlare)))
            Cue.ScreenFlash(color, seconds);
    }

    private void OnPresentation(byte[] message)
    {
        double hostTime = m_In.VarUInt() / 1000.0;
        if ((m_Events.Count == 0 && IsDue(hostTime)) || m_Events.Count >= MostWaitingEvents)
            Perform((PresentationKind)m_In.Byte());
        else
            m_Events.Enqueue(new WaitingEvent(hostTime, Clock.PreciseRealTime, message));
    }

    private void PlayEvents()
    {
        while (!m_Leaving && m_Events.TryPeek(out var next) &&
            (IsDue(next.HostTime) || Clock.PreciseRealTime - next.ArrivedAt > LongestEventWait))
        {
            m_Events.Dequeue();
            Play(next.Message);
        }
    }

    private bool IsDue(double hostTime) => !m_View.Exists() || m_View.IsDue(hostTime);

    private void Play(byte[] message)
    {
        try
        {
            Perform(Open(message));
        }
        catch (NetReadException)
        {
            // Only this event is lost.
        }
    }

    /// <summary>Turns to the body of an event that has waited.</summary>
    private PresentationKind Open(byte[] message)
    {
        m_In.Reset(message);
        m_In.Skip(sizeof(CoopMessage));
        m_In.VarUInt();
        return (PresentationKind)m_In.Byte();
    }

    private void Perform(PresentationKind kind)
    {
        if (kind == PresentationKind.RunEnded)
            OnRunEnd();
        else
            Cues.Play(kind, m_In, this);
    }

    private readonly record struct WaitingEvent(double HostTime, double ArrivedAt, byte[] Message);
}
