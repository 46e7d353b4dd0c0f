/*
 * Checks how layout groups, fitters and grids size and place their children. Rects are built on a
 * canvas of 640 x 360 units with y pointing up, then laid out by UILayout.Update directly or by a
 * full Step, and compared in canvas units. Asking supplies children with known wishes, and
 * FittedColumn a column whose height follows its content, so a wrong measurement shows up as a
 * wrong column height.
 */
namespace Veyldrift.Engine.Tests;

public sealed class LayoutTests : CanvasTest
{
    // A row with padding 5 and spacing 10 around two children that ask for 10..40 and 20..60.
    [Theory]
    [InlineData(220f, 0f, false, TextAnchor.UpperLeft, 5f, 40f, 55f, 60f)]
    [InlineData(220f, 0f, false, TextAnchor.LowerRight, 105f, 40f, 155f, 60f)]
    [InlineData(220f, 3f, false, TextAnchor.MiddleCenter, 5f, 40f, 55f, 160f)]
    [InlineData(220f, 3f, true, TextAnchor.UpperLeft, 5f, 65f, 80f, 135f)]
    [InlineData(85f, 0f, false, TextAnchor.UpperRight, 5f, 25f, 40f, 40f)]
    [InlineData(20f, 0f, false, TextAnchor.UpperLeft, 5f, 10f, 25f, 20f)]
    public void ARowSharesOutItsWidth(
        float room, float weight, bool expands, TextAnchor alignment, float firstX, float firstWidth, float secondX, float secondWidth)
    {
        var row = Box(Root, 0f, 0f, room, 30f).Add<HorizontalGroup>();
        (row.Padding, row.Spacing, row.Alignment, row.ControlsWidth, row.ExpandsWidth) = (5f, 10f, alignment, true, expands);
        (row.ControlsHeight, row.ExpandsHeight) = (true, true);
        // Padding and spacing take 20 units. At 220 the children want 100 of the remaining 200,
        // and the spare 100 goes to alignment or to the weights; expanding gives the first child a
        // weight of 1 against 3, hence 40 + 25 and 60 + 75. At 85 there are 65 for minimums of 30
        // and wishes of 100, so each child gets half of its span: 10 + 15 and 20 + 20. At 20 they
        // keep their minimums and overflow.
        var (first, second) = (Asking(row.Rect, 40f, 1f), Asking(row.Rect, 60f, 1f));
        (first.MinWidth, second.MinWidth, second.FlexibleWidth) = (10f, 20f, weight);
        UILayout.Update();

        AssertNear(new Rect(firstX, 5f, firstWidth, 20f), OnCanvas(first.Rect));
        AssertNear(new Rect(secondX, 5f, secondWidth, 20f), OnCanvas(second.Rect));
    }

    [Fact]
    public void UncontrolledChildrenKeepSizeAndPivotWithTheSpareRoomAroundThem()
    {
        var column = Box(Root, 0f, 0f, 100f, 100f).Add<VerticalGroup>();
        (column.Alignment, column.ExpandsHeight) = (TextAnchor.MiddleCenter, true);
        var (upper, lower) = (Box(column.Rect, 0f, 0f, 20f, 10f), Box(column.Rect, 0f, 0f, 120f, 30f));
        Step();

        // The children need 40 of 100, and each slot gets 30 of the spare 60. The upper slot spans
        // y 60 to 100 and centres its child at 75 to 85; the lower spans 0 to 60. The child of 120
        // is wider than the column and sticks out by 10 on both sides.
        AssertNear(new Rect(40f, 75f, 20f, 10f), OnCanvas(upper));
        AssertNear(new Rect(-10f, 15f, 120f, 30f), OnCanvas(lower));
        // The group moves the anchors to the upper left corner but leaves the pivot alone, so the
        // position is measured down from the top: 75 - 100 = -25.
        Assert.Equal((Vector2.Up, Vector2.Zero, new Vector2(40f, -25f)), (upper.AnchorMax, upper.Pivot, upper.AnchoredPosition));
    }

    [Fact]
    public void AFittedColumnFollowsActivationOrderAndDestruction()
    {
        var column = FittedColumn(Root);
        var rows = new[] { Asking(column, 0f, 10f), Asking(column, 0f, 20f), Asking(column, 0f, 40f) };
        // The changes add up from one call to the next: 10 + 20 + 40, then without 20, then
        // without 10, then with 20 again.
        Assert.Equal(70f, HeightAfter(() => { }));
        Assert.Equal(50f, HeightAfter(() => rows[1].Rect.Active = false));
        Assert.Equal(40f, HeightAfter(() => rows[0].IgnoresLayout = true));
        Assert.Equal(60f, HeightAfter(() => rows[1].Rect.Active = true));

        HeightAfter(rows[2].SceneObject.MoveToFirst);
        // The row of 40 now starts at the column's top, and the row of 20 follows directly below
        // it, since the ignored row takes no room.
        Assert.Equal((300f, 260f), (OnCanvas(rows[2].Rect).YMax, OnCanvas(rows[1].Rect).YMax));
        Assert.Equal(20f, HeightAfter(rows[2].SceneObject.Destroy));

        float HeightAfter(Action change)
        {
            change();
            UILayout.Update();
            return column.Height;
        }
    }

