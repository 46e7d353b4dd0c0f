namespace Veyldrift.Gfx;

/// <summary>A picture being drawn in code. It starts clear, row 0 is the bottom, and what is drawn beside it is dropped.</summary>
public sealed class PixelCanvas(int width = PixelCanvas.CellPixels, int height = PixelCanvas.CellPixels)
{
    public const int CellPixels = 16;

    private readonly Color[] m_Pixels = new Color[width * height];

    public int Width => width;

    public int Height => height;

    public Color this[int x, int y]
    {
        get => Holds(x, y) ? m_Pixels[y * width + x] : Color.Clear;
        set
        {
            if (Holds(x, y))
                m_Pixels[y * width + x] = value;
        }
    }

    /// <summary>From a point of the canvas to the middle of a pixel.</summary>
    public static Vector2 Offset(int x, int y, Vector2 from) => new Vector2(x, y) + Vector2.Half - from;

    public bool Holds(int x, int y) => (uint)x < (uint)width && (uint)y < (uint)height;

    /// <summary>The middle of a pixel as a point from -1 to 1 both ways.</summary>
    public Vector2 FromMiddle(int x, int y) => new Vector2((2 * x + 1f) / width, (2 * y + 1f) / height) - Vector2.One;

    /// <summary>Asks for every pixel's colour, row by row from the bottom.</summary>
    public PixelCanvas Fill(Func<int, int, Color> colorAt)
    {
        foreach (var (x, y) in new RectInt(0, 0, width, height))
            this[x, y] = colorAt(x, y);
        return this;
    }

    /// <summary>Asks for every pixel's alpha, by its point <see cref="FromMiddle"/>.</summary>
    public PixelCanvas FillWhite(Func<Vector2, float> alphaAt) => Fill((x, y) => Color.White.WithAlpha(alphaAt(FromMiddle(x, y))));

    public Texture ToTexture(string name, TextureFilter filter = TextureFilter.Point, TextureWrap wrap = TextureWrap.Clamp)
    {
        var texture = new Texture(width, height, name) { Filter = filter, Wrap = wrap };
        texture.SetPixels(m_Pixels);
        return texture;
    }

    /// <summary>With hard pixels at the art's scale, and the pivot in the middle unless one is given.</summary>
    public Sprite ToSprite(string name, Vector2? pivot = null) => new(ToTexture(name), pivot);

    /// <summary>A sprite for shapes that grow, and look drawn at any size.</summary>
    public Sprite ToGrowingSprite(string name, float pixelsPerUnit = CellPixels) =>
        new(ToTexture(name, TextureFilter.ArtPixels), pixelsPerUnit: pixelsPerUnit);

    /// <summary>A sprite for light and haze, which are shown at any size.</summary>
    public Sprite ToSmoothSprite(string name, float pixelsPerUnit = CellPixels, Vector2? pivot = null) =>
        new(ToTexture(name, TextureFilter.Bilinear), pivot, pixelsPerUnit);
}
