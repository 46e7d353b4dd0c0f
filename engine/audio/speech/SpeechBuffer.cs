using Concentus;

namespace Veyldrift.Engine;

/// <summary>Turns packets that come late, twice, out of order or never into an even stream without clicks.</summary>
internal sealed class SpeechBuffer
{
    // A power of two, so that a packet keeps its slot when the running number goes round.
    private const int Slots = 32;

    // How many packets may pile up beyond those kept in hand, before the delay is worse than a skip.
    private const int SparePackets = 140 / SpeechFrame.Milliseconds;

    // So long the codec makes up what is missing; one more frame fades out.
    private const int MadeUpFrames = 100 / SpeechFrame.Milliseconds;

    private static readonly short[] s_Silence = new short[SpeechFrame.Samples];

    private readonly byte[] m_Packets = new byte[Slots * SpeechFrame.MostBytes];
    private readonly int[] m_Lengths = new int[Slots];
    private readonly short[] m_Tail = new short[SpeechFrame.Samples];
    private IOpusDecoder? m_Codec;
    private byte m_Next;
    private int m_Waiting;
    private bool m_IsRunning;
    private bool m_HasSkipped;

    /// <summary>Frames since the last one that arrived.</summary>
    private int m_Missing = MadeUpFrames + 1;

    /// <summary>Packets that must wait before the first is played.</summary>
    public int InHand { get; set; } = 60 / SpeechFrame.Milliseconds;

    public void Add(ReadOnlySpan<byte> packet)
    {
        byte number = packet[0];
        int ahead = (sbyte)(number - m_Next);
        if (ahead is < -Slots or >= Slots || (m_Waiting == 0 && !m_IsRunning))
        {
            Restart(number);
            ahead = 0;
        }

        if (ahead < 0)
        {
            // Too late, unless playing has not begun and it was only overtaken.
            if (m_IsRunning || m_Waiting - ahead > InHand)
                return;

            (m_Next, m_Waiting, ahead) = (number, m_Waiting - ahead, 0);
        }

        m_Waiting = Math.Max(m_Waiting, ahead + 1);
        m_Lengths[number % Slots] = packet.Length - 1;
        packet[1..].CopyTo(m_Packets.AsSpan(number % Slots * SpeechFrame.MostBytes));
        if (m_Waiting > InHand + SparePackets)
        {
            for (m_HasSkipped = true; m_Waiting > InHand;)
                Pass();
        }
    }

    public void Read(Span<short> into)
    {
        m_IsRunning = m_Waiting >= (m_IsRunning ? 1 : InHand);
        var packet = m_IsRunning ? PacketOf(m_Next) : [];
        if (packet.Length == 0)
            MakeUp(into);
        else if (m_HasSkipped || m_Missing > MadeUpFrames)
            StartAnew(packet, into);
        else if (TryDecode(packet, into))
            m_Missing = 0;
        else
            MakeUp(into);

        if (m_IsRunning)
            Pass();
    }

    public void Clear()
    {
        Restart(0);
        m_Missing = MadeUpFrames + 1;
        m_Codec?.ResetState();
    }

    private static void Fade(ReadOnlySpan<short> from, ReadOnlySpan<short> to, Span<short> into)
    {
        for (int i = 0; i < into.Length; i++)
            into[i] = (short)Maths.Lerp(from[i], to[i], i / (into.Length - 1f));
    }

    /// <summary>Empty if it has not come.</summary>
    private ReadOnlySpan<byte> PacketOf(byte number) => m_Packets.AsSpan(number % Slots * SpeechFrame.MostBytes, m_Lengths[number % Slots]);

    private void Restart(byte number)
    {
        Array.Clear(m_Lengths);
        (m_Next, m_Waiting, m_IsRunning, m_HasSkipped) = (number, 0, false, true);
    }

    private void Pass()
    {
        m_Lengths[m_Next++ % Slots] = 0;
        m_Waiting--;
    }

    /// <summary>The codec builds on what came before, and shouts if that was something else.</summary>
    private void StartAnew(ReadOnlySpan<byte> packet, Span<short> into)
    {
        MakeUp(m_Tail);
        m_Codec?.ResetState();
        if (TryDecode(packet, into))
            (m_Missing, m_HasSkipped) = (0, false);
        else
            into.Clear();
        Fade(m_Tail, into, into);
    }

    /// <summary>A packet also holds a rough copy of the frame before its own; without that, the codec goes on as it can.</summary>
    private void MakeUp(Span<short> into)
    {
        var after = m_IsRunning && !m_HasSkipped ? PacketOf((byte)(m_Next + 1)) : [];
        if (m_Missing > MadeUpFrames || !TryDecode(after, into, wantsFrameBefore: true))
            into.Clear();
        else if (m_Missing == MadeUpFrames)
            Fade(into, s_Silence, into);
        m_Missing = Math.Min(m_Missing + 1, MadeUpFrames + 1);
    }

    private bool TryDecode(ReadOnlySpan<byte> packet, Span<short> into, bool wantsFrameBefore = false)
    {
        m_Codec ??= SpeechCodec.NewDecoder();
        try
        {
            return m_Codec.Decode(packet, into, SpeechFrame.Samples, wantsFrameBefore) == SpeechFrame.Samples;
        }
        catch (Exception)
        {
            // Anybody can send anything, and nobody wants to read of it fifty times a second.
            m_Codec.ResetState();
            return false;
        }
    }
}
