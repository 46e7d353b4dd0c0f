namespace Veyldrift.Engine;

/// <summary>What a game runs before its first frame, in the order of these members. Inside a group the order is free.</summary>
public sealed record StartStages
{
    /// <summary>What must already listen while everything else starts.</summary>
    public Action[] First { get; init; } = [];

    /// <summary>Makes all static state fresh.</summary>
    public Action[] Resets { get; init; } = [];

    public Action[] Installs { get; init; } = [];

    /// <summary>Registries that enter themselves.</summary>
    public Action[] Registrations { get; init; } = [];

    /// <summary>Creates the first scene objects.</summary>
    public Action[] Boot { get; init; } = [];

    public Action[] AfterSceneLoaded { get; init; } = [];
}
