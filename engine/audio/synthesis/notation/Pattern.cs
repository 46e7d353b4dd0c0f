/*
 * Turns the words of a voice into strokes with a start and a length in beats. Read may be called
 * again for further lines, and both the beat and the held note carry over. Notes and named chords
 * are resolved at once, while chord tones stay open for whoever plays the pattern.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Some bars of one voice. Every word fills one step; a dot holds the note before, a dash is silence.</summary>
internal sealed class Pattern(double step, double metre, Dictionary<string, int[]> chords)
{
    private double m_Beat;
    /// <summary>
    /// Null at the beginning and after a dash; a dot then only lets time pass.
    /// </summary>
    private Stroke? m_Held;

    public List<Stroke> Strokes { get; } = [];

    public double Beats => m_Beat;

    public void Read(Line line)
    {
        while (line.More)
        {
            string word = line.Word("note");
            if (word == "|")
                CheckBar(line);
            else if (word[0] == '[')
                Group(line, word[1..]);
            else
                Step(line, word, step);
        }
        CheckBar(line);
    }

    /// <summary>
    /// Steps such as 1/3 do not add up exactly, hence the tolerance, and the beat is set to the
    /// whole bar so that errors cannot pile up. With metre 4, beat 7 is reported as bar 2 ending
    /// after 3 of 4 beats. No time since the last bar line is fine, so a line may begin with one.
    /// </summary>
    private void CheckBar(Line line)
    {
        double bars = m_Beat / metre;
        if (Math.Abs(bars - Math.Round(bars)) > 1e-6)
            throw line.Error($"bar {Math.Floor(bars) + 1} ends after {m_Beat - Math.Floor(bars) * metre:0.##} of {metre:0.##} beats");
        m_Beat = Math.Round(bars) * metre;
    }

    /// <summary>Several notes that share one step.</summary>
    private void Group(Line line, string word)
    {
        // The brackets may touch the notes or stand alone, which leaves empty words to remove.
        // Three members in a step of 1 get 1/3 each. The group must close on its own line.
        var words = new List<string>();
        for (; !word.EndsWith(']'); word = line.Word("\"]\""))
            words.Add(word);
        words.Add(word[..^1]);
        words.RemoveAll(string.IsNullOrEmpty);
        foreach (string member in words)
            Step(line, member, step / words.Count);
    }

    private void Step(Line line, string word, double length)
    {
        if (word == "-")
            m_Held = null;
        else if (word != ".")
        {
            var (text, strength) = word[^1] switch
            {
                '!' => (word[..^1], 1f),
                '?' => (word[..^1], 0.5f),
                _ => (word, 0.75f),
            };
            // X, x and o bring their own strength; the sign counts for the rest.
            m_Held = text switch
            {
                "X" => new(m_Beat, [new(ToneKind.Hit, 0)], 1),
                "x" => new(m_Beat, [new(ToneKind.Hit, 0)], 0.75f),
                "o" => new(m_Beat, [new(ToneKind.Hit, 0)], 0.45f),
                _ => new(m_Beat, [.. text.Split('+').SelectMany(part => Read(line, part))], strength),
            };
            Strokes.Add(m_Held);
        }
        // A new stroke gets its first length here too, and each dot adds to it.
        if (m_Held != null)
            m_Held.Length += length;
        m_Beat += length;
    }

    private IEnumerable<Tone> Read(Line line, string word)
    {
        // A note name wins over a chord with the same name. Chords must be defined before a
        // pattern uses them.
        if (Pitches.Note(word) is { } note)
            return [new(ToneKind.Note, note)];
        if (word == "*")
            return [new(ToneKind.WholeChord, 0)];
        if (word.Length == 1 && word[0] is >= '1' and <= '9')
            return [new(ToneKind.ChordTone, word[0] - '0')];
        if (chords.TryGetValue(word, out var tones))
            return tones.Select(tone => new Tone(ToneKind.Note, tone));
        throw line.Error($"\"{word}\" is no note, chord or sign");
    }
}
