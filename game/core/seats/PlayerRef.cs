namespace Veyldrift.Contracts;

public static class PlayerRef
{
    /// <summary>The hero whose action is being handled. Setting it names the host's hero.</summary>
    public static IPlayer? Current
    {
        get => CoopSeat.CompanionActing ? CoopState.Companion : Host;
        set => Host = value;
    }

    /// <summary>This device's own hero, whoever acts.</summary>
    public static IPlayer? Host { get; private set; }

    internal static void ResetStatics() => Host = null;
}
