namespace Veyldrift.Keys;

/// <summary>Where a key is looked up. Some first words, such as "ui.", are in use on more than one shelf.</summary>
[Flags]
internal enum Shelf
{
    None = 0,
    Art = 1,
    Sound = 2,
    Texts = 4,
}
