namespace Veyldrift.Contracts;

/// <summary>The tier is a chest id or "mimic". A chest opened from a reward stands at (0, 0).</summary>
public readonly record struct ChestOpenedEvent(string ChestTier, Vector2 Position, IPlayer? Player) : IHeroEvent;
