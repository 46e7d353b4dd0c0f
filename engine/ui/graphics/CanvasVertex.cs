namespace Veyldrift.Engine;

/// <summary>A corner of a quad on a canvas. Four in a row make one, going round it.</summary>
internal struct CanvasVertex
{
    /// <summary>The <see cref="Source"/> of a picture that is read as the device reads its texture.</summary>
    public const float Picture = 0f;

    /// <summary>The <see cref="Source"/> of a picture on the atlas that wants the smoothing which the atlas lacks.</summary>
    public const float SmoothPicture = 1f;

    /// <summary>In the space of the element, until the batch puts it on the screen.</summary>
    public Vector2 Position;

    /// <summary>The place in the texture, in texels.</summary>
    public Vector2 Uv;

    /// <summary>Straight alpha; cut to 0..1 only after the texture is multiplied in.</summary>
    public Color Color;

    /// <summary>The same at all four corners. Pictures: the first and the last texel centre that may be read.</summary>
    public Vector4 Data;

    /// <summary>The same at all four corners: one of the two above, or below 0 a <see cref="GlyphShading"/>.</summary>
    public float Source;

    public static CanvasVertex Lerp(in CanvasVertex start, in CanvasVertex end, float t) => start with
    {
        Position = Vector2.Lerp(start.Position, end.Position, t),
        Uv = Vector2.Lerp(start.Uv, end.Uv, t),
        Color = Color.Lerp(start.Color, end.Color, t),
    };
}
