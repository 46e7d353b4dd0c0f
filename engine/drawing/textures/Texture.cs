namespace Veyldrift.Engine;

/// <summary>A picture of 8-bit RGBA pixels, bottom row first, which stay readable without a graphics device.</summary>
public class Texture : Asset
{
    private static Texture? s_White;
    private static Texture? s_Blank;

    private Color32[] m_Pixels;
    private byte[]? m_Png;

    /// <summary>A clear picture.</summary>
    public Texture(int width, int height, string name = "")
        : this(new Vector2Int(width, height), new Color32[width * height]) => Name = name;

    /// <summary>A picture with a copy of the pixels.</summary>
    public Texture(int width, int height, ReadOnlySpan<Color32> pixels, string name = "") : this(width, height, name) => SetPixels(pixels);

    private protected Texture(Vector2Int size, Color32[] pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(Math.Min(size.X, size.Y), nameof(size));
        Size = size;
        m_Pixels = pixels;
    }

    /// <summary>One white pixel, shared by all.</summary>
    public static Texture White => s_White.Exists() ? s_White : s_White = new Texture(1, 1, [Color.White], "White");

    public Vector2Int Size { get; private set; }

    public int Width => Size.X;

    public int Height => Size.Y;

    public TextureFilter Filter { get; set; } = TextureFilter.Point;

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Empty for a <see cref="RenderTarget"/>, whose pixels live on the device.</summary>
    public ReadOnlySpan<Color32> Pixels => m_Pixels;

    internal static Texture Blank => s_Blank ??= new Texture(1, 1, "Blank");

    /// <summary>Counts the changes of the pixels, so that copies know when they are out of date.</summary>
    internal int Revision { get; private set; }

    /// <summary>Its place in the <see cref="Atlas"/>, which keeps it here because every drawn sprite asks for it.</summary>
    internal RectInt? AtlasArea { get; set; }

    internal int AtlasRevision { get; set; } = -1;

    /// <summary>None if the bytes are no PNG picture or a larger one than <see cref="Png.MaxSide"/> allows.</summary>
    public static Texture? FromPng(ReadOnlySpan<byte> png, string name = "") =>
        Png.TryDecode(png, out var size, out var pixels) ? new Texture(size, pixels) { Name = name } : null;

    /// <summary>Clear outside the picture.</summary>
    public Color32 GetPixel(int x, int y) => Holds(x, y) ? m_Pixels[y * Width + x] : default;

    /// <summary>A copy of the pixels of a rectangle, bottom row first.</summary>
    public Color32[] GetPixels(RectInt area)
    {
        var pixels = new Color32[area.Width * area.Height];
        int next = 0;
        foreach (var (x, y) in area)
            pixels[next++] = GetPixel(x, y);
        return pixels;
    }

    /// <summary>Does nothing outside the picture.</summary>
    public void SetPixel(int x, int y, Color32 color)
    {
        if (Holds(x, y))
            Edit()[y * Width + x] = color;
    }

    public void SetPixels(ReadOnlySpan<Color32> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, m_Pixels.Length, nameof(pixels));
        pixels.CopyTo(Edit());
    }

    public void SetPixels(ReadOnlySpan<Color> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, m_Pixels.Length, nameof(pixels));
        var own = Edit();
        for (int i = 0; i < own.Length; i++)
            own[i] = pixels[i];
    }

    /// <summary>The pixels, to be changed in place before the next picture is drawn.</summary>
    public Span<Color32> Edit()
    {
        Revision++;
        m_Png = null;
        return m_Pixels;
    }

    /// <summary>Takes size and pixels from a PNG picture; false, and nothing changes, if that cannot be read.</summary>
    public bool LoadPng(ReadOnlySpan<byte> png)
    {
        if (this is RenderTarget || !Png.TryDecode(png, out var size, out var pixels))
            return false;

        (Size, m_Pixels) = (size, pixels);
        Edit();
        return true;
    }

    /// <summary>The picture as PNG, encoded once for as long as it stays the same.</summary>
    public virtual ReadOnlyMemory<byte> ToPng() => m_Png ??= Png.Encode(Size, m_Pixels);

    protected override void OnDestroyed()
    {
        Graphics.Atlas.Remove(this);
        Graphics.Device?.Release(this);
    }

    private bool Holds(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height && m_Pixels.Length > 0;
}
