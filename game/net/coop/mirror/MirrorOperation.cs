namespace Veyldrift.Net.Mirror;

/// <summary>The operations of the mirror's reliable message. The numbers travel; 6 is free.</summary>
public enum MirrorOperation : byte
{
    Texture = 1,
    Sprite = 2,
    Material = 3,
    Spawn = 4,
    Despawn = 5,
    TileChanges = 7,
    ClearAll = 8,
}
