/*
 * Draws a text into a canvas batch and tells the layout how much room it wants. OnAttached gets or
 * adds the UIRect beside it, whose area the base class lays the lines out in. Draw asks the base
 * for quads, which first redoes the stale steps, while OnChanged passes on to the rect only
 * changes that may alter the size.
 */
using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>A text in a rect of a canvas; its size is the em in canvas units.</summary>
[TemplateSettings]
public sealed class CanvasText : TextElement, IGraphic, ILayoutSource
{
    private UIRect m_Rect = null!;
    private Material? m_Material;

    public UIRect Rect => Read(m_Rect);

    public Color Tint { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    /// <summary>Off at first.</summary>
    public bool IsPointerTarget { get => Read(field); set => field = CanWrite ? value : field; }

    [AllowNull]
    public override Material Material
    {
        get => Read(m_Material).Exists() ? m_Material! : Font.Material;
        set => m_Material = CanWrite ? value : m_Material;
    }

    private protected override Rect Area => m_Rect.Area;

    /// <summary>
    /// Height follows from the rect's present width, so that must be settled first.
    /// </summary>
    LayoutRequest ILayoutSource.Measure(Axis axis) => new(0f, axis == Axis.Horizontal ? NaturalWidth : HeightAt(m_Rect.Width));

    void IGraphic.Draw(CanvasBatch batch)
    {
        // Quads takes the colour at full alpha, so its alpha enters here: 0.5 with a tint of 0.5
        // draws at 0.25.
        var color = Tint.WithAlpha(Tint.A * Color.A);
        if (color.A <= 0f)
            return;

        var placement = Owner.Transform.WorldMatrix;
        float scale = m_Rect.RootCanvas?.Scale ?? 1f;
        bool isPlain = TextQuads.IsPlain(placement, scale);
        if (isPlain)
            placement = placement with { Origin = TextQuads.ToWholePixels(placement.Origin) };

        var quads = Quads(isPlain ? scale : 0f);
        for (int run = 0; run < quads.RunBounds.Length; run++)
        {
            if (batch.Shows(quads.RunBounds[run], placement))
                batch.Add(quads.Run(run), placement, color);
        }
    }

    internal override void OnAttached()
    {
        base.OnAttached();
        m_Rect = Owner.GetOrAdd<UIRect>();
    }

    internal override void OnLiveChanged(bool live) => m_Rect.PartsChanged();

    private protected override void OnChanged(bool resizes)
    {
        if (resizes)
            m_Rect.InvalidateLayout();
    }
}
