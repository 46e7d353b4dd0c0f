namespace Veyldrift.Net.Mirror;

/// <summary>How a program's value travels: a number, four numbers, a reference to a texture, or not at all.</summary>
public enum CarriedProperty : byte { None, Float, Color, Vector, Texture }
