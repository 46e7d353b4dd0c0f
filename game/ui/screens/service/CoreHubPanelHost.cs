/*
 * Makes, keeps, opens and closes the hub's panels. Open first drops a closed panel of another
 * language, then takes the kept one or has Build make it, and gives null when either step fails.
 * Built panels are kept with their language, and failed ones are remembered apart. Tick has to be
 * called regularly, since it alone fades the strips outside the safe area in and out.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// Where the hub's panels open. A panel is made when it is first opened, and made anew when the language has changed since; the screen
/// around the safe area darkens with it.
/// </summary>
internal sealed class CoreHubPanelHost
{
    private const float StripAlphaPerSecond = 6f;

    private readonly Dictionary<HubPanel, (UIScreen Screen, Language Language)> m_Built = [];
    private readonly HashSet<HubPanel> m_Failed = [];
    private readonly CoreSafeAreaComplement m_Strips;
    private readonly UIRect m_Layer;
    private float m_StripAlpha;

    public CoreHubPanelHost(UIRect canvas)
    {
        var root = UIKit.Rect(canvas, "HubPanels");
        m_Strips = CoreSafeAreaComplement.Create(root, UITheme.Overlay.WithAlpha(0f), "Outside");
        m_Strips.Rect.Active = false;
        m_Layer = UIKit.SafeArea(root);
    }

    public bool AnyOpen
    {
        get
        {
            foreach (var (screen, _) in m_Built.Values)
            {
                // An entry can outlive its screen, so each one is checked for existence before it
                // is asked.
                if (screen.Exists() && screen.IsOpen)
                    return true;
            }

            return false;
        }
    }

    internal Func<HubPanel, UIRect, UIScreen?> Create { get; set; } = HubPanels.Create;

    public bool IsOpen(HubPanel panel) => Find(panel) is var screen && screen.Exists() && screen.IsOpen;

    /// <summary>None for a panel that cannot be made or opened.</summary>
    public UIScreen? Open(HubPanel panel)
    {
        DropIfOutdated(panel);
        // A kept screen that no longer exists counts as none here and is built again.
        var screen = Find(panel).OrNone() ?? Build(panel);
        if (!screen.Exists())
            return null;

        try
        {
            screen.Open();
            return screen;
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] Opening hub panel {panel} failed: {exception}");
            // The panel stays in the kept ones, so the next call tries to open it again, unlike
            // one that failed to build.
            return null;
        }
    }

    public void CloseAll()
    {
        // Walks a copy, since closing a screen may run code that changes the dictionary. The try
        // stands inside the loop so that one failure does not leave the rest open.
        foreach (var (screen, _) in m_Built.Values.ToArray())
        {
            try
            {
                screen.OrNone()?.Close();
            }
            catch (Exception exception)
            {
                Log.Error($"[UI] Closing hub panel failed: {exception}");
            }
        }
    }

    public void Tick(float deltaTime)
    {
        float target = AnyOpen ? UITheme.Overlay.A : 0f;
        // An exact comparison works because MoveTowards ends on the target itself; after that
        // nothing is redrawn.
        if (m_StripAlpha == target)
            return;

        m_StripAlpha = Maths.MoveTowards(m_StripAlpha, target, StripAlphaPerSecond * deltaTime);
        m_Strips.SetColor(UITheme.Overlay.WithAlpha(m_StripAlpha));
        m_Strips.Rect.Active = m_StripAlpha > 0f;
    }

    private UIScreen? Find(HubPanel panel) => m_Built.TryGetValue(panel, out var built) ? built.Screen : null;

    private void DropIfOutdated(HubPanel panel)
    {
        if (!m_Built.TryGetValue(panel, out var built) || built.Language == Loc.Current)
            return;
        // An open panel is not torn away under the player. It keeps its old language until it is
        // opened again after closing.
        if (built.Screen.Exists() && built.Screen.IsOpen)
            return;

        m_Built.Remove(panel);
        built.Screen.OrNone()?.SceneObject.Destroy();
    }

    /// <summary>One that has failed is not tried again.</summary>
    private UIScreen? Build(HubPanel panel)
    {
        if (m_Failed.Contains(panel))
            return null;

        UIScreen? screen = null;
        try
        {
            screen = Create(panel, m_Layer);
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] Building hub panel {panel} failed: {exception}");
        }

        // The language is noted at building, for DropIfOutdated to compare. A null from Create
        // counts as a failure just as an exception does.
        if (screen.Exists())
            m_Built[panel] = (screen, Loc.Current);
        else
            m_Failed.Add(panel);
        return screen;
    }
}
