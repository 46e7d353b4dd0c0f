/*
 * Builds the row of menu buttons for the town and keeps a count on the missions button. SetMode
 * shows the row only in the town and makes a count due, and Tick then recounts at intervals
 * instead of in every frame. The key cap beside the row exists only on desktop.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The town's menu: a row of buttons, with a badge that counts what waits at the herald's.</summary>
internal sealed class HudHubMenu : HudPart
{
    private const float SecondsBetweenCounts = 0.5f;
    private const int MostCounted = 9;

    /// <summary>
    /// The button of 22 and the label of 8 fill the height of 30. With the row's spacing of 14 the
    /// holders stand 40 apart, just the width of a label's shade, so neighbouring shades meet
    /// without overlapping.
    /// </summary>
    private static readonly Vector2 s_HolderSize = new(26f, 30f);

    private readonly UIRect m_Badge;
    private readonly CanvasText m_BadgeCount;
    private readonly CoreKeyCap? m_StartKey;
    private Interval m_CountDue = new(SecondsBetweenCounts);

    public HudHubMenu(UIRect safe, UIService ui) : base(safe.AddChild("HubMenu").Place(Anchor.TopRight, new(200f, 30f), new(-6f, -24f)))
    {
        var row = UIKit.HLayout(Root, spacing: 14f, padding: 0f, TextAnchor.UpperRight);
        row.ControlsHeight = row.ExpandsHeight = false;
        AddButton("ui.net.hud_button", "icon.hue32.item_orb", Color.White, ui.ShowNetLobby);
        AddButton("ui.core.hud.bag", "icon.qo.item_bag", Color.White, ui.OpenHubBag);
        AddButton("ui.core.hud.settings", "ui.icon_settings", UITheme.Text, ui.OpenSettings);
        AddButton("ui.core.hud.shop", "ui.icon_gem", UITheme.Gem, () => ui.OpenHubPanel(HubPanel.Shop));
        var missions = AddButton("ui.core.hud.missions", "ui.icon_star", UITheme.Gold, () => ui.OpenHubPanel(HubPanel.Missions));

        m_Badge = CoreWidgets.SpriteImage(missions, CoreSprites.Circle, UITheme.Bad, "Badge").Rect;
        m_Badge.Place(Anchor.TopRight, new(11f, 11f), new(3f, 3f));
        m_BadgeCount = CoreWidgets.Label(m_Badge, "", 7f, Color.White, name: "Count", numbers: true);
        // Both alphas are 1, so only the size pulses.
        CorePulse.Add(m_Badge, speed: 0.9f, alphaMin: 1f, alphaMax: 1f, scaleMin: 0.9f, scaleMax: 1.12f);
        m_Badge.Active = false;

        if (!GamePlatform.IsDesktop)
            return;

        m_StartKey = CoreKeyCap.Create(Root, Deed.Pause, Anchor.TopLeft, new(8f, -11f));
        // The cap is a child of the row's own rect, and the layout would otherwise line it up as
        // one more button.
        UIKit.Layout(m_StartKey.Root).IgnoresLayout = true;
        m_StartKey.Root.Pivot = Anchor.Right;
    }

    public override void SetMode(HudMode mode)
    {
        Root.Active = mode == HudMode.Hub;
        m_CountDue.DueIn(0f);
    }

    public override void Tick(float deltaTime)
    {
        // Stands before the early return, so the cap follows the pad in every tick and not just
        // when a count is due.
        m_StartKey?.Root.Active = CoreKeys.PadActive;
        m_StartKey?.Refresh();
        if (!m_CountDue.Tick(Clock.RealDeltaTime))
            return;

        // The neutral answer of 0 hides the badge.
        int waiting = CoreRefs.Guard.Ask(this, static _ => HeraldNews.All, "HeraldNews", neutral: 0);
        m_Badge.Active = waiting > 0;
        // 9 reads as "9", 10 as "9+", which keeps the text within the small circle.
        m_BadgeCount.Text = waiting > MostCounted ? $"{MostCounted}+" : $"{waiting}";
    }

    private UIRect AddButton(string labelKey, string iconKey, Color color, Action onClick)
    {
        var holder = Root.AddChild("Btn " + labelKey);
        holder.SizeDelta = s_HolderSize;

        var button = UIKit.Button(holder, null, onClick, name: "Button").Rect.Place(Anchor.Top, new(24f, 22f));
        UIKit.DropEmptyLabel(button.Get<Button>());
        UIKit.PixelFit(UIKit.Image(button, iconKey, color, name: "Icon"), box: Vector2.Zero, inset: 4f);

        // Light ground and striped awnings may lie behind it.
        var shade = CoreWidgets.Solid(holder, Color.Black.WithAlpha(0.55f), "Shade").Rect;
        // Created after the shade, so that it is drawn over it.
        var label = UIKit.LocText(holder, labelKey, 6f, UITheme.Text, TextAlignment.Top, "Label");
        UIKit.FitLine(label, min: 6f).Rect.Place(Anchor.Bottom, new(39f, 8f));
        shade.Place(Anchor.Bottom, new(40f, 8f), new(0f, 1f));
        // Returns the button and not its holder, so a badge placed on it sits at the button's
        // corner.
        return button;
    }
}
