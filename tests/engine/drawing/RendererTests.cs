/*
 * Checks what renderers put into the picture: when they appear and vanish, how their quads are cut
 * and sized, and what their vertices carry. Tests build objects with Put or directly, change a
 * property and then read Drawn, Quads or Vertices, mostly without a step between, so a change has
 * to show at once. Sprites use 16 pixels to the unit, which is where most of the expected
 * fractions come from.
 */
namespace Veyldrift.Engine.Tests;

public sealed class RendererTests : DrawingTest
{
    /// <summary>
    /// Ways to take a renderer out of the picture, keyed by the name shown for the test case.
    /// Entries may rely on a parent, a sprite and a texture being present, and on the camera not
    /// showing layer 20.
    /// </summary>
    private static readonly Dictionary<string, Action<SpriteRenderer>> s_Endings = new()
    {
        ["switched off"] = renderer => renderer.Enabled = false,
        ["parent inactive"] = renderer => renderer.SceneObject.Parent!.Active = false,
        ["destroyed"] = renderer => renderer.SceneObject.Destroy(),
        ["no sprite"] = renderer => renderer.Sprite = null,
        ["no texture"] = renderer => renderer.Sprite = new Sprite(null, new Rect(0f, 0f, 4f, 4f), Vector2.Half),
        ["sprite destroyed"] = renderer => renderer.Sprite!.Destroy(),
        ["texture destroyed"] = renderer => renderer.Sprite!.Texture!.Destroy(),
        ["material destroyed"] = renderer => (renderer.Material = Material.Default.Copy()).Destroy(),
        ["on a hidden layer"] = renderer => renderer.SceneObject.Layer = 20,
        ["parent moved away"] = renderer => renderer.SceneObject.Parent!.Transform.Position = new Vector2(100f, 0f),
    };

    /// <summary>
    /// Hands out the names instead of the delegates, because xUnit can serialize strings and so
    /// list each case separately.
    /// </summary>
    public static TheoryData<string> Endings => [.. s_Endings.Keys];

