using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// What it shows, and how it moves: black bars close in, the boss rises as a dark shape, and its name slides in.
public sealed partial class CoreBossIntro
{
    private const float BarHeight = 54f;
    private const float MiniBossBarShare = 0.75f;
    private const float BarSeconds = 0.35f;
    private const float TextDelay = 0.21f;
    private const float TextSeconds = 0.45f;
    private const float TextFadeSeconds = 0.24f;
    private const float FlashAt = 0.575f;
    private const float FlashSeconds = 0.12f;

    private const float PortraitSize = 150f;
    private const float LargestPortraitScale = 6f;
    private const float PortraitRise = 34f;

    private static readonly Vector2 s_PortraitPlace = new(-205f, 4f);
    private static readonly Vector2 s_NamePlace = new(0f, 8f);
    private static readonly Vector2 s_TitlePlace = new(0f, -15f);

    private float m_BarHeight;
    private Color m_GlowColor;

    private Image m_Flash = null!;
    private UIRect m_TopBar = null!;
    private UIRect m_BottomBar = null!;
    private Image m_Portrait = null!;
    private Image m_Glow = null!;
    private FadeGroup m_Text = null!;
    private CanvasText m_Name = null!;
    private Image m_Rule = null!;
    private CanvasText m_Title = null!;

    protected override void Build()
    {
        UIKit.PlainButton(CoreWidgets.HitArea(Rt, "Skip")).Clicked += Skip;
        m_Flash = CoreWidgets.Solid(Rt, new Color(1f, 0.9f, 0.8f, 0f), "Flash");
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.65f));
        m_TopBar = AddBar("TopBar", isTop: true);
        m_BottomBar = AddBar("BottomBar", isTop: false);

        var area = UIKit.SafeArea(Rt);
        var portrait = area.AddChild("Portrait");
        m_Glow = CoreWidgets.Glow(portrait, Color.Clear, new(190f, 190f));
        m_Portrait = CoreWidgets.SpriteImage(portrait, null, Color.Black, "Sprite");
        m_Text = area.AddChild<FadeGroup>("Text");
        m_Name = CoreWidgets.Header(m_Text.Rect, null, 24.9f, UITheme.Text, "Name");
        m_Rule = CoreWidgets.Glow(m_Text.Rect, UITheme.Ember, new(300f, 3f), "Rule");
        m_Title = CoreWidgets.Label(m_Text.Rect, null, 16f, UITheme.TextDim, name: "BossTitle");

        m_Name.Rect.Place(Anchor.Middle, new(600f, 40f), s_NamePlace);
        m_Rule.Rect.AnchoredPosition = new(0f, 27f);
        m_Title.Rect.Place(Anchor.Middle, new(370f, 18f), s_TitlePlace);
        m_Name.LineSpacing = 10f;
        m_Title.Style = TextStyle.Italic;
        CoreTextFx.DropShadow(m_Title, Color.Black.WithAlpha(0.9f));
        UIKit.FitBlock(m_Name, min: 16f);
        UIKit.FitLine(m_Title, min: 10f);
    }

    private UIRect AddBar(string name, bool isTop)
    {
        var bar = CoreWidgets.Solid(Rt, Color.Black, name).Rect;
        var edge = CoreWidgets.Solid(bar, UITheme.EmberDark.WithAlpha(0.8f), "Edge").Rect;
        if (isTop)
            edge.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -1f));
        else
            edge.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Bottom: -1f));
        return bar;
    }

    private void Show(BossDef boss)
    {
        m_BarHeight = boss.IsMiniBoss ? MiniBossBarShare * BarHeight : BarHeight;
        m_GlowColor = boss.LightColor;
        m_Name.Text = CoreText.Upper(CoreText.Name(boss));
        CoreWidgets.PaintHeader(m_Name, Color.Lerp(boss.LightColor.A > 0.01f ? boss.LightColor : UITheme.Bad, UITheme.Text, 0.35f));
        m_Rule.Color = Color.Lerp(boss.LightColor, UITheme.Ember, 0.5f);
        m_Title.Text = Loc.TOr(boss.TitleKey, "");

        var picture = CoreSprites.Character(boss.SpriteSet);
        m_Portrait.Sprite = picture;
        // The boss itself stands in the middle of the picture, so its name belongs into the lower bar and no second picture is wanted.
        m_Portrait.Rect.Parent!.Active = false;
        m_Text.Rect.Place(Anchor.Bottom, new(600f, 54f), new(0f, 0f));
        if (picture.Exists())
            m_Portrait.Rect.Parent.Place(Anchor.Middle, picture.Rect.Size * PortraitScale(picture.Rect.Size), s_PortraitPlace);
    }

    private static float PortraitScale(Vector2 picture) =>
        UIKit.SnapPixelScale(Maths.Clamp(PortraitSize / MathF.Max(picture.X, picture.Y), 1f, LargestPortraitScale));

    private void Move(float age)
    {
        float closing = age - FightAfterSeconds;
        float shut = closing < 0f
            ? CoreTween.Evaluate(CoreEase.OutCubic, age / BarSeconds)
            : 1f - CoreTween.Evaluate(CoreEase.InCubic, closing / CloseSeconds);
        float height = MathF.Round(shut * m_BarHeight);
        m_TopBar.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Bottom: -height));
        m_BottomBar.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -height));

        float entered = CoreTween.Evaluate(CoreEase.OutCubic, (age - TextDelay) / TextSeconds);
        m_Text.Alpha = closing < 0f ? entered : 1f - closing / TextFadeSeconds;
        m_Name.Rect.AnchoredPosition = s_NamePlace + new Vector2(MathF.Round(60f * (1f - entered)), 0f);
        m_Title.Rect.AnchoredPosition = s_TitlePlace - new Vector2(MathF.Round(40f * (1f - entered)), 0f);
        m_Rule.Rect.Scale = new(entered, 1f);

        RaisePortrait(age);
        m_Flash.Color = m_Flash.Color.WithAlpha(0.35f * Maths.Clamp01(1f - MathF.Abs(age - FlashAt) / FlashSeconds));
    }

    /// <summary>It gains a little light while it stands there.</summary>
    private void RaisePortrait(float age)
    {
        float risen = CoreTween.Evaluate(CoreEase.OutCubic, (age - 0.1f) / 0.7f);
        float alpha = m_Text.Alpha * risen;
        float grey = 0.35f * Maths.Clamp01((age - 0.8f) / 2f);
        m_Portrait.Color = new Color(grey, grey, grey, alpha);
        m_Portrait.Rect.Parent!.AnchoredPosition = s_PortraitPlace - new Vector2(0f, MathF.Round(PortraitRise * (1f - risen)));
        m_Glow.Color = m_GlowColor.WithAlpha(alpha * 0.55f * (0.8f + 0.2f * MathF.Sin(5f * Clock.RealTime)));
    }
}
