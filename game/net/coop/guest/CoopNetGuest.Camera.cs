namespace Veyldrift.Net;

// What surrounds the mirrored picture: framing, foes to aim at, and the air.
public sealed partial class CoopNetGuest
{
    private void PlaceFoes() { }

    private void TickFraming() { }

    private void TickAir() { }
}
