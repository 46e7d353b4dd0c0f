namespace Veyldrift.Dungeon;

internal sealed class MiniBossContent : CombatContent;
