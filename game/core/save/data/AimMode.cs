namespace Veyldrift.Save;

public enum AimMode
{
    /// <summary>The hero aims by itself, and the player's own aim gets the strongest help.</summary>
    AutoAim,

    Manual,

    /// <summary>Automatic while the player is not aiming, with a little help while they are.</summary>
    Hybrid,
}
