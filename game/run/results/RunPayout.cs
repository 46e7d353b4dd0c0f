using Veyldrift.Contracts;

namespace Veyldrift.Run;

/// <summary>Turns the end of a run into its result, and pays that into the profile.</summary>
public static class RunPayout
{
    /// <summary>For an online guest, who has the run's items in the profile already. Take the smith's levels back first.</summary>
    public static void PayRemote(RunState seat, RunResult result) { }
}
