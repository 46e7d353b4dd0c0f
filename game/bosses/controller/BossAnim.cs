namespace Veyldrift.Bosses;

/// <summary>It lifts its weapon, strikes, or holds the blow while a beam or a stream of shots lasts.</summary>
internal enum BossAnim { Idle, Run, Lift, Strike, Hold, Hit, Death }
