/*
 * Stages a single event between a hero and an enemy who stand two units apart, and films it
 * closely. Show sets up the pair, and after a short rest Strike deals the blow, heal or blast that
 * --show names. The film strip starts after the same rest, so its first pictures catch the event
 * as it begins.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>What the player sees of a single event of a fight, picture by picture.</summary>
internal static class MomentScene
{
    private const float RestSeconds = 0.5f;
    /// <summary>
    /// Meant to exceed the health of an enemy that keeps its own, as in the three deaths.
    /// </summary>
    private const float Mortal = 999f;

    private static readonly Vector2Int s_Photo = new(120, 84);

    [Scene("moment", "one event of a fight: --show hit|crit|shot|skill|blast|burn|kill|elite|boss|hurt|dying|break|shield|heal|dodge --id ENEMY --element ELEMENT --reach UNITS --every S --frames N, and the options of 'room'",
        Size = "1920x1080", Time = 3f)]
    private static void Show(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var enemies = FightServices.Install(floor);
        var hero = new PlayerFactory().SpawnFriend("knight", room.WorldCenter - new Vector2(1f, 0f), null, static () => default);
        // The hero comes from SpawnFriend with a delegate that only returns a default, and is then
        // moved to the own player's place, so that code asking for Party.Own.Hero finds him.
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;

        string show = options.Text("show", "hit");
        var enemy = enemies.Spawn(
            ContentDB.Enemies[options.Text("id", "zombie")], room.WorldCenter + new Vector2(1f, 0f),
            new EnemySpawnOptions { Elite = show == "elite" })!;
        // A push without force, whose loss of control outlasts the scene, so that the enemy does
        // not act on its own.
        enemy.Push(default, controlLoss: 60f);
        enemy.Health.IsBoss = show == "boss";

        var element = Enum.Parse<Element>(options.Text("element", "Physical"), ignoreCase: true);
        bool isDone = false;
        Mover.Play(time =>
        {
            if (isDone || time < RestSeconds)
                return;

            // Set first, so that the event happens once although this runs every frame.
            isDone = true;
            Strike(show, hero.Health, enemy.Health, element, options.Number("reach", 2));
        });

        var camera = FloorStage.Look(room.WorldCenter + Vector2.Up / 2f);
        camera.Size = s_Photo.Y / 2f / Sprite.ArtPixelsPerUnit;
        // 24 pictures at 30 a second cover 0.8 seconds, in four rows of six.
        var strip = FilmStrip.Shoot(camera, options, every: 1f / 30f, frames: 24);
        strip.Pixels = s_Photo;
        strip.Columns = 6;
        strip.IsOnRealTime = true;
        strip.StartAfter(RestSeconds);
    }

    private static void Strike(string show, Health hero, Health enemy, Element element, float reach)
    {
        var blow = new DamageInfo
        {
            Amount = 24f, Element = element, SourceTeam = Team.Player, Source = hero.SceneObject, Direction = Vector2.Right, Flags = DamageFlags.Melee,
        };
        // The same blow turned round: from the enemy, to the left and no longer melee. The cases
        // that hurt the hero start from it.
        var harm = blow with { SourceTeam = Team.Enemy, Source = enemy.SceneObject, Direction = Vector2.Left, Flags = DamageFlags.None };
        // Where the enemy should live on, it gets a million health, far more than the blow of 24.
        // For "shield" it also gets 10 points of shield, fewer than the blow, so that one hit is
        // enough to use them up. The three deaths keep the health it spawned with.
        if (show is not ("kill" or "elite" or "boss"))
            enemy.Setup(Team.Enemy, maxHealth: 1e6f, maxShield: show == "shield" ? 10f : 0f);
        switch (show)
        {
            case "hit" or "shield": enemy.TakeDamage(blow); break;
            case "crit":   enemy.TakeDamage(blow with { IsCrit = true }); break;
            case "shot":   enemy.TakeDamage(blow with { Flags = DamageFlags.Projectile }); break;
            case "skill":  enemy.TakeDamage(blow with { Flags = DamageFlags.Skill }); break;
            case "burn":   enemy.TakeDamage(blow with { Flags = DamageFlags.DamageOverTime }); break;
            case "kill" or "elite" or "boss": enemy.TakeDamage(blow with { Amount = Mortal }); break;
            case "hurt":   hero.TakeDamage(harm with { Flags = DamageFlags.TrueDamage }); break;
            // Scales with the hero's maximum, 90 of 100, to bring him near death without a blow
            // that is larger than his health.
            case "dying":  hero.TakeDamage(harm with { Amount = 0.9f * hero.Max, Flags = DamageFlags.TrueDamage }); break;
            case "break":  hero.TakeDamage(harm with { Amount = 40f }); break;
            // The harm comes first, because a hero at full health has nothing to heal.
            case "heal":   hero.TakeDamage(harm with { Amount = 60f, Flags = DamageFlags.DamageOverTime }); hero.Heal(30f); break;
            case "blast":
                GameServices.Get<IAreaDamage>()!.Explode(enemy.Transform.Position, reach, blow with { Flags = DamageFlags.Explosion }, "fx.explosion");
                break;
            case "dodge":
                // No damage is dealt here: the event is published by hand with a dodged result, so
                // the display does not hang on a chance to dodge.
                EventBus.Publish(new DamageTakenEvent(hero, harm, new DamageResult { Dodged = true }));
                break;
            default:
                throw new ArgumentException($"There is no event '{show}'.");
        }
    }
}
