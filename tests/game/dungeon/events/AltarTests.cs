using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class AltarTests : EventTest
{
    [Fact]
    public void AnEventKeepsItsMiddleFree()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        var middle = room.Plan.CenterCell;

        foreach (var cell in new RectInt(middle.X - 2, middle.Y - 1, 5, 4).Cells())
            Assert.False(Floor.Grid.IsSpawnable(cell.X, cell.Y));
    }

    [Fact]
    public void TheCampfireWaitsForAnAnswerAndBurnsOnce()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        Hero.Health.SetShare(0.5f);

        UseAll(room);
        UseAll(room);
        Assert.Equal(1, ChoicesShown());

        Pick(-1);
        UseAll(room);
        Assert.Equal(2, ChoicesShown());

        Pick(0);
        UseAll(room);
        Assert.Equal(85f, Hero.Health.Current);
        Assert.Equal(2, ChoicesShown());
    }

    [Fact]
    public void AFailingChoiceLeavesTheCampfireReady()
    {
        var room = Furnish(RoomVariant.EventCampfire);
        UI.Fails("ShowChoice");

        UseAll(room);
        UseAll(room);
        Assert.Equal(2, ChoicesShown());
        Assert.Single(Warnings);
    }

    [Fact]
    public void TheCampfireServesWhoeverSatDown()
    {
        CoopSeat.OpenSeat(new RunState());
        var mate = FakeHero.SpawnCompanion();
        var room = Furnish(RoomVariant.EventCampfire);

        UseAll(room, mate);
        Pick(2);
        Assert.Equal(1, CoopSeat.CompanionRun!.Blessings["ev_whet"]);
        Assert.Empty(Run.Blessings);
    }

    [Theory]
    [InlineData(3, "wood, iron")]
    [InlineData(4, "iron, gold")]
    public void TheBloodAltarPaysMoreForEachOfFiveOfferings(int floor, string chests)
    {
        Run.GlobalFloor = floor;
        var room = Furnish(RoomVariant.EventSacrifice);
        for (int i = 0; i < 7; i++)
            UseAll(room);

        Assert.Equal(50f, Hero.Health.Current);
        Assert.Equal(chests, string.Join(", ", Loot.CallsOf("SpawnChest").Select(call => call[1])));
        Assert.Equal(
            [PickupKind.Gold, PickupKind.Potion, PickupKind.Key, PickupKind.Gold],
            Loot.CallsOf("Drop").Select(call => ((DropSpec)call[1]!).Kind));
    }

    [Fact]
    public void TheBloodAltarKillsNobody()
    {
        var room = Furnish(RoomVariant.EventSacrifice);
        Hero.Health.SetShare(0.11f);

        UseAll(room);
        Assert.Equal(11f, Hero.Health.Current, 0.01f);
        Assert.Empty(Loot.Calls);
    }
}
