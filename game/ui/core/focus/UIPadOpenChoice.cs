namespace Veyldrift.UI;

/// <summary>Marks what has no answer to begin with: a gamepad has no focus on it until the player presses a direction.</summary>
public sealed class UIPadOpenChoice : Component
{
    /// <summary>Where that direction leads away from; unless set, the middle of what is marked.</summary>
    public UIRect? From { get; set; }
}
