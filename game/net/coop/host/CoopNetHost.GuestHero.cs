using Veyldrift.Contracts;

namespace Veyldrift.Net;

// The host's copy of the guest's hero, which does what the guest reports.
public sealed partial class CoopNetHost
{
    private void OnIntent() { }

    private void ResetIntents() { }

    /// <summary>What the guest's hero does in this frame.</summary>
    private PlayerIntent ReadIntent() => default;

    private void ForgetPuppet() { }
}
