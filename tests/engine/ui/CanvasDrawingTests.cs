/*
 * Checks the quads and draw calls that a CanvasBatch gathers from live canvases. Draw steps the
 * host, refills the shared batch and returns its vertices in fours; Corners, DrawnBox and
 * DrawnArea reduce that result to canvas units. These helpers run a new step and gather on every
 * call, so a test may change an image and simply ask again. The tests that count draw calls read
 * m_Batch.Draws, which is current only after Draw.
 */
namespace Veyldrift.Engine.Tests;

public sealed class CanvasDrawingTests : CanvasTest
{
    private readonly CanvasBatch m_Batch = new();

    [Fact]
    public void CanvasesDrawByOrderThenAgeAndParentsBeforeTheirChildren()
    {
        // Red serves as the expected place in the drawing order, and things are made out of that
        // order on purpose. The second canvas shares order 10 with Root but is younger, so it
        // comes after it.
        Shade(NewCanvas(20).Rect, 5f);
        Shade(NewCanvas(10).Rect, 4f);
        var (last, first) = (Shade(Root, 3f), Shade(Root, 1f));
        // The order of 99 on the nested canvas has no effect against the outer ones: its plate
        // still draws right after its parent, before the sibling with red 3.
        Shade(first.AddChild<Canvas>("Inner").Rect, 2f).Parent!.Get<Canvas>()!.Order = 99;
        last.SceneObject.MoveToLast();
        Shade(Root, 9f).Active = false;
        Shade(Root, 9f).SceneObject.Destroy();

        Assert.Equal([1f, 2f, 3f, 4f, 5f], Draw().Select(quad => quad[0].Color.R));

        static UIRect Shade(UIRect parent, float red)
        {
            var plate = Plate(parent, 0f, 0f, 10f, 10f);
            plate.Get<Image>()!.Color = new Color(red, 0f, 0f);
            return plate;
        }
    }

    [Fact]
    public void TintAndFadeGroupsMultiplyWhatIsDrawnAndLeaveTheColourAlone()
    {
        var outer = Box(Root, 0f, 0f, 0f, 0f).Add<FadeGroup>();
        var image = Plate(outer.Rect, 0f, 0f, 10f, 10f).Get<Image>()!;
        (outer.Alpha, image.Rect.Add<FadeGroup>().Alpha) = (0.5f, 0.5f);
        (image.Color, image.Tint) = (new Color(1f, 0.5f, 0f, 0.5f), StateTints.Default.Highlighted);

        // Red and green are the colour times a tint of 1.08, so they may pass 1. Alpha is 0.5 of
        // the colour times 0.5 for each of the two groups, 0.125.
        Assert.Equal(new Color(1.08f, 0.54f, 0f, 0.125f), Assert.Single(Draw())[0].Color);
        // At zero alpha the quad is left out altogether, not drawn invisibly.
        outer.Alpha = 0f;
        Assert.Empty(Draw());
    }

    // A sprite of 16 x 8 pixels with 2 pixels of border on the left and 6 on the right.
    [Theory]
    [InlineData(100f, 16f, 1f, new[] { 0f, 2f, 94f, 100f })]
    [InlineData(100f, 32f, 2f, new[] { 0f, 0.5f, 98.5f, 100f })]
    [InlineData(4f, 16f, 1f, new[] { 0f, 1f, 4f })]
    public void SlicedBordersKeepTheirSizeOrShrinkAlike(float width, float pixelsPerUnit, float multiplier, float[] cuts)
    {
        var image = Plate(Root, 0f, 0f, width, 10f).Get<Image>()!;
        var border = new SpriteBorder(2f, 0f, 6f, 0f);
        // At 16 pixels per unit a border pixel is one canvas unit, giving cuts at 2 and 100 - 6 =
        // 94. With 32 and a multiplier of 2 it is a quarter unit, giving 0.5 and 98.5. A width of
        // 4 cannot hold borders of 2 + 6, so both are halved to 1 and 3 and the middle vanishes.
        image.Sprite = new Sprite(new Texture(16, 8), new Rect(0f, 0f, 16f, 8f), Vector2.Half, pixelsPerUnit, border);
        (image.Type, image.BorderMultiplier) = (ImageType.Sliced, multiplier);

        // Distinct keeps the order of first appearance, so the slices must also come from left to
        // right.
        Assert.Equal(cuts, Corners().Select(corner => corner.X).Distinct());
    }

