/*
 * Draws one day of the calendar: its number, the reward, a check when claimed, and a frame and
 * glow for special days. The constructor builds the parts once, and Show sets everything that
 * depends on the day, because CalendarPanel reuses the cells. Day stays readable afterwards, so
 * that the panel can find today's cell when the gift is claimed.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>One day of the calendar.</summary>
internal sealed class CalendarCell
{
    private const float BigIconScale = 4f / 3f;
    private const float GlowScale = 1.8f;

    private static readonly Color s_ClaimedTint = new(0.5f, 0.5f, 0.5f, 0.7f);
    private static readonly Color s_TodayDone = new(1f, 0.6f, 0.3f, 0.6f);
    private static readonly Color s_TodayGlow = new(1f, 0.6f, 0.25f, 0.3f);
    private static readonly Color s_BigGlow = new(1f, 0.85f, 0.4f, 0.2f);

    private readonly Image m_Back;
    private readonly Image m_Glow;
    private readonly Image m_Frame;
    private readonly CanvasText m_Label;
    private readonly Image m_Icon;
    private readonly CanvasText m_Amount;
    private readonly Image m_Check;

    public CalendarCell(UIRect grid)
    {
        // Has to come first, since Root is this image's rectangle and the other parts are attached
        // to it.
        m_Back = HubUI.Box(grid, "Day", alpha: 0.9f);
        // Size and color are only a start; Show replaces both.
        m_Glow = CoreWidgets.Glow(Root, s_BigGlow, new(44f, 44f));
        m_Frame = UIKit.Frame(Root, Color.Clear);
        m_Frame.BorderMultiplier = 2f;
        m_Frame.Rect.Stretch(-2f);
        m_Label = UIKit.FitLine(HubUI.Band(HubUI.Line(Root, "", 8f, align: TextAlignment.Center, name: "DayLabel"), 1f, 13f, side: 2f), min: 6f)!;
        m_Icon = HubUI.Icon(Root, null, 24f);
        m_Amount = HubUI.Number(Root, "", 8f, UITheme.Gold, TextAlignment.Center, "Amount");
        m_Amount.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(2f, 2f, Top: -13f, Bottom: 1f));
        m_Check = UIKit.Image(Root, "ui.icon_check", UITheme.Good, name: "Check");
        m_Check.Rect.Place(Vector2.One, new(12f, 12f), new(-2f, -2f));
    }

    public UIRect Root => m_Back.Rect;

    public CalendarDay Day { get; private set; }

    public void Show(CalendarDay day, bool canClaim, float iconSize)
    {
        Day = day;
        bool isWaiting = day.IsToday && canClaim;
        // An icon of 24 grows to 32 on a big day, and one of 48 to 64. The glow follows at 1.8
        // times that, so 32 gives 57.6.
        float size = iconSize * (day.IsBig ? BigIconScale : 1f);
        // Index counts from 0, so the first day is labeled 1.
        m_Label.Text = Loc.T("ui.hub.calendar.day", day.Index + 1);
        m_Label.Color = day.IsToday ? UITheme.Ember : UITheme.TextDim;

        m_Icon.Rect.Place(Vector2.Half, new(size, size), Vector2.Up);
        CoreWidgets.SetIcon(m_Icon, HubUI.RewardIcon(day.Reward));
        m_Icon.Color = day.Claimed ? s_ClaimedTint : HubUI.RewardTint(day.Reward);
        m_Amount.Text = HubUI.RewardAmount(day.Reward);
        m_Amount.Color = day.Reward.Kind == RewardKind.Currency ? HubUI.CurrencyColor(day.Reward.Currency) : UITheme.Gold;
        m_Check.Enabled = day.Claimed;
        m_Back.Color = Color.White.WithAlpha(day.Claimed ? 0.5f : 0.9f);

        // The first match wins: a gift that waits, then a big day, then today. A big day already
        // claimed today therefore keeps its gold frame, and only the waiting one pulses.
        var frame = isWaiting ? UITheme.Ember : day.IsBig ? UITheme.Gold : day.IsToday ? s_TodayDone : Color.Clear;
        HubPulse.On(m_Frame, speed: 4f, minAlpha: 0.35f).Set(isWaiting, frame);
        m_Glow.Enabled = isWaiting || day.IsBig;
        m_Glow.Color = isWaiting ? s_TodayGlow : s_BigGlow;
        m_Glow.Rect.Size = Vector2.One * size * GlowScale;
    }
}
