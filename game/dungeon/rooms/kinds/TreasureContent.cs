namespace Veyldrift.Dungeon;

internal sealed class TreasureContent : RoomContent;
