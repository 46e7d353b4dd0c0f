/*
 * Gathers the order lists of one take through Read, then Finish lays them out in beats and returns
 * the Take. Track lists are only stored while reading, because held chord tones need the harmony,
 * which may stand on a later line. Arrange walks each list, loosens time and strength with dice,
 * and asks Sounding which pitches a stroke gives. Positions stay in beats until Finish rounds them
 * to blocks; the longest list, harmony included, sets the length.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>Reads the order lists of one take and turns them into notes.</summary>
internal sealed class TakeReader(Line header, Score score, string kind)
{
    private const double LongestSeconds = 600;
    private const int DrumPitch = 60;

    /// <summary>
    /// Chords with the beat on which they start, already moved by their order; Sounding searches
    /// them by beat.
    /// </summary>
    private readonly List<(double Beat, int[] Tones)> m_Harmony = [];
    private readonly List<(Line Line, int Track, List<Order> Orders)> m_Lists = [];
    private double m_Beats;

    public void Read(Line line)
    {
        string name = line.Word("track");
        var orders = new List<Order>();
        while (line.More)
            orders.Add(Order.Read(line, line.Word("pattern")));
        // The name "chords" is tested before the tracks, so a track of that name could not be
        // reached from here.
        if (name == "chords")
            ReadHarmony(line, orders);
        else if (score.Tracks.FindIndex(track => track.Name == name) is >= 0 and int track)
            m_Lists.Add((line, track, orders));
        else
            throw line.Error($"there is no track \"{name}\"");
    }

    /// <summary>One chord a bar; chords joined by a slash share it.</summary>
    private void ReadHarmony(Line line, List<Order> orders)
    {
        double beat = 0;
        foreach (var order in orders)
            for (int i = 0; i < order.Times; i++)
            {
                string[] names = order.Name.Split('/');
                foreach (string name in names)
                {
                    if (!score.Chords.TryGetValue(name, out var tones))
                        throw line.Error($"there is no chord \"{name}\"");
                    m_Harmony.Add((beat, [.. tones.Select(tone => tone + order.Move)]));
                    // The names joined by slashes divide the bar evenly: with a metre of 4, two
                    // chords start on beats 0 and 2.
                    beat += score.Metre / names.Length;
                }
            }
        m_Beats = Math.Max(m_Beats, beat);
    }

    /// <summary>
    /// Call it after the last Read, since it arranges only the lists gathered so far.
    /// </summary>
    public Take Finish(uint seed)
    {
        var notes = new List<(double Beat, Note Note)>();
        foreach (var (line, track, orders) in m_Lists)
            Arrange(line, track, orders, notes, seed);
        double seconds = m_Beats * 60 / score.Tempo;
        if (seconds is < Block.Seconds or > LongestSeconds)
            throw header.Error($"a take lasts more than 0 and at most {LongestSeconds} seconds, not {seconds:0.#}");

        // A take is a whole number of blocks; the tempo gives way by less than a thousandth of a second.
        int blocks = Block.Count(seconds);
        double blocksPerBeat = blocks / m_Beats;
        // Loosened timing can push a note before the start or past the end; the clamp keeps it
        // within the take's blocks.
        var placed = notes.Select(note => note.Note with
        {
            Start = Math.Clamp((int)Math.Round(note.Beat * blocksPerBeat), 0, blocks - 1),
        });
        return new Take
        {
            Loop = kind == "loop",
            Opening = kind == "opening",
            Blocks = blocks,
            BlocksPerBeat = blocksPerBeat,
            Metre = score.Metre,
            Gain = score.Gain,
            Room = score.Room,
            Echo = (score.Echo.Beats * 60 / score.Tempo, score.Echo.Again),
            Tracks = [.. score.Tracks],
            Notes = [.. placed.OrderBy(note => note.Start).ThenBy(note => note.Track)],
        };
    }

    private void Arrange(Line line, int track, List<Order> orders, List<(double, Note)> notes, uint seed)
    {
        // Each track has its own dice, so a change to one track leaves the random numbers of the
        // others as they were.
        var dice = new Dice(Dice.Seed(seed, (uint)track));
        // An end of -1 lies too far from beat 0 for the first note to count as joined to an
        // earlier one.
        double beat = 0, lastEnd = -1;
        int lastPitch = 0;
        foreach (var order in orders)
        {
            if (order.Name == "-")
            {
                // A rest is counted in bars, whereas a pattern brings its own length in beats.
                beat += order.Times * score.Metre;
                continue;
            }
            if (!score.Patterns.TryGetValue(order.Name, out var pattern))
                throw line.Error($"there is no pattern \"{order.Name}\"");
            double start = beat, whole = pattern.Beats * order.Times;
            for (int i = 0; i < order.Times; i++, beat += pattern.Beats)
                foreach (var stroke in pattern.Strokes)
                {
                    double at = beat + stroke.Start;
                    // The strength runs from From to To over all repeats together: a 4-beat
                    // pattern played twice from 0.5 to 1 has reached 0.75 when the second round
                    // begins.
                    float strength = stroke.Strength * (order.From + (order.To - order.From) * (float)((at - start) / whole));
                    strength = Math.Clamp(strength * (1 + score.LooseStrength * dice.Swing()), 0.02f, 1);
                    // The looseness is in seconds and is turned into beats: 0.008 s at tempo 100
                    // is about 0.013 beats. It is drawn once a stroke, so the tones of a chord
                    // shift together. Harmony and slides go by the exact beat instead.
                    double played = Swung(at) + score.LooseTime * (dice.Swing() + dice.Swing()) / 2 * score.Tempo / 60;
                    foreach (var (pitch, later, length) in Sounding(line, stroke, at))
                    {
                        int moved = pitch + order.Move;
                        // A slide needs a stroke of one tone that begins where the last note
                        // ended, measured before swing and looseness.
                        bool slides = score.Tracks[track].Slide > 0 && Math.Abs(lastEnd - at) < 0.01 && stroke.Tones.Length == 1;
                        // The pitch to start from, as a ratio to the new one: coming from an
                        // octave below gives 0.5, and 1 means no slide.
                        float from = slides ? MathF.Pow(2, (lastPitch - moved) / 12f) : 1;
                        float hold = (float)(length * score.Tracks[track].Short * 60 / score.Tempo);
                        notes.Add((played + later, new Note(0, track, moved, hold, strength, from, dice.NextSeed())));
                        (lastPitch, lastEnd) = (moved, at + later + length);
                    }
                }
        }
        m_Beats = Math.Max(m_Beats, beat);
    }

    /// <summary>
    /// Only beats halfway between two whole ones move: with a swing of 0.2, beat 1.5 is played at
    /// 1.6.
    /// </summary>
    private double Swung(double beat) => score.Swing > 0 && Math.Abs(beat % 1 - 0.5) < 0.01 ? beat + score.Swing / 2 : beat;

    /// <summary>The notes of a stroke. Held tones of a chord follow the chords: those that change begin anew, the others stay.</summary>
    private IEnumerable<(int Pitch, double Later, double Length)> Sounding(Line line, Stroke stroke, double beat)
    {
        foreach (var (kind, value) in stroke.Tones)
        {
            if (kind is ToneKind.Note or ToneKind.Hit)
            {
                yield return (kind == ToneKind.Note ? value : DrumPitch, 0, stroke.Length);
                continue;
            }
            // The chord in force when the stroke begins. The small tolerance absorbs rounding from
            // bars split into thirds and the like.
            int first = m_Harmony.FindLastIndex(chord => chord.Beat <= beat + 1e-6);
            if (first < 0)
                throw line.Error("the take names no chords for this track");
            // A chord that starts just as the stroke ends is left out; without a later chord, the
            // last one lasts on.
            int next = m_Harmony.FindIndex(first, chord => chord.Beat >= beat + stroke.Length - 1e-6);
            var under = m_Harmony[first..(next < 0 ? m_Harmony.Count : next)];
            // The smallest chord under the stroke sets the limit, so that a tone's index is valid
            // in all of them.
            int count = under.Min(chord => chord.Tones.Length);
            if (value > count)
                throw line.Error($"tone {value} is asked of a chord of {count} tones");
            // A ChordTone passes once, its value counted from 1; a WholeChord runs through all
            // tones the chords have in common.
            for (int tone = kind == ToneKind.ChordTone ? value - 1 : 0; tone < (kind == ToneKind.ChordTone ? value : count); tone++)
                for (int i = 0; i < under.Count;)
                {
                    double start = Math.Max(under[i].Beat, beat);
                    int pitch = under[i].Tones[tone];
                    // Chords that keep this tone are joined into one note. Under an 8-beat stroke,
                    // 60 64 67 followed after 4 beats by 60 65 69 gives 60 for 8 beats, but 64 for
                    // 4 and then 65, 4 beats later.
                    while (i < under.Count && under[i].Tones[tone] == pitch)
                        i++;
                    double end = i < under.Count ? under[i].Beat : beat + stroke.Length;
                    yield return (pitch, start - beat, end - start);
                }
        }
    }
}
