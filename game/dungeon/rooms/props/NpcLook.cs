using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The picture and the name of those who live in the hub, or will once they are free.</summary>
internal static class NpcLook
{
    public static string? AnimKey(string npcId) => SetsOf(npcId).Select(set => set + ".idle").FirstOrDefault(Art.HasAnim);

    public static Sprite? Still(string npcId) =>
        Art.FirstSprite([.. SetsOf(npcId).SelectMany(set => new[] { set + ".idle", set })]);

    public static string NameKey(string npcId) => npcId switch
    {
        "bishop"           => "ui.dungeon.npc.abbess.name",
        "magic_shopkeeper" => "ui.dungeon.npc.tailor.name",
        _                  => $"ui.dungeon.npc.{npcId}.name",
    };

    /// <summary>The sets of pictures that fit the figure; the first that exists counts.</summary>
    private static string[] SetsOf(string npcId) => npcId switch
    {
        "pilgrim"          => ["npc.pilgrim", "npc.normal_nun", "npc.townsfolk_m", "npc.monk", "npc.bishop"],
        "gravedigger"      => ["npc.gravedigger", "npc.townsfolk_m", "npc.butcher", "npc.peasant", "npc.blacksmith"],
        "magic_shopkeeper" => ["npc.magic_shop_keeper", "npc.townsfolk_f", "npc.mage"],
        "caged_imp"        => ["npc.caged_imp", "npc.imp", "enemy.imp", "enemy.qo.imp"],
        _                  => ["npc." + npcId],
    };
}
