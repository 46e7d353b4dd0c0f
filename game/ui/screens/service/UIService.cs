using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// The one way to the player's screen: four canvases on top of one another, and every screen and popup, each made when it is first
/// needed. What fails here is logged and goes no further, and whoever asked the player something still gets an answer.
/// </summary>
public sealed partial class UIService : Component, IUIService
{
    private const int HudOrder = 10;
    private const int PanelOrder = 20;
    private const int PopupOrder = 30;

    // Above the tutorials: a guest who reads one must see what threatens meanwhile.
    private const int ToastOrder = 885;

    private UIRect m_HudLayer = null!;
    private UIRect m_Screens = null!;
    private UIRect m_Banners = null!;
    private UIRect m_Modals = null!;
    private UIRect m_Covers = null!;
    private CoreToastQueue m_Toasts = null!;
    private CoreItemToasts m_ItemToasts = null!;

    internal CoreHubPanelHost HubPanelHost { get; private set; } = null!;

    /// <summary>The online guest's screen, while its seat acts in the host's game.</summary>
    private static IGuestUI? GuestUI => Party.IsGuestActing ? Party.Friend.Screen : null;

    protected override void OnCreated()
    {
        m_HudLayer = AddLayer("Hud", HudOrder);

        var panels = AddLayer("Panels", PanelOrder);
        m_Screens = UIKit.Rect(panels, "Screens");
        HubPanelHost = new CoreHubPanelHost(panels);

        var popups = AddLayer("Popups", PopupOrder);
        m_Banners = UIKit.Rect(popups, "Banners");
        m_Modals = UIKit.Rect(popups, "Modals");
        m_Covers = UIKit.Rect(popups, "Loading");

        var toasts = AddLayer("Toasts", ToastOrder);
        toasts.Get<Canvas>()!.CatchesPointer = false;
        var toastArea = UIKit.SafeArea(UIKit.Rect(toasts, "Toasts"));
        m_Toasts = CoreToastQueue.Create(toastArea);
        m_ItemToasts = CoreItemToasts.Create(toastArea);

        if (App.Options.HasWindow)
            StartRoutine(MakeAhead());
    }

    /// <summary>False when it failed.</summary>
    internal static bool Safe(Action action, string what)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] {what} failed: {exception}");
            return false;
        }
    }

    private UIRect AddLayer(string name, int order) => UIKit.CreateCanvas($"[UI] {name}", order, SceneObject).Rect;
}
