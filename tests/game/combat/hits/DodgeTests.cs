/*
 * Counts how often each kind of hit reaches a hero who does not move, once with no dodge and once
 * with a certain one. The base class supplies the hero and the boss service; real area, shot and
 * enemy services are added here. The test prepares the hero, Begin starts one source of hits, and
 * the events of the next 2.3 seconds are counted. Equal counts for both dodge values show that a
 * dodge uses up a hit just as a wound does.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>Each kind of hit on a hero who stands still. Whoever dodges must not be struck by the same one a moment later.</summary>
public sealed class DodgeTests : BossTest
{
    /// <summary>
    /// The pause after a hit during which the hero is spared, handed to his health in the test.
    /// </summary>
    private const float SafeSecondsAfterHit = 0.6f;

    private readonly AreaDamageService m_Areas;
    private readonly ProjectileService m_Shots;
    private readonly EnemyService m_Enemies;

    public DodgeTests()
    {
        m_Areas = new SceneObject("[AreaDamage]").Add<AreaDamageService>();
        m_Shots = new SceneObject("[Projectiles]").Add<ProjectileService>();
        m_Enemies = new SceneObject("[Enemies]").Add<EnemyService>();
    }

    public static TheoryData<string, int, float> Kinds
    {
        get
        {
            var rows = new TheoryData<string, int, float>();
            // Only 0 and 1, so that chance has no say in the result.
            foreach (float dodge in (ReadOnlySpan<float>)[0f, 1f])
            {
                // Touches 0.6 s apart fit four times into 2.3 s. The pool ticks every 0.5 s and
                // still counts five, so that pause does not hold it back.
                rows.Add("blow",         1, dodge);
                rows.Add("touch",        4, dodge);
                rows.Add("boss's touch", 3, dodge);
                rows.Add("beam",         3, dodge);
                rows.Add("shot",         1, dodge);
                rows.Add("blast",        1, dodge);
                rows.Add("pool",         5, dodge);
            }

            return rows;
        }
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AShareOfDodgeTakesThatShareOfTheHits(string kind, int tries, float dodge)
    {
        GameServices.Register<IEnemyService>(m_Enemies);
        GameServices.Register<IAreaDamage>(m_Areas);
        // The fake hero needs the layer and a collider to be found by shots, areas and touches.
        Hero.SceneObject.Layer = Layers.Player;
        Hero.SceneObject.Add<CircleCollider>().Radius = 0.3f;
        // Enough health to outlive all hits; the stats must be set before they are bound to the
        // health.
        Hero.Stats.SetBase(StatType.MaxHealth, 1e6f);
        Hero.Stats.SetBase(StatType.DodgeChance, dodge);
        Hero.Health.BindStats(Hero.Stats, SafeSecondsAfterHit);
        Begin(kind);
        // Listening starts after Begin, because that may already step the game through an entrance
        // or an intro, and hits from that time must not count.
        var hits = Hear<DamageTakenEvent>();
        StepSeconds(2.3);

        Assert.Equal(tries, hits.Count);
    }

    private void Begin(string kind)
    {
        var hit = DamageInfo.Simple(5f, Team.Enemy);
        switch (kind)
        {
            case "blow":
                // Without touch damage, so that the strike is the only hit.
                SpawnFoe(touch: 0f).BeginStrike(1f, 0f);
                break;

            case "touch":
                SpawnFoe(touch: 3f);
                break;

            case "boss's touch":
                // Bosses come at the origin, so the hero is put inside this one. The long rest
                // keeps it from attacking, which leaves only its touch.
                Hero.Teleport(Vector2.Zero);
                Fight(Def(1f)).Brain.Rest(99f);
                break;

            case "beam":
                var boss = Fight(Def([1f], [new() { Kind = BossAttackKind.Laser, Speed = 0f, Telegraph = 0f }]));
                // Counting begins with the beam itself and not with the time before it.
                StepUntil(() => boss.State == BossState.Attacking);
                break;

            case "shot":
                // Starts one unit away at 3 units a second, so it arrives within the time counted.
                m_Shots.Fire(ProjectileSpec.Default(Hero.Position + Vector2.Right, Vector2.Left, hit, speed: 3f));
                break;

            case "blast":
                m_Areas.DelayedBlast(Hero.Position, 1f, 0.5f, hit, default);
                break;

            case "pool":
                m_Areas.SpawnZone(Hero.Position, 1f, 9f, hit, 0.5f, default);
                break;
        }
    }

    /// <summary>One that stands in the hero and does nothing by itself.</summary>
    private EnemyController SpawnFoe(float touch)
    {
        // It cannot move, and its cooldown of 99 s outlasts the test. The wait lets its entrance
        // end before anything is counted.
        var foe = (EnemyController)m_Enemies.Spawn(
            new EnemyDef { Id = "toad", Archetype = EnemyArchetype.Turret, MoveSpeed = 0f, ContactDamage = touch, AttackDamage = 2f, AttackCooldown = 99f },
            Hero.Position, default)!;
        StepUntil(() => !foe.Entrance.IsOn);
        return foe;
    }
}
