/*
 * Reads a section line by line. Until the first take, lines are settings that fill one score; from
 * then on they go to the reader of the current take, and all takes share that score. A take is
 * finished when the next one starts or the section ends, and only then are openings linked to
 * their loops. The first fault ends the reading with an exception.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Reads a piece of music: settings, chords, tracks and patterns, then takes with one order list per track.</summary>
internal sealed class PieceReader(string key, Dictionary<string, Layer[]> instruments)
{
    private readonly Piece m_Piece = new() { Key = key };
    private readonly Score m_Score = new();
    private TakeReader? m_Take;
    /// <summary>
    /// Set only while the lines directly after a pattern may continue it with "|".
    /// </summary>
    private Pattern? m_Pattern;

    public Piece Read(Section section)
    {
        foreach (var line in section.Lines)
        {
            string word = line.First;
            if (word == "|" && m_Pattern != null)
            {
                m_Pattern.Read(line);
                continue;
            }
            // Any other line closes the pattern, so a later "|" is refused as an unknown word or
            // left to the take.
            m_Pattern = null;
            if (word == "take")
                StartTake(line);
            else if (m_Take != null)
                m_Take.Read(line);
            else
                Setting(line);
        }
        // No further line comes to finish the last take.
        FinishTake();
        LinkOpenings(section.Header);
        return m_Piece.Takes.Count > 0 ? m_Piece : throw section.Header.Error("the piece has no take");
    }

    /// <summary>
    /// Needs the complete list, because an opening points to the take after it. That one has to be
    /// a loop, so an opening in last place is an error as well.
    /// </summary>
    private void LinkOpenings(Line header)
    {
        for (int i = 0; i < m_Piece.Takes.Count; i++)
            if (m_Piece.Takes[i].Opening)
                m_Piece.Takes[i].Into = i + 1 < m_Piece.Takes.Count && m_Piece.Takes[i + 1].Loop
                    ? m_Piece.Takes[i + 1]
                    : throw header.Error("an opening is followed by the loop that it leads to");
    }

    private void StartTake(Line line)
    {
        FinishTake();
        line.Word("take");
        string kind = line.Word("kind of take");
        if (kind is not ("loop" or "once" or "opening"))
            throw line.Error($"a take is \"loop\", \"once\" or \"opening\", not \"{kind}\"");
        m_Take = new TakeReader(line, m_Score, kind);
    }

    /// <summary>
    /// The take gets its own index as a number, counted before it is added. m_Take is not cleared,
    /// so a second call without a new reader would add the take twice.
    /// </summary>
    private void FinishTake()
    {
        if (m_Take != null)
            m_Piece.Takes.Add(m_Take.Finish((uint)m_Piece.Takes.Count));
    }

    private void Setting(Line line)
    {
        string word = line.Word("setting");
        switch (word)
        {
            case "tempo": m_Score.Tempo = line.Number("beats a minute", 10, 400); break;
            case "metre": m_Score.Metre = line.Number("beats a bar", 1, 32); break;
            case "gain": m_Score.Gain = line.Level("gain"); break;
            case "volume": m_Piece.Volume = line.Number("volume", 0, 1); break;
            case "swing": m_Score.Swing = line.Number("swing"); break;
            case "loose":
                m_Score.LooseTime = line.Number("milliseconds") / 1000;
                m_Score.LooseStrength = line.Number("per cent") / 100;
                break;
            case "room": m_Score.Room = (line.Number("seconds", 0.1f, 20), line.Number("brightness", 100, 20_000)); break;
            // Given in beats here, whereas a Take holds seconds. The limit of 0.95 lets the echo
            // die away, though it needs about 135 repeats to reach a thousandth.
            case "echo": m_Score.Echo = (line.Number("beats", 0.01f, 16), line.Number("repeat", 0, 0.95f)); break;
            // The name is taken before the notes, which use up the rest of the line. A repeated
            // name replaces the earlier chord.
            case "chord": m_Score.Chords[line.Word("name")] = [.. ReadNotes(line)]; break;
            case "track": m_Score.Tracks.Add(ReadTrack(line)); break;
            case "pattern": StartPattern(line); break;
            default: throw line.Error($"unknown setting \"{word}\"");
        }
        // Catches words left over after settings with a fixed number of values.
        line.End();
    }

    private static IEnumerable<int> ReadNotes(Line line)
    {
        while (line.More)
        {
            string note = line.Word("note");
            yield return Pitches.Note(note) ?? throw line.Error($"\"{note}\" is no note");
        }
    }

    private void StartPattern(Line line)
    {
        string name = line.Word("name");
        float step = line.MaybeNumber() ?? 1;
        if (step <= 0)
            throw line.Error("a step should be longer than 0 beats");
        // The metre is taken as it stands now, so it has to be set before the patterns. The chords
        // are the score's own dictionary, not a copy.
        m_Pattern = m_Score.Patterns[name] = new Pattern(step, m_Score.Metre, m_Score.Chords);
        m_Pattern.Read(line);
    }

    private Track ReadTrack(Line line)
    {
        string name = line.Word("name"), instrument = line.Word("instrument");
        if (!instruments.TryGetValue(instrument, out var layers))
            throw line.Error($"there is no instrument \"{instrument}\"");
        // Tracks with the same instrument share its layers, so a change to a layer would be heard
        // in all of them.
        var track = new Track(name, layers);
        while (line.More)
        {
            string word = line.Word("property");
            switch (word)
            {
                case "level": track.Gain = line.Level(); break;
                case "pan": track.Pan = line.Number("pan"); break;
                // In decibels: -6 sends about half. Without this property the factor stays 0 and
                // nothing is sent.
                case "room": track.Room = line.Level(); break;
                case "echo": track.Echo = line.Level(); break;
                case "short": track.Short = line.Number("part of the length"); break;
                case "slide": track.Slide = line.Number("seconds"); break;
                default: throw line.Error($"unknown track property \"{word}\"");
            }
        }
        return track;
    }
}
