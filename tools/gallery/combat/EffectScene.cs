/*
 * Stages an endless fight around one hero who carries the chosen effect. Build sets up the room,
 * the services and the hero, whose input comes from Wish, then starts a per-frame callback that
 * restores health, replaces fallen foes and lets Find publish events. Wish, Find and that callback
 * share the hero through Party.Own and the beat of the game clock through IsDue. With a frame
 * count given, the camera closes in on the hero and a film strip is shot.
 */
using Veyldrift.Abilities;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Player;
using Veyldrift.Stats;

namespace Veyldrift.Gallery;

/// <summary>A hero with one effect in a fight that never ends, so that whatever sets the effect off happens again and again.</summary>
internal static class EffectScene
{
    // Long enough to draw a bow and let go.
    private const float ShotSeconds = 1f;
    private const float DashSeconds = 1.6f;
    private const float SkillSeconds = 3f;
    private const float FindSeconds = 1.2f;
    private const float StrollSeconds = 5f;

    private static readonly Vector2Int s_CloseUp = new(160, 120);

    [Scene("effect", "a hero fights with an effect: --id KEY --stacks N --hero CLASS --weapon ID --enemy ID --count N --danger FACTOR --health SHARE "
        + "--from S, and the options of 'pattern'",
        Size = "1920x1080", Time = 5)]
    private static void Build(SceneOptions options)
    {
        var room = FloorStage.Room(FloorStage.Build(options), options.Number("room", 1));
        var enemies = FightServices.Install(FloorStage.Dungeon.Floor);

        var hero = new PlayerFactory().SpawnFriend(
            options.Text("hero", "ranger"), room.WorldCenter, new RunState(), () => Wish(room, enemies));
        // The factory's friend hero takes input from a delegate, which is why it is used here. The
        // hero then moves to the player's own seat, where Wish and Find look for it.
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;
        new EffectRegistry().Activate(options.Text("id", "boon.lucky_strike"), hero, options.Number("stacks", 1));

        var foe = ContentDB.Enemies[options.Text("enemy", "skeleton")];
        int count = options.Number("count", 4);
        var spawn = new EnemySpawnOptions { DamageMultiplier = options.Number("danger", 1f) };
        if (options.Text("weapon", "") is { Length: > 0 } weapon)
            hero.Weapons.SetSlot(hero.Weapons.ActiveSlot, ContentDB.Weapons[weapon]);
        float health = options.Number("health", 1f);
        if (health < 1f)
            hero.Stats.AddMods("wounded", StatMod.Mult(StatType.MaxShield, -1f));
        Mover.Play(time =>
        {
            // The order matters: a full reset after SetShare would wipe out the share asked for.
            // Both run each frame, so wounds do not add up from one frame to the next.
            hero.Health.ResetFull();
            hero.Health.SetShare(health);
            if (IsDue(FindSeconds))
                Find();
            // At most one foe comes per frame, so four missing foes take at least four frames. The
            // angle grows by 137 degrees a second, which spreads later arrivals round a ring of 3
            // units.
            if (enemies.Alive.Count < count)
                enemies.Spawn(foe, room.WorldCenter + 3f * Vector2.FromAngle(137f * time), spawn);
        });

        var camera = FloorStage.Look(room.WorldCenter + Vector2.Up / 2f);
        if (options.Number("frames", 0) == 0)
            return;

        // Half the photo's height, 120 / 2 = 60 art pixels, turned into world units, so that one
        // art pixel fills one photo pixel.
        camera.Size = s_CloseUp.Y / 2f / Sprite.ArtPixelsPerUnit;
        Mover.Play(_ => camera.Transform.Position = hero.Position + Vector2.Up / 2f);
        var strip = FilmStrip.Shoot(camera, options, every: 0.15f);
        strip.Pixels = s_CloseUp;
        strip.StartAfter(options.Number("from", 0f));
    }

    /// <summary>Walks in circles, aims at the nearest, and uses every button in its time.</summary>
    private static PlayerIntent Wish(RoomPlan room, EnemyService enemies)
    {
        var hero = Party.Own.Hero;
        if (!hero.Exists())
            return default;

        // The goal runs round the middle at 360 / 5 = 72 degrees a second, and the hero trails
        // after it. The fire button is held for the first 0.7 s of each second and let go for the
        // rest.
        var goal = room.WorldCenter + 1.5f * Vector2.FromAngle(360f / StrollSeconds * Clock.Time);
        var enemy = enemies.Nearest(hero.Position, 0f);
        // With no enemy the aim is zero, which also turns AimActive off below.
        var aim = enemy.Exists() ? (enemy.Transform.Position - hero.Position).Normalized : Vector2.Zero;
        return new PlayerIntent
        {
            Move = (goal - hero.Position).Limited(0.6f),
            Aim = aim,
            AimActive = aim != Vector2.Zero,
            Fire = Clock.Time % ShotSeconds < 0.7f * ShotSeconds,
            DashPressed = IsDue(DashSeconds),
            SkillPressed = IsDue(SkillSeconds),
        };
    }

    /// <summary>What else sets effects off: a new room, gold and a drink.</summary>
    private static void Find()
    {
        EventBus.Publish(new RoomEnteredEvent(RoomType.Combat, 1, FirstVisit: true));
        EventBus.Publish(new LootPickedEvent(LootKind.Gold, 5, null, Rarity.Common, Party.Own.Hero));
        EventBus.Publish(new FlaskUsedEvent(0, Party.Own.Hero));
    }

    /// <summary>
    /// True in the frame that passes a multiple of the period. With a period of 1.2 s and frames of
    /// 0.02 s, time 2.41 leaves 0.01 and is due, while 2.43 leaves 0.03 and is not. It keeps no
    /// state, so asking twice in a frame gives the same answer.
    /// </summary>
    private static bool IsDue(float period) => Clock.Time % period < Clock.DeltaTime;
}
