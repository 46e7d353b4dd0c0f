using Veyldrift.Abilities;
using Veyldrift.Combat;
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
}
