namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    public Vector2 AimDirection { get; private set; } = Vector2.Right;

    /// <summary>The hero aims on purpose, and does not merely look where it walks.</summary>
    public bool AimEngaged { get; private set; }

    public Transform? AimTarget => null;

    /// <summary>-1 when the hero faces left, else 1.</summary>
    public float FacingSign => 1f;

    /// <summary>Where the weapon is held, in the world.</summary>
    public Vector2 HandPosition => Center;

    public bool TryGetCursorAimPoint(out Vector2 point)
    {
        point = default;
        return false;
    }
}
