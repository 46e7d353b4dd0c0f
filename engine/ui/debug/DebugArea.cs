/*
 * Build fills the box, and DebugGui.Area calls Show at each opening to order, scale and place it.
 */
namespace Veyldrift.Engine;

/// <summary>A dark box on a canvas of its own, which carries its scale.</summary>
internal sealed class DebugArea : DebugWidget
{
    private const int LowestOrder = 1_000_000;
    private const float Inset = 6f;

    private static readonly Color s_Back = new(0.02f, 0.02f, 0.03f, 0.92f);

    public void Show(Rect place, float scale, int layer)
    {
        // At scale 2, a screen 1920 pixels wide counts as 960 units, so content doubles.
        var canvas = Rect.RootCanvas!;
        (canvas.Order, canvas.ReferenceSize) = (LowestOrder + layer, (Vector2)Screen.Size / scale);
        // Places count downwards from the top, so Y is negated.
        Rect.Place(Vector2.Up, place.Size, new Vector2(place.X, -place.Y));
    }

    protected override void Build()
    {
        Rect.Add<Image>().Color = s_Back;
        AddColumn(Rect, Inset);
    }
}
