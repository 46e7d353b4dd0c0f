/*
 * Checks that the first egg of a run hatches into a companion for whoever touched it, and that a
 * later one holds gold. Each test uses the egg, waits 1.2 seconds for the outcome, and then
 * furnishes a second nest within the same run.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class NestTests : EventTest
{
    [Fact]
    public void TheFirstEggOfARunHatchesAndTheNextHoldsGold()
    {
        UseAll(Furnish(RoomVariant.EventNest));
        // The touch alone gives nothing yet; the blessing comes while the next 1.2 seconds pass.
        Assert.Empty(Run.Blessings);
        StepSeconds(1.2);
        Assert.Equal(1, Run.Blessings["ev_familiar"]);
        Assert.True(Scene.Find<RunCompanion>().Exists());

        UseAll(Furnish(RoomVariant.EventNest, seed: 2));
        StepSeconds(1.2);
        Assert.Equal(PickupKind.Gold, ((DropSpec)Loot.CallsOf("Drop").Single()[1]!).Kind);
    }

    [Fact]
    public void TheHatchlingGoesToWhoeverTouchedTheEggAndThePartyHasOnlyOne()
    {
        Party.OpenSeat(new RunState());
        var room = Furnish(RoomVariant.EventNest);

        var friend = FakeHero.SpawnFriend(at: new Vector2(40f, 0f));
        UseAll(room, friend);
        StepSeconds(1.2);
        Assert.Equal(1, Party.Friend.Run!.Blessings["ev_familiar"]);
        Assert.Empty(Run.Blessings);

        StepSeconds(1);
        var hatchling = Scene.Find<RunCompanion>()!;
        Assert.InRange(Vector2.Distance(hatchling.Transform.Position, friend.Position), 0f, 2f);

        // Now the host touches an egg. He has no hatchling himself, but the friend's counts for
        // the whole party, so he gets gold.
        UseAll(Furnish(RoomVariant.EventNest, seed: 2));
        StepSeconds(1.2);
        Assert.Empty(Run.Blessings);
        Assert.Equal(PickupKind.Gold, ((DropSpec)Loot.CallsOf("Drop").Single()[1]!).Kind);
    }
}
