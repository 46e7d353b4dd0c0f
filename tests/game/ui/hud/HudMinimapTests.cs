/*
 * Draws the minimap from rooms that the dungeon fake hands out, and checks which rooms and ways
 * show, their colours, and where the hero's dot lies. The fake holds the same list that AddRoom
 * fills, so rooms are added first and Draw then builds the map and ticks it once. Helpers reach
 * the images through the Clip and Content layers by name.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HudMinimapTests : KitTest
{
    private readonly List<MinimapRoom> m_Rooms = [];

    public HudMinimapTests() => Fake.Register<IDungeonService>().Answers("Minimap", m_Rooms);

    [Fact]
    public void AKnownNeighbourGetsAWayAndAnUnknownOneAStub()
    {
        // Room 0 leads east to a revealed room and north to none in the list. Room 1 names the
        // same link from its side, yet two ways are expected and not three.
        AddRoom(0, isCurrent: true, links: MinimapRoom.LinkEast | MinimapRoom.LinkNorth);
        AddRoom(1, isRevealed: true, links: MinimapRoom.LinkWest);
        AddRoom(2);
        var map = Draw(HudMinimap.Layout.HudCorner);

        Assert.Equal(2, Shown(map, "Rooms"));
        Assert.Equal([0.8f, 0.45f], ImagesOf(map, "Ways").Where(way => way.Enabled).Select(way => way.Color.A));
    }

    [Fact]
    public void TheCornerFollowsTheHeroAndTheWholeMapStandsStill()
    {
        for (int slot = 0; slot < 20; slot++)
            AddRoom(slot, isRevealed: true, isCurrent: slot == 19);

        var (corner, whole) = (Draw(HudMinimap.Layout.HudCorner), Draw(HudMinimap.Layout.Full(400f, 198f)));
        // Twenty rooms in a row with the hero in the last: the corner shifts its content until
        // that room is within 38 of the middle, while the full layout keeps its content at 0.
        Assert.InRange(PlaceOfLastRoom(corner), -38f, 38f);
        Assert.Equal(0f, Child<UIRect>(Child<UIRect>(whole.Root, "Clip"), "Content").AnchoredPosition.X);
    }

    /// <summary>An event, say, where there is nothing to clear.</summary>
    [Fact]
    public void ABoughtMapTellsWhereNobodyHasBeen()
    {
        AddRoom(0, isRevealed: true, isVisited: true, isCleared: true);
        AddRoom(1, isRevealed: true, isCleared: true);
        AddRoom(2, isRevealed: true);

        var colors = ImagesOf(Draw(HudMinimap.Layout.HudCorner), "Rooms").Select(static room => room.Color).ToArray();
        // Room 1 counts as cleared but was never visited, and must look like room 2, which is
        // merely revealed. Only the visit in room 0 makes a difference.
        Assert.Equal(colors[1], colors[2]);
        Assert.NotEqual(colors[0], colors[1]);
    }

    [Fact]
    public void TheHeroIsWhereItStandsInItsRoom()
    {
        AddRoom(0, isCurrent: true);
        var hero = FakeHero.SpawnHost(new(8f, 4f));
        var map = Draw(HudMinimap.Layout.HudCorner);
        var dot = Child<UIRect>(Child<UIRect>(Child<UIRect>(map.Root, "Clip"), "Content"), "Hero");
        Assert.Equal(new Vector2(4f, 0f), dot.AnchoredPosition);

        // At x 8 the dot lay 4 to the right of the middle. At x 100 it would land far outside the
        // room, so it is held at 7.
        hero.Teleport(new(100f, 4f));
        map.Tick(0f);
        Assert.Equal(new Vector2(7f, 0f), dot.AnchoredPosition);
    }

    /// <summary>
    /// Images that are switched off stay in the layer and must not be counted.
    /// </summary>
    private static int Shown(HudMinimap map, string layer) => ImagesOf(map, layer).Count(image => image.Enabled);

    private static IEnumerable<Image> ImagesOf(HudMinimap map, string layer) =>
        AllIn<Image>(Child<UIRect>(Child<UIRect>(Child<UIRect>(map.Root, "Clip"), "Content"), layer));

    /// <summary>
    /// The content moves inside the clip and the room inside the content, so the place in the clip
    /// is the sum of both. It takes the last image for the last room, which needs images in the
    /// order of the list.
    /// </summary>
    private static float PlaceOfLastRoom(HudMinimap map)
    {
        var content = Child<UIRect>(Child<UIRect>(map.Root, "Clip"), "Content");
        return content.AnchoredPosition.X + AllIn<Image>(Child<UIRect>(content, "Rooms"))[^1].Rect.AnchoredPosition.X;
    }

    private void AddRoom(
        int slot, bool isRevealed = false, bool isCurrent = false, int links = 0, bool isVisited = false, bool isCleared = false)
    {
        m_Rooms.Add(new MinimapRoom
        {
            Slot = new(slot, 0), Cells = new(0, 0, 8, 8), Links = links,
            Revealed = isRevealed, Visited = isVisited, Cleared = isCleared, IsCurrent = isCurrent,
        });
    }

    private HudMinimap Draw(HudMinimap.Layout layout)
    {
        var map = new HudMinimap(Root, layout);
        // Zero seconds pass, but the tick fills the map from the rooms.
        map.Tick(0f);
        return map;
    }
}
