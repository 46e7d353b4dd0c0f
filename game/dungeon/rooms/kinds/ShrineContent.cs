namespace Veyldrift.Dungeon;

internal sealed class ShrineContent : RoomContent;
