namespace Veyldrift.Dungeon;

internal sealed class ChallengeContent : CombatContent;
