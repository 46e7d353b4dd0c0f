using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>Writes a renderer's quads into the draw list: <see cref="Begin"/>, then a picture, then any number of shapes.</summary>
internal sealed partial class SpriteBrush(DrawList list)
{
    // Texels. Rounding at a quad's very edge must not reach the neighbour on the sheet.
    private const float EdgeInset = 1f / 128;

    private Renderer m_Renderer = null!;
    private Material m_Material = SharedMaterial;
    private PropertyBlock? m_Block;
    private Color m_Tint;
    private SpriteFeatures m_Features;

    private Texture? m_OwnTexture;
    private Rect m_Picture;
    private Vector2 m_Offset;
    private float m_Inset;
    private SpriteVertex.Look m_Style;

    /// <summary>All names of the sprite program draw with this; what sets them apart travels with each quad.</summary>
    public static Material SharedMaterial { get; } = new(new ShaderProgram("Sprites", "sprite") { Passes = Enum.GetNames<SpritePass>() });

    public QuadStream<SpriteVertex> Quads { get; } = new();

    /// <summary>Whether no quad so far needs more than its texel times one colour.</summary>
    public bool IsPlain { get; private set; }

    /// <summary>How many texels a quad must grow on each side to have room for its outline.</summary>
    public float OutlineTexels { get; private set; }

    /// <summary>See <see cref="SpriteProperties.Lean"/>.</summary>
    public Vector4 Lean { get; private set; }

    private bool IsSpriteProgram => m_Material == SharedMaterial;

    public void Clear()
    {
        Effects.Clear();
        IsPlain = true;
    }

    /// <summary>Takes the renderer's material and block; false if there is nothing to draw with.</summary>
    public bool Begin(Renderer renderer, bool isMasked = false)
    {
        var material = renderer.Material;
        if (material.IsDestroyed)
            return false;

        m_Renderer = renderer;
        if (material.Program.Shading is not { } shading)
        {
            (m_Material, m_Block, m_Tint, m_Features, OutlineTexels) = (material, renderer.Block, Color.White, SpriteFeatures.None, 0f);
            Lean = default;
            return true;
        }

        (m_Material, m_Block) = (SharedMaterial, null);
        ref readonly var look = ref material.Look;
        if (renderer.Block is not null || (look.Features & SpriteFeatures.Effects) != 0 || isMasked)
            look = ref Combine(look, renderer.Block, shading);

        m_Tint = PropertyBlock.ToColor(look.Tint);
        m_Style.Intensity = BitConverter.SingleToInt32Bits(look.Intensity);
        m_Features = look.Features & ~(renderer.SortingLayer == SortingLayers.Unlit ? SpriteFeatures.Lit : SpriteFeatures.None);
        Lean = look.Lean;
        OutlineTexels = (m_Features & SpriteFeatures.Outline) != 0 ? MathF.Ceiling(look.OutlineSize) : 0f;
        return !isMasked || FindMasks(renderer);
    }

    /// <summary>False if the sprite or its texture is missing or destroyed.</summary>
    public bool SetPicture([NotNullWhen(true)] Sprite? sprite)
    {
        if (!sprite.Exists() || !sprite.Texture.Exists())
            return false;

        SetPicture(sprite.Texture, sprite.Rect, sprite, mayPack: true);
        return true;
    }

    /// <summary>Takes the whole "_MainTex" of the renderer's block or material, else white; false if that is destroyed.</summary>
    public bool SetMaterialPicture() => SetPicture(
        m_Renderer.Block?.GetTexture(SpriteProperties.MainTexture) ??
        m_Renderer.Material.GetTexture(SpriteProperties.MainTexture) ??
        Texture.White);

    /// <summary>Takes a whole texture; false if it is destroyed.</summary>
    public bool SetPicture(Texture texture)
    {
        if (!texture.IsDestroyed)
            SetPicture(texture, new Rect(Vector2.Zero, texture.Size), null, mayPack: texture.Wrap == TextureWrap.Clamp);
        return !texture.IsDestroyed;
    }