    [Theory]
    [InlineData(ImageType.FilledHorizontal, 0.25f, 0f, 0f, 25f, 100f, 2500f)]
    [InlineData(ImageType.FilledVertical, 0.25f, 0f, 0f, 100f, 25f, 2500f)]
    [InlineData(ImageType.FilledClockwise, 0.125f, 50f, 50f, 50f, 50f, 1250f)]
    [InlineData(ImageType.FilledClockwise, 1f / 3f, 50f, 21.13f, 50f, 78.87f, 3221.7f)]
    [InlineData(ImageType.FilledCounterClockwise, 1f / 6f, 0f, 50f, 50f, 50f, 1778.3f)]
    [InlineData(ImageType.FilledCounterClockwise, 7f, 0f, 0f, 100f, 100f, 10000f)]
    public void AFilledImageShowsItsShare(ImageType type, float amount, float x, float y, float width, float height, float area)
    {
        var image = Plate(Root, 0f, 0f, 100f, 100f).Get<Image>()!;
        (image.Type, image.FillAmount) = (type, amount);
        // Without a sprite the fill amount is ignored and the full 100 x 100 is drawn.
        Assert.Equal(10000f, DrawnArea(), 0.5f);

        image.Sprite = new Sprite(new Texture(8, 8));
        // Round fills start at the top and turn about the centre. A third clockwise is 120
        // degrees: the upper right quarter of 2500, plus a triangle down to y = 50 - 50 * tan 30°
        // = 21.13 with an area of 721.7, makes 3221.7. An amount of 7 counts as full.
        AssertNear(new Rect(x, y, width, height), DrawnBox());
        Assert.Equal(area, DrawnArea(), 0.5f);
    }

    [Fact]
    public void AKeptAspectShrinksAboutThePivot()
    {
        var image = Root.AddChild("Icon").Place(Vector2.Zero, new(100f, 20f), new(100f, 20f), pivot: Vector2.One).Add<Image>();
        (image.Sprite, image.PreservesAspect) = (new Sprite(new Texture(16, 8)), true);
        // The 2:1 sprite is limited by the height of 20 and becomes 40 wide. The pivot is the
        // upper right corner, so the right edge stays at 100 and the left one moves to 60.
        AssertNear(new Rect(60f, 0f, 40f, 20f), DrawnBox());
    }

    [Fact]
    public void NestedClipsCutThePictureWithoutSlidingIt()
    {
        // On the canvas the outer clip spans x 20 to 520 and y 0 to 50, the inner one x 0 to 60
        // and y 10 to 510. What they share is x 20 to 60 and y 10 to 50.
        var inner = Box(Box(Root, 20f, 0f, 500f, 50f).Add<RectClip>().Rect, -20f, 10f, 60f, 500f).Add<RectClip>().Rect;
        Box(inner, 0f, -10f, 100f, 100f).Add<TextureImage>().Texture = new Texture(100, 100);
        // This plate lies above the outer clip and must yield no quad, or Assert.Single below
        // fails.
        Plate(inner, 0f, 200f, 10f, 10f);

        AssertNear(new Rect(20f, 10f, 40f, 40f), DrawnBox());
        // The picture has one texel per unit and starts at the canvas origin, so a corner's Uv
        // must equal its position. Squeezing the picture into the clip would break that.
        Assert.All(Assert.Single(Draw()), corner => Assert.InRange(Vector2.Distance(corner.Position / Scale, corner.Uv), 0f, 0.001f));
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(0.4f)]
    [InlineData(-0.4f)]
    [InlineData(0.001f)]
    public void ATurnedStreakNeverLeavesItsFlippingCardWhoseTextStaysAsItIs(float width)
    {
        var card = Root.AddChild<RectClip>("Card").Rect.Place(Vector2.Half, new(138f, 196f));
        // The text is clear because the area expected below counts the streak alone.
        var description = card.AddChild("Description").Stretch(10f).Add<CanvasText>();
        (description.Text, description.AutoSizes, description.Color) = ("Dashing leaves a trail of ice that slows.", true, Color.Clear);
        // Taken before the card is scaled, to prove that the flip does not make the auto-sized
        // text fit itself anew.
        var rested = description.Geometry.Vertices.ToArray();
        card.AddChild<Image>("Streak").Rect.Place(Vector2.Half, new(34f, 314f)).Rotation = -22f;
        card.Scale = new(width, 1f);

        Assert.All(Corners(), corner => Assert.True(OnCanvas(card).Grown(0.001f).Contains(corner)));
        // The streak sticks out above and below but not at the sides, so the clip leaves a
        // parallelogram: its level width of 34 / cos 22° times the card's height of 196. Dividing
        // by the card's scale undoes the flip.
        Assert.Equal(34f / MathF.Cos(22f * Maths.DegreesToRadians) * 196f, DrawnArea() / MathF.Abs(width), 100f);
        Assert.Equal(rested, description.Geometry.Vertices.ToArray());
    }

