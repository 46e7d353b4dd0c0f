/*
 * Turns clips into pictures, one alone or many as cells of a sheet. Either way the channels are
 * first mixed into one, and Draw then lays out title, waveform and spectrogram inside the given
 * area. Both graphs map columns to samples through SampleAt and have the same width, so what
 * stands above one another sounds at the same time. The scales come last because their pitch ticks
 * lie on top of the spectrogram.
 */
namespace Veyldrift.SoundTool;

/// <summary>Draws a clip: the waveform above, below it loudness by pitch (40 Hz to 16 kHz) over time.</summary>
internal static class ClipPicture
{
    private const double LowestHertz = 40, HighestHertz = 16_000;
    private const float RangeDecibels = 80;
    private const int TitleHeight = 14, ScaleHeight = 10, TickLength = 5;
    private const int SheetColumns = 4, CellWidth = 400, CellHeight = 300, CellGap = 6;

    private static readonly Color32 s_Ink = new(0xFF, 0x94, 0x38), s_Grid = new(0x40, 0x38, 0x4C), s_Words = new(0xE8, 0xE0, 0xD0);
    private static readonly Color32[] s_Heat = [new(0x08, 0x06, 0x0C), new(0x6A, 0x3A, 0xA8), s_Ink, new(0xFF, 0xFF, 0xF0)];

    public static Picture Single(string name, float[][] channels)
    {
        var area = channels.Length == 1 ? new RectInt(0, 0, 640, 440) : new RectInt(0, 0, 1600, 760);
        var picture = new Picture(area.Width, area.Height);
        Draw(picture, name, Clip.Mono(channels), area);
        return picture;
    }

    /// <summary>Many clips on one page.</summary>
    public static Picture Sheet(Clip[] clips)
    {
        // Rounds the rows up: 9 clips give (9 + 3) / 4 = 3 rows, the last with one cell.
        var picture = new Picture(SheetColumns * CellWidth, (clips.Length + SheetColumns - 1) / SheetColumns * CellHeight);
        Parallel.For(0, clips.Length, i =>
        {
            var cell = new RectInt(i % SheetColumns * CellWidth, i / SheetColumns * CellHeight, CellWidth - CellGap, CellHeight - CellGap);
            Draw(picture, clips[i].Name, Clip.Mono(clips[i].Render()), cell);
        });
        return picture;
    }

    private static void Draw(Picture picture, string name, float[] samples, RectInt area)
    {
        double seconds = (double)samples.Length / Block.Rate;
        int waveHeight = area.Height / 3;
        var spectrum = new RectInt(
            area.X, area.Y + TitleHeight + waveHeight, area.Width, area.Height - TitleHeight - waveHeight - ScaleHeight);

        picture.Text(area.X + 2, area.Y + 2, $"{name} {seconds:0.00}", s_Words, size: 2);
        Waveform(picture, samples, new RectInt(area.X, area.Y + TitleHeight, area.Width, waveHeight - TickLength));
        Spectrogram(picture, samples, spectrum);
        Scales(picture, seconds, spectrum);
    }

    private static void Waveform(Picture picture, float[] samples, RectInt area)
    {
        int middle = area.Y + area.Height / 2;
        picture.Fill(area.X, middle, area.Width, 1, s_Grid);
        for (int x = 0; x < area.Width; x++)
        {
            // A clip with fewer samples than the area has columns would give empty ranges, so each
            // column takes at least one sample.
            int from = SampleAt(x, samples, area), to = Math.Max(from + 1, SampleAt(x + 1, samples, area));
            float low = 0, high = 0;
            foreach (float sample in samples.AsSpan(from..to))
                (low, high) = (MathF.Min(low, sample), MathF.Max(high, sample));

            // Low and high start from 0, so each bar touches the middle line, and silence still
            // draws one pixel.
            int top = middle - (int)(high * area.Height / 2), bottom = middle - (int)(low * area.Height / 2);
            picture.Fill(area.X + x, top, 1, bottom - top + 1, s_Ink);
        }
    }

