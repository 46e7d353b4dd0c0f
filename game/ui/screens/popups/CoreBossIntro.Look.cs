/*
 * Builds the boss card and works out its pose from a single number, its age in seconds. Show fills
 * in the boss's texts, colours and bar height, and has to come before Move, which reads that
 * height. Present calls both, and Tick then calls Move with the growing age. Move carries nothing
 * over from one call to the next, so a skip that makes the age jump still lands in the right pose.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// What it shows, and how it moves: black bars close in round the boss, and its name slides into the lower one.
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

    private const float WidestName = 600f;

    private static readonly Vector2 s_NamePlace = new(0f, 7f);
    private static readonly Vector2 s_TitlePlace = new(0f, -13f);

    private float m_BarHeight;

    private Image m_Flash = null!;
    private UIRect m_TopBar = null!;
    private UIRect m_BottomBar = null!;
    private FadeGroup m_Text = null!;
    private CanvasText m_Name = null!;
    private Image m_Rule = null!;
    private CanvasText m_Title = null!;

    protected override void Build()
    {
        UIKit.PlainButton(CoreWidgets.HitArea(Rt, "Skip")).Clicked += Skip;
        // Starts out clear. Move changes only the alpha, so the tint is set here.
        m_Flash = CoreWidgets.Solid(Rt, new Color(1f, 0.9f, 0.8f, 0f), "Flash");
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.65f));
        m_TopBar = AddBar("TopBar", isTop: true);
        m_BottomBar = AddBar("BottomBar", isTop: false);

        m_Text = Rt.AddChild<FadeGroup>("Text");
        m_Name = CoreWidgets.Header(m_Text.Rect, null, 24.9f, UITheme.Text, "Name");
        m_Rule = CoreWidgets.Glow(m_Text.Rect, UITheme.Ember, new(300f, 3f), "Rule");
        m_Title = CoreWidgets.Label(m_Text.Rect, null, 12f, UITheme.TextDim, name: "BossTitle");

        m_Name.Rect.Place(Anchor.Middle, new(WidestName, 30f), s_NamePlace);
        m_Rule.Rect.Place(Anchor.Top, new(300f, 3f), default, Anchor.Middle);
        m_Title.Rect.Place(Anchor.Middle, new(WidestName, 14f), s_TitlePlace);
        m_Title.Style = TextStyle.Italic;
        CoreTextFx.DropShadow(m_Title, Color.Black.WithAlpha(0.9f));
        UIKit.FitLine(m_Name, min: 12f);
        UIKit.FitLine(m_Title, min: 10f);
    }

    private UIRect AddBar(string name, bool isTop)
    {
        var bar = CoreWidgets.Solid(Rt, Color.Black, name).Rect;
        var edge = CoreWidgets.Solid(bar, UITheme.EmberDark.WithAlpha(0.8f), "Edge").Rect;
        // The thin line lies on the side that faces the picture. It is stretched along an edge
        // without height, and the negative padding gives it its one unit.
        if (isTop)
            edge.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -1f));
        else
            edge.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Bottom: -1f));
        return bar;
    }

    private void Show(BossDef boss)
    {
        m_BarHeight = boss.IsMiniBoss ? MiniBossBarShare * BarHeight : BarHeight;
        m_Name.Text = CoreText.Upper(CoreText.Name(boss));
        // A boss whose light colour is as good as transparent gets the theme's colour instead.
        // Either one is then drawn a third of the way to the text colour.
        CoreWidgets.PaintHeader(m_Name, Color.Lerp(boss.LightColor.A > 0.01f ? boss.LightColor : UITheme.Bad, UITheme.Text, 0.35f));
        m_Rule.Color = Color.Lerp(boss.LightColor, UITheme.Ember, 0.5f);
        m_Title.Text = Loc.TOr(boss.TitleKey, "");
        // As high as the closed bar, so that name and title are placed from the bar's middle.
        m_Text.Rect.Place(Anchor.Bottom, new(WidestName, m_BarHeight));
    }

    private void Move(float age)
    {
        // Below zero until the fight begins at 2.8 s, and from then on the time since.
        float closing = age - FightAfterSeconds;
        float shut = closing < 0f
            ? CoreTween.Evaluate(CoreEase.OutCubic, age / BarSeconds)
            : 1f - CoreTween.Evaluate(CoreEase.InCubic, closing / CloseSeconds);
        // A mini boss has 0.75 * 54 = 40.5, which rounds to 40, since MathF.Round takes a half to
        // the even number.
        float height = MathF.Round(shut * m_BarHeight);
        m_TopBar.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Bottom: -height));
        m_BottomBar.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -height));

        float entered = CoreTween.Evaluate(CoreEase.OutCubic, (age - TextDelay) / TextSeconds);
        // The text is gone after 0.24 s, while the bars still need 0.4 s to withdraw.
        m_Text.Alpha = closing < 0f ? entered : 1f - closing / TextFadeSeconds;
        // The name comes 60 units from the right, the title 40 from the left, and both rest once
        // entered is 1.
        m_Name.Rect.AnchoredPosition = s_NamePlace + new Vector2(MathF.Round(60f * (1f - entered)), 0f);
        m_Title.Rect.AnchoredPosition = s_TitlePlace - new Vector2(MathF.Round(40f * (1f - entered)), 0f);
        m_Rule.Rect.Scale = new(entered, 1f);

        // Rises from 0.455 s to its peak of 0.35 at 0.575 s, and is gone by 0.695 s. The clamp
        // keeps it at zero outside that span.
        m_Flash.Color = m_Flash.Color.WithAlpha(0.35f * Maths.Clamp01(1f - MathF.Abs(age - FlashAt) / FlashSeconds));
    }
}
