namespace Veyldrift.Net;

// What the host's game asks of this screen.
public sealed partial class CoopNetGuest
{
    private static void Toast(string text) { }

    private void OnUi(UiKind kind) { }
}
