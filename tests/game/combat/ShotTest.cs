using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

/// <summary>A test with the real projectile service, walls and targets.</summary>
public abstract class ShotTest : GameTest
{
    protected ShotTest() => Shots = new SceneObject("[Projectiles]").Add<ProjectileService>();

    protected ProjectileService Shots { get; }

    /// <summary>Those in flight, oldest first.</summary>
    protected List<Projectile> Flying => [.. Shots.Active.Where(shot => shot.Active).Cast<Projectile>()];

    /// <summary>A hero's shot to the right, from the origin.</summary>
    protected static ProjectileSpec Bolt(float speed = 10f, float damage = 5f, Team team = Team.Player) =>
        ProjectileSpec.Default(Vector2.Zero, Vector2.Right, DamageInfo.Simple(damage, team), speed);

    protected static Health AddFoe(Vector2 at, float health = 100f, int layer = Layers.Enemy)
    {
        var foe = new SceneObject("Foe", null, at) { Layer = layer }.Add<Health>();
        foe.Setup(layer == Layers.Player ? Team.Player : Team.Enemy, health);
        foe.SceneObject.Add<CircleCollider>().Radius = 0.3f;
        return foe;
    }

    /// <summary>As the enemy service tells of a foe, for shots that seek one.</summary>
    protected static IEnemy EnemyOf(Health foe)
    {
        var enemy = Fake.Of<IEnemy>();
        ((Fake)(object)enemy).Answers("Transform", foe.Transform).Answers("IsAlive", true);
        return enemy;
    }

    protected static SceneObject AddWall(float x, float y, float width, float height, int layer = Layers.Walls)
    {
        var wall = new SceneObject("Wall", null, new(x + width / 2f, y + height / 2f)) { Layer = layer };
        wall.Add<BoxCollider>().Size = new(width, height);
        return wall;
    }

    protected void Play(float seconds) => Step(Maths.RoundToInt(seconds * 60f));
}
