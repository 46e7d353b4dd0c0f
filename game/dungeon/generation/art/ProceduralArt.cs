namespace Veyldrift.Dungeon;

/// <summary>The dungeon's liquids and fixtures, drawn in code.</summary>
public static partial class ProceduralArt
{
    /// <summary>In 0..1, both included: the chance behind every choice of a pixel.</summary>
    public static float Hash(int a, int b)
    {
        uint hash = (uint)a * 374761393 + (uint)b * 668265263 + 1442695041;
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash >> 16) ^ (hash & 0xFFFF)) / 65535f;
    }
}
