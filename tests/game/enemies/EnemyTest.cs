/*
 * Sets up the service, the hero and the helpers that the enemy tests share. The constructor
 * registers the service before a test spawns anything, and collects kill events in Kills. Dungeon
 * and Run register fakes that answer for the room and the run, so a test calls them before the
 * spawn or step that should notice them.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

/// <summary>The enemy service on an open field, where enemies are spawned at the origin and a hero stands 5 units to the right.</summary>
public abstract class EnemyTest : ContentTest
{
    protected EnemyTest()
    {
        Service = new SceneObject("EnemyService").Add<EnemyService>();
        GameServices.Register<IEnemyService>(Service);
        Hero = FakeHero.SpawnHost(new(5f, 0f));
        Hero.SceneObject.Layer = Layers.Player;
        EventBus.Subscribe<EnemyKilledEvent>(Kills.Add);
    }

    protected EnemyService Service { get; }

    protected FakeHero Hero { get; }

    protected List<EnemyKilledEvent> Kills { get; } = [];

    protected static EnemyDef Def(string id = "zombie") => ContentDB.Enemies[id];

    /// <summary>
    /// The hit comes from the players' team. Tests add direction or knockback with a further
    /// "with".
    /// </summary>
    protected static DamageInfo HitOf(float amount, DamageFlags flags = DamageFlags.None) =>
        DamageInfo.Simple(amount, Team.Player) with { Flags = flags };

    protected static SceneObject Wall(Vector2 center, Vector2 size, int layer = Layers.Walls)
    {
        var wall = new SceneObject("Wall", null, center) { Layer = layer };
        wall.Add<BoxCollider>().Size = size;
        return wall;
    }

    /// <summary>The room of this device's hero, or that of the friend.</summary>
    protected static IRoom Room(Vector2 center, int side)
    {
        // Bounds starts at 0, 0 wherever the room lies; Center alone tells its place.
        var room = Fake.Of<IRoom>();
        ((Fake)(object)room).Answers("Center", center).Answers("Bounds", new RectInt(0, 0, side, side));
        return room;
    }

    /// <summary>
    /// The current room is not added to Rooms by itself, so a test that needs it there passes it
    /// twice.
    /// </summary>
    protected static Fake Dungeon(IRoom? current, params IRoom[] rooms) =>
        Fake.Register<IDungeonService>().Answers("CurrentRoom", current).Answers("Rooms", rooms).Answers("IsWalkable", true);

    protected static Fake Run(RunState state, float health = 1f, float damage = 1f) => Fake.Register<IRunService>()
        .Answers("InRun", true).Answers("HostRun", state).Answers("EnemyHealthMultiplier", health).Answers("EnemyDamageMultiplier", damage);

    /// <summary>
    /// This goes straight to SpawnInternal, so default options are handed on as they are. A test
    /// about room counting sets CountsForRoom itself.
    /// </summary>
    protected EnemyController Spawn(EnemyDef def, EnemySpawnOptions options = default, Vector2 at = default, SpawnVariant? variant = null) =>
        Service.SpawnInternal(def, at, options, variant ?? SpawnVariant.Default)!;

    protected EnemyController Spawn(string id = "zombie", EnemySpawnOptions options = default, Vector2 at = default) =>
        Spawn(Def(id), options, at);
}
