/*
 * Checks outlines and underlays of texts, the materials that hold their settings, and the final
 * place of glyph quads on the screen and in the atlas. Settings go in through a text's properties
 * or its own material; the results are read from TextLook or from the vertices, four to a quad.
 * The order of the quads is the drawing order, so later ones cover earlier ones.
 */
using static Veyldrift.Engine.GlyphShading;

namespace Veyldrift.Engine.Tests;

public sealed class TextEffectsTests : TextTest
{
    /// <summary>
    /// The rows fit this rule: the face edge is the dilation less half the width, but not below 0,
    /// and the outline edge lies one width further out. So 0.15 - 0.14 = 0.01, and 0.01 + 0.28 =
    /// 0.29. Without a width the outline edge is 0.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0f, 0f, 0.25f)]
    [InlineData(0.18f, 0.09f, 0f, 0.18f)]
    [InlineData(0.28f, 0.15f, 0.01f, 0.29f)]
    [InlineData(0f, 0.2f, 0.2f, 0f)]
    public void AnOutlineNeverEatsIntoTheLetter(float width, float dilate, float faceEdge, float outlineEdge)
    {
        var text = Make("H");
        text.OutlineWidth = width;
        text.OwnMaterial().Set(TextEffects.FaceDilate, dilate);
        var look = TextLook.Of(text.Material, Color.White, hasBands: false);

        Assert.Equal(faceEdge, look.Face.Edge, Decimals);
        Assert.Equal(outlineEdge, look.Outline.Edge, Decimals);
    }

    [Fact]
    public void AllUnderlaysLieBelowAllOutlinesAndTheseBelowAllFaces()
    {
        var text = Make("H H");
        // The space has no quad, so two letters give two faces.
        Assert.Equal([Face, Face], Shadings(text));

        text.OutlineWidth = 0.25f;
        text.OwnMaterial().SetKeyword(TextEffects.UnderlaySwitch, true);
        Assert.Equal([Underlay, Underlay, GlyphShading.Outline, GlyphShading.Outline, Face, Face], Shadings(text));

        // The keyword alone removes the outline, although the width is still 0.25.
        text.Material.SetKeyword(TextEffects.OutlineSwitch, false);
        Assert.DoesNotContain(GlyphShading.Outline, Shadings(text));
    }

    [Fact]
    public void OutlinePropertiesWriteIntoTheTextsOwnCopy()
    {
        CanvasText text = Make("a"), other = Make("b");
        var shared = FontLibrary.Main.Material.Copy("Shared");
        shared.Set(TextEffects.OutlineColor, Color.White);
        text.Material = other.Material = shared;

        // The first write gives the text a material of its own that keeps the white of the shared
        // one. The copied object must split off again, or its 0.3 would show in the text it came
        // from.
        text.OutlineWidth = 0.2f;
        var copy = text.SceneObject.Copy(Canvas.SceneObject, Vector2.Zero).Get<CanvasText>()!;
        copy.OutlineWidth = 0.3f;

        Assert.Equal((0.2f, Color.White), (text.OutlineWidth, text.OutlineColor));
        Assert.Equal((0f, 0f), (other.OutlineWidth, Make("c").OutlineWidth));
        Assert.Same(text.Material, text.OwnMaterial());
    }

    [Theory]
    [InlineData(1f, true)]
    [InlineData(1.1f, false)]
    public void ATextThatIsNotScaledStandsOnWholeScreenPixels(float scale, bool isSnapped)
    {
        Canvas.ReferenceSize = new(640f, 360f);
        // The odd width, the centring and the offset all put the glyphs between pixels, so whole
        // positions can only come from snapping.
        var text = Make("HH\nH", 33.3f);
        (text.Alignment, text.Rect.AnchoredPosition, text.Rect.Scale) = (TextAlignment.Center, new(0.37f, 0.61f), Vector2.One * scale);
        var batch = new CanvasBatch();
        batch.Gather();

        // The quad reaches 0.06 em beyond the ink.
        var inkCorners = batch.Quads.Vertices.ToArray().Chunk(4).Select(quad => quad[0].Position + Vector2.One * 1.2f * scale).ToArray();
        Assert.Equal(3, inkCorners.Length);
        Assert.Equal(isSnapped, inkCorners.All(corner => (corner - TextQuads.ToWholePixels(corner)).Length < 0.001f));
    }

    [Fact]
    public void TextsPlaceTheirGlyphsAnewWhenTheAtlasHasRunFull()
    {
        var text = Make("H");
        var before = text.Quads(0f).Vertices[0].Uv;

        var huge = new PixelShape([new(0, 0), new(900, 500)], 901);
        // A new glyph object on each round takes new room in the atlas; placing the same one again
        // would not fill it, and the loop would not end.
        for (int generation = GlyphAtlas.Generation; generation == GlyphAtlas.Generation;)
            GlyphAtlas.Place(new PixelGlyph(huge, new PixelMetrics(Em: 10, CapHeight: 7, Gap: 1, TexelsPerPixel: 4)));

        var after = text.Quads(0f).Vertices[0].Uv;
        Assert.NotEqual(before, after);
        // This counts on 'H' having first stood at the origin of the atlas, so that the shift of
        // its corner equals its new place.
        Assert.Equal(0f, (after - before - GlyphAtlas.Place(GlyphOf(text))).Length, tolerance: 0.01f);
    }

    private static GlyphShading[] Shadings(TextElement text) =>
        [.. text.Quads(0f).Vertices.ToArray().Chunk(4).Select(quad => (GlyphShading)quad[0].Source)];
}
