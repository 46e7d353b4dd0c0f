/*
 * Puts up the whole town in one call to Build: LayOut carves the floor, paints it and makes the
 * decorator, and the other steps then furnish the place. They share m_Grid, m_Painter, m_Decorator
 * and m_Rng, the first three of which are null until LayOut has set them. The seed is fixed, so
 * the order of the steps is part of the town's look. The result collects in Hub, which
 * HubInstance.Destroy can take down again.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Builds the hub town, once. Its layout and dressing are the same every time; only its people come with the profile.</summary>
public sealed partial class HubBuilder(SceneObject parent)
{
    public static readonly Vector2 DefaultSpawn = new(0.5f, -2.4f);

    private const int Seed = 932837;
    private const int WallCells = 6;

    private static readonly RectInt s_Yard = new(-17, -10, 35, 21);
    private static readonly RectInt s_Apse = new(-3, 11, 7, 5);
    private static readonly RectInt s_Chapel = new(-23, -4, 6, 9);
    private static readonly RectInt s_Market = new(18, -5, 6, 10);
    private static readonly RectInt s_Graveyard = new(-13, -14, 10, 4);
    /// <summary>
    /// The areas join without a gap, which is what links them: the yard spans x -17 to 18 and y -10
    /// to 11, the apse starts at y 11, the market at x 18, and the chapel and graveyard end at x
    /// -17 and y -10. Whoever moves one must check that it still touches the yard.
    /// </summary>
    private static readonly RectInt[] s_Areas = [s_Yard, s_Apse, s_Chapel, s_Market, s_Graveyard];
    private static readonly RectInt[] s_InnerWalls = [new(-15, 6, 3, 1), new(13, 6, 3, 1), new(-16, -7, 2, 1)];
    private static readonly RectInt[] s_Walkways = [new(-3, -4, 7, 7), new(-1, -10, 3, 26), new(-17, -1, 35, 3)];

    private static readonly Color s_NameColor = new(1f, 0.88f, 0.68f);

    private readonly Rng m_Rng = new(Seed);
    private readonly BiomeTheme m_Theme = BiomeTheme.ForHub();
    private CellGrid m_Grid = null!;
    private DungeonPainter m_Painter = null!;
    private int m_Freed;
    private FloorDecorator m_Decorator = null!;

    /// <summary>What stands so far, also when <see cref="Build"/> failed half-way.</summary>
    public HubInstance? Hub { get; private set; }

    private SceneObject Props => Hub!.PropsRoot;

    /// <summary>
    /// For one call per builder: a second would go on from where the generator stopped and replace
    /// Hub without destroying the first town.
    /// </summary>
    public HubInstance Build()
    {
        Hub = new HubInstance(new SceneObject("Emberhold", parent));
        // Set before anything is lit, so that the town's lights gather in the list which
        // HubInstance.Destroy releases.
        DungeonLights.Sink = Hub.Lights;
        LayOut(Hub);

        // Whoever draws from the generator must keep its place, or the town changes.
        HangOnWalls();
        LightHearth(Hub, new Vector2Int(0, 0));
        OpenGate(new Vector2Int(0, 13));
        RaiseColumns();
        RaiseStatues();
        PlaceStations();
        PlaceRescued();
        DigGraves();
        Clutter();
        ScatterDecals();
        LetGrassGrow();
        Pave();
        LayOutBelongings();
        BuildHouses();
        PlantWood();
        LightStreets();

        HubArrivals.Attach(Hub.Root, m_Arrivals);
        DRefs.Try(Hub.Root, static root => HubAtmosphere.Build(
            root, mist: [s_Graveyard], fireflies: [s_Graveyard, s_Chapel], clear: [s_Yard, s_Market]), "hub.atmosphere");
        return Hub;
    }

    private void LayOut(HubInstance hub)
    {
        var all = s_Areas.Aggregate(static (whole, area) => RectInt.FromEdges(
            Math.Min(whole.XMin, area.XMin), Math.Min(whole.YMin, area.YMin), Math.Max(whole.XMax, area.XMax), Math.Max(whole.YMax, area.YMax)));
        m_Grid = hub.Grid = new CellGrid(all.Grown(WallCells));
        foreach (var area in s_Areas)
            m_Grid.CarveRect(area, room: 0, CellFlags.None);
        // Comes after the carving, which would open these cells again, and before PaintAll, so
        // that the painter sees the final walls.
        foreach (var (x, y) in s_InnerWalls.SelectMany(static wall => wall.Cells()))
            m_Grid.SetFloor(x, y, false);

        m_Painter = hub.Painter = new DungeonPainter(hub.Root, m_Grid, m_Theme, Seed);
        m_Painter.PaintAll();
        m_Decorator = new FloorDecorator(m_Grid, m_Theme, m_Painter, Props, Seed);
        foreach (var way in s_Walkways)
            m_Grid.FlagRect(way, CellFlags.Lane);
    }

    private void ScatterDecals()
    {
        foreach (var area in (ReadOnlySpan<RectInt>)[s_Yard, s_Graveyard])
            m_Decorator.ScatterDecals(new RoomPlan { Index = 0, Type = RoomType.Start, Rect = area });
    }
}
