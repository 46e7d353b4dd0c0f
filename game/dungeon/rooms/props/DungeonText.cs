namespace Veyldrift.Dungeon;

public static class DungeonText
{
    /// <summary>The key of one of the lines that somebody in the dungeon or the hub says, counted from 1.</summary>
    public static string Line(string npcId, int number) => $"ui.dungeon.npc.{npcId}.line{number}";
}
