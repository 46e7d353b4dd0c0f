/*
 * Shows one entry at a time, or an invitation while nothing is chosen, with the same widgets for
 * each page. Both ways go through Write, which resets the texts, colours and margins and hides
 * paper, figure and relic. Show may then add one look on top: paper, figure or relic. A look must
 * therefore come after Write, and what it changes must be reset there or set by each look that
 * uses it, as the glow's colour is.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The right-hand page of the codex.</summary>
internal sealed class CodexReader
{
    private const float SidePad = 10f;
    private const float PlainTop = 50f;
    private const float PictureLeft = 72f;
    private const float PictureTop = 70f;

    private const float PaperInset = 6f;
    /// <summary>
    /// Measured from the page and not from the sheet, so the text lies 12 inside the edge of the
    /// paper (18 - 6).
    /// </summary>
    private const float PaperMargin = 18f;
    private const float PaperTextTop = 54f;
    private const float SmallestPaper = 120f;

    private static readonly Color s_Glow = new(0.6f, 0.4f, 1f, 0.16f);
    private static readonly Color s_RedInk = Color.FromRgb(0x8C1E2C);
    private static readonly Color s_PaleInk = Color.FromRgb(0x6E5C46);

    private readonly Image m_Paper;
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
        m_Paper = UIKit.Image(page, "ui.panel_paper", sliced: true, name: "Paper");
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
        // A page not yet found matches none of these branches and keeps the plain layout that
        // Write gave it.
        if (entry is LoreDef && CodexKnowledge.IsKnown(entry))
            LayOnPaper();
        else if (entry is EnemyDef or BossDef)
            ShowFigure(entry);
        else if (entry is ItemDef or WeaponDef)
            ShowRelic(entry);
    }

    /// <summary>
    /// Kept apart from Show because a refresh shows the same entry again, and the reader should not
    /// lose the place for that.
    /// </summary>
    public void ScrollToTop() => HubUI.ScrollToTop(m_Scroll);

    private void Write(CodexPage page, bool hasPicture)
    {
        m_Title.Text = page.Title;
        m_Title.Color = page.TitleColor;
        m_Subtitle.Text = page.Subtitle;
        m_Subtitle.Color = UITheme.TextDim;
        m_Text.Text = page.Body;
        m_Text.Color = UITheme.Text;

        float left = hasPicture ? PictureLeft : SidePad;
        // Both anchors lie on the top edge of the page, so Top and Bottom are depths below it:
        // from 8 down to 30 leaves a title 22 high.
        m_Title.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, SidePad, Top: 8f, Bottom: -30f));
        m_Subtitle.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, SidePad, Top: 32f, Bottom: -44f));
        m_TextArea.Stretch(new Padding(SidePad, SidePad, Top: hasPicture ? PictureTop : PlainTop, Bottom: 6f));
        m_Paper.Enabled = false;
        m_Glow.Rect.Active = hasPicture;
        // Both are hidden here, and ShowFigure or ShowRelic turns its own back on afterwards.
        m_Figure.Image.Rect.Active = m_Relic.Root.Active = false;
    }

    /// <summary>A page that was found is the sheet itself, as long as its text.</summary>
    private void LayOnPaper()
    {
        m_Paper.Enabled = true;
        (m_Title.Color, m_Subtitle.Color, m_Text.Color) = (s_RedInk, s_PaleInk, UITheme.TextDark);
        m_Title.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(PaperMargin, PaperMargin, Top: 14f, Bottom: -34f));
        m_Subtitle.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(PaperMargin, PaperMargin, Top: 35f, Bottom: -47f));
        m_TextArea.Stretch(new Padding(PaperMargin, PaperMargin, Top: PaperTextTop, Bottom: PaperMargin));

        var page = m_Paper.Rect.Parent!;
        // The depth of the sheet's lower edge below the top of the page. The text must already be
        // set, and it is measured at the width left between the two margins.
        float height = PaperTextTop + UIKit.HeightAt(m_Text, page.Width - 2f * PaperMargin) + PaperMargin;
        // A text 40 high gives 54 + 40 + 18 = 112, which is raised to 120. A long one stops 6
        // above the bottom of the page, and the rest of it is reached by scrolling.
        height = MathF.Min(MathF.Max(SmallestPaper, height), page.Height - PaperInset);
        m_Paper.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(PaperInset, PaperInset, Top: PaperInset, Bottom: -height));
    }

    /// <summary>Only what was slain moves. The reaper shows itself to all who have met it, but dimly.</summary>
    private void ShowFigure(Def beast)
    {
        bool isKnown = CodexKnowledge.IsKnown(beast);
        var (set, tint) = CodexCell.FigureOf(beast);
        m_Glow.Color = isKnown ? s_Glow : s_Glow.WithAlpha(0.45f);
        m_Figure.Image.Rect.Active = true;
        m_Figure.PlaySet(set);
        // At speed 0 an unknown beast stands still, though its set has been started.
        m_Figure.Speed = isKnown ? 1f : 0f;
        // A known beast, the reaper too, has its full tint. For the unknown reaper each colour
        // channel falls to 55 percent, and the alpha is set back to 1 so that it stays opaque.
        m_Figure.Image.Color = isKnown ? tint : beast.Id == ReaperRule.BossId ? (tint * 0.55f).WithAlpha(1f) : CodexCell.Shadow;
    }

    private void ShowRelic(Def relic)
    {
        // The glow has the mythic colour whatever the relic's own rarity, and is three times as
        // strong once the relic is known.
        m_Glow.Color = RarityColors.Of(Rarity.Mythic).WithAlpha(CodexKnowledge.IsKnown(relic) ? 0.18f : 0.06f);
        m_Relic.Root.Active = true;
        m_Relic.Show(relic, isSelected: false);
    }
}
