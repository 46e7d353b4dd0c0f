/*
 * Sets the stage for tests of effects: a host hero, a registry of effects and the test's
 * projectile service in the place of the game's. Tests switch effects on by key, then deal or take
 * damage and look at the outcome. Blows at foes go through HitApplier, while Suffer hits the
 * hero's Health directly.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

/// <summary>A test with a hero, foes and the effects of the game.</summary>
public abstract class EffectTest : ShotTest
{
    protected EffectTest()
    {
        Hero = FakeHero.SpawnHost();
        GameServices.Register<IProjectileService>(Shots);
    }

    protected FakeHero Hero { get; }

    private protected EffectRegistry Effects { get; } = new();

    /// <summary>A hit as the hero's weapon deals it.</summary>
    protected DamageInfo Blow(float damage, DamageFlags flags = DamageFlags.Melee) =>
        DamageInfo.Simple(damage, Team.Player, Hero.SceneObject) with { Flags = flags };

    /// <summary>One stack of each.</summary>
    protected void Have(params string[] effects) => Array.ForEach(effects, key => Effects.Activate(key, Hero));

    /// <summary>Returns the damage done.</summary>
    protected float Strike(Health foe, float damage = 10f, DamageFlags flags = DamageFlags.Melee) => Strike(foe, Blow(damage, flags));

    protected float Strike(Health foe, DamageInfo blow) =>
        HitApplier.Apply(blow, foe, applyTargetMultipliers: true, default, spawnFx: false).Total;

    /// <summary>
    /// Whether the foe is elite must be set before the strike, because the kill is announced during
    /// it. The object is destroyed afterwards so that dead foes do not pile up in the scene.
    /// </summary>
    protected void Kill(Vector2 at = default, bool elite = false)
    {
        var foe = AddFoe(at, health: 1f);
        foe.IsElite = elite;
        Strike(foe);
        foe.SceneObject.Destroy();
    }

    protected DamageResult Suffer(float amount, DamageFlags flags = DamageFlags.Melee, SceneObject? attacker = null) =>
        Hero.Health.TakeDamage(DamageInfo.Simple(amount, Team.Enemy, attacker) with { Flags = flags });
}
