namespace Veyldrift.Net;

// What this device's profile earns in the host's run.
public sealed partial class CoopNetGuest
{
}
