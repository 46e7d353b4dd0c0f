using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>What a hero is built from.</summary>
public readonly record struct PlayerSetup
{
    public required string ClassId { get; init; }

    public ClassDef? Class { get; init; }

    public StatSheet? Stats { get; init; }

    /// <summary>The key of the hero's pictures, such as "hero.elf_m".</summary>
    public string? SpriteSet { get; init; }

    /// <summary>Without one, the hero lives in the hub.</summary>
    public RunState? Run { get; init; }

    /// <summary>Given to the second hero of a party alone: where it reads its intent. The first one asks the input service.</summary>
    public Func<PlayerIntent>? Intent { get; init; }

    /// <summary>The build of an online guest, who brings its hero along.</summary>
    public GuestLoadout? Remote { get; init; }
}
