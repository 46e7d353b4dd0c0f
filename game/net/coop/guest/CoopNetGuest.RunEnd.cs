namespace Veyldrift.Net;

// How the host's run ends here.
public sealed partial class CoopNetGuest
{
    private void SettleLeftRun() { }

    private void LeaveRoad() { }
}
