namespace Veyldrift.Enemies;

public enum DeathCause
{
    Killed,

    /// <summary>It blew itself up.</summary>
    Detonated,

    /// <summary>It ended together with whoever summoned it.</summary>
    Expired,
    KillAllLoud,
    KillAllSilent,
}
