using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Enemies;
using Veyldrift.FX;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>What the scenes with real fights share: the game's services, and a hero who keeps walking in a circle.</summary>
internal static class FightStage
{
    private const float StrollSeconds = 6f;

    public static EnemyService InstallServices()
    {
        var services = new SceneObject("Services");
        GameServices.Register<IFxService>(services.Add<FxService>());
        services.Add<CombatFx>();
        GameServices.Register<IProjectileService>(services.Add<ProjectileService>());
        GameServices.Register<IPatternService>(services.Add<PatternService>());
        GameServices.Register<IAreaDamage>(services.Add<AreaDamageService>());
        GameServices.Register<IDamageModel>(new DamageModel());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        GameServices.Register<ICombatComponents>(new CombatComponents());
        var enemies = services.Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        return enemies;
    }

    /// <summary>The second hero's seat takes its wishes from anyone, and so from this scene.</summary>
    /// <param name="foe">Where to aim; none holds the fire.</param>
    public static PlayerController SpawnHero(Vector2 middle, float radius, Func<Vector2?> foe)
    {
        var hero = new PlayerFactory().SpawnCompanion("knight", middle, null, Wish);
        CoopState.Companion = null;
        PlayerRef.Current = hero;
        return hero;

        PlayerIntent Wish()
        {
            var here = PlayerRef.Current.OrNone()?.Position ?? middle;
            var way = middle + radius * Vector2.FromAngle(360f / StrollSeconds * Clock.Time) - here;
            var aim = foe() is { } target ? (target - here).Normalized : Vector2.Zero;
            return new PlayerIntent { Move = way.Limited(0.6f), Aim = aim, AimActive = aim != Vector2.Zero, Fire = aim != Vector2.Zero };
        }
    }
}
