namespace Veyldrift.Dungeon;

/// <summary>
/// What fills a cell in place of its floor. Void and Pit are holes. Water and the deep ones fill a walled basin, into which one falls.
/// </summary>
public enum LiquidStyle { Poison, Lava, Ice, Blood, Mana, Void, Carpet, Magma, Pit, Water, DeepPoison, DeepLava, DeepMagma }