    [Theory, MemberData(nameof(Endings))]
    public void LeavesThePictureAtOnce(string ending)
    {
        // Shows all layers but 20, which the hidden-layer case moves the object to.
        Camera.LayerMask = ~(1 << 20);
        var renderer = Put("thing", parent: new SceneObject("parent"));
        Assert.Equal("thing", Drawn);

        s_Endings[ending](renderer);
        // Asked before any step, so the change itself must remove the renderer; the two steps
        // after it show that nothing brings it back or logs an error.
        Assert.Equal("", Drawn);
        Step(2);
        Assert.Equal("", Drawn);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ComesIntoViewByMovingAndByGrowing()
    {
        var (moved, grown) = (Put("moved", y: 30f), Put("grown", y: 20f));
        var line = new SceneObject("line").Add<LineRenderer>();
        line.SetPoints(new Vector2(90f, 0f), new Vector2(91f, 0f));
        Assert.Equal("", Drawn);

        moved.Transform.Position = Vector2.Up;
        (grown.DrawMode, grown.Size) = (SpriteDrawMode.Sliced, new Vector2(1f, 30f));
        line.SetPoints(Vector2.Zero, Vector2.One);
        Assert.Equal("grown moved line", Drawn);
    }

    /// <summary>
    /// Bounds must be right on request even under an inactive parent, where nothing is drawn.
    /// </summary>
    [Fact]
    public void BoundsFollowPivotFlipAndMatrixWhileInactive()
    {
        var parent = new SceneObject("parent") { Active = false };
        parent.Transform.LocalScale = new Vector2(-2f, 1f);
        var renderer = Put("thing", parent: parent);
        renderer.Sprite = new Sprite(new Texture(32, 16), pivot: Vector2.Zero);
        // 32 by 16 pixels are 2 by 1 units to the right of the pivot; the parent's scale of -2
        // mirrors and stretches them to x from -4 to 0.
        Assert.Equal(Bounds.FromCorners(new(-4f, 0f), new(0f, 1f)), renderer.Bounds);

        renderer.FlipY = true;
        renderer.Transform.LocalRotation = 90f;
        // The flip turns about the pivot to y from -1 to 0, the rotation makes that x from 0 to 1
        // and y from 0 to 2, and the parent's scale then gives x from -2 to 0.
        Assert.Equal(0f, Vector2.Distance(new Vector2(-1f, 1f), renderer.Bounds.Center), 1e-5f);
        Assert.Equal(0f, Vector2.Distance(new Vector2(2f, 2f), renderer.Bounds.Size), 1e-5f);
    }

    [Fact]
    public void ALeanKeepsTheFeetAndShiftsWhatIsAboveByWholePixels()
    {
        const float Pixel = 1f / 16f;
        var block = new PropertyBlock();
        // The first two numbers are shifts in pixels, the last two the heights in pixels at which
        // they begin: cuts at 4 and 10 pixels above the feet lie at -0.25 and 0.125.
        block.Set(SpriteProperties.Lean, new Vector4(1f, 3f, 4f, 10f));
        Put("thing").WriteBlock(block);

        Assert.Equal([0f, Pixel, 3f * Pixel], Quads().Select(quad => quad.Center.X));
        Assert.Equal([-0.5f, -0.25f, 0.125f], Quads().Select(quad => quad.Min.Y));
        Assert.Equal([-0.25f, 0.125f, 0.5f], Quads().Select(quad => quad.Max.Y));
    }

    /// <summary>
    /// Sliced borders share the width when it is too small for both. Tiling fills the 1.125 between
    /// the borders with whole middles of 0.5 and a cut rest of 0.125, while adaptive tiling
    /// stretches two middles to 0.5625 each.
    /// </summary>
    [Theory]
    [InlineData(SpriteDrawMode.Sliced, SpriteTileMode.Continuous, 3f, new[] { 0.25f, 2.5f, 0.25f })]
    [InlineData(SpriteDrawMode.Sliced, SpriteTileMode.Continuous, 0.25f, new[] { 0.125f, 0.125f })]
    [InlineData(SpriteDrawMode.Tiled, SpriteTileMode.Continuous, 1.625f, new[] { 0.25f, 0.5f, 0.5f, 0.125f, 0.25f })]
    [InlineData(SpriteDrawMode.Tiled, SpriteTileMode.Adaptive, 1.625f, new[] { 0.25f, 0.5625f, 0.5625f, 0.25f })]
    public void BordersKeepTheirSize(SpriteDrawMode mode, SpriteTileMode tileMode, float width, float[] expected)
    {
        var renderer = Put("tag");
        renderer.Sprite = new Sprite(Square.Texture, Square.Rect, Vector2.Half, border: new SpriteBorder(4f, 0f, 4f, 0f));
        (renderer.DrawMode, renderer.TileMode, renderer.Size) = (mode, tileMode, new Vector2(width, 1f));

        Assert.Equal(expected, Quads().Select(quad => quad.Size.X));
        Assert.Equal(renderer.Bounds, Quads().Aggregate((a, b) => a.Union(b)));
    }

    [Fact]
    public void AnOutlineGrowsTheQuadUnlessItOnlyAddsLight()
    {
        var renderer = Put("elite");
        var block = new PropertyBlock();
        block.Set(SpriteProperties.OutlineColor, Color.White);
        block.Set(SpriteProperties.OutlineSize, 2f);
        renderer.WriteBlock(block);
        // Two pixels of outline on either side add 4 / 16 to the size.
        Assert.Equal(new Vector2(1.25f, 1.25f), Quads()[0].Size);

        renderer.Material = new Material(new ShaderProgram("Unlit", SpriteShading.Unlit));
        Assert.Equal(new Vector2(1.25f, 1.25f), Quads()[0].Size);

        renderer.Material = new Material(new ShaderProgram("Glow", SpriteShading.Additive));
        Assert.Equal(Vector2.One, Quads()[0].Size);
    }

    [Fact]
    public void TheUnlitLayerIgnoresLights()
    {
        SortingLayers.Unlit = SortingLayers.Find("Front");
        Put("figure");
        Put("bar", layer: "Front");

        // Each sprite gives four vertices, and the Default layer is drawn before Front, so the lit
        // figure comes first.
        Assert.Equal([SpriteFeatures.Lit, SpriteFeatures.None], Vertices().Chunk(4).Select(quad => (SpriteFeatures)quad[0].Style.Features));
    }

    /// <summary>
    /// Values above one, below zero and with many decimals reveal any clamping or rounding on the
    /// way, and the black tint any multiplication.
    /// </summary>
    [Fact]
    public void AProgramOfItsOwnGetsTheColourAsRawNumbers()
    {
        var mist = Put("mist");
        (mist.Material, mist.Color) = (new Material(new ShaderProgram("Mist", "mist")), new Color(3.7f, -0.2f, 0.123456f, 1.5f));
        mist.Material.Set(SpriteProperties.Tint, Color.Black);

        Assert.All(Vertices(), vertex => Assert.Equal(mist.Color, vertex.Color));
    }

    [Fact]
    public void AClosedLineHasMitredCornersAndAnOpenOneCaps()
    {
        var line = new SceneObject("line").Add<LineRenderer>();
        (line.IsClosed, line.CapVertices) = (true, 1);
        line.SetPoints(new(-2f, -2f), new(2f, -2f), new(2f, 2f), new(-2f, 2f));
        Assert.Equal(16, Vertices().Length);
        // With a width of 1 the mitred corners lie at 1.5 inside and 2.5 outside. Sixteen vertices
        // are four quads, so a closed line gets no caps despite CapVertices.
        Assert.All(Vertices(), vertex => Assert.Equal(0.5f, MathF.Abs(MathF.Abs(vertex.Place.X) - 2f), 1e-5f));

        line.IsClosed = false;
        line.SetPoints(new(-2f, 0f), new(2f, 0f));
        // The caps add half the width at both ends: 4 + 0.5 + 0.5 = 5.
        Assert.Equal(0f, Vector2.Distance(new Vector2(5f, 1f), Quads().Aggregate((a, b) => a.Union(b)).Size), 1e-5f);
    }

    /// <summary>
    /// Only the first triangle may be drawn: the next two use the indices 6 and -1, the fourth is
    /// out of view, and the last index has no partners. One colour for six positions does not fit,
    /// so white is used. The triangle still takes four vertices.
    /// </summary>
    [Fact]
    public void AMeshSkipsBrokenAndUnseenTrianglesAndEndsWithItsRenderer()
    {
        var renderer = new SceneObject("mesh").Add<MeshRenderer>();
        var mesh = renderer.Mesh = new Mesh
        {
            Positions = [Vector2.Zero, Vector2.Up, Vector2.One, new(90f, 0f), new(90f, 1f), new(91f, 0f)],
            Colors = [Color.Black],
            Triangles = [0, 1, 2, 0, 1, 6, -1, 1, 2, 3, 4, 5, 0],
        };
        Assert.Equal(Enumerable.Repeat(Color.White, 4), Vertices().Select(vertex => vertex.Color));

        renderer.Destroy();
        // The renderer owns the mesh given to it and destroys it along with itself.
        Assert.False(mesh.Exists());
    }

    [Fact]
    public void ListsHoldSwitchedOffRenderersButNoInactiveOnes()
    {
        Put("on");
        Put("off").Enabled = false;
        Put("inactive").SceneObject.Active = false;
        Put("destroyed").Destroy();
        new SceneObject("tiles").Add<TileLayer>();

        List<SpriteRenderer> found = [];
        Renderer.FindAll(found);
        // Sorted by name here, so the test does not depend on the order in which FindAll lists
        // them.
        Assert.Equal(["off", "on"], found.Select(renderer => renderer.SceneObject.Name).Order());
    }

    [Fact]
    public void ACopyOfATemplateHasItsSettingsAndABlockOfItsOwn()
    {
        var template = Put("template", order: 7, layer: "Front");
        (template.Color, template.FlipX) = (new Color(2f, 1f, 0f), true);
        Write(template, SpriteProperties.FlashAmount, 1f);

        var copy = template.SceneObject.Copy(null, Vector2.One).Get<SpriteRenderer>()!;
        // Removing the template's block after copying shows that the copy does not share it.
        template.RemoveBlock();
        Assert.Equal((Square, template.Color, true), (copy.Sprite, copy.Color, copy.FlipX));
        Assert.Equal((7, "Front"), (copy.SortingOrder, copy.SortingLayer.Name));
        Assert.True(copy.HasBlock);
    }
}
