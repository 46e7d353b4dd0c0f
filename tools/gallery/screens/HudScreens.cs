/*
 * Dresses the HUD for a run in progress. Fight sets the base: a wounded hero with a legendary
 * weapon, blessings, potions and a ring of zombies. Danger, Boss and Weapon call it first and add
 * one thing each, while Map and Town start from the plain run.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class HudScreens
{
    [Screen("hud", GameState.Run)]
    private static void Fight(VeteranGame game)
    {
        var hero = Party.Own.Hero!;
        hero.Weapons.SetSlot(1, ContentDB.Weapons.All.First(weapon => weapon.Rarity == Rarity.Legendary));
        hero.Health.TakeDamage(new DamageInfo { Amount = 50f, SourceTeam = Team.Enemy });
        // Comes after the blow, which has to land for the health bar to show a loss; from here on
        // the zombies can do no harm.
        hero.Health.InvulnerableLocks++;

        GameServices.Get<IBlessingService>()?.Apply(ContentDB.Blessings.All[0]);
        GameServices.Get<IBlessingService>()?.Apply(ContentDB.Blessings.All[3]);
        game.Run.PotionId = ContentDB.Potions.All.First(potion => potion.Duration > 0f).Id;
        // Only announces the potions as used, four at most, so that several timed effects show at
        // once.
        foreach (var potion in ContentDB.Potions.All.Where(potion => potion.Duration > 0f).Take(4))
            EventBus.Publish(new PotionUsedEvent(potion, Party.Own.Hero));

        var enemies = GameServices.Get<IEnemyService>()!;
        for (int i = 0; i < 8; i++)
            enemies.Spawn(ContentDB.Enemies["zombie"], hero.Position + Vector2.FromAngle(45f * i) * 4f, new EnemySpawnOptions());
    }

    [Screen("hud-danger", GameState.Run)]
    private static void Danger(VeteranGame game)
    {
        Fight(game);
        // Sets the low health directly, since the lock from Fight keeps damage out.
        Party.Own.Hero!.Health.Revive(0.08f, invulnSeconds: 0f);
    }

    [Screen("hud-boss", GameState.Run)]
    private static void Boss(VeteranGame game)
    {
        Fight(game);
        // The longest name among the full bosses tests the width of the bar.
        var boss = ShownBoss.Of(ContentDB.Bosses.All.Where(boss => !boss.IsMiniBoss).MaxBy(boss => CoreText.Name(boss).Length)!);
        game.UI.ShowBossBar(boss);
        boss.StartRoutine(Suffer(boss));
    }

    [Screen("hud-weapon", GameState.Run)]
    private static void Weapon(VeteranGame game)
    {
        Fight(game);
        var hero = Party.Own.Hero!;
        var weapon = ContentDB.Weapons.All.MaxBy(weapon => CoreText.Name(weapon).Length)!;
        game.UI.ShowWeaponPickupPrompt(weapon, hero.Weapons.Current);
    }

    [Screen("hud-map", GameState.Run)]
    private static void Map(VeteranGame game)
    {
        var dungeon = (DungeonService)GameServices.Get<IDungeonService>()!;
        // The flag is set before the refresh is requested, so that the minimap is drawn with the
        // whole floor.
        dungeon.Floor!.MapRevealed = true;
        dungeon.RequestMinimapRefresh();
    }

    /// <summary>As a guest sees it who walks about in the host's town.</summary>
    [Screen("hud-town", GameState.Run)]
    private static void Town(VeteranGame game)
    {
        // Set before the change is raised, so that listeners already read the new value.
        GuestSeat.Active = true;
        GuestSeat.RaiseChanged();
        game.UI.SetInteractPrompt(new SceneObject("Gate", null, Party.Own.Hero!.Position + Vector2.One).Add<ShownThing>());
    }

    /// <summary>
    /// Takes 60 health every 0.3 seconds, about 200 a second, so the bar is caught in motion. The
    /// loop ends when the boss dies.
    /// </summary>
    private static IEnumerator<Wait> Suffer(ShownBoss boss)
    {
        while (boss.IsAlive)
        {
            boss.Health.TakeDamage(new DamageInfo { Amount = 60f, SourceTeam = Team.Player });
            yield return Wait.Seconds(0.3f);
        }
    }
}
