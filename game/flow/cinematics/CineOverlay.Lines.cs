using Veyldrift.UI;

namespace Veyldrift.Flow;

// The bars above and below, and what is said between them.
internal sealed partial class CineOverlay
{
    private const float BarShare = 0.122f;
    private const float LettersPerSecond = 40f;
    private const float LineFadeInSeconds = 0.25f;
    private const float LineFadeOutSeconds = 0.45f;
    private const float SpeakerAlpha = 0.95f;

    private Image m_TopBar = null!;
    private Image m_BottomBar = null!;
    private CanvasText m_Speaker = null!;
    private CanvasText m_Line = null!;

    /// <param name="closed">From 0, gone, to 1.</param>
    public void SetBars(float closed)
    {
        float height = BarShare * Maths.Clamp01(closed);
        m_TopBar.Rect.Stretch(new(0f, 1f - height), Vector2.One);
        m_BottomBar.Rect.Stretch(Vector2.Zero, new(1f, height));
        m_TopBar.Rect.Active = m_BottomBar.Rect.Active = height > 0.0005f;
    }

    /// <param name="speaker">Who says it.</param>
    /// <param name="color">Of the speaker's name.</param>
    /// <param name="text">What is said.</param>
    /// <param name="time">Since the line began; before and long after, nothing is shown.</param>
    /// <param name="seconds">How long it stands before it fades.</param>
    public void ShowLine(string speaker, Color color, string text, float time, float seconds)
    {
        if (time < 0f || time > seconds + LineFadeOutSeconds)
        {
            ClearLine();
            return;
        }

        float alpha = Maths.Clamp01(time / LineFadeInSeconds) * (1f - Maths.Clamp01((time - seconds) / LineFadeOutSeconds));
        m_Line.Text = text;
        m_Line.MaxVisibleCharacters = (int)(LettersPerSecond * time) + 1;
        m_Line.Color = m_Line.Color.WithAlpha(alpha);
        m_Speaker.Text = speaker;
        m_Speaker.Color = color.WithAlpha(SpeakerAlpha * alpha);
    }

    public void ClearLine() => m_Line.Text = m_Speaker.Text = "";

    private void BuildLines(UIRect frame)
    {
        m_TopBar = UIKit.Solid(frame, Color.Black, "TopBar");
        m_BottomBar = UIKit.Solid(frame, Color.Black, "BottomBar");
        var strip = UIKit.Rect(frame, "Subtitles").Stretch(new(0.05f, 0f), new(0.95f, BarShare), default);
        m_Speaker = UIKit.FitLine(UIKit.Text(strip, "", 7f, UITheme.Ember, TextAlignment.Top, "Speaker"), min: 6f)!;
        m_Speaker.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(0f, 0f, Top: 2f, Bottom: -11f));
        m_Line = UIKit.FitBlock(UIKit.Text(strip, "", 11f, UITheme.Text, TextAlignment.Top, "Line"), min: 7f)!;
        m_Line.Rect.Stretch(new Padding(0f, 0f, Top: 11f, Bottom: 1f));
    }
}
