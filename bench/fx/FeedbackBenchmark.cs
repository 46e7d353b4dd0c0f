/*
 * Times how long one second of combat feedback takes without a window. Fight starts a host,
 * registers the effects service and puts up twelve foes, then has Measure run Second round after
 * round. Second publishes damage and death events on the bus and steps the host, so what the
 * listeners do falls into the round. One counter runs on through the rounds and picks foe,
 * element, flags and damage.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Bench;

internal static class FeedbackBenchmark
{
    private const int Foes = 12;
    private const int FramesASecond = 60;
    private const int HitsASecond = 40;
    private const int KillsASecond = 5;
    private const double GoalMsAFrame = 0.5;

    [Benchmark("feedback", "a second of 40 hits and 5 kills, with all that the player sees and feels of them, before drawing")]
    private static void Fight()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        new SceneObject("Camera").Add<Camera>();
        var effects = new SceneObject("Effects").Add<FxService>();
        GameServices.Register<IFxService>(effects);
        var kinds = ContentDB.Enemies.All.ToList();
        // Integer division spreads the twelve picks over the whole list: with 30 kinds, foe 1 gets
        // kind 2 and foe 11 gets kind 27. Fewer than twelve kinds repeat; an empty list throws.
        var foes = Enumerable.Range(0, Foes).Select(number => Dummy.Put(kinds[number * kinds.Count / Foes], number)).ToList();

        int next = 0;
        var flags = new[] { DamageFlags.Melee, DamageFlags.Projectile, DamageFlags.Skill, DamageFlags.Explosion, DamageFlags.DamageOverTime };
        Measure.Rounds("feedback of a second", Second, goalMs: GoalMsAFrame * FramesASecond, count: 60);
        Measure.Print("feedback in sight", effects.SceneObject.Children[0].Children.ToArray().Count(effect => effect.Active), "effects");

        void Second()
        {
            for (int frame = 0; frame < FramesASecond; frame++)
            {
                // The difference of two rounded-down totals spreads 40 hits over 60 frames without
                // drift: frames 0, 1 and 2 get 0, 1 and 1 hits, and so on.
                for (int hits = (frame + 1) * HitsASecond / FramesASecond - frame * HitsASecond / FramesASecond; hits > 0; hits--)
                    Hit(foes[next++ % Foes]);
                // Every twelfth frame, from frame 0 on, makes five deaths a round. Only the event
                // is published, so the foe stays in the list and takes later hits.
                if (frame % (FramesASecond / KillsASecond) == 0)
                    EventBus.Publish(new EntityDiedEvent(foes[next++ % Foes].Health, null, default));
                host.Step(1, 1.0 / FramesASecond);
            }
        }

        void Hit(Dummy foe)
        {
            var hit = new DamageInfo
            {
                Element = (Element)(next % 8), IsCrit = next % 4 == 0, Direction = Vector2.FromAngle(40f * next), Flags = flags[next % flags.Length],
            };
            EventBus.Publish(new DamageTakenEvent(foe.Health, hit, new DamageResult { HealthDamage = 10 + next % 90 }));
        }
    }

    /// <summary>A foe with a body that only takes blows.</summary>
    private sealed class Dummy : Component, IEnemy
    {
        public EnemyDef Def { get; private set; } = null!;
        public Health Health { get; private set; } = null!;
        public bool IsElite => false;
        public bool CountsForRoom => false;
        public bool IsAlive => true;
        public bool Striking => false;

        public static Dummy Put(EnemyDef def, int number)
        {
            // Four columns and three rows, 3 units apart around the origin: foe 0 stands at (-4.5,
            // -3), foe 11 at (4.5, 3).
            var dummy = new SceneObject(def.Id, null, new Vector2(number % 4 - 1.5f, number / 4 - 1f) * 3f).Add<Dummy>();
            dummy.Def = def;
            dummy.Health = dummy.SceneObject.Add<Health>();
            var body = new SceneObject("Body", dummy.SceneObject).Add<SpriteRenderer>();
            body.Sprite = Art.Sprite($"{def.SpriteSet}.idle");
            body.SortingLayer = DrawLayers.Entities;
            return dummy;
        }

        public void Push(Vector2 velocity, float controlLoss) { }
    }
}
