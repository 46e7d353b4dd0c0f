/*
 * Renders a take block by block, always forwards. The constructor works out how far before the
 * wanted block to begin, and the first Read plays that lead and throws it away, so notes, echo and
 * room already ring when the first sample is written. Each block starts the notes due at the
 * clock, adds up the tracks, then echo and room, and ends in the limiter. An opening owns a second
 * renderer for its loop and fades into it during its last bar. Buffers are reused for each block,
 * so calls on one instance must not overlap.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>
/// Renders a take from start to end in small steps, so that it can be heard while it is being made.
/// A loop is entered some seconds before its first sample: what rings on past its end is there from the beginning.
/// </summary>
internal sealed class MusicRenderer
{
    private readonly Take m_Take;
    private readonly Performer[] m_Performers;
    private readonly Room m_Room;
    private readonly Echo m_Echo;
    private readonly Limiter m_Limiter = new(Limiter.MinusOneDecibel);
    private readonly float[] m_Left = new float[Block.Size], m_Right = new float[Block.Size];
    private readonly float[] m_RoomLeft = new float[Block.Size], m_RoomRight = new float[Block.Size];
    private readonly float[] m_EchoLeft = new float[Block.Size], m_EchoRight = new float[Block.Size];
    private readonly MusicRenderer? m_Into;
    private readonly float[] m_IntoLeft = new float[Block.Size], m_IntoRight = new float[Block.Size];
    private readonly int m_Afterglow;
    /// <summary>
    /// m_Clock is the block being played and wraps in a loop; m_Read is the block being handed out
    /// and does not. Once the lead is over, the clock is Limiter.Ahead blocks further on.
    /// </summary>
    private int m_Clock, m_NextNote, m_Lead, m_Read;

    /// <param name="from">Sample to start at, a multiple of 64.</param>
    public MusicRenderer(Take take, int from = 0)
    {
        m_Take = take;
        var pool = new VoicePool();
        m_Performers = [.. take.Tracks.Select(_ => new Performer(pool))];
        m_Room = new Room(take.Room.Seconds, take.Room.Bright, 1);
        m_Echo = new Echo(take.Echo.Seconds, take.Echo.Again);
        // Seconds until the repeats fall to a thousandth: at 0.5 a repeat that takes about 10
        // repeats, so 5 s for an echo of 0.5 s. The floor of 0.001 keeps the logarithm finite when
        // there is no repeat.
        float echoes = -3 / MathF.Log10(MathF.Max(take.Echo.Again, 0.001f)) * take.Echo.Seconds;
        m_Afterglow = Block.Count(MathF.Max(take.Room.Seconds, echoes) + 1);
        m_Read = from / Block.Size;
        EnterBefore(m_Read);
        // Both must end together, so that the loop stands at its block 0 when the opening is over.
        // With 1000 and 4000 blocks and a bar of 100, the loop is entered at 3900, or at 3950 if
        // the opening itself starts at 950.
        if (take.Into is { } loop)
            m_Into = new MusicRenderer(loop, Math.Max(loop.Blocks - take.Blocks + m_Read, loop.Blocks - take.Bar) * Block.Size);
    }

    /// <summary>The whole take, left and right.</summary>
    public static (float[] Left, float[] Right) Render(Take take)
    {
        var renderer = new MusicRenderer(take);
        float[] left = new float[take.Length], right = new float[take.Length];
        renderer.Read(left, right);
        return (left, right);
    }

    /// <summary>Writes the next samples; their number must be a multiple of 64.</summary>
    public void Read(Span<float> left, Span<float> right)
    {
        for (; m_Lead > 0; m_Lead--)
            Next(m_Left, m_Right);
        for (int at = 0; at < left.Length; at += Block.Size, m_Read++)
        {
            Span<float> leftBlock = left.Slice(at, Block.Size), rightBlock = right.Slice(at, Block.Size);
            Next(leftBlock, rightBlock);
            if (m_Into != null && m_Read >= m_Take.Blocks - m_Take.Bar)
                TurnInto(m_Into, leftBlock, rightBlock);
        }
    }

    private void TurnInto(MusicRenderer loop, Span<float> left, Span<float> right)
    {
        // One block of the loop for each block of the opening, or the two would drift apart.
        loop.Read(m_IntoLeft, m_IntoRight);
        // The share of the loop grows with every sample. Counting from i + 1 makes each block end
        // where the next begins, and the last sample of the bar is all loop.
        float start = (float)(m_Read - m_Take.Blocks + m_Take.Bar) / m_Take.Bar, slope = 1f / m_Take.Bar / Block.Size;
        for (int i = 0; i < left.Length; i++)
        {
            float part = start + (i + 1) * slope;
            left[i] += (m_IntoLeft[i] - left[i]) * part;
            right[i] += (m_IntoRight[i] - right[i]) * part;
        }
    }

    /// <summary>Begins early enough for everything that still rings at the wanted block.</summary>
    private void EnterBefore(int start)
    {
        int early = m_Afterglow;
        foreach (var note in m_Take.Notes)
        {
            // In a loop, a note at or after the start was last heard one pass ago: with 1000
            // blocks, start 0 and a note at 900, that is 100 blocks ago.
            int ago = start - note.Start;
            if (ago <= 0 && m_Take.Loop)
                ago += m_Take.Blocks;
            if (ago > early && Sounding(note) > ago)
                early = ago;
        }
        // A loop goes back one pass at most, other takes no further than their beginning.
        early = Math.Min(early, m_Take.Loop ? m_Take.Blocks : start);
        m_Lead = early + Limiter.Ahead;
        m_Clock = start - early;
        if (m_Clock < 0)
            m_Clock += m_Take.Blocks;
        // Next only compares for equality, so a note left behind the clock would block all that
        // follow. This relies on the notes being sorted by start.
        while (m_NextNote < m_Take.Notes.Length && m_Take.Notes[m_NextNote].Start < m_Clock)
            m_NextNote++;
        Wrap();
    }

    /// <summary>Blocks from the start of a note to its last trace, the room's answer aside.</summary>
    private int Sounding(Note note) => Block.Count(note.Hold + m_Take.Tracks[note.Track].Ring);

    private void Next(Span<float> left, Span<float> right)
    {
        for (; m_NextNote < m_Take.Notes.Length && m_Take.Notes[m_NextNote].Start == m_Clock; m_NextNote++)
            if (Sounding(m_Take.Notes[m_NextNote]) + m_Afterglow >= m_Lead)   // else it is gone before anyone listens
                Play(m_Take.Notes[m_NextNote]);
        m_Clock++;
        Wrap();

        // Everything below adds to these buffers.
        left.Clear();
        right.Clear();
        m_RoomLeft.AsSpan().Clear();
        m_RoomRight.AsSpan().Clear();
        m_EchoLeft.AsSpan().Clear();
        m_EchoRight.AsSpan().Clear();
        for (int i = 0; i < m_Performers.Length; i++)
            if (!m_Performers[i].Silent)
                Mix(m_Performers[i], m_Take.Tracks[i], left, right);
        // Echo and room answer even when all performers are silent, so their tails go on. The
        // limiter comes last, as it has to see the whole sum.
        m_Echo.Answer(m_EchoLeft, m_EchoRight, left, right);
        m_Room.Answer(m_RoomLeft, m_RoomRight, left, right);
        m_Limiter.Run(left, right);
    }

    private void Wrap()
    {
        if (m_Take.Loop && m_Clock == m_Take.Blocks)
            m_Clock = m_NextNote = 0;
    }

    private void Play(Note note)
    {
        var track = m_Take.Tracks[note.Track];
        var touch = new Touch(note.Hertz, note.Hold, note.Strength, note.Seed) { Slide = (note.SlideFrom, track.Slide) };
        m_Performers[note.Track].Play(track.Layers, touch);
    }

    private void Mix(Performer performer, Track track, Span<float> left, Span<float> right)
    {
        Span<float> trackLeft = stackalloc float[Block.Size], trackRight = stackalloc float[Block.Size];
        trackLeft.Clear();
        trackRight.Clear();
        performer.Next(trackLeft, trackRight);
        float gain = track.Gain * m_Take.Gain;
        // Pan only lowers the far side: 0.5 gives 0.5 left and 1 right, and 0 leaves both at full
        // gain.
        float gainLeft = gain * MathF.Min(1, 1 - track.Pan), gainRight = gain * MathF.Min(1, 1 + track.Pan);
        Block.Mix(trackLeft, gainLeft, left);
        Block.Mix(trackRight, gainRight, right);
        if (track.Room > 0)
        {
            Block.Mix(trackLeft, gainLeft * track.Room, m_RoomLeft);
            Block.Mix(trackRight, gainRight * track.Room, m_RoomRight);
        }
        if (track.Echo > 0)
        {
            Block.Mix(trackLeft, gainLeft * track.Echo, m_EchoLeft);
            Block.Mix(trackRight, gainRight * track.Echo, m_EchoRight);
        }
    }
}
