/*
 * Builds one floor after another, waits a moment in each and photographs it, then replaces the
 * scene with a sheet of the photos. Start hands over the options and the camera before the first
 * visit, which needs both. From then on the late tick drives the tour, and the number of photos
 * taken is also the index of the place to visit next.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

/// <summary>Stays a moment in the widest fight room of every place, and at the end shows a photo of each.</summary>
internal sealed class AirTour : Component
{
    private const int Columns = 3;
    private const float StaySeconds = 0.6f;
    private const int Foes = 4;

    private static readonly Vector2 s_Threatened = new(4f, -1.5f);

    private readonly List<Sprite> m_Photos = [];
    private SceneOptions m_Options = null!;
    private Camera m_Camera = null!;
    private Interval m_Stay = new(StaySeconds, firstAfter: StaySeconds);

    public static void Start(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        var tour = new SceneObject("Tour").Add<AirTour>();
        tour.m_Options = options;
        tour.m_Camera = FloorStage.Look(Vector2.Zero);
        tour.Visit(0);
    }

    protected override void OnLateTick(float deltaTime)
    {
        // Once there is a photo of each biome the tour is over, and this keeps the sheet from
        // being built again.
        if (m_Photos.Count == ContentDB.Biomes.Count || !m_Stay.Tick(deltaTime))
            return;

        m_Photos.Add(FloorStage.Photograph(m_Camera));
        if (m_Photos.Count < ContentDB.Biomes.Count)
        {
            Visit(m_Photos.Count);
            return;
        }

        // Loops over a copy, as destroying roots may change the list, and spares the object that
        // this component sits on.
        foreach (var root in Scene.Roots.ToArray())
        {
            if (root != SceneObject)
                root.Destroy();
        }
        FloorStage.ShowSheet([.. m_Photos], Columns);
    }

    private void Visit(int number)
    {
        var floor = FloorStage.Build(m_Options, ContentDB.Biomes.All[number]);
        // Needs at least one open combat room on the floor; without one there is nothing to show.
        var room = floor.Plan.Rooms.Where(room => room is { Hidden: false, Type: RoomType.Combat }).MaxBy(room => room.Rect.Width)!;
        m_Camera.Transform.Position = FloorStage.ViewOf(room);
        FloorStage.Hero(floor, room);
        if (m_Options.Number("danger", 0) != 0)
            Threaten(floor, room.WorldCenter);
    }

    private static void Threaten(FloorInstance floor, Vector2 middle)
    {
        var foes = FightServices.Install(floor);
        var ids = floor.Biome!.EnemyIds;
        // Spreads four picks over the list of enemies: six ids give 0, 1, 3 and 4, and three give
        // 0, 0, 1 and 2. The foes stand at -3, -1, 1 and 3 beside the middle.
        for (int i = 0; i < Foes; i++)
            foes.Spawn(ContentDB.Enemies[ids[i * ids.Count / Foes]], middle + new Vector2(2f * i - 3f, 2f), new EnemySpawnOptions())!.Push(default, controlLoss: 60f);
        // The circles get twice the stay, so the photo is taken halfway through them.
        Cue.TelegraphCircle(middle + s_Threatened, 1.6f, 2f * StaySeconds, Danger.Red);
        Cue.TelegraphCircle(middle - s_Threatened, 1.6f, 2f * StaySeconds, HeroColors.Alone);
    }
}
