namespace Veyldrift.Net;

// The host's sounds, banners and fades, in step with the mirrored picture.
public sealed partial class CoopNetGuest
{
    private void OnPresentation(byte[] message) { }

    private void PlayEvents() { }
}
