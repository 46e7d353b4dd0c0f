using Veyldrift.Localization;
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
    private CanvasText m_CenterText = null!;

    /// <param name="closed">0 takes them away, 1 closes them fully.</param>
    public void SetBars(float closed)
    {
        float height = BarShare * Maths.Clamp01(closed);
        m_TopBar.Rect.Stretch(new(0f, 1f - height), Vector2.One);
        m_BottomBar.Rect.Stretch(Vector2.Zero, new(1f, height));
        m_TopBar.Rect.Active = m_BottomBar.Rect.Active = height > 0.0005f;
    }

    /// <param name="speaker">Who says it.</param>
    /// <param name="color">The colour of the speaker's name.</param>
    /// <param name="text">What is said.</param>
    /// <param name="time">The seconds since the line began. Before it and long after it, nothing is shown.</param>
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

    /// <param name="locKey">The words.</param>
    /// <param name="at">Their place, as a share of the picture from its lower left.</param>
    /// <param name="alpha">How far they have faded in.</param>
    public void ShowTagline(string locKey, Vector2 at, float alpha)
    {
        m_CenterText.Enabled = alpha > 0.001f;
        if (!m_CenterText.Enabled)
            return;

        m_CenterText.Text = Loc.T(locKey);
        m_CenterText.Rect.Place(at, new(400f, 16f), Vector2.Zero, Vector2.Half);
        SetAlpha(m_CenterText, alpha);
    }

    private void BuildLines(UIRect frame)
    {
        m_CenterText = UIKit.FitLine(UIKit.Text(frame, "", 11f, s_Paper, TextAlignment.Center, "CenterText"), min: 8f)!;
        m_CenterText.Enabled = false;
        m_TopBar = UIKit.Solid(frame, Color.Black, "TopBar");
        m_BottomBar = UIKit.Solid(frame, Color.Black, "BottomBar");
        var strip = UIKit.Rect(frame, "Subtitles").Stretch(new(0.05f, 0f), new(0.95f, BarShare), default);
        m_Speaker = UIKit.FitLine(UIKit.Text(strip, "", 7f, UITheme.Ember, TextAlignment.Top, "Speaker"), min: 6f)!;
        m_Speaker.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(0f, 0f, Top: 2f, Bottom: -11f));
        m_Line = UIKit.FitBlock(UIKit.Text(strip, "", 11f, UITheme.Text, TextAlignment.Top, "Line"), min: 7f)!;
        m_Line.Rect.Stretch(new Padding(0f, 0f, Top: 11f, Bottom: 1f));

        // A film may be bright where the words stand, so they have an outline.
        foreach (var text in (CanvasText[])[m_Speaker, m_Line, m_CenterText])
        {
            text.OutlineWidth = 0.25f;
            text.OutlineColor = new Color32(8, 5, 10, 230);
        }
    }
}
