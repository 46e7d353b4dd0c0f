namespace Veyldrift.Enemies;

public enum BrainState
{
    Idle,
    Engage,
    Windup,
    Attack,
    Recover,

    /// <summary>A phase of the archetype's own: a dive, a blink, a disguise, a detonation.</summary>
    Special,
}
