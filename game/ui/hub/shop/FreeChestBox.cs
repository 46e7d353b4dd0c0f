/*
 * Shows the free chest with its glow, its state and the button to open it. The constructor builds
 * the parts once, and Show sets them from the chest service. ShopPanel calls Show on refresh and
 * each second while the chest tab is open, which keeps the countdown moving. Opening is left to
 * the onOpen callback, so the box holds no state of the chest itself.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Monetization;

namespace Veyldrift.UI;

/// <summary>The chest that fills up again every few hours.</summary>
internal sealed class FreeChestBox
{
    private static readonly Color s_Glow = new(1f, 0.75f, 0.35f);
    private static readonly Color s_ClosedTint = new(0.6f, 0.58f, 0.6f);

    private readonly HubPulse m_Pulse;
    private readonly Image m_Chest;
    private readonly CanvasText m_Status;
    private readonly Button m_Open;

    public FreeChestBox(UIRect area, Action onOpen)
    {
        Root = HubUI.Box(area, "FreeChest").Rect;
        HubUI.BoxCaption(Root, "ui.hub.shop.free_chest", TextAlignment.Center);
        var glow = UIKit.Image(Root, "ui.circle", s_Glow, name: "Glow");
        glow.Rect.Place(new(0.5f, 1f), new(80f, 80f), new(0f, -70f), Vector2.Half);
        m_Pulse = HubPulse.On(glow, speed: 2.5f, minAlpha: 0.3f, scale: 0.06f);
        m_Chest = CoreWidgets.SpriteImage(Root, CoreSprites.Or("icon.chest.wood", CoreSprites.Try("prop.chest_full_open")), Color.White, "Icon");
        Chest.Place(new(0.5f, 1f), new(48f, 48f), new(0f, -70f), Vector2.Half);
        m_Status = HubUI.Band(UIKit.Text(Root, "", 10f, align: TextAlignment.Center, name: "Status"), 106f, 150f, side: 6f);
        UIKit.FitBlock(m_Status, min: 8f);
        m_Open = UIKit.LocButton(Root, "ui.hub.shop.open", onOpen, ButtonStyle.Gold, 10f, "OpenChest");
        m_Open.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(6f, 6f, Top: -32f, Bottom: 8f));
    }

    public UIRect Root { get; }

    /// <summary>
    /// The panel lets its sparks fly from the picture, not from the whole box.
    /// </summary>
    public UIRect Chest => m_Chest.Rect;

    public void Show(ITimedChestService? chests)
    {
        // The pattern is false for a missing service too, so everything below that hangs on
        // isReady also covers that case.
        bool isReady = chests is { FreeChestReady: true };
        // The time left is read only when there is a service and the chest is not ready. If
        // UtcClock gives a reason, it goes on a second line.
        m_Status.Text = chests is null ? Loc.T("ui.hub.shop.unavailable")
            : isReady ? Loc.T("ui.hub.shop.chest_ready")
            : Loc.T("ui.hub.shop.next_in", HubUI.Timer(chests.FreeChestIn)) + (UtcClock.WhyItStands is { } why ? "\n" + why : "");
        m_Status.Color = isReady ? UITheme.Good : UITheme.TextDim;
        HubUI.SetEnabled(m_Open, isReady);
        // The glow stays faintly visible while the chest is closed, at 0.1 against 0.35.
        m_Pulse.Set(isReady, s_Glow.WithAlpha(isReady ? 0.35f : 0.1f));
        m_Chest.Color = isReady ? Color.White : s_ClosedTint;
    }
}
