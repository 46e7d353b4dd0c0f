namespace Veyldrift.Dungeon;

/// <summary>What fills a cell in place of its floor. Void and Pit are holes.</summary>
public enum LiquidStyle { Poison, Lava, Ice, Blood, Mana, Void, Carpet, Magma, Pit, Water }
