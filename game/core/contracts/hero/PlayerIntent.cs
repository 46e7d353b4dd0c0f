namespace Veyldrift.Contracts;

/// <summary>What a player wants in one frame, whatever the device. A press is in exactly one intent; the default is neutral.</summary>
public record struct PlayerIntent
{
    /// <summary>Its length is at most 1.</summary>
    public Vector2 Move;

    /// <summary>Has length 1 while <see cref="AimActive"/>, and is zero otherwise.</summary>
    public Vector2 Aim;

    /// <summary>The player aims; otherwise the hero does it alone.</summary>
    public bool AimActive;
    public bool AimFromMouse;

    /// <summary>The world point under the cursor, while <see cref="AimFromMouse"/>.</summary>
    public Vector2 AimPoint;

    /// <summary>The attack is held.</summary>
    public bool Fire;
    public bool FirePressed;
    public bool DashPressed;
    public bool SkillPressed;
    public bool SwapPressed;
    public bool FlaskPressed;
    public bool PotionPressed;
    public bool InteractPressed;
    public bool PausePressed;
    public bool BagPressed;
    public bool MapPressed;
}
