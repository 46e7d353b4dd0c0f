/*
 * Places six heroes in a row in a real room, each with a foe close behind, to judge how well they
 * stand out in a fight. The seat decides how they are spawned: as friends with an empty intent, or
 * as own heroes for both "alone" and "host". A CombatMark follows each hero through a Mover
 * callback.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>Whether each hero is known at first sight, wherever they fight.</summary>
internal static class HeroesScene
{
    private const int Heroes = 6;
    private const float Spacing = 2.4f;

    [Scene("heroes", "all six heroes in a fight, each with a foe behind: --as alone|host|friend --id ENEMY, and the options of 'room'",
        Size = "1680x480", Time = 1.2f)]
    private static void Show(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var enemies = FightServices.Install(floor);
        string seat = options.Text("as", "alone");
        // Centres the row on the room: the first hero stands 2.5 × 2.4 = 6 units left of the
        // centre and the last one 6 units right.
        var first = room.WorldCenter - (Heroes - 1) / 2f * Spacing * Vector2.Right;
        foreach (var (number, kind) in ContentDB.Classes.All.Take(Heroes).Index())
        {
            var feet = first + number * Spacing * Vector2.Right;
            IPlayer hero = seat == "friend"
                ? new PlayerFactory().SpawnFriend(kind.Id, feet, new RunState(), static () => default)
                : new PlayerFactory().Spawn(kind.Id, feet, new RunState());
            // This is a count of locks, and nothing here takes it down again, so the hero stays
            // unhurt for the whole scene.
            hero.Health.InvulnerableLocks++;
            var mark = new CombatMark(floor.Root, isFriend: seat == "friend");
            Mover.Play(_ => mark.Follow(hero, isFighting: true, Clock.DeltaTime));
            enemies.Spawn(ContentDB.Enemies[options.Text("id", "masked_orc")], feet + new Vector2(0.5f, 0.9f), new())!.Push(default, controlLoss: 60f);
        }

        // One is a host only while a friend plays.
        if (seat == "host")
            new PlayerFactory().SpawnFriend(ContentDB.Classes.All[0].Id, first + new Vector2(1.2f, -0.9f), new RunState(), static () => default);
        var camera = FloorStage.Look(room.WorldCenter + 0.6f * Vector2.Up);
        camera.Size = 2.5f;
    }
}
