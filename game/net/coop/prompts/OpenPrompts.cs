namespace Veyldrift.Net;

/// <summary>
/// The questions that stand open on the guest's screen. Each is answered just once: by the guest, or with <see cref="None"/> when the guest
/// goes. An answer is a number, and whoever asks says what it means.
/// </summary>
internal sealed class OpenPrompts
{
    public const int None = -1;

    private readonly Dictionary<uint, Action<int>> m_Open = [];
    private uint m_LastId;

    /// <summary>Returns the id with which the answer comes back.</summary>
    public uint Open(Action<int> onAnswer)
    {
        m_Open[++m_LastId] = onAnswer;
        return m_LastId;
    }

    /// <summary>A late or repeated answer changes nothing.</summary>
    public void Answer(uint id, int answer)
    {
        if (m_Open.Remove(id, out var onAnswer))
            Tell(onAnswer, answer);
    }

    public void AnswerAllWithNone()
    {
        var open = m_Open.OrderBy(static prompt => prompt.Key).Select(static prompt => prompt.Value).ToList();
        m_Open.Clear();
        foreach (var onAnswer in open)
            Tell(onAnswer, None);
    }

    /// <summary>What the game makes of an answer must not end the session.</summary>
    public static void Tell(Action<int> onAnswer, int answer) => NetRefs.Guard.Safe(() => onAnswer(answer), "the guest's answer");
}
