using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

/// <summary>A test on live floors, with real enemies and a hero who is put where the test wants it.</summary>
public abstract class FloorTest : ContentTest
{
    protected FloorTest()
    {
        Dungeon = new SceneObject("Dungeon").Add<DungeonService>();
        Enemies = new SceneObject("Enemies").Add<EnemyService>();
        GameServices.Register<IDungeonService>(Dungeon);
        GameServices.Register<IEnemyService>(Enemies);
        Hero = FakeHero.SpawnHost(new(-1000f, 0f));
    }

    protected DungeonService Dungeon { get; }

    protected EnemyService Enemies { get; }

    protected FakeHero Hero { get; }

    protected FloorInstance Floor => Dungeon.Floor!;

    protected static List<T> Hear<T>() where T : struct
    {
        List<T> heard = [];
        EventBus.Subscribe<T>(heard.Add);
        return heard;
    }

    /// <summary>Puts the hero where a floor begins.</summary>
    protected FloorInstance Build(
        string biome = "crypts", int seed = 1, int act = 1, int floorInAct = 2, bool bossFloor = false, RunMode mode = RunMode.Normal,
        bool hasSecret = false)
    {
        var def = ContentDB.Biomes[biome];
        var wish = DungeonService.ParamsFor(def, seed, act, floorInAct, bossFloor, mode);
        Hero.Teleport(Dungeon.BuildFloor(def, wish with { AllowSecret = hasSecret, ForceSecret = hasSecret }));
        return Floor;
    }

    protected RoomController RoomOf(RoomType type) => Floor.Rooms.First(room => room.Type == type);

    /// <summary>Takes the hero to the middle of the room, and lets the room notice.</summary>
    protected void Visit(RoomController room)
    {
        Hero.Teleport(room.FreeSpotNear(room.Center, orOn: true));
        Step();
    }

    /// <summary>Enters the room and kills whatever comes, until the room is won or the floor is gone.</summary>
    protected void FightOut(RoomController room)
    {
        Visit(room);
        FightOutHere(room);
    }

    /// <summary>Whoever is in the room stays where they stand.</summary>
    protected void FightOutHere(RoomController room)
    {
        for (int second = 0; room.Exists() && !room.Cleared; second++)
        {
            Assert.True(second < 60, $"{room.SceneObject} never clears");
            StepSeconds(1);
            Enemies.KillAll(silent: true);
        }
    }

    /// <summary>Gives a fight room of the floor another purpose.</summary>
    protected RoomController Refurnish(RoomType type, RoomVariant variant)
    {
        var plan = RoomOf(RoomType.Combat).Plan;
        (plan.Type, plan.Variant) = (type, variant);
        var content = RoomContent.Create(plan, Floor);
        content.Reserve();
        var furnished = RoomController.Create(Floor, plan, content);
        Floor.Rooms.Add(furnished);
        furnished.BuildContent();
        return furnished;
    }

    /// <summary>Uses whatever the room has to be used.</summary>
    protected void UseAll(RoomController room, IPlayer? hero = null)
    {
        List<WorldInteractable> uses = [];
        room.SceneObject.GetAllInChildren(uses);
        using (Party.Act(hero))
            uses.ForEach(use => use.Interact(hero.OrNone() ?? Hero));
        StepSeconds(0.4);
    }
}
