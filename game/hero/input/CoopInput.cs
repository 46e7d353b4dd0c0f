namespace Veyldrift.Player;

/// <summary>Keeps the host's gamepad apart from that of a second hero on the same device.</summary>
public static class CoopInput
{
    // The button with which a friend has left is no sign that the host now plays with that pad.
    private static Gamepad? s_PadThatLeft;

    public static Gamepad? CompanionPad
    {
        get;
        set
        {
            s_PadThatLeft = value is null ? field : null;
            field = value;
        }
    }

    public static Gamepad? LastHostPad { get; set; }

    /// <summary>The pad that drives the host's hero, given the one that was used last.</summary>
    public static Gamepad? HostPad(Gamepad? current)
    {
        if (CompanionPad is { IsConnected: true } && (current is null || current == CompanionPad))
            return LastHostPad is { IsConnected: true } && LastHostPad != CompanionPad ? LastHostPad : null;

        if (current is not null && current == s_PadThatLeft && LastHostPad is { IsConnected: true } hosts
            && hosts != current && (DeviceWatch.IsUsed(hosts) || !DeviceWatch.IsUsed(current)))
        {
            return hosts;
        }

        s_PadThatLeft = null;
        LastHostPad = current ?? LastHostPad;
        return current;
    }

    internal static void ResetStatics()
    {
        CompanionPad = LastHostPad = null;
        s_PadThatLeft = null;
    }
}
