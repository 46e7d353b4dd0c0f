/*
 * Checks which event, trial and ambience variants the picker chooses for a floor. Events depend on
 * the floor's parameters, ambiences also on a count that the caller carries from room to room.
 * Seeded generators make the results repeatable.
 */
using Veyldrift.Dungeon;
using static Veyldrift.Dungeon.RoomVariant;

namespace Veyldrift.Tests;

public sealed class EventRoomsTests : GameTest
{
    [Fact]
    public void EveryKindOfEventHasItsRoom() =>
        Assert.All(Enum.GetValues<RoomVariant>().Where(kind => $"{kind}".StartsWith("Event")), kind => EventRegistry.Create(kind));

    [Theory]
    [InlineData(5, 1, EventCartographer, EventDilemma, EventDragonLair)]
    [InlineData(6, 2, EventGallery)]
    [InlineData(6, 2, EventGallery, EventSmith)]
    public void NewEventsAndTheSmithComeWithoutADraw(int globalFloor, int floorInAct, params RoomVariant[] expected)
    {
        var rng = new Rng(1);

        Assert.Equal(expected, EventRooms.Pick(new() { GlobalFloor = globalFloor, FloorInAct = floorInAct }, rng, expected.Length));
        // A fresh generator with the same seed must give the same next number, which proves that
        // the pick has not drawn from this one.
        Assert.Equal(new Rng(1).NextULong(), rng.NextULong());
    }

    [Fact]
    public void TheLairIsShownOnceAndThenOnlyToHunters()
    {
        List<RoomVariant> Pick(int globalFloor, bool isHunt) =>
            EventRooms.Pick(new() { GlobalFloor = globalFloor, FloorInAct = 1, WyrmKnown = true, WyrmHuntDue = isHunt }, new Rng(1), 99);

        Assert.DoesNotContain(EventDragonLair, Pick(5, isHunt: false));
        Assert.DoesNotContain(EventDragonLair, Pick(20, isHunt: false));
        Assert.Contains(EventDragonLair, Pick(20, isHunt: true));
    }

    [Fact]
    public void AnAmbienceIsIntroducedFirstAndAFloorHasTwoAtMost()
    {
        var rng = new Rng(1);
        // Passed by reference through all 200 calls. Once it has counted two ambiences, the other
        // 198 rooms stay plain.
        int placed = 0;

        var rooms = Enumerable.Range(0, 200).Select(_ => EventRooms.CombatAmbience(2, rng, ref placed)).ToList();

        Assert.Equal(AmbientDark, rooms[0]);
        Assert.Equal([AmbientDark, AmbientDark], rooms.Where(room => room != Default));
    }

    [Fact]
    public void AForcedVariantEntersOnlyItsOwnGroup()
    {
        // The tide is a trial, so it leads the trials, while the events are picked as if nothing
        // was forced.
        EventRooms.DebugForce = EventTide;

        Assert.Equal([EventTide, EventCollapse], EventRooms.PickTrials(3, 1, new Rng(1), 2));
        Assert.Equal([EventCampfire], EventRooms.Pick(new() { FloorInAct = 1 }, new Rng(1), 1));
    }
}
