namespace Veyldrift.Net;

/// <summary>Why the host's game stands still for both.</summary>
public enum HostPause : byte
{
    None,
    Menu,

    /// <summary>Cards lie open, and the host has yet to choose.</summary>
    Choice,

    /// <summary>The host is asked whether to enter the rift.</summary>
    Rift,

    /// <summary>The host is asked whether to go through the Veyl Gate.</summary>
    Gate,
}
