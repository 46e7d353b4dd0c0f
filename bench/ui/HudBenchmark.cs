/*
 * Measures the game's real HUD without a window, around a hero who stands on a built floor but
 * takes no part. Hud spawns the hero, fills GuestSeat with the run and the map, shows the HUD and
 * gives it a prompt and running potions. After a long warm-up it measures the same Frame twice:
 * once with nothing changing, and once with Fight altering health, energy and gold beforehand.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Bench;

internal static class HudBenchmark
{
    private const int WarmUpFrames = 5000;

    [Benchmark("hud", "A frame of the real HUD, up to the vertices: while no text changes, and in a fight that changes numbers and bars")]
    private static void Hud()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Size = new(1280, 720), Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        var run = new RunState { Gold = 12_345, Keys = 3, Sigils = 2 };
        // ReadFloor runs before Spawn is entered, and it initializes ContentDB; the weapon lookup
        // below relies on that too.
        var hero = new PlayerFactory().Spawn("knight", ReadFloor(), run);
        hero.Weapons.SetSlot(1, ContentDB.Weapons.All.First(weapon => weapon.Rarity == Rarity.Legendary));

        // The guest's seat stands in for a whole run around the hero.
        GuestSeat.Run = run;
        GuestSeat.InRun = GuestSeat.Active = true;
        var ui = new SceneObject("UI").Add<UIService>();
        ui.ShowHud(true);
        // The prompt needs something to interact with, so a Thing is put where the hero stands.
        ui.SetInteractPrompt(new SceneObject("Thing", null, hero.Position).Add<Thing>());
        // Potions with a duration only, four at most, announced over the event bus as if the hero
        // had just drunk them.
        foreach (var potion in ContentDB.Potions.All.Where(potion => potion.Duration > 0f).Take(4))
            EventBus.Publish(new PotionUsedEvent(potion, Party.Own.Hero));

        // Only the interface is to be measured, and there is more code in it than the usual warm-up reaches.
        hero.SceneObject.Active = false;
        var batch = new CanvasBatch();
        for (int frame = 0; frame < WarmUpFrames; frame++)
            Frame();

        Measure.Rounds("HUD at rest", Frame, goalMs: 0.3);
        Measure.Rounds("HUD in a fight", Frame, goalMs: 0.3, prepare: Fight);
        Measure.Print("HUD draws", batch.Draws.Length, $"of {batch.Quads.QuadCount} quads");

        void Frame()
        {
            host.Step();
            batch.Gather();
        }

        // Serves as the prepare step, so that the round itself is the same Frame as at rest.
        // Health lands between a tenth and full, energy moves by up to 20 either way, and gold
        // grows by one, so its number is new each time.
        void Fight()
        {
            hero.Health.Revive(SharedRandom.Range(0.1f, 1f), invulnSeconds: 0f);
            hero.AddEnergy(SharedRandom.Range(-20f, 20f));
            run.Gold++;
        }
    }

    /// <summary>A floor that stands still, for its map alone. Returns the hero's place.</summary>
    private static Vector2 ReadFloor()
    {
        ContentDB.EnsureInitialized();
        var dungeon = new SceneObject("Dungeon").Add<DungeonService>();
        var start = dungeon.BuildFloor(ContentDB.Biomes["crypts"], seed: 1, act: 1, floorInAct: 1, bossFloor: false, RunMode.Normal);
        // Revealed before the refresh is requested, so that the minimap is drawn with the whole
        // floor on it.
        dungeon.Floor!.MapRevealed = true;
        dungeon.RequestMinimapRefresh();
        GuestSeat.Map = dungeon;
        return start;
    }

    /// <summary>
    /// Its answers are constant, so the prompt stays on and its text does not change during the
    /// measurement.
    /// </summary>
    private sealed class Thing : Component, IInteractable
    {
        public bool CanInteract => true;
        public string Prompt => "Open the chest";
        public int Priority => 0;
        public bool IsForGood => false;

        public void Interact(IPlayer player) { }
    }
}
