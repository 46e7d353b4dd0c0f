namespace Veyldrift.Dungeon;

/// <summary>The fluid that lets heroes, foes and shots stir the mist. It runs while anyone holds a share of it.</summary>
public static class FogField
{
    public static void Acquire() { }

    public static void Release() { }

    /// <summary>Moves the fog on, once a frame however many ask.</summary>
    public static void Tick(Material? template) { }

    /// <summary>A gust that blows one way.</summary>
    public static void Push(Vector2 at, Vector2 velocity, float radius, float thin, float life) { }

    /// <summary>A gust that blows outwards.</summary>
    public static void Burst(Vector2 center, float radius) { }
}
