namespace Veyldrift.Combat;

/// <summary>A hit was applied or dodged; an ignored one is not announced.</summary>
public readonly record struct DamageTakenEvent(Health Target, DamageInfo Info, DamageResult Result);
