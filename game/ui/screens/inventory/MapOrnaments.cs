/*
 * Dresses the map's box with corner tendrils, a golden frame and corner knots. Add makes them in
 * that order and walks the same four corners twice. A corner is a vector from 0 to 1 on each axis,
 * which serves as the anchor and also gives the direction of the offset.
 */
namespace Veyldrift.UI;

/// <summary>The tendrils, knots and golden frame round the map. Whatever is not drawn is left out.</summary>
internal static class MapOrnaments
{
    private const float TendrilInset = 3f;
    private const float KnotSize = 14f;
    private const float KnotOverhang = 3f;

    private static readonly Vector2[] s_Corners = [Anchor.TopLeft, Anchor.TopRight, Anchor.BottomLeft, Anchor.BottomRight];

    public static void Add(UIRect box)
    {
        foreach (var corner in s_Corners)
            AddTendril(box, corner);

        var frame = UIKit.Frame(box, UITheme.Gold.WithAlpha(0.85f));
        frame.Sprite = CoreSprites.Try("ui.tamblin_borders.panel_border_002");
        frame.Enabled = frame.Sprite.Exists();
        frame.Rect.Stretch(-2f);

        foreach (var corner in s_Corners)
        {
            var knot = CoreWidgets.SpriteImage(box, CoreSprites.Try("ui.eta.corner_knot"), new Color(1f, 0.9f, 0.6f), "Knot");
            knot.Enabled = knot.Sprite.Exists();
            // At the corner (1, 1) the offset is (0.5, 0.5) * 6 = (3, 3), outwards; AddTendril
            // subtracts the other way round and so moves inwards.
            knot.Rect.Place(corner, new(KnotSize, KnotSize), (corner - Vector2.Half) * (2f * KnotOverhang));
        }
    }

    /// <summary>Each corner shows its half of one symmetrical picture; the lower two stand on their heads.</summary>
    private static void AddTendril(UIRect box, Vector2 corner)
    {
        var whole = CoreSprites.Try("ui.eta.top_pattern_bg");
        if (!whole.Exists())
            return;

        // An odd width gives its spare unit to the right: 101 splits into 50 and 51.
        float half = MathF.Floor(whole.Rect.Width / 2f);
        var size = new Vector2(corner.X > 0f ? whole.Rect.Width - half : half, whole.Rect.Height);
        var window = box.AddChild<RectClip>("Tendril").Rect;
        window.Place(corner, size, (Vector2.Half - corner) * (2f * TendrilInset));
        var picture = CoreWidgets.SpriteImage(window, whole, UITheme.Gold.WithAlpha(0.13f), "Picture");
        // The picture keeps its full size inside the half-wide window, so the clip cuts off the
        // half that belongs to the opposite corner.
        picture.Rect.Place(new(corner.X, 0.5f), whole.Rect.Size);
        picture.Rect.Scale = new(1f, corner.Y > 0f ? 1f : -1f);
    }
}
