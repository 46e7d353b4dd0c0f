namespace Veyldrift.Engine;

/// <summary>Stretches any texture or render target over its rect, or a plain quad when it has none.</summary>
[TemplateSettings]
public sealed class TextureImage : Graphic
{
    public Texture? Texture { get => Read(field); set => ChangeLook(ref field, value); }

    /// <summary>The part that is shown, in fractions of the texture; beyond 0 to 1 the texture's wrap applies.</summary>
    public Rect TextureRect { get => Read(field); set => ChangeLook(ref field, value); } = new(0f, 0f, 1f, 1f);

    private protected override void Draw(CanvasBatch batch, Rect area)
    {
        var texture = Texture ?? Texture.White;
        if (texture.IsDestroyed)
            return;

        Vector2 size = texture.Size;
        var quads = new QuadList(stackalloc CanvasVertex[4]);
        quads.Add(area.Min, area.Max, TextureRect.Min * size, TextureRect.Max * size);
        Submit(batch, quads, texture, part: null);
    }
}
