/*
 * Tells whether a corridor has a bend, a wide middle or neither.
 */
namespace Veyldrift.Dungeon;

public enum CorridorStyle : byte { Straight, DogLeg, Antechamber }
