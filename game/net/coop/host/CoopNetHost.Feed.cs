namespace Veyldrift.Net;

// What the guest is told of the host's world, frame by frame.
public sealed partial class CoopNetHost
{
    /// <summary>From here on a new guest is told everything.</summary>
    private void StartFeed() { }

    private void StopFeed() { }

    private void Capture() { }
}
