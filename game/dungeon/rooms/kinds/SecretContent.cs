namespace Veyldrift.Dungeon;

internal sealed class SecretContent : RoomContent;
