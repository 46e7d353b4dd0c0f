using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>This device's part in a game that somebody else hosts. Online games are not built yet, so there is none to leave.</summary>
public sealed class CoopNetGuest : Component
{
    public static bool Playing => GuestSeat.Active;

    public static void Leave() { }
}
