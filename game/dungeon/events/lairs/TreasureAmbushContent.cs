namespace Veyldrift.Dungeon;

internal sealed class TreasureAmbushContent : CombatContent;
