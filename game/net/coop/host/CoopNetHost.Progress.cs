using Veyldrift.Save;

namespace Veyldrift.Net;

// What the guest earns in the host's run, for its own profile.
public sealed partial class CoopNetHost
{
    public void GiveGear(ItemInstance item) { }

    private void SendXp(long raw) { }

    private void SendBagOp(byte operation, long uid) { }

    private void OnGearAck() { }

    /// <summary>Sends the gifts again that have not been acknowledged.</summary>
    private void ResendGear() { }

    /// <summary>Keeps the open gifts for the device of the guest that goes.</summary>
    private void ParkGear() { }

    /// <summary>The parked gifts are for the new guest if it is back in its old seat, and for nobody otherwise.</summary>
    private void TakeParkedGear() { }
}
