namespace Veyldrift.Dungeon;

internal sealed class ExitContent : RoomContent;
