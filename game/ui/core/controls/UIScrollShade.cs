/*
 * Lays two gradient images along the ends of a scroll view and, late in each frame, sets their
 * opacity from how much of the list is hidden beyond each end. Add builds both, choosing sprite
 * and edges by the view's axis.
 */
namespace Veyldrift.UI;

/// <summary>Lets a list sink into the dark at the ends where it goes on, instead of being cut off.</summary>
public sealed class UIScrollShade : UIComponent
{
    private const float Depth = 14f;
    private const float DarkestAfter = 16f;

    private static readonly Color s_Dark = new(0.05f, 0.04f, 0.07f, 0.75f);

    private ScrollView m_View = null!;
    private Image m_Start = null!;
    private Image m_End = null!;

    public static void Add(ScrollView view)
    {
        var shade = view.Rect.Add<UIScrollShade>();
        shade.m_View = view;
        bool isVertical = view.Axis == Axis.Vertical;
        var sprite = isVertical ? CoreSprites.Gradient : CoreSprites.SideGradient;
        shade.m_Start = UIKit.Picture(view.Rect, sprite, Color.Clear, "ShadeStart");
        shade.m_End = UIKit.Picture(view.Rect, sprite, Color.Clear, "ShadeEnd");
        if (isVertical)
        {
            // Both anchors lie on the same edge, so the negative padding alone gives the strip its
            // depth, inwards over the list. The negative scale mirrors the gradient, which lets
            // one sprite serve both ends.
            shade.m_Start.Rect.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Bottom: -Depth)).Scale = new(1f, -1f);
            shade.m_End.Rect.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -Depth));
        }
        else
        {
            shade.m_Start.Rect.Stretch(Anchor.BottomLeft, Anchor.TopLeft, new Padding(Right: -Depth)).Scale = new(-1f, 1f);
            shade.m_End.Rect.Stretch(Anchor.BottomRight, Anchor.TopRight, new Padding(Left: -Depth));
        }
    }

    protected override void OnLateTick(float deltaTime)
    {
        float hiddenBefore = m_View.Offset;
        Darken(m_Start, hiddenBefore);
        Darken(m_End, m_View.Range - hiddenBefore);
    }

    private static void Darken(Image shade, float hidden)
    {
        // With 4 units hidden the share is 0.25 and the alpha 0.1875; from 16 on it stays at 0.75.
        // An offset pulled past the end clamps to 0, which turns the image off.
        float share = Maths.Clamp01(hidden / DarkestAfter);
        shade.Enabled = share > 0f;
        shade.Color = s_Dark.WithAlpha(share * s_Dark.A);
    }
}
