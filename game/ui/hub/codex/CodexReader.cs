using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The right-hand page of the codex.</summary>
internal sealed class CodexReader
{
    private const float SidePad = 8f;
    private const float PlainLeft = 10f;
    private const float PlainTop = 48f;
    private const float PictureLeft = 72f;
    private const float PictureTop = 70f;

    private static readonly Color s_Glow = new(0.6f, 0.4f, 1f, 0.16f);

    private readonly Image m_Glow;
    private readonly HubAnimImage m_Figure;
    private readonly CodexCell m_Relic;
    private readonly CanvasText m_Title;
    private readonly CanvasText m_Subtitle;
    private readonly UIRect m_TextArea;
    private readonly ScrollView m_Scroll;
    private readonly CanvasText m_Text;

    public CodexReader(UIRect page)
    {
        m_Glow = UIKit.Image(page, "ui.circle", s_Glow, name: "Glow");
        m_Glow.Rect.Place(Vector2.Up, new(64f, 64f), new(4f, -4f));
        var figure = CoreWidgets.SpriteImage(page, null, Color.White, "Figure");
        figure.Rect.Place(Vector2.Up, new(52f, 56f), new(10f, -8f));
        m_Figure = HubAnimImage.On(figure);
        m_Relic = new CodexCell(page, 48f);
        m_Relic.Root.Place(Vector2.Up, new(48f, 48f), new(12f, -12f));

        m_Title = UIKit.FitBlock(UIKit.Title(page, "", size: 16f), min: 8f)!;
        m_Title.Alignment = TextAlignment.Left;
        m_Subtitle = UIKit.FitLine(HubUI.Line(page, "", 8f, UITheme.TextDim, name: "Sub"), min: 6f)!;
        m_TextArea = UIKit.Rect(page, "TextArea");
        m_Text = UIKit.Text(HubUI.VScroll(m_TextArea, out m_Scroll, spacing: 0f, padding: 0f), "", 10f, align: TextAlignment.TopLeft, name: "Body");
        m_Text.Overflow = TextOverflow.Show;
    }

    /// <summary>What stands there before anything is chosen.</summary>
    public void Invite(string titleKey, string promptKey) => Write(new CodexPage(Loc.T(titleKey), "", Loc.T(promptKey)), hasPicture: false);

    public void Show(Def entry)
    {
        Write(CodexPage.Of(entry), hasPicture: entry is not (LoreDef or SecretDef));
        if (entry is EnemyDef or BossDef)
            ShowFigure(entry);
        else if (entry is ItemDef or WeaponDef)
            ShowRelic(entry);
    }

    public void ScrollToTop() => HubUI.ScrollToTop(m_Scroll);

    private void Write(CodexPage page, bool hasPicture)
    {
        m_Title.Text = page.Title;
        m_Title.Color = page.TitleColor;
        m_Subtitle.Text = page.Subtitle;
        m_Text.Text = page.Body;

        float left = hasPicture ? PictureLeft : PlainLeft;
        m_Title.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, SidePad, Top: 8f, Bottom: -30f));
        m_Subtitle.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, SidePad, Top: 32f, Bottom: -44f));
        m_TextArea.Stretch(new Padding(SidePad, SidePad, Top: hasPicture ? PictureTop : PlainTop, Bottom: 6f));
        m_Glow.Rect.Active = hasPicture;
        m_Figure.Image.Rect.Active = m_Relic.Root.Active = false;
    }

    /// <summary>Only what was slain moves. The reaper shows itself to all who have met it, but dimly.</summary>
    private void ShowFigure(Def beast)
    {
        bool isKnown = CodexKnowledge.IsKnown(beast);
        var (set, tint) = CodexCell.FigureOf(beast);
        m_Glow.Color = isKnown ? s_Glow : s_Glow.WithAlpha(0.45f);
        m_Figure.Image.Rect.Active = true;
        m_Figure.PlaySet(set);
        m_Figure.Speed = isKnown ? 1f : 0f;
        m_Figure.Image.Color = isKnown ? tint : beast.Id == ReaperRule.BossId ? (tint * 0.55f).WithAlpha(1f) : CodexCell.Shadow;
    }

    private void ShowRelic(Def relic)
    {
        m_Glow.Color = RarityColors.Of(Rarity.Mythic).WithAlpha(CodexKnowledge.IsKnown(relic) ? 0.18f : 0.06f);
        m_Relic.Root.Active = true;
        m_Relic.Show(relic, isSelected: false);
    }
}
