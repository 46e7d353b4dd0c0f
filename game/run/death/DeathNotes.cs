using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>Who or what brings a hero down, noted while it happens.</summary>
internal sealed class DeathNotes
{
    public LastHit LastHit { get; set; }

    /// <summary>The name in the player's own language.</summary>
    public string? KillerName { get; set; }

    /// <summary>The text key of <see cref="KillerName"/>, for a guest who plays in another language.</summary>
    public string? KillerKey { get; set; }
}
