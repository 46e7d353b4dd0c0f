namespace Veyldrift.Contracts;

/// <summary>
/// A part of a hero that its own player's game draws as well: the body, the weapon, the shadow. An online guest is shown all else that hangs
/// on its hero.
/// </summary>
public sealed class OwnBody : Component
{
    /// <summary>So is all that hangs on this part, such as the sparks of a rare weapon.</summary>
    public bool IsWhole { get; set; }
}
