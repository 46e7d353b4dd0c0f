using System.Reflection;
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Makes the hub's panels by their names: HubPanel.Forge is the class ForgePanel.</summary>
internal static class HubPanels
{
    private static readonly MethodInfo s_Create =
        typeof(HubPanels).GetMethod(nameof(CreateAs), BindingFlags.Static | BindingFlags.NonPublic)!;

    /// <summary>A built and closed panel; none for one that the game does not have.</summary>
    public static UIScreen? Create(HubPanel panel, UIRect layer)
    {
        var type = typeof(HubPanels).Assembly.GetType($"{typeof(HubPanels).Namespace}.{panel}Panel");
        return type?.IsSubclassOf(typeof(UIScreen)) == true
            ? s_Create.MakeGenericMethod(type).CreateDelegate<Func<HubPanel, UIRect, UIScreen>>()(panel, layer)
            : null;
    }

    private static UIScreen CreateAs<T>(HubPanel panel, UIRect layer) where T : UIScreen, new()
    {
        var root = UIKit.Rect(layer, $"Hub {panel}");
        try
        {
            var screen = root.Add<T>();
            screen.Init(root);
            return screen;
        }
        finally
        {
            // One that fails half-built would lie over the town and take every press.
            root.Active = false;
        }
    }
}
