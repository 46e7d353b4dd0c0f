using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Something that stands in a room and can be used, for <see cref="RoomKit"/> to place.</summary>
public sealed record Station(string Name, Vector2 Feet)
{
    /// <summary>The first that exists is shown. Without any it is still there, only unseen.</summary>
    public string[] Pictures { get; init; } = [];

    public Color Tint { get; init; } = Color.White;

    /// <summary>Its alpha is the strength of the light; at 0 there is none.</summary>
    public Color Light { get; init; } = Color.Clear;

    /// <summary>What using it would do, in the player's language.</summary>
    public required Func<string> Prompt { get; init; }

    public required Action<IPlayer> OnUse { get; init; }

    public required Func<bool> CanUse { get; init; }

    /// <inheritdoc cref="IInteractable.IsForGood"/>
    public required bool IsForGood { get; init; }

    /// <summary>It turns to whoever comes near. Only a station that moves can.</summary>
    public bool FacesHero { get; init; }
}
