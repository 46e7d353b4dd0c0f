namespace Veyldrift.Net;

// How a run ends for the guest.
public sealed partial class CoopNetHost
{
}
