namespace Veyldrift.Contracts;

/// <summary>What becomes of the wish to join as a friend at this screen.</summary>
public enum FriendsPlace
{
    /// <summary>A friend plays here already.</summary>
    Taken,

    /// <summary>Nobody can join here and now, but somebody who does not know that may try.</summary>
    Closed,

    Open,
}
