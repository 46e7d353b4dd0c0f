/*
 * Tells rooms apart by purpose; Start is zero, so a default MinimapRoom reads as a start room.
 */
namespace Veyldrift.Contracts;

public enum RoomType { Start, Combat, Elite, Treasure, Shop, Shrine, Secret, Boss, Exit, Challenge, Event }
