namespace Veyldrift.Dungeon;

internal sealed class RiftReliquaryContent : RoomContent;
