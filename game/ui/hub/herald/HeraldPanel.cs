using Veyldrift.Contracts;
using Veyldrift.Monetization;

namespace Veyldrift.UI;

/// <summary>The herald's four panels, with tabs that lead from one to the next.</summary>
public abstract class HeraldPanel : HubPanelBase
{
    private const float OpensSeconds = 0.2f;

    private const float TabsHeight = 18f;
    private const float TabsShare = 0.8f;

    // In the order of the tabs.
    private static readonly Func<int>[] s_News =
        [static () => HeraldNews.Missions, static () => HeraldNews.Gifts, static () => HeraldNews.PassRewards, static () => HeraldNews.Deeds];

    protected sealed override void BuildContent(UIRect content)
    {
        var tabs = HubNav.Strip(
            content, PanelId,
            (HubPanel.Missions, "ui.hub.missions.tab"), (HubPanel.Calendar, "ui.hub.calendar.tab"),
            (HubPanel.SeasonPass, "ui.hub.pass.tab"), (HubPanel.Achievements, "ui.hub.ach.tab"));
        foreach (var (index, tab) in tabs.Get<UITabStrip>()!.Buttons.Index())
            HubWaitingMark.On(tab, () => s_News[index]() > 0);
        tabs.Stretch(Vector2.Up, new(TabsShare, 1f), new Padding(0f, 0f, Top: 0f, Bottom: -TabsHeight));
        BuildBody(UIKit.Rect(content, "Body").Stretch(new Padding(0f, 0f, Top: TabsHeight + 4f, Bottom: 0f)));
    }

    protected abstract void BuildBody(UIRect body);

    /// <summary>Only once it is open, or the notice would wait until the town can be seen again.</summary>
    protected override void OnShow() => Defer(static () => Cue.Tell(UtcClock.WhyItStands, CoreSprites.Try("ui.icon_lock")), OpensSeconds);

    /// <summary>Stands in the middle of a list that has nothing to show.</summary>
    protected static CanvasText EmptyNote(UIRect area, string locKey, float size = 12f) =>
        UIKit.LocText(area, locKey, size, UITheme.TextDim, TextAlignment.Center, "Empty");

    /// <summary>A button that waits to be pressed breathes.</summary>
    protected static void Invite(Button button, bool isReady)
    {
        HubUI.SetEnabled(button, isReady);
        HubPulse.On(button, speed: 3.5f, minAlpha: 0.55f).Set(isReady, UIKit.StyleTint(ButtonStyle.Gold));
    }
}
