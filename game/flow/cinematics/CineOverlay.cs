/*
 * Stacks the layers of a cinematic on one canvas and gives the scenes simple means to drive them.
 * The constructor builds the layers once, from the blocker up to the flash and the skip hint, and
 * ends with Reset, which hides them. A scene then sets colours, pictures, card, bars and lines
 * each frame, and calls ClearScene when it is over. TickSkip runs beside that and times the hint
 * from the first frame on which skipping is allowed.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>The layers on which cinematics are shown, above everything else. The scenes drive them frame by frame.</summary>
internal sealed partial class CineOverlay
{
    private const int SortingOrder = 1100;
    private const float PictureRatio = 16f / 9f;
    private const float SkipAppearsAfter = 0.8f;
    private const float SkipFadeSeconds = 0.4f;
    private const float SkipAlpha = 0.75f;
    /// <summary>
    /// An alpha, not a time. With SkipAlpha 0.75 over 0.4 seconds, the hint passes 0.3 after 0.16
    /// seconds of fading.
    /// </summary>
    private const float SkipWorksAbove = 0.3f;

    private static readonly Color s_Paper = new(0.92f, 0.87f, 0.81f);
    private static readonly Color s_Dusk = new(0.02f, 0.012f, 0.02f, 0f);

    private readonly Canvas m_Canvas;
    private readonly FadeGroup m_Skip;
    private readonly CanvasText m_SkipLabel;
    private readonly CoreKeyCap? m_SkipKey;
    private readonly RatioFitter m_FrameFitter;
    /// <summary>
    /// The real time at which the hint starts to fade in. Null from Reset until the first allowed
    /// tick.
    /// </summary>
    private float? m_SkipShownAt;

    public CineOverlay(SceneObject parent, Action onSkip)
    {
        m_Canvas = UIKit.CreateCanvas("[Cinematic]", SortingOrder, parent);
        var root = m_Canvas.Rect;
        UIKit.Swallow(UIKit.Solid(root, Color.Clear, "Blocker"));
        Backdrop = UIKit.Solid(root, Color.Black, "Backdrop");
        Picture = AddPicture(root, "Picture");
        Veyl = AddPicture(root, "Veyl");
        Veyl.Material = new Material(Shaders.CineUIBlend, "Cine Premultiplied");
        Sun = CoreWidgets.SpriteImage(root, Resources.Load<Sprite>("Cinematics/morning"), Color.Clear, "Sun", preserveAspect: false);
        Warm = UIKit.Solid(root, Color.Clear, "Warm");
        // Both layers share this one material, so the blend factors set through Warm hold for Sun
        // too. They give what lies below times one plus the layer: 0.5 under a red of 0.32 becomes
        // 0.66, while black stays black.
        Sun.Material = Warm.Material = new Material(Shaders.CineUIBlend, "Cine Brighten");
        Warm.Material.Set("_SrcBlend", (float)BlendFactor.DestinationColor);
        Warm.Material.Set("_DstBlend", (float)BlendFactor.One);
        Shade = UIKit.Solid(root, s_Dusk, "Shade");

        var frame = UIKit.Rect(root, "Frame");
        m_FrameFitter = frame.Add<RatioFitter>();
        m_FrameFitter.Ratio = PictureRatio;
        m_FrameFitter.Enabled = false;
        BuildCard(UIKit.Rect(frame, "Card"));
        BuildLines(frame);
        Flash = UIKit.Solid(root, Color.White.WithAlpha(0f), "Flash");
        (m_Skip, m_SkipLabel, m_SkipKey) = BuildSkip(UIKit.SafeArea(root), onSkip);
        // Must come last, for it touches the card, the bars, the texts and the skip hint.
        Reset();
    }

    public Image Backdrop { get; }

    public TextureImage Picture { get; }

    public TextureImage Veyl { get; }

    /// <summary>The rays of a rising sun, which brighten what they fall on.</summary>
    public Image Sun { get; }

    public Image Warm { get; }

    public Image Shade { get; }

    public Image Flash { get; }

    public bool Exists => m_Canvas.Exists();

    public UIRect Rect => m_Canvas.Rect;

    public static void SetAlpha(IGraphic graphic, float alpha) => graphic.Color = graphic.Color.WithAlpha(alpha);

    public void Show(bool on) => m_Canvas.SceneObject.Active = on;

    /// <summary>A film is shown whole, between black borders if need be; other pictures cover the screen.</summary>
    public void FrameFilm(bool on)
    {
        Picture.Rect.Get<RatioFitter>()!.Mode = on ? RatioFit.Inside : RatioFit.Cover;
        m_FrameFitter.Enabled = on;
        // Without its fitter the frame has to be stretched again, or card and lines would keep to
        // the film's borders.
        if (!on)
            m_FrameFitter.Rect.Stretch();
    }

    public void Reset()
    {
        SetAlpha(Backdrop, 0f);
        m_SkipShownAt = null;
        m_Skip.Alpha = 0f;
        // Read anew at each reset, so a change of language reaches the label with the next one.
        m_SkipLabel.Text = Loc.T("cine.skip") + "  ›";
        ClearScene();
    }

    /// <summary>Takes away everything but the black.</summary>
    public void ClearScene()
    {
        SetAlpha(Sun, 0f);
        SetAlpha(Warm, 0f);
        SetAlpha(Shade, 0f);
        SetAlpha(Flash, 0f);
        ShowPicture(Picture, null);
        ShowPicture(Veyl, null);
        m_Card.Alpha = 0f;
        SetBars(0f);
        ClearLine();
        m_CenterText.Enabled = false;
    }

    /// <summary>
    /// Null hides the layer. The texture that was there before is only let go, not destroyed; that
    /// is left to whoever made it.
    /// </summary>
    public static void ShowPicture(TextureImage picture, Texture? texture)
    {
        picture.Texture = texture;
        picture.Enabled = texture.Exists();
    }

    /// <summary>Every frame of a cinematic. The hint comes late, so that nobody skips by accident.</summary>
    public void TickSkip(bool allowed)
    {
        if (allowed)
            m_SkipShownAt ??= Clock.RealTime + SkipAppearsAfter;

        m_Skip.Alpha = allowed ? SkipAlpha * Maths.Clamp01((Clock.RealTime - m_SkipShownAt!.Value) / SkipFadeSeconds) : 0f;
        m_Skip.BlocksHits = m_Skip.Alpha > SkipWorksAbove;
        m_SkipKey?.Refresh();
    }

    private static TextureImage AddPicture(UIRect parent, string name)
    {
        var picture = parent.AddChild<TextureImage>(name);
        picture.IsPointerTarget = false;
        var fitter = picture.Rect.Add<RatioFitter>();
        fitter.Ratio = PictureRatio;
        fitter.Mode = RatioFit.Cover;
        return picture;
    }

    /// <summary>
    /// The fade group sits on the outer rectangle, so one alpha governs the button and the row with
    /// key and label alike. The key is null except on desktop.
    /// </summary>
    private static (FadeGroup Hint, CanvasText Label, CoreKeyCap? Key) BuildSkip(UIRect area, Action onSkip)
    {
        var skip = area.AddChild("Skip").Place(Vector2.One, new(90f, 18f), new(-6f, -6f));
        var hit = UIKit.Swallow(UIKit.Solid(skip, Color.Black.WithAlpha(0.001f), "Hit"));
        UIKit.PlainButton(hit)!.Clicked += onSkip;

        var row = UIKit.Rect(skip, "Row");
        UIKit.HLayout(row, spacing: 4f, padding: 0f, TextAnchor.MiddleRight, controlWidth: true).ExpandsHeight = false;
        var key = GamePlatform.IsDesktop ? CoreKeyCap.Create(row, Deed.Back, inLayout: true, pad: static () => CoreKeys.AnyonesPad) : null;
        var label = UIKit.Text(row, null, 8f, s_Paper, TextAlignment.Right, "Label");
        label.Wraps = false;
        return (skip.Add<FadeGroup>(), label, key);
    }
}
