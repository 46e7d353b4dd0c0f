/*
 * DebugGui.Button calls Show for the text, then ShowState to colour the plate that BuildText put
 * behind it.
 */
namespace Veyldrift.Engine;

internal sealed class DebugButton : DebugCaption
{
    private static readonly Color s_Plain = new(0.24f, 0.22f, 0.32f);
    private static readonly Color s_Hovered = new(0.33f, 0.30f, 0.44f);
    private static readonly Color s_Pressed = new(0.16f, 0.15f, 0.22f);

    private Image m_Plate = null!;

    /// <summary>
    /// Pressed is tested first, as a held button is often hovered too.
    /// </summary>
    public void ShowState(bool pressed, bool hovered) => m_Plate.Color = pressed ? s_Pressed : hovered ? s_Hovered : s_Plain;

    protected override CanvasText BuildText()
    {
        m_Plate = Rect.Add<Image>();
        var frame = Rect.Add<HorizontalGroup>();
        (frame.Padding, frame.Alignment) = (Gap, TextAnchor.MiddleCenter);
        (frame.ControlsWidth, frame.ControlsHeight) = (true, true);

        // A child, so that the group lays it out inside the padding.
        var text = Rect.AddChild<CanvasText>("Text");
        (text.Alignment, text.Overflow) = (TextAlignment.Midline, TextOverflow.Ellipsis);
        return text;
    }
}
