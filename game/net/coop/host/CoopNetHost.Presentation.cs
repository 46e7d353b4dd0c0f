namespace Veyldrift.Net;

// What the host shows and plays outside its scene, sent on to the guest.
public sealed partial class CoopNetHost
{
    /// <summary>The act's journey is on the screen, and the host's game waits for it.</summary>
    private bool m_Journeying;

    private void HookPresentation(bool on) => m_Journeying = false;

    private void SendEvent(PresentationKind kind, Action<NetWriter>? body, NetChannel channel) { }
}
