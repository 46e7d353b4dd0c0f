namespace Veyldrift.Combat;

/// <summary>What a hit did: it was ignored, dodged, or took this much health and shield.</summary>
public readonly record struct DamageResult(float HealthDamage, float ShieldDamage, bool Killed, bool Dodged, bool Ignored)
{
    public float Total => HealthDamage + ShieldDamage;

    /// <summary>The hit was neither dodged nor ignored.</summary>
    public bool Landed => !Dodged && !Ignored;
}
