/*
 * Fills GameServices with what a fight needs and returns the enemy service, through which the
 * scenes spawn their foes. The services that are components share one scene object, while the
 * others are plain objects. Scenes call it once the floor is built and before anything that looks
 * these services up.
 */
using Veyldrift.Abilities;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;

namespace Veyldrift.Gallery;

/// <summary>The game's own services for a fight.</summary>
internal static class FightServices
{
    /// <param name="floor">Its rooms bring no foes of their own.</param>
    public static EnemyService Install(FloorInstance? floor = null)
    {
        // Without a floor the rooms stay as they are, and a caller who wants them quiet must
        // switch them off itself, as SkillScene does.
        floor?.Rooms.ForEach(static room => room.Enabled = false);
        var services = new SceneObject("Services");
        GameServices.Register<IFxService>(FloorStage.Effects);
        services.Add<CombatFx>();
        GameServices.Register<IProjectileService>(services.Add<ProjectileService>());
        GameServices.Register<IPatternService>(services.Add<PatternService>());
        GameServices.Register<IAreaDamage>(services.Add<AreaDamageService>());
        GameServices.Register<IDamageModel>(new DamageModel());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        GameServices.Register<ICombatComponents>(new CombatComponents());
        GameServices.Register<ISkillRegistry>(new SkillRegistry());
        var enemies = services.Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        return enemies;
    }
}
