namespace Veyldrift.Combat;

/// <summary>What a hit did: it was ignored, dodged, or took this much health and shield.</summary>
/// <param name="Blocked">It was ignored because the target's own defence took it whole.</param>
public readonly record struct DamageResult(
    float HealthDamage, float ShieldDamage, bool Killed, bool Dodged, bool Ignored, bool Blocked = false)
{
    public float Total => HealthDamage + ShieldDamage;

    /// <summary>The hit was neither dodged nor ignored.</summary>
    public bool Landed => !Dodged && !Ignored;

    /// <summary>The hit has reached its target and is used up, also when it was dodged or blocked. Whoever cannot be hurt just now is not met.</summary>
    public bool Met => !Ignored || Blocked;
}
