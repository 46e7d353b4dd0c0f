namespace Veyldrift.Net;

/// <summary>
/// The questions that stand open on the guest's screen. Each is answered just once: by the guest, or with <see cref="None"/> when the guest
/// goes. An answer is a number, and whoever asks says what it means.
/// </summary>
internal sealed class OpenPrompts
{
    public const int None = -1;

    /// <summary>The answer of whoever agrees.</summary>
    public const int Confirmed = 1;

    public const int MostOptions = 16;
    public const int MostBoons = 8;
    public const int MostBiomes = 3;

    private readonly Dictionary<uint, Prompt> m_Open = [];
    private uint m_LastId;

    /// <summary>Returns the id with which the answer comes back.</summary>
    /// <param name="isOfFloor">Once the floor is left, there is nothing to answer any more.</param>
    public uint Open(Action<int> onAnswer, bool isOfFloor)
    {
        m_Open[++m_LastId] = new Prompt(onAnswer, isOfFloor);
        return m_LastId;
    }

    /// <summary>A late or repeated answer changes nothing.</summary>
    public void Answer(uint id, int answer)
    {
        if (m_Open.Remove(id, out var prompt))
            Tell(prompt.OnAnswer, answer);
    }

    public void AnswerAllWithNone() => AnswerWithNone(static _ => true);

    /// <summary>False if there were none.</summary>
    public bool LeaveFloor() => AnswerWithNone(static prompt => prompt.IsOfFloor);

    /// <summary>What the game makes of an answer must not end the session.</summary>
    public static void Tell(Action<int> onAnswer, int answer) => NetRefs.Guard.Safe(() => onAnswer(answer), "the guest's answer");

    private bool AnswerWithNone(Predicate<Prompt> which)
    {
        var over = m_Open.Where(open => which(open.Value)).OrderBy(static open => open.Key).ToList();
        foreach (var (id, _) in over)
            m_Open.Remove(id);
        foreach (var (_, prompt) in over)
            Tell(prompt.OnAnswer, None);
        return over.Count > 0;
    }

    private readonly record struct Prompt(Action<int> OnAnswer, bool IsOfFloor);
}
