/*
 * Gives tests of skills a hero, the game's own projectile, area and status services, and foes with
 * a body to hit. The services are registered in the constructor, before a test can cast or call
 * AddFoe, which both need them. A test places foes, casts a skill by its id to the right and reads
 * the damage with Lost.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>A test with a real hero who casts the game's skills at foes, and never lands a crit by chance.</summary>
public abstract class CastTest : HeroTest
{
    protected CastTest()
    {
        GameServices.Register<IProjectileService>(new SceneObject("[Projectiles]").Add<ProjectileService>());
        GameServices.Register<IAreaDamage>(new SceneObject("[AreaDamage]").Add<AreaDamageService>());
        GameServices.Register<ICombatComponents>(new CombatComponents());
        // Far below zero, so that bonuses to crit chance do not lift it into play.
        Hero.Stats.SetMods("no chance", StatMod.Flat(StatType.CritChance, -10f));
    }

    private protected SkillRegistry Skills { get; } = new();

    protected static Health AddFoe(Vector2 at, float health = 1000f)
    {
        var foe = new SceneObject("Foe", null, at) { Layer = Layers.Enemy }.Add<Health>();
        foe.Setup(Team.Enemy, health);
        var body = foe.SceneObject.Add<CircleCollider>();
        body.Radius = 0.3f;
        // A foe's position is that of its feet, so the collider is moved up to where the body is.
        body.Offset = CombatUtil.FeetToBody;
        GameServices.Get<ICombatComponents>()!.AttachStatus(foe.SceneObject);
        return foe;
    }

    protected static float Lost(Health target) => target.Max - target.Current;

    /// <summary>
    /// Aimed at the origin, so it heads for the hero only while he stands there. At a speed of 0.1
    /// it hardly moves during a test.
    /// </summary>
    protected static IProjectile FireAtHero(Vector2 from) => GameServices.Get<IProjectileService>()!.Fire(
        ProjectileSpec.Default(from, -from, DamageInfo.Simple(1f, Team.Enemy), speed: 0.1f))!;

    /// <summary>To the right.</summary>
    protected bool Cast(string id, int rank = 1) => Skills.Cast(ContentDB.Skills[id], rank, Hero, Vector2.Right);
}
