namespace Veyldrift.Contracts;

/// <summary>An upgrade was attempted; a failure leaves the level as it was.</summary>
public readonly record struct ItemUpgradedEvent(long Uid, int NewLevel, bool Success);
