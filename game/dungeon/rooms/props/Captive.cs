/*
 * Turns an npc's id into the key of its idle animation, a still sprite and the key of its name.
 * Both picture lookups walk the same list from SetsOf, in order of preference, and return null
 * when nothing in it exists.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The pictures and names of those who sit in the dungeon's cages and later live in the town.</summary>
internal static class Captive
{
    public static string? AnimKey(string npcId) =>
        Array.Find(SetsOf(npcId), static set => Art.HasAnim(set + ".idle")) is { } set ? set + ".idle" : null;

    /// <summary>
    /// The order of sets outweighs the kind of picture: a plain sprite of the first set wins over
    /// an idle sprite of the second.
    /// </summary>
    public static Sprite? SpriteOf(string npcId)
    {
        foreach (string set in SetsOf(npcId))
        {
            var sprite = Art.TrySprite(set + ".idle").OrNone() ?? Art.TrySprite(set);
            if (sprite.Exists())
                return sprite;
        }

        return null;
    }

    /// <summary>
    /// Two ids have their names under other keys; the rest use the id itself.
    /// </summary>
    public static string NameKey(string npcId) => npcId switch
    {
        "bishop"           => "ui.dungeon.npc.abbess.name",
        "magic_shopkeeper" => "ui.dungeon.npc.tailor.name",
        _                  => $"ui.dungeon.npc.{npcId}.name",
    };

    private static string[] SetsOf(string npcId) => npcId switch
    {
        "pilgrim"          => ["npc.pilgrim", "npc.normal_nun", "npc.townsfolk_m", "npc.monk", "npc.bishop"],
        "gravedigger"      => ["npc.gravedigger", "npc.townsfolk_m", "npc.butcher", "npc.peasant", "npc.blacksmith"],
        "magic_shopkeeper" => ["npc.magic_shop_keeper", "npc.townsfolk_f", "npc.mage"],
        "caged_imp"        => ["npc.caged_imp", "npc.imp", "enemy.imp", "enemy.qo.imp"],
        _                  => ["npc." + npcId],
    };
}
