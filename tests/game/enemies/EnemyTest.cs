using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

/// <summary>The enemy service on an open field, with a hero 5 units to the right of where enemies are spawned.</summary>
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

    protected static DamageInfo HitOf(float amount, DamageFlags flags = DamageFlags.None) =>
        DamageInfo.Simple(amount, Team.Player) with { Flags = flags };

    protected static SceneObject Wall(Vector2 center, Vector2 size, int layer = Layers.Walls)
    {
        var wall = new SceneObject("Wall", null, center) { Layer = layer };
        wall.Add<BoxCollider>().Size = size;
        return wall;
    }

    protected EnemyController Spawn(EnemyDef def, EnemySpawnOptions options = default, Vector2 at = default, SpawnVariant? variant = null) =>
        Service.SpawnInternal(def, at, options, variant ?? SpawnVariant.Default)!;

    protected EnemyController Spawn(string id = "zombie", EnemySpawnOptions options = default, Vector2 at = default) =>
        Spawn(Def(id), options, at);

    protected void StepSeconds(double seconds) => Step((int)Math.Round(seconds * 60));
}
