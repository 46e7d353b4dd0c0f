namespace Veyldrift.Contracts;

public enum GameState
{
    Boot,
    Title,
    Hub,
    Run,
    Results,

    /// <summary>The online guest, in the host's world.</summary>
    Remote,
}
