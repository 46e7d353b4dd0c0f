using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// What the guest's player wants, as the host has it. Messages may be lost, doubled or late; the hero still hears every press once.
/// </summary>
internal sealed class GuestIntents
{
    private const double LongestPause = 0.5;

    private readonly byte[] m_Pressed = new byte[IntentCodec.Counters];
    private readonly byte[] m_Received = new byte[IntentCodec.Counters];
    private readonly byte[] m_Heard = new byte[IntentCodec.Counters];
    private PlayerIntent m_Latest;
    private uint? m_Sequence;
    private double m_TakenAt;

    /// <summary>The intent that the hero has followed last.</summary>
    public uint Applied { get; private set; }

    /// <summary>The part of the world that the guest's camera shows; none until it has told.</summary>
    public Rect? View { get; private set; }

    /// <summary>The guest's player sees no fight: it reads a screen, or has no picture of this world yet.</summary>
    public bool IsCovered { get; private set; } = true;

    /// <summary>The line hangs: while it holds, the guest tells thirty times a second.</summary>
    public bool IsSilent => Clock.PreciseRealTime - m_TakenAt > LongestPause;

    /// <summary>False for a message that a newer one has overtaken.</summary>
    public bool Take(NetReader reader, out GuestPose pose)
    {
        IntentCodec.Read(reader, out var intent, m_Received, out var view, out uint sequence, out pose);

        // The difference stays right when the numbers begin anew.
        if (m_Sequence is { } last && (int)(sequence - last) < 1)
            return false;

        m_Sequence = sequence;
        m_TakenAt = Clock.PreciseRealTime;
        m_Latest = intent;
        m_Received.CopyTo(m_Pressed, 0);
        View = view.Width > 0f ? view : null;
        IsCovered = !pose.Has || pose.Covered;
        return true;
    }

    /// <summary>The intent for one frame of the hero, with at most one press of each button.</summary>
    public PlayerIntent Next()
    {
        Applied = m_Sequence ?? 0;
        var presses = default(Presses);
        for (int i = 0; i < m_Heard.Length; i++)
            presses = presses.With(Deeds.OfHeroes[i].Deed, Hear(i));

        return m_Latest with { Presses = presses };
    }

    private bool Hear(int deed)
    {
        if (m_Heard[deed] == m_Pressed[deed])
            return false;

        m_Heard[deed]++;
        return true;
    }
}
