namespace Veyldrift.Net;

// What the host shows and plays outside its scene, sent on to the guest.
public sealed partial class CoopNetHost
{
    private void HookPresentation(bool on) { }

    private void SendEvent(PresentationKind kind, Action<NetWriter>? body, NetChannel channel) { }
}
