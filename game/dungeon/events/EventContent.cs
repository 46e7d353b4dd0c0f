namespace Veyldrift.Dungeon;

internal class EventContent : RoomContent
{
    public static RoomContent Create(RoomVariant variant) => new EventContent();
}
