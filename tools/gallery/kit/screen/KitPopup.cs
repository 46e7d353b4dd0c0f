/*
 * Builds a modal question whose blocker, close button and two answers all lead to Dismiss, which
 * just hides the view. The panel grows into place each time the view is enabled.
 */
using Veyldrift.Localization;
using Veyldrift.UI;
using static Veyldrift.Gallery.KitPage;

namespace Veyldrift.Gallery;

/// <summary>A question that springs up over the dimmed screen; whatever is pressed closes it.</summary>
internal sealed class KitPopup : CoreView
{
    private UIRect m_Panel = null!;

    protected override void Build()
    {
        UIKit.Blocker(Rt, Dismiss);
        m_Panel = UIKit.Panel(Rt).Rect.Place(Vector2.Half, new(280f, 130f));
        At(UIKit.FitLine(UIKit.Title(m_Panel, Loc.T("ui.hub.inventory.salvage_title"), 16f), 8f).Rect, 34f, 14f, 212f, 22f);
        CoreWidgets.CloseButton(m_Panel, Dismiss);
        CoreWidgets.Divider(m_Panel, UITheme.EmberDark, width: 200f, y: 22f);

        string body = Loc.T("ui.hub.inventory.salvage_body", CoreText.Colorize(Loc.T("ui.meta.slot.amulet"), UITheme.Xp), 25);
        At(UIKit.Text(m_Panel, body, 10f).Rect, 20f, 50f, 240f, 36f);
        At(UIKit.Button(m_Panel, Loc.T("ui.core.cancel"), Dismiss, fontSize: 10f).Rect, 20f, 92f, 116f, 22f);
        At(UIKit.Button(m_Panel, Loc.T("ui.hub.inventory.salvage"), Dismiss, ButtonStyle.Danger, 10f).Rect, 144f, 92f, 116f, 22f);
    }

    protected override void OnEnabled()
    {
        // KitScreen adds the component before it calls Setup, so enabling can come before Build
        // has made the panel. The unclamped lerp lets OutBack overshoot: t = 1.1 gives 0.8 + 0.2 *
        // 1.1 = 1.02 before it settles at 1.
        if (m_Panel.Exists())
            StartRoutine(CoreTween.Run(0.25f, t => m_Panel.Scale = Vector2.One * Maths.LerpUnclamped(0.8f, 1f, t), CoreEase.OutBack));
    }

    private void Dismiss() => HideView();
}
