/*
 * Plays one bullet pattern at a hero over and over. Build sets up the floor, the hero and the
 * services, stands a shooter beside the hero, and starts a callback that runs the pattern anew
 * once its duration and a pause have passed. A film strip of the room is shot alongside.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class PatternScene
{
    private const float Distance = 5f;
    private const float PauseSeconds = 0.8f;

    [Scene("pattern", "a bullet pattern, again and again: --id ID --frames N --every S, and the options of 'room'", Size = "1920x1080")]
    private static void Build(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var hero = FloorStage.Hero(floor, room);
        FightServices.Install(floor);
        // Found in the scene, so FightServices.Install must have added it first.
        var patterns = Scene.Find<PatternService>()!;

        var pattern = ContentDB.Patterns[options.Text("id", "spread_5")];
        var feet = hero.Transform.Position + Vector2.Left * Distance;
        var shooter = PropFactory.RootOf(PropFactory.StandingAnim(
            floor.Root, "shooter", "enemy.necromancer.idle", null, feet, Color.White, shadowWidth: 0.9f))!;
        float next = 0f;
        Mover.Play(time =>
        {
            if (time < next)
                return;

            // A pattern of 2 s begun at 0 runs again in the first frame from 2.8 s on. As next
            // starts at zero, the first run does not wait.
            next = time + patterns.Duration(pattern) + PauseSeconds;
            patterns.Run(pattern, new PatternContext
            {
                Owner = shooter,
                Offset = Vector2.Up / 2f,
                AimAt = () => hero.Transform.Position + Vector2.Up / 2f,
                Team = Team.Enemy,
            });
        });
        FilmStrip.Shoot(FloorStage.Look(FloorStage.ViewOf(room)), options, every: 0.15f);
    }
}
