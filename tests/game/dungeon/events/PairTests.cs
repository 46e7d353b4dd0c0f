using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

/// <summary>Any error in the log fails it, and so does a room that asks for the player while two are there and neither acts.</summary>
public sealed class PairTests : EventTest
{
    public static TheoryData<RoomVariant> Events => [.. Enum.GetValues<RoomVariant>().Where(static kind => EventRooms.IsEvent(kind) || EventRooms.IsPathTrial(kind))];

    [Theory, MemberData(nameof(Events))]
    public void TwoCanBeThereAndUseIt(RoomVariant kind)
    {
        Party.OpenSeat(new RunState());
        var friend = FakeHero.SpawnFriend(new(-900f, 0f));
        var room = Furnish(kind);
        Visit(room);
        friend.Teleport(room.FreeSpotNear(room.Center, orOn: true));
        StepSeconds(4);
        UseAll(room, friend);
        StepSeconds(4);
    }
}
