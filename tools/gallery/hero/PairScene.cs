/*
 * Drives the real game to a chosen moment with two players. Pair waits for the hub and starts Play
 * as a routine on the game's UI; the function it returns turns true when Play has run to its end.
 * Play joins a friend through a simulated pad, then optionally starts a run, climbs to a floor and
 * enters a room, before it places the friend and shows a boon choice or a fallen hero.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Player;
using Veyldrift.Run;

namespace Veyldrift.Gallery;

internal static class PairScene
{
    /// <summary>
    /// How long both shoulder buttons are held for the friend to join; they are released only after
    /// it.
    /// </summary>
    private const float JoiningSeconds = 1f;

    [Scene("pair",
        "a friend joins with a second pad in the real game: --room Combat, Shop, Boss... takes both there, on --floor N, --apart UNITS, --fallen host|friend, --boon host|friend, --after S, and the options of 'screen'")]
    private static Func<bool> Pair(SceneOptions options)
    {
        var game = new VeteranGame(options);
        bool isDone = false;
        game.Reach(GameState.Hub, () => game.UI.StartRoutine(Play(game, options, () => isDone = true)));
        return () => isDone;
    }

    private static IEnumerator<Wait> Play(VeteranGame game, SceneOptions options, Action done)
    {
        SimulatedInput.Tap(Key.W);
        var pad = SimulatedInput.PlugPad();
        yield return Wait.RealSeconds(0.1f);
        SimulatedInput.SetPadButton(pad, PadButton.LeftShoulder, true);
        SimulatedInput.SetPadButton(pad, PadButton.RightShoulder, true);
        yield return Wait.RealSeconds(JoiningSeconds);

        SimulatedInput.SetPadButton(pad, PadButton.LeftShoulder, false);
        SimulatedInput.SetPadButton(pad, PadButton.RightShoulder, false);
        // Without a room the pair stays in the hub, and the floor, class and seed options have no
        // effect.
        if (options.Text("room", "") is { Length: > 0 } kind)
        {
            game.Flow.StartRun(new RunConfig { ClassId = options.Text("class", "knight"), Seed = options.Number("seed", 1) });
            yield return Wait.Until(() => game.Flow.State == GameState.Run && Party.IsPair && game.UI.FloorBanner.IsVisible);
            // One pass per floor climbed: --floor 3 advances twice, for floors 2 and 3. Waiting
            // for FloorInAct to match keeps the next pass from advancing on the floor just left.
            for (int floor = 2; floor <= options.Number("floor", 1); floor++)
            {
                var run = (RunService)GameServices.Get<IRunService>()!;
                yield return Wait.Until(() => run.Phase == RunPhase.Playing);
                run.AdvanceFloor();
                yield return Wait.Until(() => run.Phase == RunPhase.Playing && game.Run.FloorInAct == floor);
            }

            // The name is matched in any case; an unknown type, or one this floor has no room for,
            // throws.
            var room = FloorStage.Dungeon.Floor!.Rooms.First(room => room.Plan.Type == Enum.Parse<RoomType>(kind, ignoreCase: true));
            Party.Own.Hero!.Teleport(CellGrid.CellCenter(room.Plan.CenterCell));
        }

        yield return Wait.RealSeconds(0.5f);
        var friend = Party.Friend.Hero!;
        friend.Teleport(Party.Own.Hero!.Position + options.Number("apart", 2f) * Vector2.Right);
        if (options.Text("boon", "") is { Length: > 0 } asked)
        {
            // The choice is opened while the chosen hero is the acting one. Any value other than
            // "host" means the friend, as with --fallen.
            using (Party.Act(asked == "host" ? Party.Own.Hero : friend))
                game.UI.ShowBoonChoice([.. ContentDB.Blessings.All.Take(3)], onPick: null);
        }

        if (options.Text("fallen", "") is { Length: > 0 } fallen)
            (fallen == "host" ? Party.Own.Hero! : friend).Health.Kill();
        yield return Wait.RealSeconds(options.Number("after", 1.5f));
        done();
    }
}
