/*
 * Shows a floor's title and subtitle for four seconds and lets presses through to the game.
 * Present sets the texts, fits the title and puts the age back to zero, so a second call starts
 * the banner over. Tick adds to the age, and Apply derives the fades, the letter spacing and the
 * rule's width from it alone.
 */
namespace Veyldrift.UI;

/// <summary>Names a new floor in large letters, which close in, hold and fade, while the game goes on below.</summary>
public sealed class CoreFloorBanner : CoreView
{
    private const float InSeconds = 0.9f;
    private const float HoldSeconds = 2.2f;
    private const float OutSeconds = 0.9f;
    private const float ViewFadeSeconds = 0.05f;

    private const float ShadeAlpha = 0.55f;
    private const float TitleSize = 28.9f;
    private const float SmallestTitleSize = 14f;
    private const float WidestTitle = 560f;
    private const float SideMargin = 16f;

    // Hundredths of an em between the letters.
    private const float WideSpacing = 24f;
    private const float RestSpacing = 4f;
    private const float OutSpacing = 2f;

    // The hero stands in the middle of the picture, and "Level up!" above it.
    private static readonly Vector2 s_Place = new(0f, -64f);

    private float m_Age;

    private Image m_Shade = null!;
    private FadeGroup m_Block = null!;
    private CanvasText m_Title = null!;
    private Image m_Rule = null!;
    private CanvasText m_Subtitle = null!;

    internal override bool BelongsToRun => true;

    protected override bool BlocksRaycasts => false;

    public void Present(string? title, string? subtitle)
    {
        m_Title.Text = CoreText.Upper(title);
        m_Subtitle.Text = subtitle;
        FitTitle();
        m_Age = 0f;
        // Sets the pose for age zero before the view is shown, or the last banner's final pose
        // could be seen first.
        Apply();
        ShowView(ViewFadeSeconds, toFront: false);
    }

    protected override void Build()
    {
        m_Shade = CoreWidgets.Glow(Rt, Color.Clear, new(520f, 120f), "Shade");
        m_Block = Rt.AddChild<FadeGroup>("Block");
        m_Title = CoreWidgets.Header(m_Block.Rect, null, TitleSize, new Color(0.95f, 0.88f, 0.78f), "Title");
        m_Rule = CoreWidgets.Glow(m_Block.Rect, UITheme.Ember.WithAlpha(0.9f), new(240f, 3f), "Rule");
        m_Subtitle = CoreWidgets.Label(m_Block.Rect, null, 12f, UITheme.Ember, name: "Subtitle");

        m_Shade.Rect.AnchoredPosition = s_Place;
        m_Block.Rect.Place(Vector2.Half, new(WidestTitle, 70f), s_Place);
        m_Title.Rect.Place(Vector2.Half, new(WidestTitle, 34f), new(0f, 12f));
        m_Rule.Rect.AnchoredPosition = new(0f, -8f);
        m_Subtitle.Rect.Place(Vector2.Half, new(400f, 16f), new(0f, -20f));
        UIKit.FitLine(m_Subtitle, min: 8f);
        CoreTextFx.Outline(m_Subtitle, Color.Black.WithAlpha(0.9f));
    }

    protected override void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        Apply();
        bool isOver = m_Age >= InSeconds + HoldSeconds + OutSeconds;
        // Controls on the screen take the banner away at once, whatever its age.
        if (Ui.HasControlsUp)
            HideImmediate();
        else if (isOver && IsVisible)
            HideView(ViewFadeSeconds);
    }

    /// <summary>A title that is too wide at rest shrinks as a whole, however its letters move.</summary>
    private void FitTitle()
    {
        // A width of 1 or less is no use as a measure, so the widest title is assumed. A view 500
        // wide leaves 484.
        float room = Rt.Width > 1f ? MathF.Min(WidestTitle, Rt.Width - SideMargin) : WidestTitle;
        m_Title.Rect.Width = room;
        // Spacing and size go back to their resting values before measuring, or what the last
        // banner left behind would distort the width.
        m_Title.CharacterSpacing = RestSpacing;
        TextScaler.SetSize(m_Title, TitleSize);

        float width = m_Title.NaturalWidth;
        // A title 700 wide with room for 560 gets 28.9 * 560 / 700 = 23.12. One of 1400 would get
        // 11.56 and is held at 14.
        if (width > room)
            TextScaler.SetSize(m_Title, MathF.Max(SmallestTitleSize, TitleSize * room / width));
    }

    private void Apply()
    {
        float entered = m_Age / InSeconds;
        // Zero until 3.1 s, when the hold ends, and 1 at 4 s.
        float left = Maths.Clamp01((m_Age - InSeconds - HoldSeconds) / OutSeconds);
        m_Block.Alpha = CoreTween.Evaluate(CoreEase.OutQuad, entered) * (1f - CoreTween.Evaluate(CoreEase.InCubic, left));
        // The shade lies outside the block, so the block's fade has to be multiplied in.
        m_Shade.Color = Color.Black.WithAlpha(ShadeAlpha * m_Block.Alpha);
        // The letters close in from 24 to 4, and draw together to 2 while the banner fades.
        m_Title.CharacterSpacing =
            Maths.Lerp(WideSpacing, RestSpacing, CoreTween.Evaluate(CoreEase.OutCubic, entered)) - OutSpacing * left;
        // The rule grows out from 0.25 s to 1.05 s, after the title has begun to appear.
        m_Rule.Rect.Scale = new(CoreTween.Evaluate(CoreEase.OutCubic, (m_Age - 0.25f) / 0.8f), 1f);
        // Fades in from 0.35 s to 0.85 s. Its fading out comes from the block's alpha.
        m_Subtitle.Color = m_Subtitle.Color.WithAlpha(Maths.Clamp01((m_Age - 0.35f) * 2f));
    }
}