    private static void Spectrogram(Picture picture, float[] samples, RectInt area)
    {
        // Music wants its notes told apart, an effect its moments.
        int window = samples.Length > 5 * Block.Rate ? 8192 : 1024;
        var fourier = new Fourier(window);
        float[][] columns =
            [.. Enumerable.Range(0, area.Width).Select(x => Powers(fourier, window, samples, SampleAt(x, samples, area), area.Height))];

        // The tiny addend keeps a silent clip from dividing by zero. Colours are relative to this
        // clip's own peak, so brightness says nothing about loudness between clips.
        float loudest = columns.Max(column => column.Max()) + 1e-12f;
        for (int x = 0; x < area.Width; x++)
        {
            for (int y = 0; y < area.Height; y++)
            {
                // The peak gives 0 decibels and heat 1, -40 gives 0.5, and -80 or less the darkest
                // colour. Row 0 is the lowest pitch and lands at the bottom.
                float decibels = (float)Measures.Decibels(columns[x][y] / loudest);
                picture.Set(area.X + x, area.Y + area.Height - 1 - y, Heat(1 + decibels / RangeDecibels));
            }
        }
    }

    /// <summary>The strongest power in each row's range of pitches, around one sample.</summary>
    private static float[] Powers(Fourier fourier, int window, float[] samples, int middle, int rows)
    {
        float[] real = new float[window], imaginary = new float[window], powers = new float[rows];
        // The cast makes a negative index huge, so one comparison catches both ends, and places
        // outside the clip count as silence. The cosine fades the window's edges, which would
        // otherwise smear power over other pitches.
        for (int i = 0, at = middle - window / 2; i < window; i++, at++)
            real[i] = (uint)at < samples.Length ? samples[at] * (0.5f - 0.5f * MathF.Cos(MathF.Tau * i / window)) : 0;
        fourier.Transform(real, imaginary);

        for (int row = 0; row < rows; row++)
        {
            // Low rows can be narrower than one bin; they still read one, so neighbouring rows may
            // repeat it instead of staying black.
            for (int bin = BinOf(row), end = Math.Max(bin + 1, BinOf(row + 1)); bin < end; bin++)
                powers[row] = MathF.Max(powers[row], real[bin] * real[bin] + imaginary[bin] * imaginary[bin]);
        }

        return powers;

        // Equal steps in rows are equal ratios in pitch: halfway up is 40 * √400 = 800 Hz.
        int BinOf(int row) => (int)(LowestHertz * Math.Pow(HighestHertz / LowestHertz, (double)row / rows) * window / Block.Rate);
    }

    private static void Scales(Picture picture, double seconds, RectInt area)
    {
        double tick = Math.Pow(10, Math.Floor(Math.Log10(seconds)));
        // At 25 seconds the tick of 10 would give only two marks, so it becomes 2; at 50 it stays
        // 10.
        if (seconds / tick < 3)
            tick /= 5;
        for (double at = tick; at < seconds - tick / 4; at += tick)
        {
            int x = area.X + (int)(at / seconds * area.Width);
            picture.Fill(x, area.Y - TickLength, 1, TickLength, s_Words);
            picture.Text(x - 6, area.Y + area.Height + 3, $"{at:0.##}", s_Words);
        }

        foreach (var (hertz, label) in new[] { (100, "100"), (1000, "1K"), (10_000, "10K") })
        {
            int y = area.Y + (int)(area.Height * (1 - Math.Log(hertz / LowestHertz, HighestHertz / LowestHertz)));
            picture.Fill(area.X, y, TickLength, 1, s_Words);
            picture.Text(area.X + TickLength + 2, y - 2, label, s_Words);
        }
    }

    /// <summary>
    /// Multiplies as long, since 1600 columns times some 1.4 million samples already exceed an int.
    /// </summary>
    private static int SampleAt(int x, float[] samples, RectInt area) => (int)((long)x * samples.Length / area.Width);

    private static Color32 Heat(float value)
    {
        float place = Maths.Clamp01(value) * (s_Heat.Length - 1);
        // Value 1 gives place 3, which has no next colour; the cap makes it the last pair with a
        // full blend.
        int from = Math.Min((int)place, s_Heat.Length - 2);
        return Color.Lerp(s_Heat[from], s_Heat[from + 1], place - from);
    }
}
