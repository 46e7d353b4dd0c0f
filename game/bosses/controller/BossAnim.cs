namespace Veyldrift.Bosses;

internal enum BossAnim { Idle, Run, Attack, Hit, Death }
