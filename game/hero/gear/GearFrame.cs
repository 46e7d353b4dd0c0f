namespace Veyldrift.Player;

/// <summary>
/// One picture of a hero as plain pixels, row 0 at the top. What lies outside reads as clear and cannot be painted.
/// </summary>
internal sealed class GearFrame(int width, int height)
{
    /// <summary>All heroes are drawn with this outline.</summary>
    public static readonly Color32 Outline = new(0x22, 0x22, 0x22);

    private const int FaintestAlpha = 11;
    private const int LargestColorError = 12;

    private readonly Color32[] m_Pixels = new Color32[width * height];

    public int Width => width;

    public int Height => height;

    public RectInt Area => new(0, 0, width, height);

    public Color32 this[int x, int y]
    {
        get => Holds(x, y) ? m_Pixels[y * width + x] : default;
        set
        {
            if (Holds(x, y))
                m_Pixels[y * width + x] = value;
        }
    }

    public static GearFrame Of(Sprite sprite)
    {
        var frame = new GearFrame((int)sprite.Rect.Width, (int)sprite.Rect.Height);
        var pixels = sprite.GetPixels();
        for (int y = 0; y < frame.Height; y++)
            pixels.AsSpan((frame.Height - 1 - y) * frame.Width, frame.Width).CopyTo(frame.m_Pixels.AsSpan(y * frame.Width));
        return frame;
    }

    public Texture ToTexture(string name)
    {
        var texture = new Texture(width, height, name);
        for (int y = 0; y < height; y++)
            m_Pixels.AsSpan(y * width, width).CopyTo(texture.Edit()[((height - 1 - y) * width)..]);
        return texture;
    }

    /// <summary>Makes every pixel clear or opaque, and puts colours that are nearly those of the palette back on it.</summary>
    public void SnapTo(IReadOnlyCollection<Color32> palette)
    {
        foreach (ref var pixel in m_Pixels.AsSpan())
        {
            if (pixel.A < FaintestAlpha)
            {
                pixel = default;
                continue;
            }

            var drawn = pixel;
            var nearest = palette.MinBy(color => Distance(color, drawn));
            pixel = Distance(nearest, drawn) <= LargestColorError ? nearest : drawn with { A = byte.MaxValue };
        }
    }

    public bool IsClear(int x, int y) => this[x, y].A == 0;

    public bool IsOutline(int x, int y) => this[x, y] == Outline;

    /// <summary>Neither clear nor outline.</summary>
    public bool IsBody(int x, int y) => !IsClear(x, y) && !IsOutline(x, y);

    /// <summary>The first pixel of a row that is not clear.</summary>
    public int? Leftmost(int y)
    {
        for (int x = 0; x < width; x++)
        {
            if (!IsClear(x, y))
                return x;
        }

        return null;
    }

    /// <summary>The rows from the first to the last that is not clear; from 0 to -1 for an empty picture.</summary>
    public (int Top, int Bottom) FindRows()
    {
        int top = 0, bottom = height - 1;
        while (top < height && Leftmost(top) is null)
            top++;
        if (top == height)
            return (0, -1);

        while (Leftmost(bottom) is null)
            bottom--;
        return (top, bottom);
    }

    public bool Holds(int x, int y) => (uint)x < (uint)width && (uint)y < (uint)height;

    private static int Distance(Color32 a, Color32 b) => Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B);
}
