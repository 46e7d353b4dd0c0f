/*
 * Draws a WorldText by copying its cached quads into the shared draw list, moved into the world
 * and faded by the text's alpha. WorldText sets Text when it is attached and clears it when
 * detached, so the members here must cope with null. Changes to the text arrive through
 * NoteTextChanged, which makes the bounds be worked out anew.
 */
namespace Veyldrift.Engine;

/// <summary>Stands for a world text among the renderers.</summary>
internal sealed class TextRenderer : Renderer
{
    private static readonly QuadStream<CanvasVertex> s_Quads = new();

    // The effects travel with the quads, so that texts of all materials are one draw.
    private static readonly Material s_Shared = new(TextEffects.Program);

    public WorldText? Text { get; set; }

    /// <summary>The box around the text, with room for accents and effects.</summary>
    public override Bounds Bounds
    {
        get
        {
            // Size 10 is one world unit per em, so the area then grows by 0.4 units.
            var area = Text?.DrawnArea.Grown(Text.Size * WorldText.WorldUnitsPerSize * Glyph.FieldRangeEm) ?? default;
            return Transform.WorldMatrix.Enclose(new Bounds(area.Center, area.Size));
        }
    }

    private protected override Material DefaultMaterial => (Text?.Font ?? FontLibrary.Main).Material;

    public void NoteTextChanged() => InvalidateBounds();

    internal override void Draw(DrawList list)
    {
        if (Text is not { IsLive: true, Color.A: > 0f } text || Material.IsDestroyed)
            return;

        var placement = Transform.WorldMatrix;
        bool isPlain = TextQuads.IsPlain(placement, 1f);
        // Only an upright, unscaled text can match the pixel grid. Its origin is rounded to whole
        // pixels from the view's corner, and its quads round each pen likewise; 0 turns that off
        // for other texts.
        if (isPlain)
        {
            var pixel = TextQuads.ToWholePixels((placement.Origin - list.View.Min) * list.PixelsPerUnit);
            placement = placement with { Origin = list.View.Min + pixel / list.PixelsPerUnit };
        }

        var quads = text.Quads(isPlain ? list.PixelsPerUnit : 0f).Vertices;
        if (quads.IsEmpty)
            return;

        var vertices = list.Add(s_Quads, quads.Length / 4, s_Shared);
        float alpha = text.Color.A;
        for (int i = 0; i < quads.Length; i++)
        {
            // Works on a copy, since the cached quads serve later draws too.
            vertices[i] = quads[i] with { Position = placement.Point(quads[i].Position) };
            vertices[i].Color.A *= alpha;
        }
    }
}
