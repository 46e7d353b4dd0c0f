namespace Veyldrift.Dungeon;

/// <summary>The dungeon's liquids and fixtures, drawn in code.</summary>
public static partial class ProceduralArt
{
    /// <summary>In 0..1, both included: the chance behind every choice of a pixel.</summary>
    /// <param name="salt">Tells apart several choices about the same place.</param>
    public static float Hash(int a, int b, int seed = 1, uint salt = 0)
    {
        uint hash = (uint)a * 374761393 + (uint)b * 668265263 + (uint)seed * 1442695041 + salt;
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash >> 16) ^ (hash & 0xFFFF)) / 65535f;
    }
}
