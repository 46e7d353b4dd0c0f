using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// The builders from which every screen is made. Lengths are units of a canvas that always holds 640 x 360 of them, one to an art
/// pixel. What a builder makes covers its parent unless it takes a size; the caller then places it or leaves that to a layout.
/// </summary>
public static partial class UIKit
{
    public static readonly Vector2 ReferenceSize = new(640f, 360f);

    /// <summary>Screen pixels per unit.</summary>
    public static float CanvasScale => CanvasAspectGuard.ScaleFor(Screen.Width, Screen.Height);

    /// <summary>In screen pixels: what rounded corners, cut-outs and system bars leave free.</summary>
    public static Rect ScreenSafeArea => Screen.SafeArea;

    public static Canvas CreateCanvas(string name, int sortingOrder, SceneObject? parent = null)
    {
        var canvas = Canvas.Create(name, sortingOrder, parent, ReferenceSize, catchesPointer: true);
        canvas.Rect.Add<CanvasAspectGuard>();
        EnsureEventSystem();
        return canvas;
    }

    public static void EnsureEventSystem()
    {
        var system = EventSystem.Ensure();
        system.MayPress = static () => PlayerDevices.IsHeard(Asked.Host);
        system.Pad = static () => PlayerDevices.PadOf(InputFocus.Asks);
    }

    public static UIRect Rect(UIRect parent, string name) => parent.AddChild(name).Stretch();

    /// <summary>A rect that keeps itself on the safe area; its parent must cover the screen.</summary>
    public static UIRect SafeArea(UIRect parent) => Rect(parent, "SafeArea").Add<SafeAreaFitter>().Rect;

    public static void DestroyChildren(UIRect parent)
    {
        while (parent.SceneObject.Children is [.., { IsDestroyed: false } last])
            last.Destroy();
    }

    internal static void ResetStatics()
    {
        s_Main = null;
        s_Numbers = null;
        s_Title = null;
        s_DividerLine = null;
        s_DividerLineTried = false;
        s_ShadowedInk = s_OutlinedInk = s_BarInk = null;
        s_SliceVariants.Clear();
    }
}
