/*
 * Puts a playable hero in a dungeon room with real input and a camera rig. Play registers both
 * services before it spawns the hero. Without a frame count it stops there and leaves the hero to
 * keys and mouse; otherwise Perform feeds simulated keys while a film strip is shot.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

internal static class PlayScene
{
    [Scene("play", "a hero for keys and mouse; with --frames N it walks, dashes, falls and rises by itself: --hero CLASS --every S, and the options of 'room'",
        Time = 6f)]
    private static void Play(SceneOptions options)
    {
        var room = FloorStage.Room(FloorStage.Build(options), options.Number("room", 1));
        var services = new SceneObject("Services");
        GameServices.Register<IInputService>(services.Add<InputService>());
        var rig = new SceneObject("Camera").Add<CameraRig>();
        GameServices.Register<ICameraRig>(rig);
        var hero = new PlayerFactory().Spawn(options.Text("hero", "knight"), CellGrid.CellCenter(room.CenterCell), new RunState());
        if (options.Number("frames", 0) == 0)
            return;

        rig.StartRoutine(Perform(hero));
        FilmStrip.Shoot(rig.Camera, options, every: 0.2f);
    }

    /// <summary>
    /// Holds D from 0 to 0.9 seconds with a tap of Space at 0.5, then W until 1.5, when the hero is
    /// killed. Both keys are released before that, so none stays held.
    /// </summary>
    private static IEnumerator<Wait> Perform(IPlayer hero)
    {
        SimulatedInput.SetKey(Key.D, true);
        yield return Wait.Seconds(0.5f);
        SimulatedInput.Tap(Key.Space);
        yield return Wait.Seconds(0.4f);
        SimulatedInput.SetKey(Key.D, false);
        SimulatedInput.SetKey(Key.W, true);
        yield return Wait.Seconds(0.6f);
        SimulatedInput.SetKey(Key.W, false);
        hero.Health.Kill();
    }
}
