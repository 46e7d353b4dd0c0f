using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

internal static class EnemyScenes
{
    [Scene("enemy", "an enemy fights a hero: --id ID --count N --elite AFFIX --room N, and the options of 'floor'", Size = "1280x720")]
    private static void Fight(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        FloorStage.Look(room.WorldCenter);
        Begin(options, floor, room);
    }

    [Scene("enemystrip", "the same fight as a strip of pictures: --every SECONDS, and the options of 'enemy'", Size = "1920x1080", Time = 9)]
    private static void Strip(SceneOptions options)
    {
        Fight(options);
        var strip = new SceneObject("strip").Add<FilmStrip>();
        strip.Every = options.Number("every", 0.25f);
        strip.From = options.Number("from", 0.5f);
    }

    private static void Begin(SceneOptions options, FloorInstance floor, RoomPlan room)
    {
        new SceneObject("[CombatFx]").Add<CombatFx>();
        var service = new SceneObject("EnemyService").Add<EnemyService>();
        GameServices.Register<IEnemyService>(service);

        var hero = FloorStage.Hero(floor, room);
        hero.Layer = Layers.Player;
        PlayerRef.Current = hero.Add<FakeHero>();
        hero.Add<Sparring>().Middle = room.WorldCenter;

        string elite = options.Text("elite", "");
        var wish = new EnemySpawnOptions
        {
            Elite = elite != "",
            Affix = elite == "" ? EliteAffix.None : Enum.Parse<EliteAffix>(elite, ignoreCase: true),
            CountsForRoom = true,
            PlaySpawnFx = options.Number("summoned", 0) != 0,
        };
        for (int i = options.Number("count", 1); i > 0; i--)
            service.Spawn(ContentDB.Enemies[options.Text("id", "zombie")], room.WorldCenter + new Vector2(3.5f - i % 4, i / 4 * 0.8f), wish);
    }

    /// <summary>Walks round the middle of the room, and now and then strikes whoever is near.</summary>
    private sealed class Sparring : Component
    {
        private Interval m_Blow = new(period: 1.2f, firstAfter: 2f);

        public Vector2 Middle { get; set; }

        protected override void OnTick(float deltaTime)
        {
            var hero = SceneObject.Get<FakeHero>()!;
            var goal = Middle + 2f * Vector2.FromAngle(60f * Clock.Time);
            hero.Velocity = (goal - Transform.Position).Limited(3f);
            Transform.Position += hero.Velocity * deltaTime;
            hero.Health.ResetFull();
            var enemy = GameServices.Get<IEnemyService>()!.Nearest(Transform.Position, 2.5f);
            if (!m_Blow.Tick(deltaTime) || !enemy.Exists())
                return;

            var way = (enemy.Transform.Position - Transform.Position).Normalized;
            enemy.Health.TakeDamage(DamageInfo.Simple(6f, Team.Player, SceneObject, way) with { Knockback = 6f, Flags = DamageFlags.Melee });
        }
    }

    /// <summary>Takes pictures as time goes by, and shows them all at the end.</summary>
    private sealed class FilmStrip : Component
    {
        private const int Columns = 8;
        private const int Count = 48;

        private static readonly Vector2Int s_Pixels = new(112, 84);

        private readonly List<Sprite> m_Photos = [];

        public float Every { get; set; }

        public float From { get; set; }

        protected override void OnLateTick(float deltaTime)
        {
            if (m_Photos.Count == Count || Clock.Time < From + m_Photos.Count * Every)
                return;

            var camera = Camera.Main!;
            camera.Size = s_Pixels.Y / 32f;
            camera.Transform.Position = Middle();
            m_Photos.Add(FloorStage.Photograph(camera, s_Pixels));
            if (m_Photos.Count < Count)
                return;

            foreach (var root in Scene.Roots.ToArray())
            {
                if (root != SceneObject)
                    root.Destroy();
            }

            FloorStage.ShowSheet([.. m_Photos], Columns);
        }

        private static Vector2 Middle()
        {
            var hero = PlayerRef.Current!.Position;
            var enemies = GameServices.Get<IEnemyService>()!.Alive;
            var enemy = enemies.Count > 0 ? enemies[0].Transform.Position : hero;
            return hero + (enemy - hero).Limited(5f) / 2f + Vector2.Up / 2f;
        }
    }
}