    [Fact]
    public void AShakenChildIsNotPulledBackByChangesElsewhere()
    {
        var column = FittedColumn(Root);
        var row = column.AddChild("Row").Add<HorizontalGroup>();
        var shaken = Plate(row.Rect, 0f, 0f, 10f, 10f);
        var neighbour = Asking(column, 0f, 10f);
        Step();

        // Displacing, scaling, turning or recolouring a child must not ask for a layout of its
        // row, which would put the child back.
        shaken.AnchoredPosition = new(3f, 3f);
        (shaken.Scale, shaken.Rotation, shaken.Get<Image>()!.Color) = (Vector2.Half, 10f, Color.Black);
        // This does lay out the outer column, but the row keeps its size and so has no reason to
        // place its children again. The column becomes 10 + 30 high.
        neighbour.PreferredHeight = 30f;
        Step();

        Assert.Equal((new Vector2(3f, 3f), 40f), (shaken.AnchoredPosition, column.Height));
    }

    [Fact]
    public void AGridGetsItsHeightFromTheWidthOfTheSameLayout()
    {
        var column = FittedColumn(Root);
        var grid = column.AddChild("Grid").Add<GridGroup>();
        (grid.Cell, grid.Spacing, grid.Padding, grid.Alignment) = (new(25f, 20f), new(5f, 2f), 2f, TextAnchor.UpperCenter);
        var cells = Enumerable.Range(0, 7).Select(_ => grid.Rect.AddChild("Cell")).ToArray();
        UILayout.Update();

        // Inside the padding 96 units are left: three cells with gaps take 85, four would take
        // 115. Seven cells make three rows, 3 * 20 + 2 * 2 + 2 * 2 = 68.
        Assert.Equal((3, 68f), (grid.Columns, column.Height));
        AssertNear(new Rect(67.5f, 278f, 25f, 20f), OnCanvas(cells[2]));
        // The block of columns is centred as a whole, starting at 2 + 11 / 2 = 7.5. The lone cell
        // of the last row stays in the first column.
        AssertNear(new Rect(7.5f, 234f, 25f, 20f), OnCanvas(cells[6]));

        // A cell wider than the grid still gets one column: 7 * 10 + 6 * 2 + 4 = 86.
        grid.Cell = new(200f, 10f);
        UILayout.Update();
        Assert.Equal((1, 86f), (grid.Columns, column.Height));
    }

    [Fact]
    public void AWrappedTextGetsItsHeightFromTheWidthThatItIsGiven()
    {
        var column = FittedColumn(Root);
        var text = column.AddChild<CanvasText>("Text");
        text.Text = "candles candles candles candles";
        Step();
        // The first line is 10 high and each further one adds 12: two lines here, and four at a
        // width of 40.
        Assert.Equal(22f, column.Height, 0.01f);

        column.Width = 40f;
        Step();
        Assert.Equal(46f, column.Height, 0.01f);

        text.Text = "out";
        Step();
        Assert.Equal(10f, column.Height, 0.01f);
    }

    [Fact]
    public void AColumnMakesRoomForAChildThatFitsItself()
    {
        var column = FittedColumn(Root);
        // Without control of the height, the outer column takes the inner one as tall as its own
        // fitter makes it. That height of 25 must be settled before the box below is placed, at
        // 300 - 25 - 5 = 270.
        column.Get<VerticalGroup>()!.ControlsHeight = false;
        var inner = FittedColumn(column);
        Asking(inner, 0f, 25f);
        var below = Box(column, 0f, 0f, 0f, 5f);
        UILayout.Update();

        AssertNear(new Rect(0f, 270f, 100f, 5f), OnCanvas(below));
    }

    [Theory]
    [InlineData(ImageType.Simple, -1f, 12f)]
    [InlineData(ImageType.Sliced, -1f, 0f)]
    [InlineData(ImageType.Simple, 7f, 7f)]
    public void AnImageAsksForItsSpriteUnlessAnElementSaysOtherwise(ImageType type, float preferred, float expected)
    {
        var image = Asking(Root, preferred, preferred).Rect.Add<Image>();
        (image.Sprite, image.Type) = (new Sprite(new Texture(24, 24), pixelsPerUnit: 32f), type);
        // A canvas unit holds 16 sprite pixels at 16 pixels per unit, so 24 pixels at 32 per unit
        // ask for 12. The sliced sprite has no border and asks for nothing. A preferred size of -1
        // leaves the answer to the image, while 7 overrides it.
        Assert.Equal(expected, image.Rect.Measure(Axis.Horizontal).Preferred);
    }

    [Fact]
    public void WhatAResizeHandlerChangesIsLaidOutInTheSameFrame()
    {
        var column = FittedColumn(Root);
        var square = Asking(column, 0f, 1f);
        // The width is known only once the column has been laid out, so the handler's new height
        // calls for a second pass within the same step.
        square.Rect.Resized += () => square.PreferredHeight = square.Rect.Width;
        Step();

        Assert.Equal(100f, column.Height);
    }

    private static LayoutElement Asking(UIRect parent, float width, float height)
    {
        var element = parent.AddChild("Asking").Add<LayoutElement>();
        (element.PreferredWidth, element.PreferredHeight) = (width, height);
        return element;
    }

    /// <summary>100 wide, and growing downwards from y 300.</summary>
    private static UIRect FittedColumn(UIRect parent)
    {
        // The pivot at the upper left keeps the top edge in place while the fitter changes the
        // height, so expected positions can be counted down from there.
        var column = parent.AddChild("Column").Place(Vector2.Zero, new(100f, 0f), new(0f, 300f), pivot: Vector2.Up).Add<VerticalGroup>();
        (column.ControlsWidth, column.ExpandsWidth, column.ControlsHeight) = (true, true, true);
        column.Rect.Add<ContentFitter>().FitsHeight = true;
        return column.Rect;
    }
}
