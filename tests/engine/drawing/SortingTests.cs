/*
 * Pins down the drawing order: by layer, then order, then height with the higher thing first, then
 * age. Sorting groups are placed among the rest as one thing and apply the same rules to their
 * members inside. Tests place renderers in an order that differs from the expected one and compare
 * names through Drawn, or the renderers themselves through ListDraws.
 */
namespace Veyldrift.Engine.Tests;

public sealed class SortingTests : DrawingTest
{
    [Fact]
    public void LayersAreFoundByExactNameAndUnknownOnesAreDefault()
    {
        Assert.Equal(["Back", "Default", "Front"], SortingLayers.All.ToArray().Select(layer => layer.Name));
        Assert.Equal(SortingLayers.At(2), SortingLayers.Find("Front"));
        // An Id is not a position: Back is at index 0, but Id 0 belongs to Default, to which
        // unknown names, indices and ids fall back.
        Assert.NotEqual(0, SortingLayers.Find("Back").Id);
        Assert.Equal(0, SortingLayers.Find("front").Id);
        Assert.Equal(0, SortingLayers.At(7).Id);
        Assert.Equal(1, new SortingLayer(12345).Value);
    }

    /// <summary>
    /// The extremes of int and heights one float step apart catch keys that are narrowed or
    /// rounded. Having each choice twice creates ties, which only age can settle.
    /// </summary>
    [Fact]
    public void SortsByLayerThenOrderThenHeightThenAge()
    {
        (int Layer, int Order, float Y)[] choices =
        [
            .. from layer in Enumerable.Range(0, 3)
               from order in (int[])[int.MinValue, -30000, -1, 0, 1, 256, int.MaxValue]
               from y in (float[])[-5f, -0.02f, -0f, 0f, 0.02f, 1f, 1.0000001f]
               select (layer, order, y),
        ];
        // Shuffled before creation, so age alone cannot give the right order. ToList is needed
        // because a second enumeration would shuffle again and create new renderers.
        var made = choices.Concat(choices).OrderBy(_ => SharedRandom.Value)
            .Select(choice => (choice, Renderer: Put("", choice.Y, choice.Order, layer: SortingLayers.At(choice.Layer).Name)))
            .ToList();

        // OrderBy is stable, so ties stay in order of creation, older first.
        var expected = made.OrderBy(one => (one.choice.Layer, one.choice.Order, -one.choice.Y)).Select(one => one.Renderer);
        Assert.Equal(expected, Graphics.ListDraws(Camera).Select(entry => entry.Renderer));
    }

    [Fact]
    public void TilesAndMeshesLieBehindTheSpritesOfTheirOrderOnly()
    {
        // At y = 5 the sprite would be behind everything else of order 0 by height, so its last
        // place shows that tiles and meshes go first.
        Put("sprite", y: 5f);
        Put("under", order: -1);
        new SceneObject("tiles").Add<TileLayer>().SetTile(Vector2Int.Zero, new Tile(Square));
        new SceneObject("mesh").Add<MeshRenderer>().Mesh =
            new Mesh { Positions = [Vector2.Zero, Vector2.Up, Vector2.One], Triangles = [0, 1, 2] };

        Assert.Equal("under tiles mesh sprite", Drawn);
    }

    [Fact]
    public void AGroupCountsAsOneThingAtItsOwnPlace()
    {
        var (hero, foe) = (Group("hero", 0f), Group("foe", 1f));
        Put("sword", y: 3f, order: 5, parent: hero.SceneObject);
        Put("body", parent: hero.SceneObject, layer: "Back");
        Put("club", y: -3f, order: 5, parent: foe.SceneObject, layer: "Front");
        Put("barrel", y: 0.5f);
        // The foe at height 1, the barrel at 0.5 and the hero at 0 are sorted first; the layers
        // and orders of the members count only inside their group.
        Assert.Equal("club barrel body sword", Drawn);

        hero.Transform.Position = new Vector2(0f, 2f);
        Assert.Equal("body sword club barrel", Drawn);

        hero.Enabled = false;
        Assert.Equal("body club barrel sword", Drawn);
    }

    [Fact]
    public void GroupsNestUnlessTheySortAtTheRoot()
    {
        var gate = Group("gate", 0f);
        Put("frame", parent: gate.SceneObject);
        var leaf = Put("leaf", order: 9, parent: gate.SceneObject).SceneObject.Add<SortingGroup>();
        // Within the gate this puts the leaf before the frame; at the root it puts the leaf before
        // everything. The sprite's own order of 9 counts again once the group is destroyed.
        leaf.SortingOrder = -29989;
        Put("hero", y: 0.25f);
        Assert.Equal("hero leaf frame", Drawn);

        leaf.SortsAtRoot = true;
        Assert.Equal("leaf hero frame", Drawn);

        leaf.Destroy();
        Assert.Equal("hero frame leaf", Drawn);
    }

    [Fact]
    public void AMaskedSpriteNeedsAMaskInItsOwnGroup()
    {
        var group = Group("group", 0f).SceneObject;
        Put("masked", parent: group).IsMasked = true;
        var mask = new SceneObject("mask").Add<SpriteMask>();
        mask.Sprite = Square;
        Assert.Equal("", Drawn);

        mask.SceneObject.SetParent(group);
        Assert.Equal("masked", Drawn);

        mask.Enabled = false;
        Assert.Equal("", Drawn);
    }

    private static SortingGroup Group(string name, float y) => new SceneObject(name, null, new Vector2(0f, y)).Add<SortingGroup>();
}
