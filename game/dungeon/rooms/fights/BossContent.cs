namespace Veyldrift.Dungeon;

internal sealed class BossContent : CombatContent;
