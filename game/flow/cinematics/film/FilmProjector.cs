/*
 * Turns a film and a time into a small picture, computed on the processor. The constructor loads
 * the layers up front, so a missing one fails before anything is shown. Show then redraws the one
 * shared Picture from the time alone: the layers of the running shot from first to last, the
 * sparks over them, and at the end the shot's fade and any flash over the whole. Between calls it
 * remembers just which frame it drew last.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Flow;

/// <summary>
/// Lays the layers of a film over each other, pixel by pixel, so that they stay as square and sharp as the game's own art. The picture
/// is as large as the interface's finest grid on every common screen.
/// </summary>
internal sealed class FilmProjector
{
    private const int Width = 320;
    private const int Height = 180;
    private const int FramesPerSecond = 30;
    private const int SparkTail = 9;

    private static readonly Color32 s_Spark = new(255, 214, 130);

    private readonly Film m_Film;
    private readonly Dictionary<(string Scene, int Layer), Plate> m_Plates = [];
    /// <summary>
    /// No frame from time 0 on has this number, so the first call to Show draws.
    /// </summary>
    private int m_ShownFrame = -1;

    public FilmProjector(Film film)
    {
        m_Film = film;
        foreach (var shot in film.Shots)
        {
            // Shots of the same scene share a key; setting by index lets a later one replace the
            // entry, where Add would throw.
            foreach (var layer in shot.Layers)
                m_Plates[(shot.Scene, layer.Number)] = Plate.Load($"Film/{shot.Scene}_{layer.Number}");
        }
    }

    public Texture Picture { get; } = new(Width, Height, "Film");

    public void Show(float time)
    {
        // Times within the same thirtieth of a second share a frame: 1.00 and 1.03 both give 30,
        // so the second call draws nothing.
        int frame = (int)(time * FramesPerSecond);
        if (frame == m_ShownFrame)
            return;

        m_ShownFrame = frame;
        var pixels = Picture.Edit();
        // Whatever no layer covers stays black, and so does a gap between shots.
        pixels.Fill(Color.Black);
        var shake = ShakeAt(time);
        foreach (var shot in m_Film.Shots)
        {
            // The end is exclusive, so of two shots that meet at second 5 only the later one is
            // drawn then.
            if (time < shot.Start || time >= shot.End)
                continue;

            foreach (var layer in shot.Layers)
            {
                m_Plates[(shot.Scene, layer.Number)].DrawOn(
                    pixels, layer.OffsetAt(time, shot.Progress(time)) + shake,
                    Maths.Lerp(layer.Zoom.From, layer.Zoom.To, shot.Progress(time)), layer.AlphaAt(time));
            }

            // Sparks come before Develop so that they fade and flash with the shot. Without a
            // running shot none are drawn.
            DrawSparks(pixels, time, shake);
            Develop(pixels, shot.LightAt(time), FlashAt(time));
        }
    }

    private static void Develop(Span<Color32> pixels, float light, float flash)
    {
        if (light >= 1f && flash <= 0f)
            return;

        // Factors count in 256ths, so a shift by 8 divides and full light changes nothing. Light
        // comes before white, so a flash shows even on a black shot. At light 0.5 and flash 0.5, a
        // tone of 200 becomes 100, then 177.
        int dark = (int)(256f * Maths.Clamp01(light));
        int white = (int)(256f * Maths.Clamp01(flash));
        foreach (ref var pixel in pixels)
            pixel = new Color32(Tone(pixel.R), Tone(pixel.G), Tone(pixel.B));

        byte Tone(byte value)
        {
            int lit = (value * dark) >> 8;
            return (byte)(lit + (((255 - lit) * white) >> 8));
        }
    }

    private float FlashAt(float time)
    {
        // A flash starts at full strength and fades, and the strongest one wins. Squaring makes it
        // drop quickly at first: halfway through, 0.5 becomes 0.25.
        float flash = 0f;
        foreach (var (at, seconds) in m_Film.Flashes)
            flash = MathF.Max(flash, time < at ? 0f : 1f - ((time - at) / seconds));
        return flash * flash;
    }

    private Vector2 ShakeAt(float time)
    {
        foreach (var (at, seconds, pixels) in m_Film.Shakes)
        {
            // The first running shake in the list wins; they do not add up. Halfway through, 8
            // pixels have shrunk to at most 2 on each axis.
            float left = 1f - ((time - at) / seconds);
            if (time >= at && left > 0f)
                return new Vector2(MathF.Sin(time * 61f), MathF.Cos(time * 47f)) * (pixels * left * left);
        }

        return default;
    }

    private void DrawSparks(Span<Color32> pixels, float time, Vector2 shake)
    {
        foreach (var (from, to, start, end) in m_Film.Sparks)
        {
            // The tail needs no memory: each older dot is the same flight, 0.012 of its length
            // earlier. The time check also means that to is greater than from, so the division
            // below is never by zero.
            for (int age = 0; age < SparkTail && time >= from && time < to; age++)
            {
                // It falls faster and faster, and drifts on its way.
                float fallen = Maths.Clamp01(((time - from) / (to - from)) - (0.012f * age));
                // The drift is zero at both ends, so a spark starts and lands exactly on its
                // points. Halfway in time it has covered a quarter of the height.
                var place = new Vector2(
                    Maths.Lerp(start.X, end.X, fallen) + (5f * MathF.Sin(fallen * 9f) * (1f - fallen)), Maths.Lerp(start.Y, end.Y, fallen * fallen)) + shake;
                int x = (int)place.X, y = (int)place.Y, size = age < 2 ? 2 : 1;
                for (int i = 0; i < size * size; i++)
                {
                    // Each axis is checked by itself, since a column past the right edge would
                    // land in the next row. Opacity falls from 256 at the head to 29 at the last
                    // dot.
                    if (x + (i % size) is >= 0 and < Width and var column && y + (i / size) is >= 0 and < Height and var row)
                        Plate.Blend(ref pixels[(row * Width) + column], s_Spark, 256 - (256 * age / SparkTail));
                }
            }
        }
    }

    /// <summary>The pixels of a layer, which is larger than the picture on every side.</summary>
    private sealed class Plate(Color32[] pixels, int width, int height)
    {
        public static Plate Load(string key)
        {
            var sprite = Resources.Load<Sprite>(key);
            return sprite.Exists()
                ? new Plate(sprite.GetPixels(), (int)sprite.Rect.Width, (int)sprite.Rect.Height)
                : throw new FormatException($"There is no layer '{key}'.");
        }

        /// <param name="alpha">256 covers fully.</param>
        public static void Blend(ref Color32 below, Color32 above, int alpha)
        {
            alpha = (above.A * alpha) >> 8;
            // Lifts 255 to 256, so that an opaque pixel replaces what lies below. Without it,
            // white over black would end at 254.
            alpha += alpha >> 7;
            below = new Color32(Mix(below.R, above.R), Mix(below.G, above.G), Mix(below.B, above.B));

            byte Mix(int from, int to) => (byte)(from + (((to - from) * alpha) >> 8));
        }

        /// <summary>A zoom grows from the middle of the layer.</summary>
        public void DrawOn(Span<Color32> picture, Vector2 offset, float zoom, float alpha)
        {
            int opacity = (int)(256f * Maths.Clamp01(alpha));
            if (opacity == 0)
                return;

            int moveX = Maths.RoundToInt(offset.X), moveY = Maths.RoundToInt(offset.Y);
            for (int y = 0; y < Height; y++)
            {
                // Goes from the picture back to the layer, so a zoom repeats pixels and leaves no
                // holes.
                int row = SourceOf(y - moveY, Height, height, zoom);
                if (row < 0 || row >= height)
                    continue;

                for (int x = 0; x < Width; x++)
                {
                    int column = SourceOf(x - moveX, Width, width, zoom);
                    if (column >= 0 && column < width && pixels[(row * width) + column] is { A: > 0 } above)
                        Blend(ref picture[(y * Width) + x], above, opacity);
                }
            }
        }

        /// <summary>
        /// Centres the layer: with 360 of its pixels behind 320 shown, place 0 reads 20, or 100 at
        /// zoom 2. Floor keeps places just below zero outside the layer, where a plain cast would
        /// turn them into 0.
        /// </summary>
        private static int SourceOf(int place, int shown, int whole, float zoom) =>
            zoom == 1f ? place + ((whole - shown) / 2) : (int)MathF.Floor(((place - (shown / 2f)) / zoom) + (whole / 2f));
    }
}
