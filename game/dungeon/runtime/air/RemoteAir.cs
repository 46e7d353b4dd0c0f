using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Keeps the mirrored air of an online guest moving. The guest has no floor of its own that would do it.</summary>
public static class RemoteAir
{
    private static bool s_IsOn;

    public static void Begin()
    {
        if (s_IsOn)
            return;

        s_IsOn = true;
        FogField.Acquire();
    }

    public static void End()
    {
        if (!s_IsOn)
            return;

        s_IsOn = false;
        FogField.Release();
    }

    /// <summary>To be called late in every frame, with the places of the guest's own hero and of the host's, as far as they are known.</summary>
    public static void Tick(Vector2? hero, Vector2? partner)
    {
        AirClock.ShowTime();
        HeroPlaces.Show(hero, partner);
        if (s_IsOn && QualityTier.Current > 0)
            FogField.Tick(Art.Registry?.AtmosphereMaterial);
    }

    internal static void ResetStatics() => s_IsOn = false;
}
