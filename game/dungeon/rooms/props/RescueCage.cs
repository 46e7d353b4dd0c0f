namespace Veyldrift.Dungeon;

/// <summary>The captives of the dungeon, who move into the hub once a hero has freed them.</summary>
public static class RescueCage
{
    public static bool IsRescued(string npcId) => false;

    /// <summary>The captive that is due in such a room, if any.</summary>
    public static string? ForTreasure(int act, int globalFloor) => null;

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForBoss(int act) => null;

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForMiniBoss(int act) => null;

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForSecret(int act) => null;

    public static void Spawn(SceneObject room, BiomeTheme? theme, Vector2 at, string npcId) { }
}
