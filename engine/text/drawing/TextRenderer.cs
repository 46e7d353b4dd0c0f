namespace Veyldrift.Engine;

/// <summary>Stands for a world text among the renderers.</summary>
internal sealed class TextRenderer : Renderer
{
    public WorldText? Text { get; set; }

    /// <summary>With room for accents and effects.</summary>
    public override Bounds Bounds
    {
        get
        {
            var area = Text?.DrawnArea.Grown(Text.Size * WorldText.WorldUnitsPerSize * Glyph.FieldRangeEm) ?? default;
            return Transform.WorldMatrix.Enclose(new Bounds(area.Center, area.Size));
        }
    }

    private protected override Material DefaultMaterial => (Text?.Font ?? FontLibrary.Main).Material;

    public void NoteTextChanged() => InvalidateBounds();

    internal override void Draw(DrawList list) { }
}
