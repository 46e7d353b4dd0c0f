/*
 * Shows a nearly opaque cover with a spinner and a line of advice while something loads. Present
 * fades it in and picks the first tip, Hide fades it out, and Tick changes the tip as long as the
 * wait lasts. m_NextTip, the alpha of m_TipGroup and m_TipAge together tell which phase a tip is
 * in: fading out, fading in or being read. Present resets all three, so a tip passed in shows at
 * once.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Covers the screen while a floor or the town is built, with tips to read.</summary>
public sealed class CoreLoadingScreen : CoreView
{
    private const float ShowSeconds = 0.18f;
    private const float HideSeconds = 0.25f;
    private const float TipSeconds = 5f;
    /// <summary>
    /// At 3 per second a fade takes a third of a second each way, so a tip is replaced about every
    /// 5.7 seconds.
    /// </summary>
    private const float TipFadesPerSecond = 3f;
    private const int LongestTipStep = 3;

    private int m_TipIndex;
    private float m_TipAge;
    private string? m_NextTip;

    private CanvasText m_Tip = null!;
    private FadeGroup m_TipGroup = null!;

    public override Cover Cover => IsVisible ? Cover.Scene : Cover.None;

    internal override bool BelongsToRun => true;

    public override void PutAway() => Hide();

    /// <summary>Without a tip it chooses one, and goes on with the one that is shown already.</summary>
    public void Present(string? tip)
    {
        // Read before ShowView, which would otherwise make every call look like a repeated one.
        bool wasVisible = IsVisible;
        ShowView(ShowSeconds);
        if (wasVisible && string.IsNullOrEmpty(tip))
            return;

        m_Tip.Text = string.IsNullOrEmpty(tip) ? TakeTip() : tip;
        // Drops a change that was under way; otherwise Tick would go on fading and replace the tip
        // just set.
        m_NextTip = null;
        m_TipAge = 0f;
        m_TipGroup.Alpha = 1f;
    }

    public void Hide()
    {
        if (IsVisible)
            HideView(HideSeconds);
    }

    protected override void Build()
    {
        UIKit.Swallow(CoreWidgets.Solid(Rt, new Color(0.02f, 0.015f, 0.03f, 0.97f), "Back"));
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.8f));
        CoreEmberField.Create(Rt, count: 18).Intensity = 0.55f;

        var area = UIKit.SafeArea(Rt);
        BuildSpinner(area);
        BuildTip(area);
        // A random start, so that the screen does not open with the same tip each time.
        m_TipIndex = SharedRandom.Range(0, CoreText.TipCount);
    }

    protected override void Tick(float deltaTime)
    {
        // A waiting tip means that the old one is fading out. The text is swapped only once the
        // alpha has reached 0, and the next tick begins to fade it in.
        if (m_NextTip is not null)
        {
            FadeTip(0f, deltaTime);
            if (m_TipGroup.Alpha > 0f)
                return;

            m_Tip.Text = m_NextTip;
            m_NextTip = null;
            m_TipAge = 0f;
        }
        else if (m_TipGroup.Alpha < 1f)
        {
            FadeTip(1f, deltaTime);
        }
        else
        {
            m_TipAge += deltaTime;
            if (m_TipAge >= TipSeconds)
                m_NextTip = TakeTip();
        }
    }

    private static void BuildSpinner(UIRect area)
    {
        var spinner = area.AddChild("Spinner");
        CoreWidgets.Glow(spinner, new Color(1f, 0.55f, 0.2f, 0.4f), new(40f, 40f));
        CoreWidgets.SpriteImage(spinner, CoreSprites.Ring, UITheme.Ember.WithAlpha(0.35f), "Ring");
        // The arc covers 0.28 of the ring, about 100 degrees, over a fainter full ring; at 260
        // degrees a second it goes round in about 1.4 seconds.
        var arc = CoreWidgets.SpriteImage(spinner, CoreSprites.Ring, UITheme.Ember, "Arc");
        (arc.Type, arc.FillAmount) = (ImageType.FilledClockwise, 0.28f);
        spinner.Place(new(1f, 0f), new(22f, 22f), new(-20f, 20f), Vector2.Half).Add<CoreSpin>().DegreesPerSecond = -260f;

        var label = UIKit.LocText(area, "ui.core.loading", 10f, UITheme.Ember, TextAlignment.Right, "Label");
        label.Wraps = false;
        label.Rect.Place(new(1f, 0f), new(160f, 14f), new(-38f, 13f));
        CorePulse.Add(label, speed: 0.8f, alphaMin: 0.45f, alphaMax: 1f);
    }

    private void BuildTip(UIRect area)
    {
        m_TipGroup = area.AddChild<FadeGroup>("Tip");
        m_TipGroup.Rect.Place(new(0.5f, 0f), new(440f, 50f), new(0f, 48f));
        var rule = CoreWidgets.SpriteImage(m_TipGroup.Rect, CoreSprites.Glow, UITheme.Ember.WithAlpha(0.6f), "Rule", preserveAspect: false);
        rule.Rect.Place(new(0.5f, 1f), new(220f, 2f));

        m_Tip = UIKit.Text(m_TipGroup.Rect, null, 12f, new Color(0.85f, 0.8f, 0.72f));
        m_Tip.Style = TextStyle.Italic;
        m_Tip.Rect.Stretch(4f);
        UIKit.FitBlock(m_Tip, min: 10f);
    }

    /// <summary>Never the same tip twice in a row.</summary>
    private string TakeTip()
    {
        // The upper bound is exclusive, hence the + 1: from 4 the index goes on to 5, 6 or 7, and
        // never stays where it is.
        m_TipIndex += SharedRandom.Range(1, LongestTipStep + 1);
        return CoreText.Tip(m_TipIndex);
    }

    private void FadeTip(float alpha, float deltaTime) =>
        m_TipGroup.Alpha = Maths.MoveTowards(m_TipGroup.Alpha, alpha, TipFadesPerSecond * deltaTime);
}
