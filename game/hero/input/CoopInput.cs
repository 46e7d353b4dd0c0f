namespace Veyldrift.Player;

/// <summary>Keeps the host's gamepad apart from that of a second hero on the same device.</summary>
public static class CoopInput
{
    public static Gamepad? CompanionPad { get; set; }

    public static Gamepad? LastHostPad { get; set; }

    /// <summary>The pad that drives the host's hero, given the one that was used last.</summary>
    public static Gamepad? HostPad(Gamepad? current)
    {
        if (CompanionPad is { IsConnected: true } && (current is null || current == CompanionPad))
            return LastHostPad is { IsConnected: true } && LastHostPad != CompanionPad ? LastHostPad : null;

        LastHostPad = current ?? LastHostPad;
        return current;
    }

    internal static void ResetStatics() => (CompanionPad, LastHostPad) = (null, null);
}
