namespace Veyldrift.Net;

/// <summary>Why the host's game stands still for both.</summary>
public enum HostPause : byte
{
    None,
    Menu,

    /// <summary>Cards lie open, and the host has yet to choose.</summary>
    Choice,
}