    /// <summary>Shows the whole picture on a rectangle of the placement's space.</summary>
    public void Add(in Matrix2D placement, Rect area, Color color) => Add(placement, area, m_Picture, color);

    /// <summary>Shows some pixels of the picture's texture on a rectangle of the placement's space.</summary>
    public void Add(in Matrix2D placement, Rect area, Rect texels, Color color)
    {
        float left = texels.X + m_Offset.X + m_Inset, right = texels.XMax + m_Offset.X - m_Inset;
        float bottom = texels.Y + m_Offset.Y + m_Inset, top = texels.YMax + m_Offset.Y - m_Inset;

        // Each corner is placed by itself, so that the corners which two tiles share come out exactly alike.
        Vector2 west = placement.AxisX * area.X, east = placement.AxisX * area.XMax;
        Vector2 south = placement.AxisY * area.Y + placement.Origin, north = placement.AxisY * area.YMax + placement.Origin;

        color *= m_Tint;
        var quad = list.Add(Quads, 1, m_Material, m_OwnTexture, m_Block);
        Write(out quad[0], west + south, left, bottom, color);
        Write(out quad[1], west + north, left, top, color);
        Write(out quad[2], east + north, right, top, color);
        Write(out quad[3], east + south, right, bottom, color);
    }

    public void Add(in BrushPoint a, in BrushPoint b, in BrushPoint c) => Add(a, b, c, c);

    /// <summary>Any four points, going round.</summary>
    public void Add(in BrushPoint a, in BrushPoint b, in BrushPoint c, in BrushPoint d)
    {
        var quad = list.Add(Quads, 1, m_Material, m_OwnTexture, m_Block);
        Write(out quad[0], a);
        Write(out quad[1], b);
        Write(out quad[2], c);
        Write(out quad[3], d);
        IsPlain &= a.Color == b.Color && a.Color == c.Color && a.Color == d.Color;
    }

    private static int Pack(float x, float y) => ((int)y << 16) | ((int)x & ushort.MaxValue);

    /// <summary>Other programs get the texture itself, so that they can count on its coordinates.</summary>
    private void SetPicture(Texture texture, Rect pixels, Sprite? sprite, bool mayPack)
    {
        Vector2Int origin = default;
        m_OwnTexture = mayPack && IsSpriteProgram && Graphics.Atlas.TryPlace(texture, out origin) ? null : texture;
        (m_Picture, m_Offset, m_Inset) = (pixels, origin, mayPack && IsSpriteProgram ? EdgeInset : 0f);
        m_Style.FirstTexel = Pack(origin.X + pixels.X, origin.Y + pixels.Y);
        m_Style.LastTexel = Pack(origin.X + MathF.Ceiling(pixels.XMax) - 1f, origin.Y + MathF.Ceiling(pixels.YMax) - 1f);

        var features = m_Features | (mayPack ? FeaturesOf(texture.Filter) : SpriteFeatures.None);
        m_Style.Features = (features & SpriteFeatures.Effects) == 0 ? (int)features : WriteEffects(features, sprite);
        IsPlain &= (features & (SpriteFeatures.Effects | SpriteFeatures.Smooth)) == 0;
    }

    private static SpriteFeatures FeaturesOf(TextureFilter filter) => filter switch
    {
        TextureFilter.Point     => SpriteFeatures.None,
        TextureFilter.ArtPixels => SpriteFeatures.Smooth | SpriteFeatures.ArtPixels,
        _                       => SpriteFeatures.Smooth,
    };

    private void Write(out SpriteVertex vertex, in BrushPoint point)
    {
        var texel = m_Picture.Min + m_Offset + Vector2.One * m_Inset + point.Uv * (m_Picture.Size - Vector2.One * (2f * m_Inset));
        Write(out vertex, point.Position, texel.X, texel.Y, point.Color * m_Tint);
    }

    private void Write(out SpriteVertex vertex, Vector2 position, float texelX, float texelY, Color color)
    {
        vertex.Place = new SpriteVertex.Corner(position.X, position.Y, texelX, texelY);
        vertex.Color = color;
        vertex.Style = m_Style;
    }
}
