using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The ways from one panel to another.</summary>
public static class HubNav
{
    private static readonly Guard s_Guard = new("UI");

    /// <param name="panel">The one to open.</param>
    /// <param name="replace">Closes the one on top first.</param>
    public static void Go(HubPanel panel, bool replace)
    {
        if (GameServices.Get<IUIService>() is not { } ui)
            return;

        // Whoever has opened the one panel is asked by the next.
        using var seat = Party.Act(Party.Of(InputFocus.Asks));
        s_Guard.Safe(() =>
        {
            if (replace)
                ui.CloseTopPanel();
            ui.OpenHubPanel(panel);
        }, $"the change to {panel}");
        Cue.UiSound("sfx.ui_tab");
    }

    /// <summary>Tabs that link related panels. The caller places them.</summary>
    public static UIRect Strip(UIRect parent, HubPanel current, params ReadOnlySpan<(HubPanel Panel, string LocKey)> tabs)
    {
        var strip = UIKit.Rect(parent, "PanelTabs");
        UIKit.HLayout(strip, spacing: 3f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);

        var turn = strip.Add<UITabStrip>();
        var buttons = new List<Button>();
        foreach (var (panel, locKey) in tabs)
        {
            bool isCurrent = panel == current;
            var button = UIKit.LocButton(strip, locKey, isCurrent ? null : () => Go(panel, replace: true),
                isCurrent ? ButtonStyle.Primary : ButtonStyle.Ghost, 10f, $"Tab {panel}");
            UIKit.Layout(button, prefH: 18f, flexW: 1f);
            if (isCurrent)
            {
                turn.Current = buttons.Count;
                button.Tints = null;
                button.Rect.Get<UIPressFx>()!.Enabled = false;
            }

            buttons.Add(button);
        }

        turn.Buttons = buttons;
        return strip;
    }
}
