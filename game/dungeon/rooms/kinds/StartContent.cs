namespace Veyldrift.Dungeon;

internal sealed class StartContent : RoomContent;
