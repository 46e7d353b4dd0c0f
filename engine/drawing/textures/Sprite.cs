namespace Veyldrift.Engine;

/// <summary>A rectangle of a texture with a pivot and a size in the world.</summary>
public sealed class Sprite : Asset
{
    public const float ArtPixelsPerUnit = 16f;
    public const int MaxExtraTextures = 4;

    private (string Name, Texture Texture)[] m_ExtraTextures = [];

    /// <summary>The whole texture, named like it, with the pivot in the middle unless one is given.</summary>
    public Sprite(Texture texture, Vector2? pivot = null, float pixelsPerUnit = ArtPixelsPerUnit)
        : this(texture, new Rect(Vector2.Zero, texture.Size), pivot ?? Vector2.Half, pixelsPerUnit) => Name = texture.Name;

    public Sprite(Texture? texture, Rect rect, Vector2 pivot, float pixelsPerUnit = ArtPixelsPerUnit, SpriteBorder border = default)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(pixelsPerUnit);
        Texture = texture;
        Rect = rect;
        Pivot = pivot;
        PixelsPerUnit = pixelsPerUnit;
        Border = border;
        Area = new Rect(-pivot * rect.Size / pixelsPerUnit, rect.Size / pixelsPerUnit);
    }

    public Texture? Texture { get; }

    /// <summary>In pixels from the lower left corner of <see cref="Texture"/>.</summary>
    public Rect Rect { get; }

    /// <summary>As a fraction of the rectangle.</summary>
    public Vector2 Pivot { get; }

    public float PixelsPerUnit { get; }

    public SpriteBorder Border { get; }

    /// <summary>In units, relative to the pivot.</summary>
    public Bounds Bounds => new(Area.Center, Area.Size);

    /// <summary>Further pictures that programs read at the same coordinates as <see cref="Texture"/>.</summary>
    public ReadOnlySpan<(string Name, Texture Texture)> ExtraTextures => m_ExtraTextures;

    /// <summary><see cref="Bounds"/> by its lower left corner.</summary>
    internal Rect Area { get; }

    public Texture? GetExtraTexture(string name)
    {
        foreach (var extra in m_ExtraTextures)
        {
            if (extra.Name == name)
                return extra.Texture;
        }

        return null;
    }

    public void SetExtraTexture(string name, Texture texture)
    {
        (string, Texture)[] extras = [.. m_ExtraTextures.Where(extra => extra.Name != name), (name, texture)];
        ArgumentOutOfRangeException.ThrowIfGreaterThan(extras.Length, MaxExtraTextures, nameof(name));
        m_ExtraTextures = extras;
    }

    /// <summary>A copy of the pixels of the rectangle, bottom row first; empty without a texture.</summary>
    public Color32[] GetPixels() => Texture?.GetPixels(new RectInt((int)Rect.X, (int)Rect.Y, (int)Rect.Width, (int)Rect.Height)) ?? [];
}