    [Fact]
    public void AmongSmallThingsOnlyOwnMaterialsAndTexturesOffTheAtlasCostADraw()
    {
        var images = Enumerable.Range(0, 6).Select(_ => Plate(Root, 0f, 0f, 50f, 20f).Add<RectClip>().Rect.Get<Image>()!).ToArray();
        foreach (var image in images)
        {
            image.Sprite = new Sprite(new Texture(4, 4) { Filter = image == images[1] ? TextureFilter.Bilinear : TextureFilter.Point });
            image.Rect.AddChild("Label").Stretch().Add<CanvasText>().Text = "Ab";
        }

        Draw();
        // Six pictures with two letters each make 6 * 3 = 18 quads, and neither the clips nor the
        // differing filter split them.
        Assert.Equal([18], m_Batch.Draws.ToArray().Select(draw => draw.QuadCount));

        images[2].Material = new Material(new ShaderProgram("Blend", "canvas_blend"));
        images[5].Sprite = new Sprite(new RenderTarget(4, 4));
        images[0].Sprite!.Destroy();
        Draw();
        // The destroyed sprite costs its quad, so 2 + 3 quads come before the picture with its own
        // material. Then follow 2 + 3 + 3 up to the render target, that picture alone, and its
        // label.
        Assert.Equal([5, 1, 8, 1, 2], m_Batch.Draws.ToArray().Select(draw => draw.QuadCount));
    }

    [Fact]
    public void ALargePictureIsDrawnWithAPassOfItsOwnKind()
    {
        Plate(Root, 0f, 0f, 10f, 10f);
        Plate(Root, 0f, 0f, 640f, 360f);
        Plate(Root, 0f, 0f, 10f, 10f);
        Plate(Root, 0f, 0f, 200f, 200f).Get<Image>()!.Sprite = new Sprite(new Texture(4, 4) { Filter = TextureFilter.Bilinear });
        Box(Root, 0f, 0f, 50f, 20f).Add<CanvasText>().Text = "Ab";
        Plate(Root, 0f, 0f, 10f, 10f);
        Draw();

        // The small plate after the large plain one joins its Sharp draw instead of opening
        // another. The text after the smooth picture goes back to Mixed and takes the last plate
        // along.
        Assert.Equal(
            [(CanvasPass.Mixed, 1), (CanvasPass.Sharp, 2), (CanvasPass.Smooth, 1), (CanvasPass.Mixed, 3)],
            m_Batch.Draws.ToArray().Select(draw => (draw.Pass, draw.QuadCount)));
    }

    [Fact]
    public void AChangeOfLookIsToldInsideTheSetter()
    {
        var image = Root.AddChild<Image>("Plate");
        var seen = new List<(Color, float)>();
        image.LookChanged += () => seen.Add((image.Color, image.FillAmount));
        (image.Color, image.Color, image.Tint, image.FillAmount) = (Color.Black, Color.Black, Color.Clear, 0.5f);

        // Setting the same colour again and setting Tint raise nothing. The handler already reads
        // the new value, and FillAmount is still 1 at the first call.
        Assert.Equal([(Color.Black, 1f), (Color.Black, 0.5f)], seen);
    }

    private CanvasVertex[][] Draw()
    {
        // The step comes first so that changes made by the test have reached the canvases when the
        // batch gathers.
        Step();
        m_Batch.Gather();
        return [.. m_Batch.Quads.Vertices.ToArray().Chunk(4)];
    }

    private Vector2[] Corners() => [.. Draw().SelectMany(quad => quad).Select(corner => corner.Position / Scale)];

    private Rect DrawnBox() => Rect.FromCorners(Corners().Aggregate(Vector2.Min), Corners().Aggregate(Vector2.Max));

    /// <summary>
    /// Half the cross product of the diagonals is the area of a convex quad, also when two corners
    /// coincide and it is a triangle. For a 10 x 10 square that is 200 / 2 = 100. The absolute
    /// value is taken per quad because a flipped card reverses the winding.
    /// </summary>
    private float DrawnArea() => Corners().Chunk(4).Sum(quad => MathF.Abs(Vector2.Cross(quad[2] - quad[0], quad[3] - quad[1])) / 2f);
}
