namespace Veyldrift.Net;

// What this device's profile earns in the host's run.
public sealed partial class CoopNetGuest
{
    /// <summary>Tells the host what this device's hero carries, if that has changed.</summary>
    private void WatchBag() { }
}
