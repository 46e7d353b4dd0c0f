/*
 * Shows a hero stirring the mist of one room, and starts the tour through the air of all places.
 * The hero is spawned with Wish as the source of his intent, which depends on the clock alone, so
 * he walks and dashes at the same times in each run.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

internal static class AirScenes
{
    private const float WalkStarts = 0.5f;
    private const float DashStarts = 1.5f;
    private const float WalkEnds = 2.2f;

    [Scene("air", "a hero walks and dashes through the mist of a room: --frames 6 for a strip of photos, and the options of 'room'", Size = "1280x720", Time = 2f)]
    private static void Air(SceneOptions options)
    {
        // Has to come first, as the next lines use the floor in FloorStage.Dungeon.
        var room = FloorStage.Find(options);
        FightServices.Install(FloorStage.Dungeon.Floor);
        var start = FloorStage.Dungeon.Floor!.Room(room.Index)!.FreeSpotNear(room.WorldCenter + 5f * Vector2.Left, orOn: true);
        Party.Own.Hero = new PlayerFactory().SpawnFriend("knight", start, null, Wish);
        Party.Friend.Hero = null;

        var strip = FilmStrip.Shoot(FloorStage.Look(FloorStage.ViewOf(room)), options, every: 0.4f);
        strip.Columns = 2;
    }

    [Scene("air-places", "the air of all places, one after the other: --danger 1 with foes, a warning and a safe ring, and the options of a floor", Size = "1440x1890", Time = 14f)]
    private static void Places(SceneOptions options) => AirTour.Start(options);

    /// <summary>
    /// The dash is pressed only in the frame that crosses 1.5 seconds: at 1.51 with a delta of
    /// 0.02, the frame before was still at 1.49.
    /// </summary>
    private static PlayerIntent Wish() => new()
    {
        Move = Clock.Time is > WalkStarts and < WalkEnds ? Vector2.Right : Vector2.Zero,
        DashPressed = Clock.Time >= DashStarts && Clock.Time - Clock.DeltaTime < DashStarts,
    };
}
