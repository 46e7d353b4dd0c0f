namespace Veyldrift.Dungeon;

/// <summary>What may follow a cleared wave in place of the next.</summary>
internal enum RoomSurprise { None, SecretMini, Rift }
