using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class LairTests : EventTest
{
    private IEnumerable<DropSpec> Drops => Loot.CallsOf("Drop").Select(call => (DropSpec)call[1]!);

    private IEnumerable<string> Chests => Loot.CallsOf("SpawnChest").Select(call => (string)call[1]!);

    [Fact]
    public void TheBaitedChestShutsTheRoomUntilTheFightIsWon()
    {
        var room = Lair(RoomVariant.TreasureAmbush);
        var chest = CellGrid.CellCenter(room.Plan.CenterCell);

        Visit(room);
        StepSeconds(2);
        Open(chest + new Vector2(1.6f, 0f));
        Assert.False(room.InCombat);

        Open(chest);
        Assert.True(room.InCombat);
        Assert.True(room.DoorsClosed);

        FightOut(room);
        Open(chest);
        Assert.False(room.DoorsClosed);
        Assert.Equal(12 + 3 * Floor.GlobalFloor, Assert.Single(Drops, drop => drop.Kind == PickupKind.Gold).Amount);
        Assert.Single(Toasts);
    }

    [Fact]
    public void OnlyOneOfThreeChestsCanBeOpened()
    {
        Loot.Does("SpawnChest", call => new SceneObject((string)call[1]!, null, (Vector2)call[0]!));
        var room = Furnish(RoomVariant.EventMimicChests);
        var chests = Loot.CallsOf("SpawnChest").Select(call => (Vector2)call[0]!).ToList();
        Assert.Equal(["iron", "iron", "mimic"], Chests.Order());

        Open(chests[1] + new Vector2(0f, 0.9f));
        Assert.Equal(3, Standing());

        Open(chests[1] + new Vector2(0f, 0.3f));
        Open(chests[0]);
        Assert.Equal(1, Standing());
        Assert.False(room.DoorsClosed);

        int Standing() => Scene.Roots.ToArray().Count(thing => thing.Name is "iron" or "mimic");
    }

    /// <summary>A room of a floor that was made for it, with its doors.</summary>
    private RoomController Lair(RoomVariant kind)
    {
        EventRooms.DebugForce = kind;
        Build();
        Loot.Calls.Clear();
        return Floor.Rooms.First(room => room.Plan.Variant == kind);
    }

    private void Open(Vector2 at)
    {
        EventBus.Publish(new ChestOpenedEvent("iron", at));
        Step();
    }
}
