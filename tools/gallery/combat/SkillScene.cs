/*
 * Shows a skill being cast at intervals by a hero with a ring of foes around. Build prepares the
 * room, hero and foes, then casts straight through the skill registry, as the hero's own input
 * only holds the aim. If frames are asked for, a close-up film strip starts along with the first
 * cast.
 */
using Veyldrift.Abilities;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>A hero who casts a skill among foes that are hard to kill, and casts it again when all is over.</summary>
internal static class SkillScene
{
    private const float FirstCastSeconds = 0.4f;

    private static readonly Vector2Int s_CloseUp = new(192, 144);

    [Scene("skill", "a hero casts a skill: --id ID --rank N --aim DEG --enemy ID --count N --near UNITS --again S --frames N --every S "
        + "--width W --height H, and the options of 'room'", Size = "1920x1080", Time = 5)]
    private static void Build(SceneOptions options)
    {
        var room = FloorStage.Room(FloorStage.Build(options), options.Number("room", 1));
        FloorStage.Dungeon.Floor!.Rooms.ForEach(static room => room.Enabled = false);
        var enemies = FightServices.Install();
        var skill = ContentDB.Skills[options.Text("id", "knight_shield_bash")];
        var aim = Vector2.FromAngle(options.Number("aim", 0f));
        var hero = new PlayerFactory().SpawnFriend(
            skill.ClassId, room.WorldCenter, null, () => new PlayerIntent { Aim = aim, AimActive = true });
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;
        // This lock is not released here, so the foes cannot end the scene by killing the hero.
        hero.Health.InvulnerableLocks++;

        var foe = ContentDB.Enemies[options.Text("enemy", "skeleton")];
        int count = options.Number("count", 5);
        float distance = options.Number("near", 2.2f);
        for (int number = 0; number < count; number++)
        {
            // The first foe stands exactly where the hero aims and the rest follow at even angles:
            // with five foes they are 72 degrees apart. A count of zero skips the loop, so nothing
            // is divided by it.
            var at = room.WorldCenter + aim.Rotated(360f * number / count) * distance;
            enemies.Spawn(foe, at, new EnemySpawnOptions { HealthMultiplier = 50f });
        }

        // The first cast comes after 0.4 s, and later ones follow at the chosen interval.
        var casts = new Interval(options.Number("again", 5f), FirstCastSeconds);
        Mover.Play(_ =>
        {
            if (casts.Tick(Clock.DeltaTime))
                GameServices.Get<ISkillRegistry>()!.Cast(skill, options.Number("rank", 1), hero, aim);
        });

        var camera = FloorStage.Look(room.WorldCenter + Vector2.Up / 2f);
        if (options.Number("frames", 0) == 0)
            return;

        var closeUp = new Vector2Int(options.Number("width", s_CloseUp.X), options.Number("height", s_CloseUp.Y));
        // Half the height in art pixels, 144 / 2 = 72 by default, turned into world units, so a
        // changed height shows more of the room instead of a larger hero.
        camera.Size = closeUp.Y / 2f / Sprite.ArtPixelsPerUnit;
        var strip = FilmStrip.Shoot(camera, options, every: 0.06f);
        strip.Pixels = closeUp;
        strip.IsOnRealTime = true;
        // The same delay as the first cast, so the strip opens with the skill and not with the
        // wait before it.
        strip.StartAfter(FirstCastSeconds);
    }
}
