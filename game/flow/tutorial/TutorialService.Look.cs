/*
 * Builds and draws the two panels of the tutorials, the card and the library, on one canvas.
 * EnsureBuilt makes the widgets and has to run before anything else here touches them. BuildDots
 * and ShowPage then fill the card from m_Entry and m_Page, FillLibrary lists the topics already
 * seen, and Present shows one panel and restarts its fade. From there Animate, called each tick
 * with real seconds, moves m_Appearing and m_PageTurning towards 1, and DrawAppearance and
 * DrawPageTurn turn them into alpha, scale and position.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// What the card and the library look like. They are built when first opened, and kept.
public sealed partial class TutorialService
{
    private const int SortingOrder = 880;

    private const float AppearSeconds = 0.22f;
    private const float AppearsFromScale = 0.96f;
    private const float PageSeconds = 0.18f;
    private const float PageSlide = 10f;

    private const float DotSize = 5f;
    /// <summary>
    /// Ten rows of 19, nine gaps of 2 and a padding of 1 at both ends make 210, and the list has
    /// 300 - 44 - 40 = 216 to show them in. An eleventh topic would need 231 and have to scroll.
    /// </summary>
    private const float TopicHeight = 19f;

    private static readonly Vector2 s_CardSize = new(470f, 326f);
    private static readonly Vector2 s_LibrarySize = new(300f, 300f);
    private static readonly Vector2 s_PictureFrameSize = new(356f, 202f);
    private static readonly Vector2 s_TopCenter = new(0.5f, 1f);
    private static readonly Vector2 s_BottomCenter = new(0.5f, 0f);

    private static readonly Color s_Gold = new(1f, 0.8f, 0.45f);
    private static readonly Color s_DotColor = Color.White.WithAlpha(0.25f);

    /// <summary>
    /// One dot for each page of the open card, in order: index i belongs to page i + 1.
    /// </summary>
    private readonly List<Image> m_Dots = new(6);

    /// <summary>
    /// Null until the first opening. The widgets below are set together with it, so they may be
    /// used only after EnsureBuilt.
    /// </summary>
    private Canvas? m_Canvas;
    private FadeGroup m_Fade = null!;

    private UIRect m_Card = null!;
    private CanvasText m_Header = null!;
    private CanvasText m_Counter = null!;
    private FadeGroup m_PageFade = null!;
    private CanvasText m_Title = null!;
    private UIRect m_PictureFrame = null!;
    private TextureImage m_Picture = null!;
    private CanvasText m_Body = null!;
    private Button m_Previous = null!;
    private Button m_Next = null!;
    private UIRect m_DotRow = null!;

    private UIRect m_Library = null!;
    private UIRect m_Topics = null!;
    private CanvasText m_NoTopics = null!;
    private PadHints m_Hints = null!;

    // Both run from 0 to 1.
    private float m_Appearing;
    /// <summary>
    /// Starts at 1, at rest, so that no turn is drawn before a page has asked for one.
    /// </summary>
    private float m_PageTurning = 1f;

    /// <summary>
    /// Does nothing while the canvas exists. If it is gone, everything is built anew and the widget
    /// fields are replaced, which is why both ways of opening call this first.
    /// </summary>
    private void EnsureBuilt()
    {
        if (m_Canvas.Exists())
            return;

        m_Canvas = UIKit.CreateCanvas("[Tutorials]", SortingOrder, SceneObject);
        m_Fade = m_Canvas.Rect.Add<FadeGroup>();
        CoreWidgets.Dimmer(m_Canvas.Rect, 0.78f);
        CoreWidgets.Vignette(m_Canvas.Rect, Color.Black.WithAlpha(0.55f));
        var safeArea = UIKit.SafeArea(m_Canvas.Rect);
        BuildCard(safeArea);
        BuildLibrary(safeArea);
        m_Hints = new PadHints(m_Canvas.Rect);
        // Built out of sight. Present switches it on after the panel has been filled, and until
        // then Animate returns at once.
        m_Canvas.SceneObject.Active = false;
    }

    private void BuildCard(UIRect parent)
    {
        m_Card = CoreWidgets.Card(parent, UITheme.Ember.WithAlpha(0.55f), "Panel").Rect.Place(Vector2.Half, s_CardSize);
        // The glow measures 530 by 386, larger than the card, and goes first among the card's
        // children so that it comes before the texts and buttons.
        CoreWidgets.Glow(m_Card, new Color(1f, 0.55f, 0.2f, 0.12f), s_CardSize + new Vector2(60f, 60f)).SceneObject.MoveToFirst();
        m_Header = UIKit.FitLine(CoreWidgets.Label(m_Card, null, 7f, UITheme.Ember, TextAlignment.TopLeft, "Header"), min: 6f);
        m_Header.Rect.Place(Vector2.Up, new(380f, 10f), new(16f, -10f));
        m_Counter = CoreWidgets.Label(m_Card, null, 7f, UITheme.TextDim, TextAlignment.TopRight, "Counter");
        m_Counter.Rect.Place(Vector2.One, new(60f, 10f), new(-16f, -10f));
        // 438 is the card's width of 470 less the margin of 16 on both sides, the same margin that
        // the header and the buttons keep.
        CoreWidgets.Divider(m_Card, UITheme.Line, width: 438f, y: 141f);

        BuildPage(UIKit.Rect(m_Card, "Page"));

        m_Previous = UIKit.Button(m_Card, null, Previous, ButtonStyle.Ghost, 10f, "Prev");
        m_Previous.Rect.Place(Vector2.Zero, new(96f, 22f), new(16f, 10f));
        m_Next = UIKit.Button(m_Card, null, Next, ButtonStyle.Primary, 10f, "Next");
        m_Next.Rect.Place(Vector2.Right, new(110f, 22f), new(-16f, 10f));
        m_DotRow = UIKit.Rect(m_Card, "Dots").Place(s_BottomCenter, new(120f, 10f), new(0f, 16f));
        UIKit.HLayout(m_DotRow, spacing: 5f, padding: 0f, controlWidth: true).ExpandsHeight = false;
    }

    private void BuildPage(UIRect page)
    {
        // Title, picture and text hang under this one group, so they fade and slide together when
        // a page turns, while the header, the counter and the buttons stand still.
        m_PageFade = page.Add<FadeGroup>();
        m_Title = UIKit.FitLine(CoreWidgets.Header(page, null, 15f, s_Gold, "Title"), min: 9f);
        m_Title.Rect.Place(s_TopCenter, new(430f, 20f), new(0f, -27f));

        m_PictureFrame = UIKit.Rect(page, "ImageFrame").Place(s_TopCenter, s_PictureFrameSize, new(0f, -50f));
        CoreWidgets.Solid(m_PictureFrame, new Color(0.95f, 0.72f, 0.4f, 0.75f), "Border");
        CoreWidgets.Solid(m_PictureFrame, new Color(0.03f, 0.02f, 0.03f), "Back").Rect.Stretch(1f);
        // Inset by 2 against 1 for the back, so a dark line stays between border and picture. Of
        // the frame's 356 by 202 this leaves 352 by 198, which is 16:9.
        m_Picture = UIKit.Rect(m_PictureFrame, "Image").Stretch(2f).Add<TextureImage>();
        m_Picture.IsPointerTarget = false;

        // Gets no place here, because that depends on whether the page has a picture; ShowPage
        // sets it each time.
        m_Body = UIKit.FitBlock(UIKit.Text(page, null, 10f, align: TextAlignment.Top, name: "Body"), min: 7f);
    }

    private void BuildLibrary(UIRect parent)
    {
        m_Library = CoreWidgets.Card(parent, UITheme.Ember.WithAlpha(0.55f), "Library").Rect.Place(Vector2.Half, s_LibrarySize);
        var title = UIKit.Localize(CoreWidgets.Header(m_Library, null, 22f, UITheme.Ember, "Title"), "tut.library");
        UIKit.FitLine(title, min: 12f).Rect.Place(s_TopCenter, new(260f, 24f), new(0f, -8f));
        CoreWidgets.Divider(m_Library, UITheme.Line, width: 260f, y: 114f);

        m_Topics = UIKit.ScrollList(m_Library, out var scroll, name: "List");
        scroll.Rect.Stretch(new Padding(Left: 16f, Right: 16f, Top: 44f, Bottom: 40f));

        // The rows stand so close that all ten topics show without scrolling.
        UIKit.VLayout(m_Topics, spacing: 2f, padding: 1f, controlHeight: true);
        // A child of the scroll area and not of m_Topics, whose children FillLibrary destroys on
        // each opening.
        m_NoTopics = UIKit.LocText(scroll.Rect, "tut.library_empty", 10f, UITheme.TextDim, name: "Empty");
        m_NoTopics.Rect.Stretch(6f);

        var close = UIKit.LocButton(m_Library, "tut.close", CloseLibrary, fontSize: 10f, name: "Close");
        close.Rect.Place(s_BottomCenter, new(110f, 22f), new(0f, 10f));
    }

    private void BuildDots(int pages)
    {
        UIKit.DestroyChildren(m_DotRow);
        // Has to be emptied along with the row, or ShowPage would go on colouring dots that have
        // been destroyed.
        m_Dots.Clear();
        for (int i = 0; i < pages; i++)
        {
            var dot = UIKit.Solid(m_DotRow, Color.White, "Dot");
            UIKit.Layout(dot, DotSize, DotSize);
            m_Dots.Add(dot);
        }

        m_DotRow.Active = pages > 1;
    }

    private void FillLibrary()
    {
        UIKit.DestroyChildren(m_Topics);
        bool isEmpty = true;
        foreach (var entry in TutorialBook.All)
        {
            // Without a loaded profile nothing counts as seen, so each entry is passed over and
            // the library shows its text for an empty list.
            if (!Profile.IsLoaded || !Profile.Data.HasFlag(TutorialBook.Flag(entry.Id)))
                continue;

            isEmpty = false;
            var topic = UIKit.Button(
                m_Topics, Loc.T(entry.NameKey), () => Open(entry, onClosed: null, fromLibrary: true), fontSize: 10f, name: "Topic");
            UIKit.Layout(topic, prefH: TopicHeight, flexW: 1f);
            // m_Entry keeps its value after a card closes. Coming back from a card therefore marks
            // the topic just read as the pad's default, rather than some other row.
            if (entry == m_Entry)
                topic.SceneObject.Add<UIPadDefault>();
        }

        m_NoTopics.SceneObject.Active = isEmpty;
    }

    /// <summary>
    /// Draws the page that m_Page names and does not check it: Open starts at 1, and Next and
    /// Previous keep it between 1 and the number of pages. The dots must have been built for the
    /// same entry.
    /// </summary>
    private void ShowPage(bool animate)
    {
        m_Counter.Text = $"{m_Page} / {m_Entry.Pages}";
        // An entry with Lines shows the same title and text on whichever page is open. Any other
        // has a title and a text of its own for each page; the picture goes by page in both cases.
        if (m_Entry.Lines is { } lines)
        {
            m_Title.Text = Loc.T(m_Entry.NameKey);
            CorePadPrompt.Attach(m_Body, pad: null, [.. lines]);
        }
        else
        {
            m_Title.Text = Loc.T(TutorialBook.TitleKey(m_Entry.Id, m_Page));
            CorePadPrompt.Attach(m_Body, pad: null, TutorialBook.BodyKey(m_Entry.Id, m_Page));
        }

        var picture = Resources.Load<Texture>(TutorialBook.ImagePath(m_Entry.Id, m_Page));
        m_Picture.Texture = picture;
        m_PictureFrame.Active = picture.Exists();
        // The frame reaches from 50 to 252 below the top, so a text under it begins at 256 and has
        // 38 for its height. Without a picture the frame is hidden, and the text moves up to 70,
        // just under the title, with room for 200.
        if (picture.Exists())
            m_Body.Rect.Place(s_TopCenter, new(414f, 38f), new(0f, -256f));
        else
            m_Body.Rect.Place(s_TopCenter, new(414f, 200f), new(0f, -70f));

        for (int i = 0; i < m_Dots.Count; i++)
            m_Dots[i].Color = i + 1 == m_Page ? s_Gold : s_DotColor;

        m_Previous.SceneObject.Active = m_Page > 1;
        UIKit.LabelOf(m_Previous)!.Text = "‹  " + Loc.T("tut.prev");
        UIKit.LabelOf(m_Next)!.Text = IsLastPage ? Loc.T("tut.done") : Loc.T("tut.next") + "  ›";

        m_PageTurning = animate ? 0f : 1f;
        // Drawn at once, or the new text would stand for a moment where the last page had come to
        // rest.
        DrawPageTurn();
    }

    /// <summary>Shows the card or the library alone.</summary>
    private void Present(UIRect panel)
    {
        m_Card.Active = panel == m_Card;
        m_Library.Active = panel == m_Library;
        m_Canvas!.SceneObject.Active = true;
        // Taken anew each time a panel is shown, also on the way back from a card to the library;
        // ReadKeys listens only to the devices of this asker.
        m_Asks = InputFocus.AskedBy(this);
        m_Appearing = 0f;
        // Puts alpha at 0 before the panel is first seen. It picks the panel to scale by CardOpen,
        // so callers must set that before they call Present.
        DrawAppearance();
    }

    private void Animate(float seconds)
    {
        if (!m_Canvas.Exists() || !m_Canvas.SceneObject.Active)
            return;

        // The library has a focus, and with it the hints of every screen.
        bool reads = CardOpen && IsHeard && CoreKeys.ScreenPad is not null;
        m_Hints.Show(reads ? Loc.T(IsLastPage ? "tut.done" : "tut.next") : null, reads && !IsLastPage ? Loc.T("tut.close") : null);
        if (m_Appearing < 1f)
        {
            m_Appearing = MathF.Min(1f, m_Appearing + seconds / AppearSeconds);
            DrawAppearance();
        }

        if (m_PageTurning < 1f)
        {
            m_PageTurning = MathF.Min(1f, m_PageTurning + seconds / PageSeconds);
            DrawPageTurn();
        }
    }

    private void DrawAppearance()
    {
        // Fast at first, then slowing down. After 0.11 of the 0.22 seconds m_Appearing is 0.5 and
        // eased is 1 - 0.5 * 0.5 = 0.75, which gives an alpha of 0.75 and a scale of 0.99.
        float eased = 1f - (1f - m_Appearing) * (1f - m_Appearing);
        m_Fade.Alpha = eased;
        (CardOpen ? m_Card : m_Library).Scale = Vector2.One * Maths.Lerp(AppearsFromScale, 1f, eased);
    }

    private void DrawPageTurn()
    {
        m_PageFade.Alpha = m_PageTurning;
        // The page comes in from the right whether it was turned forward or back. Halfway through
        // it is half transparent and 5 units from its place.
        m_PageFade.Rect.AnchoredPosition = new Vector2(PageSlide * (1f - m_PageTurning), 0f);
    }
}
