/*
 * Shows the things that stand in rooms: sigils, the fixtures of special rooms and the portal into
 * a rift. The scenes with fixtures and portal put real or faked services into GameServices before
 * they build a floor, and the fakes answer as if a run were under way. Timed effects, such as
 * flares and the use of things, are driven by Mover.Play.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Player;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

internal static class RoomThingScenes
{
    /// <summary>
    /// One event sigil is made for each ink. The spacing in Sigils and the cases in Event count on
    /// there being four.
    /// </summary>
    private static readonly Color[] s_Inks = [new(1f, 0.75f, 0.3f), new(0.4f, 0.8f, 1f), new(0.5f, 1f, 0.5f), new(0.8f, 0.5f, 1f)];

    [Scene("sigils", "a blood sigil and four events' sigils; two of them flare: --spent 1, and the options of 'floor'", Time = 3.2f)]
    private static void Sigils(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = floor.Rooms.MaxBy(room => room.Bounds.Width)!;
        var middle = room.Center;
        var blood = BloodSigil.Create(room.SceneObject, middle + new Vector2(0f, 2f));
        // Number minus 1.5 centres the four: they stand at -6, -2, 2 and 6 from the middle. ToList
        // matters, because a lazy query would create new sigils each time it is read.
        var events = s_Inks.Select((ink, number) => Event(room, middle + new Vector2(4f * (number - 1.5f), -1.5f), ink, number)).ToList();
        FloorStage.Hero(floor, room.Plan);
        FloorStage.Look(middle + new Vector2(0f, 1f));

        if (options.Number("spent", 0) != 0)
        {
            blood.Spend();
            events.ForEach(sigil => sigil.Spend());
        }

        int flares = 0;
        Mover.Play(time =>
        {
            // Lets one flare through for every three seconds: at 3 s the quotient 1 exceeds 0
            // flares, and the next passes at 6 s.
            if ((int)(time / 3f) <= flares)
                return;

            flares++;
            blood.Flare();
            events[0].Flare();
        });
    }

    [Scene("kind", "a fixed room in play: --used 1 uses all that can be used, --depth N, and the options of 'room'", Time = 2.5f)]
    private static void FixedRoom(SceneOptions options)
    {
        // The services are registered before Find builds the floor and before the hero spawns, so
        // that both can look them up.
        FightServices.Install();
        GameServices.Register<ILootService>(new SceneObject("Loot").Add<LootService>());
        GameServices.Register<IDungeonService>(FloorStage.Dungeon);
        GameServices.Register<IPotionService>(new SceneObject("Potions").Add<PotionService>());
        GameServices.Register<IBlessingService>(new BlessingService());
        Fake.Register<IUIService>().Does(nameof(IUIService.ShowBoonChoice), PickFirst);
        Fake.Register<IInputService>();
        var run = new RunState { Act = options.Number("act", 1), GlobalFloor = options.Number("depth", 3), Gold = 999 };
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.HostRun), run);

        var plan = FloorStage.Find(options);
        // With --kind, Find stops at the first floor that fits, so the standing floor is the one
        // that the plan's index belongs to.
        var room = FloorStage.Dungeon.Floor!.Room(plan.Index)!;
        var hero = new PlayerFactory().Spawn("knight", room.FreeSpotNear(room.Center, orOn: true), run);
        FloorStage.Look(FloorStage.ViewOf(plan));
        if (options.Number("used", 0) != 0)
            Mover.Play(time => UseAll(room, hero, time));
    }

    [Scene("rift-portal", "the way into a rift breaks open in a fight room: --rift ID, and the options of 'room'", Time = 2.5f)]
    private static void Rift(SceneOptions options)
    {
        FightServices.Install();
        GameServices.Register<IDungeonService>(FloorStage.Dungeon);
        // Must come before the run service is faked: Biome initializes ContentDB, which is read
        // there for the rift's biome.
        var biome = FloorStage.Biome(options);
        var run = new RunState { RiftStage = RiftStage.Pending };
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.HostRun), run)
            .Answers(nameof(IRunService.RiftBiome), ContentDB.Biomes[options.Text("rift", "rift_veil")]);

        var floor = FloorStage.Build(options, biome);
        // The portal needs the content of a fight room, hence the cast below; a floor without such
        // a room makes First throw.
        var room = floor.Rooms.First(room => room.Type == RoomType.Combat);
        FloorStage.Hero(floor, room.Plan);
        var portal = RiftPortal.Open((CombatContent)room.Content!)!;
        FloorStage.Look(portal.Transform.Position + Vector2.Up);
    }

    /// <summary>
    /// Answers a boon choice at once by calling the callback, the second argument, with the first
    /// of the offered blessings. It needs at least one offer.
    /// </summary>
    private static object? PickFirst(object?[] question)
    {
        ((Action<BlessingDef?>)question[1]!)(((BlessingDef?[])question[0]!)[0]);
        return null;
    }

    /// <summary>After a second, when a portal has had time to form.</summary>
    private static void UseAll(RoomController room, IPlayer hero, float time)
    {
        // The window is a tenth of a second wide, so at 60 frames a second the things are used on
        // about six frames. They are gathered anew each time, which takes in those that have
        // appeared since.
        if (time is < 1f or > 1.1f)
            return;

        List<WorldInteractable> things = [];
        room.SceneObject.GetAllInChildren(things);
        things.ForEach(thing => thing.Interact(hero));
    }

    /// <summary>Each shows another thing that a sigil can do.</summary>
    private static EventSigil Event(RoomController room, Vector2 at, Color ink, int number)
    {
        var sigil = RoomKit.Circle(room, at, ink, width: number == 3 ? 1.2f : 1.6f);
        if (number == 1)
            sigil.Float(null, height: 0.7f, size: 0.875f, spin: false);
        else if (number == 2)
            sigil.Float(Gfx.Art.Sprite("icon.496.i_gold_coin"), height: 0.8f, size: 0.75f, spin: true);
        sigil.SetLit(number == 0 ? 0.5f : 1f);
        return sigil;
    }
}
