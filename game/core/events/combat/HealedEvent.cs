namespace Veyldrift.Combat;

/// <summary>A heal that is shown as a number restored this much health.</summary>
public readonly record struct HealedEvent(Health Target, float Amount);
