/*
 * Sets up three gallery scenes of loot: everything lying on a floor, a chest being opened, and a
 * shop. Each scene starts with Enter, which builds the floor, registers the services that loot
 * relies on, and returns the middle of a room along with the LootService. The scene then places
 * its things around that point and aims the camera with FloorStage.Look. Options choose the room,
 * act and biome, and a fixed seed feeds the loot rolls.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

internal static class LootScenes
{
    [Scene("loot", "all that can lie on the floor, by kind and rarity: the options of 'room'", Time = 2f)]
    private static void Lying(SceneOptions options)
    {
        var middle = Enter(options, out var loot);
        FloorStage.Look(middle);
        ShownHero.Put(middle + new Vector2(0f, -1.9f));
        PickupKind[] currencies =
        [
            PickupKind.Gold, PickupKind.Energy, PickupKind.Health, PickupKind.Key, PickupKind.Sigil, PickupKind.Shards,
            PickupKind.EmberShard, PickupKind.Gems,
        ];
        // Subtracting 3.5 centres eight drops, from -4.2 to 4.2, so a change in the number of
        // currencies calls for a new middle.
        foreach (var (number, kind) in currencies.Index())
            loot.Drop(middle + new Vector2(1.2f * (number - 3.5f), 2.6f), new DropSpec(kind, 1));

        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            // Places rarity values 0 to 5 evenly about the middle, from -4 to 4.
            float x = 1.6f * ((int)rarity - 2.5f);
            // Takes the last entry in catalogue order that is no rarer than wanted, then creates
            // it at the wanted rarity, so a rarity without an entry of its own still gets a drop.
            // Last throws if nothing qualifies.
            var item = ContentDB.Items.All.Last(item => item.Rarity <= rarity && !item.IsSet);
            loot.Drop(middle + new Vector2(x, 0.7f), new DropSpec(PickupKind.Gear, Item: LootRoller.CreateItem(item, rarity, 10, null)));
            var weapon = ContentDB.Weapons.All.Last(weapon => weapon.Rarity <= rarity);
            loot.DropWeaponInstance(middle + new Vector2(x, -1f), WeaponRolls.Create(weapon, rarity, 10, null), burst: false);
        }

        // Up to nine potions, one unit apart from -4 to 4.
        foreach (var (number, potion) in ContentDB.Potions.All.Take(9).Index())
            loot.Drop(middle + new Vector2(number - 4f, -2.6f), new DropSpec(PickupKind.Potion, Id: potion.Id));
    }

    [Scene("chest", "a hero opens a chest: --tier wood, iron, gold, boss, rift or mimic --frames N --every S, and the options of 'room'",
        Time = 8f)]
    private static void Opening(SceneOptions options)
    {
        var middle = Enter(options, out var loot);
        var hero = new PlayerFactory().Spawn("knight", middle + new Vector2(1.4f, -0.6f), new RunState());
        var chest = loot.SpawnChest(middle, options.Text("tier", "wood")).OrNone()?.Get<LootChest>();
        Mover.Play(time =>
        {
            // The first second shows the chest closed. The checks run on each call because the
            // chest may have failed to spawn, be gone, or be open already.
            if (time > 1f && chest.Exists() && chest.CanInteract)
                chest.Interact(hero);
        });

        var camera = FloorStage.Look(middle);
        if (options.Number("frames", 0) == 0)
            return;

        var strip = FilmStrip.Shoot(camera, options, every: 0.15f);
        strip.Pixels = new Vector2Int(160, 112);
        strip.Columns = 4;
        // Starts 0.1 s before the chest can open, so the strip begins with it closed.
        strip.StartAfter(options.Number("from", 0.9f));
        // An orthographic camera's size is half its height in world units, so 112 / 2 /
        // ArtPixelsPerUnit gives one picture pixel to one art pixel. Taken from strip.Pixels, it
        // follows a change of height.
        camera.Size = strip.Pixels.Value.Y / 2f / Sprite.ArtPixelsPerUnit;
    }

    [Scene("shop", "the stands of a shop, with a purse for the cheaper wares: --sold N, and the options of 'room'", Time = 1f)]
    private static void Selling(SceneOptions options)
    {
        var middle = Enter(options, out var loot);
        var hero = new PlayerFactory().Spawn("knight", middle + new Vector2(0f, -0.5f), new RunState());
        // Filled after the spawn, which brings in the hero's RunState, and before any stand is
        // used.
        Party.Own.Run!.Gold = 60;
        DropSpec[] wares =
        [
            new(PickupKind.Gear), new(PickupKind.Weapon), new(PickupKind.Weapon), new(PickupKind.Potion), new(PickupKind.Health),
            new(PickupKind.Energy), new(PickupKind.Key), new(PickupKind.Sigil), new(PickupKind.Gems, 20), new(PickupKind.Gear),
        ];
        foreach (var (number, ware) in wares.Index())
        {
            // Ten wares make two rows of five: number % 5 - 2 gives x from -4 to 4, and numbers
            // from 5 on go to the lower row.
            var spot = middle + new Vector2(2f * (number % 5 - 2f), number < 5 ? 1.2f : -2.2f);
            var stand = loot.SpawnShopItem(spot, ware, price: 0).OrNone()?.Get<ShopStand>();
            // With --sold 3 the hero uses stands 0, 1 and 2 as they are placed; by default none is
            // used.
            if (stand.Exists() && number < options.Number("sold", 0))
                stand.Interact(hero);
        }

        FloorStage.Look(middle);
    }

    /// <summary>A room in the middle of a run, with the game's own loot and effects.</summary>
    private static Vector2 Enter(SceneOptions options, out LootService loot)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        // Switches off every room of the floor, the chosen one included, so that none of them acts
        // during the scene.
        floor.Rooms.ForEach(static room => room.Enabled = false);
        Profile.Load();
        var run = new RunState { Act = options.Number("act", 1), BiomeId = options.Text("biome", "crypts"), Keys = 9 };
        // Members are named by strings, so a rename in IRunService has to be repeated here by
        // hand. The seed of 1 repeats the same rolls on each run.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", run).Answers("LootRng", new Rng(1)).Answers("ItemLevel", 10);

        FightServices.Install();
        var services = new SceneObject("Loot");
        // The dungeon is registered before LootService is added, so the service can find it from
        // the start; loot itself can be registered only once it exists.
        GameServices.Register<IDungeonService>(FloorStage.Dungeon);
        loot = services.Add<LootService>();
        GameServices.Register<ILootService>(loot);
        return CellGrid.CellCenter(room.CenterCell);
    }
}
