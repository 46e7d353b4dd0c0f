using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.FX;

/// <summary>What can be seen of the world, so that nothing is made where nobody looks.</summary>
public static class FxView
{
    public static Camera? Camera => GameServices.Get<ICameraRig>()?.Camera.OrNone() ?? Camera.Main;

    /// <summary>False without a camera.</summary>
    public static bool TryGetViewRect(out Rect view, float margin)
    {
        var camera = Camera;
        bool found = camera.Exists() && camera.IsOrthographic;
        view = found ? camera!.View.Grown(margin) : default;
        return found;
    }

    /// <summary>To this screen or to the guest's; without a camera everything counts as visible.</summary>
    public static bool IsVisible(Vector2 point, float margin) =>
        !TryGetViewRect(out var view, margin) || view.Contains(point) ||
        (NetHooks.GuestView is { } guests && new Bounds(guests.Center, guests.Grown(margin).Size).Contains(point));
}
