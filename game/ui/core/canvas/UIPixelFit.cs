/*
 * Picks a size for an image from its sprite, its box and the canvas scale, then writes it to the
 * image's rect. Either setup stores the box and position and fits at once; the late tick compares
 * sprite, box and canvas version with those of the last fit and fits again when one differs.
 */
namespace Veyldrift.UI;

/// <summary>Sizes an image so that each art pixel covers a whole number of screen pixels, as many as its box allows.</summary>
public sealed class UIPixelFit : Component
{
    /// <summary>Where whole pixels would leave less of the box than this share, the picture fills the box instead.</summary>
    public const float MaxShrink = 0.75f;

    private const float SmallestBox = 0.5f;
    private const float ParentSizeSlack = 0.1f;
    private const int NeverFitted = -1;

    private Image? m_Image;
    private Vector2 m_Box;
    private float m_Inset;
    private Vector2 m_Position;
    private bool m_InPlace;

    private Sprite? m_LastSprite;
    private Vector2 m_LastBox;
    private int m_LastVersion = NeverFitted;

    /// <inheritdoc cref="UIKit.PixelFit"/>
    public void Setup(Image image, Vector2 box, float inset, Vector2 offset)
    {
        m_Image = image;
        m_Box = box;
        m_Inset = inset;
        m_Position = offset;
        m_InPlace = false;
        Refit();
    }

    /// <inheritdoc cref="UIKit.PixelFitInPlace"/>
    public void SetupInPlace(Image image)
    {
        m_Image = image;
        // Taken once, before Refit overwrites both; later fits start from these and not from their
        // own result.
        m_Box = image.Rect.SizeDelta;
        m_Position = image.Rect.AnchoredPosition;
        m_InPlace = true;
        Refit();
    }

    /// <summary>Fits at once; left alone, it follows sprite, screen and parent late in the frame.</summary>
    public void Refit()
    {
        if (!m_Image.Exists())
            return;

        var rect = m_Image.Rect;
        m_LastSprite = m_Image.Sprite;
        m_LastBox = BoxOf(rect);
        m_LastVersion = CanvasAspectGuard.Version;
        var crispSize = CrispSize(m_LastSprite, m_LastBox);
        var size = crispSize ?? Vector2.Max(Vector2.Zero, m_LastBox);
        // A crisp size already has the sprite's proportions, so only a picture that fills its box
        // needs them preserved.
        if (m_LastSprite.Exists() && HasRoom(m_LastBox))
            m_Image.PreservesAspect = crispSize is null;

        if (m_InPlace)
        {
            rect.SizeDelta = size;
            // Keeps the centre in place whatever the pivot: with pivot 0, a box of 40 and a size
            // of 32, the rect moves by 4.
            rect.AnchoredPosition = m_Position + (Vector2.Half - rect.Pivot) * (m_Box - size);
        }
        else
        {
            rect.Place(Vector2.Half, size, m_Position);
        }
    }

    protected override void OnEnabled() => m_LastVersion = NeverFitted;

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Image.Exists())
            return;

        // Measured against the last fit, not the last frame, so slow drift still adds up to a
        // refit.
        bool boxChanged = (BoxOf(m_Image.Rect) - m_LastBox).LengthSquared > ParentSizeSlack * ParentSizeSlack;
        if (boxChanged || m_Image.Sprite != m_LastSprite || m_LastVersion != CanvasAspectGuard.Version)
            Refit();
    }

    private static bool HasRoom(Vector2 box) => box is { X: > SmallestBox, Y: > SmallestBox };

    private static Vector2? CrispSize(Sprite? sprite, Vector2 box)
    {
        if (!sprite.Exists() || !HasRoom(box))
            return null;

        var room = box / Vector2.Max(Vector2.One, sprite.Rect.Size);
        float fitting = MathF.Min(room.X, room.Y);
        float crisp = UIKit.WholePixels(fitting * UIKit.CanvasScale) / UIKit.CanvasScale;
        // A sprite 16 wide in a box of 40 at canvas scale 1 fits 2.5 times; 2 whole pixels pass
        // the limit of 1.875 and give 32. At 1.9 times, 1 falls short of 1.425, and null lets the
        // picture fill the box.
        return crisp >= MaxShrink * fitting ? sprite.Rect.Size * crisp : null;
    }

    /// <summary>
    /// A box without a positive width and height gives way to the parent's size, less the inset on
    /// both sides.
    /// </summary>
    private Vector2 BoxOf(UIRect rect) =>
        m_Box is { X: > 0f, Y: > 0f } || !rect.Parent.Exists() ? m_Box : rect.Parent.Size - Vector2.One * (2f * m_Inset);
}
