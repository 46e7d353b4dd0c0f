/*
 * Registers gallery scenes that show dungeon floors, whole or room by room, as the command line
 * asks. The first three build a floor through FloorStage and leave it standing under a camera. The
 * two sheet scenes build floor after floor instead, and Photograph turns one room of each into a
 * sprite. As one DungeonService holds one floor at a time, each floor must be photographed and
 * cleared before the next is built, and the sheet comes last.
 */
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class FloorScenes
{
    private const int RoomsOnSheet = 20;

    [Scene("floor", "a whole floor from above: --biome ID --seed N --act N --floor N --boss 1 --tutorial 1 --secret 1", Size = "2560x1440")]
    private static void WholeFloor(SceneOptions options)
    {
        var grid = FloorStage.Build(options).Grid;
        var camera = FloorStage.Look(grid.Bounds.Center);
        // Size is half the height in view, so a wide floor is first turned into the height it
        // needs: 160 by 60 cells at 16:9 need 160 / 1.78 = 90, which beats 60 and gives 45.
        camera.Size = MathF.Max(grid.Height, grid.Width / camera.Aspect) / 2f;
        Graphics.PostProcessing!.VignetteIntensity = 0f;
    }

    [Scene("room", "one room as a player sees it: --room N or --kind Shop, EventSmith..., and the options of 'floor'", Size = "1920x1080")]
    private static void OneRoom(SceneOptions options)
    {
        var room = FloorStage.Find(options);
        FloorStage.Hero(FloorStage.Dungeon.Floor!, room);
        FloorStage.Look(FloorStage.ViewOf(room));
    }

    [Scene("doors", "a fight room with its doors open, closing and shut; the options of 'floor'", Size = "1920x1080")]
    private static void Doors(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = floor.Rooms.Where(room => room.StartsFightOnEntry).MaxBy(room => room.Plan.Doorways.Count)!;
        FloorStage.Hero(floor, room.Plan);
        var camera = FloorStage.Look(room.Center + 1.5f * Vector2.Up);
        camera.Size = room.Bounds.Height / 2f + 4f;
        Mover.Play(time =>
        {
            // Each round of three seconds has the doors open for one and shut for two: at 4.5 s
            // the rest is 1.5, so they close.
            if (time % 3f >= 1f)
                room.CloseDoors();
            else
                room.OpenDoors();
        });
    }

    [Scene("rooms", "twenty rooms of one biome, each from another floor; the options of 'floor'", Size = "1920x1350")]
    private static void TwentyRooms(SceneOptions options)
    {
        // Stays a lazy query on purpose: a floor is built only when the sheet asks for its photo.
        // A ToList here would build all twenty before the first picture.
        var floors = Enumerable.Range(0, RoomsOnSheet).Select(number => FloorStage.Build(options, seedOffset: number));
        FloorStage.ShowSheet([.. floors.Select((floor, number) => Photograph(floor, number, options))], columns: 4);
    }

    [Scene("places", "one room of every biome: --room N --seed N --hero SET", Size = "1440x1890")]
    private static void AllPlaces(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        int room = options.Number("room", 1);
        // Lazy as well, so the spread below alternates between building a biome's floor and
        // photographing it.
        var photos = ContentDB.Biomes.All.Select(biome => Photograph(FloorStage.Build(options, biome), room, options));
        FloorStage.ShowSheet([.. photos], columns: 3);
    }

    /// <summary>Takes the floor down afterwards, because each has its own ambient light and grading.</summary>
    private static Sprite Photograph(FloorInstance floor, int roomNumber, SceneOptions options)
    {
        var room = FloorStage.Room(floor, roomNumber);
        FloorStage.Hero(floor, room, options.Text("hero", "hero.knight_m"));
        var camera = FloorStage.Look(FloorStage.ViewOf(room));
        var photo = FloorStage.Photograph(camera);
        camera.SceneObject.Destroy();
        FloorStage.Dungeon.ClearFloor();
        return photo;
    }
}
