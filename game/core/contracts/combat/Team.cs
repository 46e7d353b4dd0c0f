namespace Veyldrift.Combat;

/// <summary>A target takes the hits of every other team.</summary>
public enum Team
{
    Player,
    Enemy,

    /// <summary>Hazards and breakables: hurts all sides and is hurt by all, its own included.</summary>
    Neutral,
}
