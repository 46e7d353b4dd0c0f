/*
 * Shows one pulsing line over a dark glow, with the given name set into a localized sentence.
 * Build makes the widgets, and Present fills in the name and fades the view in. It lets presses
 * through and runs no timer of its own.
 */
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Says for whom the run stands still, when all that is missing is the other player's answer.</summary>
public sealed class CoreAwaitedPartner : CoreView
{
    private const float ShowSeconds = 0.4f;

    private static readonly Vector2 s_Size = new(420f, 24f);

    private CanvasText m_Text = null!;

    internal override bool BelongsToRun => true;

    protected override bool BlocksRaycasts => false;

    public void Present(string name)
    {
        m_Text.Text = Loc.T("ui.coop.vote_waiting", name);
        ShowView(ShowSeconds);
    }

    protected override void Build()
    {
        CoreWidgets.Glow(Rt, Color.Black.WithAlpha(0.7f), new(460f, 110f), "Shade").Rect.AnchoredPosition = new(0f, 96f);
        m_Text = CoreWidgets.Label(Rt, null, 16f, UITheme.Ember, name: "Text");
        // The text holds a name from outside, so markup in it must not be read as markup.
        m_Text.IsRich = false;
        m_Text.Rect.Place(Vector2.Half, s_Size, new(0f, 96f));
        UIKit.FitLine(m_Text, min: 10f);
        CoreTextFx.DropShadow(m_Text, Color.Black.WithAlpha(0.9f));
        CorePulse.Add(m_Text, speed: 0.8f, alphaMin: 0.55f, alphaMax: 1f);
    }
}
