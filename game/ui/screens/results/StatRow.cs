/*
 * Lays out one line with a label and a value, and reveals it. Show comes in two forms, for words
 * and for a number, and hides the line at alpha 0. Reveal then runs one tween through Appear,
 * which slides the line in and counts the number up at the same time, and ends by writing the
 * final text.
 */
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A line of the results, such as the kills. It slides in, and a number counts up to what it is.</summary>
internal sealed class StatRow
{
    public const float TallestHeight = 20f;

    private const float SlideSeconds = 0.15f;
    private const float SlideDistance = 12f;
    private const float CountSeconds = 0.45f;
    private const float PauseSeconds = 0.05f;

    private readonly FadeGroup m_Fade;
    private readonly CanvasText m_Label;
    private readonly CanvasText m_Value;
    /// <summary>
    /// Null for a line of words, which Appear slides in without counting.
    /// </summary>
    private long? m_Target;
    private string m_FinalText = "";

    public StatRow(UIRect parent, int index)
    {
        Root = UIKit.Rect(parent, $"Row{index}");
        m_Fade = Root.Add<FadeGroup>();
        var line = CoreWidgets.Solid(Root, new Color(1f, 0.8f, 0.6f, 0.08f), "Line");
        m_Label = CoreWidgets.Label(Root, null, 10f, UITheme.TextDim, TextAlignment.Left, "Label");
        m_Value = CoreWidgets.Label(Root, null, 12f, UITheme.Text, TextAlignment.Right, "Value", numbers: true);

        line.Rect.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -1f));
        m_Label.Rect.Stretch(Anchor.BottomLeft, new(0.55f, 1f));
        m_Value.Rect.Stretch(new(0.3f, 0f), Anchor.TopRight);
        UIKit.FitLine(m_Label, min: 7f);
        UIKit.FitLine(m_Value, min: 8f);
    }

    public UIRect Root { get; }

    /// <param name="font">For words; what counts is written in the font for numbers.</param>
    public void Show(string labelKey, string text, Color color, Font? font = null)
    {
        m_Label.Text = Loc.T(labelKey);
        m_Value.Font = font.OrNone() ?? UIKit.NumberFont;
        m_Value.Text = m_FinalText = text;
        m_Value.Color = color;
        m_Target = null;
        m_Fade.Alpha = 0f;
        Root.Active = true;
    }

    /// <param name="finalText">What stands there once the number has been counted; none is the number itself.</param>
    public void Show(string labelKey, long number, Color color, string? finalText = null)
    {
        // The other form clears the target and writes the final text, so the target and the
        // opening 0 have to be set after it.
        Show(labelKey, finalText ?? Loc.Num(number), color);
        m_Target = number;
        m_Value.SetNumber(0);
    }

    /// <summary>
    /// Both anchors lie on the parent's top edge, so the negative bottom reaches down: index 2 at
    /// height 20 covers 40 to 60 below it.
    /// </summary>
    public void Place(int index, float height) =>
        Root.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Top: index * height, Bottom: -(index + 1) * height));

    public IEnumerator<Wait> Reveal(Func<bool> skip)
    {
        if (!skip())
            Cue.UiSound("sfx.ui_tab");
        yield return Wait.For(CoreTween.Run(CountSeconds, Appear, CoreEase.Linear, skip));
        // Sets the end state outright, then puts the final text in place of the counted number.
        Slide(1f);
        m_Value.Text = m_FinalText;
        yield return Wait.For(CoreTween.WaitOrSkip(PauseSeconds, skip));
    }

    private void Appear(float progress)
    {
        // The slide takes the first third of the count: progress 0.2 is 0.09 s, which is 0.6 of
        // the slide.
        Slide(Maths.Clamp01(progress * CountSeconds / SlideSeconds));
        // OutCubic runs fast at first: half-way, a target of 200 already shows 175. The product is
        // taken in double to keep large numbers exact for longer than float would.
        if (m_Target is { } target)
            m_Value.SetNumber(Math.Round(target * (double)CoreTween.Evaluate(CoreEase.OutCubic, progress)));
    }

    private void Slide(float progress)
    {
        m_Fade.Alpha = progress;
        float x = MathF.Round(SlideDistance * (CoreTween.Evaluate(CoreEase.OutCubic, progress) - 1f));
        // Only X is changed, so the height that Place gave the line is kept.
        Root.AnchoredPosition = Root.AnchoredPosition with { X = x };
    }
}
