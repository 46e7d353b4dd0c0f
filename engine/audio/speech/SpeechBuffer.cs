namespace Veyldrift.Engine;

/// <summary>Turns frames that come late, twice, out of order or never into an even stream without clicks.</summary>
internal sealed class SpeechBuffer
{
    // A power of two, so that a frame keeps its slot when the running number goes round.
    private const int Slots = 32;

    // How many frames may pile up beyond those kept in hand, before the delay is worse than a skip.
    private const int SpareFrames = 140 / SpeechFrame.Milliseconds;

    private readonly short[] m_Frames = new short[Slots * SpeechFrame.Samples];
    private readonly bool[] m_IsFilled = new bool[Slots];
    private readonly short[] m_Last = new short[SpeechFrame.Samples];
    private byte m_Next;
    private int m_Waiting;
    private bool m_IsRunning;
    private bool m_IsSounding;
    private bool m_HasSkipped;

    /// <summary>Frames that must wait before the first is played.</summary>
    public int InHand { get; set; } = 60 / SpeechFrame.Milliseconds;

    public void Add(ReadOnlySpan<byte> frame)
    {
        byte number = SpeechFrame.NumberOf(frame);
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
        m_IsFilled[number % Slots] = true;
        SpeechFrame.Decode(frame, SlotOf(number));
        if (m_Waiting > InHand + SpareFrames)
        {
            for (m_HasSkipped = true; m_Waiting > InHand;)
                Pass();
        }
    }

    public void Read(Span<short> into)
    {
        m_IsRunning = m_Waiting >= (m_IsRunning ? 1 : InHand);
        bool hasFrame = m_IsRunning && m_IsFilled[m_Next % Slots];
        if (hasFrame)
            SlotOf(m_Next).CopyTo(into);
        else
            into.Clear();

        if (!hasFrame || !m_IsSounding || m_HasSkipped)
            Bridge(into);
        if (m_IsRunning)
            Pass();

        (m_IsSounding, m_HasSkipped) = (hasFrame, false);
        if (hasFrame)
            into.CopyTo(m_Last);
        else
            Array.Clear(m_Last);
    }

    public void Clear()
    {
        Restart(0);
        Array.Clear(m_Last);
    }

    private Span<short> SlotOf(byte number) => m_Frames.AsSpan(number % Slots * SpeechFrame.Samples, SpeechFrame.Samples);

    private void Restart(byte number)
    {
        Array.Clear(m_IsFilled);
        (m_Next, m_Waiting, m_IsRunning, m_HasSkipped) = (number, 0, false, true);
    }

    private void Pass()
    {
        m_IsFilled[m_Next++ % Slots] = false;
        m_Waiting--;
    }

    /// <summary>Fades from the last frame, played backwards so that it goes on where it ended, into this one.</summary>
    private void Bridge(Span<short> frame)
    {
        for (int i = 0; i < frame.Length; i++)
            frame[i] = (short)Maths.Lerp(m_Last[^(i + 1)], frame[i], i / (frame.Length - 1f));
    }
}
