using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class NestTests : EventTest
{
    [Fact]
    public void TheFirstEggOfARunHatchesAndTheNextHoldsGold()
    {
        UseAll(Furnish(RoomVariant.EventNest));
        Assert.Empty(Run.Blessings);
        StepSeconds(1.2);
        Assert.Equal(1, Run.Blessings["ev_familiar"]);
        Assert.True(Scene.Find<RunCompanion>().Exists());

        UseAll(Furnish(RoomVariant.EventNest, seed: 2));
        StepSeconds(1.2);
        Assert.Equal(PickupKind.Gold, ((DropSpec)Loot.CallsOf("Drop").Single()[1]!).Kind);
    }

    [Fact]
    public void TheHatchlingGoesToWhoeverTouchedTheEgg()
    {
        CoopSeat.OpenSeat(new RunState());
        var room = Furnish(RoomVariant.EventNest);

        UseAll(room, FakeHero.SpawnCompanion());
        StepSeconds(1.2);
        Assert.Equal(1, CoopSeat.CompanionRun!.Blessings["ev_familiar"]);
        Assert.Empty(Run.Blessings);
    }
}
