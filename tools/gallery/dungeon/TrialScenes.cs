/*
 * Runs a trial room inside the real game instead of on a bare floor. Trial forces the room's
 * variant, starts a VeteranGame and, once a run is reached, teleports the hero to a door. Watch
 * then waits and sets the flag that the returned function reports.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class TrialScenes
{
    [Scene("trial",
        "a trial in the real game: --id Collapse --after 3 puts the hero before a door and waits so many seconds; --x and --y move the hero from there, --door N picks the door, and the options of 'screen'")]
    private static Func<bool> Trial(SceneOptions options)
    {
        var kind = Enum.Parse<RoomVariant>("Event" + options.Text("id", "Parkour"), ignoreCase: true);
        // Set before the game starts, because the floor is laid out on the way to the run and must
        // contain this variant.
        EventRooms.DebugForce = kind;

        var game = new VeteranGame(options);
        bool isDone = false;
        game.Reach(GameState.Run, () =>
        {
            var room = FloorStage.Dungeon.Floor!.Rooms.First(room => room.Plan.Variant == kind);
            var door = room.Plan.Doorways[options.Number("door", 0) % room.Plan.Doorways.Count];
            // Two units back from the door, against the way it faces, which is inside the room.
            var inside = door.WorldCenter - 2f * (Vector2)door.Side.Step();
            Party.Own.Hero!.Teleport(inside + new Vector2(options.Number("x", 0), options.Number("y", 0)));
            game.UI.StartRoutine(Watch(options.Number("after", 3f), () => isDone = true));
        });
        return () => isDone;
    }

    private static IEnumerator<Wait> Watch(float seconds, Action done)
    {
        yield return Wait.Seconds(seconds);
        done();
    }
}
