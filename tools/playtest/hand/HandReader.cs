/*
 * Gathers sentences that newly appear on the screen and holds them until the read command hands
 * them out. The constructor hooks Look to the session's Stepped event, so all work happens as the
 * game is stepped. Look compares the present texts with those of the look before, and Note queues
 * a line for each newcomer. Note may also plan a picture, which a later Look saves.
 */
namespace Veyldrift.Playtest;

/// <summary>Reads along while the game goes on: what came up when, and in which picture it is to be seen.</summary>
internal sealed class HandReader
{
    private const double LookSeconds = 0.25;

    // Until a notice has slid in, and a line of a conversation is written out.
    private const double SettleSeconds = 0.8;

    private readonly Session m_Session;
    private readonly string? m_PictureFolder;
    private readonly Action<string> m_Say;
    private readonly List<TextElement> m_Texts = [];
    private readonly List<string> m_New = [];
    /// <summary>
    /// Grows for the reader's whole life, so a sentence that goes and returns is told again but
    /// gets no second picture.
    /// </summary>
    private readonly HashSet<string> m_Pictured = [];
    private HashSet<string> m_Shown = [];
    private double m_NextLook;
    /// <summary>
    /// Infinity means that no picture is due.
    /// </summary>
    private double m_PictureAt = double.PositiveInfinity;

    public HandReader(Session session, PlayOptions options, Action<string> say)
    {
        m_Session = session;
        m_PictureFolder = options.PictureFolder;
        m_Say = say;
        session.Stepped += Look;
    }

    public IEnumerable<HandCommand> Commands =>
        [new("read", "what has come up since the last time, with its picture in the folder of --pictures", _ => TellNew())];

    // Counting on does not make another sentence.
    private static string WithoutNumbers(string text) => string.Concat(text.Where(static letter => !char.IsDigit(letter)));

    private void Look()
    {
        // Comes before the early return below, so that a due picture need not wait for the next
        // look. The planned time, not the present one, names the file, because Note has already
        // told that name.
        if (m_Session.Seconds >= m_PictureAt)
        {
            Graphics.SavePicture(Path.Combine(m_PictureFolder!, PictureOf(m_PictureAt)));
            m_PictureAt = double.PositiveInfinity;
        }

        if (m_Session.Seconds < m_NextLook)
            return;

        m_NextLook = m_Session.Seconds + LookSeconds;
        Scene.FindAll(m_Texts);
        var shown = new HashSet<string>();
        foreach (var text in m_Texts)
        {
            if (!text.IsActiveAndEnabled || !text.Text.Contains(' ') || text is CanvasText { Rect.Opacity: < 0.1f })
                continue;

            string sentence = WithoutNumbers(text.Text);
            if (shown.Add(sentence) && !m_Shown.Contains(sentence))
                Note(text.Text, isNew: m_Pictured.Add(sentence));
        }

        m_Shown = shown;
    }

    private void Note(string text, bool isNew)
    {
        string picture = "";
        if (isNew && m_PictureFolder is not null)
        {
            // Sentences share a picture that is still due: one at 10.0 s plans 10.8, and one at
            // 10.5 s names 10.8 too.
            m_PictureAt = double.IsFinite(m_PictureAt) ? m_PictureAt : m_Session.Seconds + SettleSeconds;
            picture = $" [{PictureOf(m_PictureAt)}]";
        }

        m_New.Add($"{m_Session.Seconds,8:0.0}  \"{HandSights.OneLine(text)}\"{picture}");
    }

    private static string PictureOf(double seconds) => FormattableString.Invariant($"read-{seconds:0000.0}.png");

    private void TellNew()
    {
        m_New.ForEach(m_Say);
        m_New.Clear();
    }
}
