namespace Veyldrift.Engine;

/// <summary>All that decides a layout besides the characters and the room. Spacings are in em.</summary>
internal readonly record struct TypeSettings(Font Font, float Size, TextStyle Style, float CharacterSpacing, float LineSpacing, bool Wraps);
