/*
 * Centres a layout of a set design size in its parent and scales it to fit. Attach stores the size
 * and the largest scale; OnLateTick fits again when the parent's size or the canvas scale has
 * changed.
 */
namespace Veyldrift.UI;

/// <summary>Scales a layout of a fixed size to fit its parent, where possible so that an art pixel covers whole screen pixels.</summary>
public sealed class HubFitScale : UIComponent
{
    private const float SmallestScale = 0.4f;
    private const float MostSnapShrink = 0.12f;
    private const float Slack = 0.001f;
    private const float SmallestChange = 0.5f;

    private Vector2 m_DesignSize = new(400f, 240f);
    private Vector2 m_FittedTo;
    private float m_FittedScale;
    private float m_MaxScale = 1.25f;

    public static void Attach(UIRect rect, Vector2 designSize, float maxScale = 1.25f)
    {
        var fit = rect.SceneObject.GetOrAdd<HubFitScale>();
        fit.m_DesignSize = designSize;
        fit.m_MaxScale = maxScale;
        rect.Place(Vector2.Half, designSize, Vector2.Zero);
        fit.Fit();
    }

    protected override void OnEnabled() => Fit();

    protected override void OnLateTick(float deltaTime)
    {
        var parent = Rect.Parent;
        if (!parent.Exists())
            return;
        if (Vector2.Distance(parent.Size, m_FittedTo) > SmallestChange || UIKit.CanvasScale != m_FittedScale)
            Fit();
    }

    private void Fit()
    {
        var parent = Rect.Parent;
        if (!parent.Exists())
            return;

        // Noted before the size check, so a parent without a usable size is tried again only once
        // it changes.
        m_FittedTo = parent.Size;
        m_FittedScale = UIKit.CanvasScale;
        if (m_FittedTo.X <= 1f || m_FittedTo.Y <= 1f)
            return;

        // The tighter axis decides: 400 by 240 in 800 by 360 gives 1.5, which a largest scale of
        // 1.25 then cuts. The lower bound wins over fitting, so in a tiny parent the layout sticks
        // out.
        float whole = MathF.Min(m_FittedTo.X / m_DesignSize.X, m_FittedTo.Y / m_DesignSize.Y);
        float scale = MathF.Max(SmallestScale, MathF.Min(whole, m_MaxScale));
        float snapped = UIKit.SnapPixelScale(scale, MostSnapShrink, Slack);
        // The snapped scale is used only if it is not noticeably larger than the fitting one and
        // not below the minimum.
        Rect.Scale = Vector2.One * (snapped <= scale * (1f + Slack) && snapped >= SmallestScale ? snapped : scale);
    }
}
