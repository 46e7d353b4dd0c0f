namespace Veyldrift.Bosses;

internal enum BossState
{
    Inactive,
    Intro,
    Idle,
    Attacking,
    Recovering,
    Stunned,

    /// <summary>Between two phases.</summary>
    Transition,

    /// <summary>Killed, or fled.</summary>
    Dead,
}
