namespace Veyldrift.Contracts;

/// <summary>
/// The run in which this device's player takes part: their own, or as an online guest their seat in the host's. It is there to be read;
/// what a guest's seat holds is the host's to change.
/// </summary>
public static class RunRef
{
    public static bool InRun => GuestSeat.Active ? GuestSeat.InRun : GameServices.Get<IRunService>() is { InRun: true };

    /// <summary>None between runs.</summary>
    public static RunState? Current => !InRun ? null : GuestSeat.Active ? GuestSeat.Run : GameServices.Get<IRunService>()?.HostRun;
}
