namespace Veyldrift.Dungeon;

internal sealed class ShopContent : RoomContent;
