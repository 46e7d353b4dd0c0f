namespace Veyldrift.Server;

/// <summary>A game on the list.</summary>
internal sealed class Lobby : ITakesRoom
{
    public required string Id { get; init; }

    public required string Owner { get; init; }

    public required Origin Origin { get; init; }

    public required string Name { get; init; }

    /// <summary>Only players of the same one see the game.</summary>
    public required string Version { get; init; }

    public required string Host { get; init; }

    /// <summary>With a password, only those who have entered with it learn the code.</summary>
    public required string Code { get; set; }

    public required string? PasswordHash { get; init; }

    public bool IsLocked { get; set; }

    public long LastHeard { get; set; }

    /// <summary>How many more passwords it takes, by the address of whoever tries: nobody can use up those of others.</summary>
    public Dictionary<Origin, Allowance> Tries { get; } = [];

    /// <summary>Who has entered with the password, until when. It takes no longer to read the code.</summary>
    public (string Player, long Deadline)? Guest { get; set; }
}
