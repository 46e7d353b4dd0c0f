/*
 * Draws one stop on the road as three nested diamonds with an optional label below. It starts
 * unlit; JourneyRoad recolours some nodes at once with Paint, and the sequence calls Light as the
 * story reaches the others.
 */
namespace Veyldrift.UI;

/// <summary>A floor on the road between two acts, or the place of its lord.</summary>
internal sealed class JourneyNode
{
    public const float FloorSize = 14f;
    public const float LordSize = 22f;

    public static readonly Color Unlit = new(0.1f, 0.09f, 0.13f);

    private static readonly Color s_UnlitRim = new(0.32f, 0.3f, 0.36f);

    private readonly UIRect m_Root;
    private readonly Image m_Rim;
    private readonly Image m_Fill;
    private readonly CanvasText? m_Label;

    public JourneyNode(UIRect road, float x, float size, string? label = null)
    {
        m_Root = road.AddChild("Node").Place(Anchor.Middle, new(4f, 4f), new(x, 0f));
        // The largest comes first, so that the smaller ones lie on top of it: a floor of 14 gets a
        // back of 22 and a rim of 18.
        AddDiamond(new Color(0.02f, 0.015f, 0.03f), size + 8f, "Back");
        m_Rim = AddDiamond(s_UnlitRim, size + 4f, "Rim");
        m_Fill = AddDiamond(Unlit, size, "Fill");
        if (label is null)
            return;

        m_Label = CoreWidgets.Label(m_Root, label, 8f, UITheme.TextDim, numbers: true);
        m_Label.Rect.Place(Anchor.Middle, new(60f, 10f), new(0f, -size / 2f - 10f));
    }

    /// <summary>
    /// Changes the colours alone; the label and the size stay as they are, which suits nodes that
    /// are never reached in the scene.
    /// </summary>
    public void Paint(Color fill, Color rim)
    {
        m_Fill.Color = fill;
        m_Rim.Color = rim;
    }

    /// <summary>The hero has been there.</summary>
    public void Light(Color color)
    {
        Paint(color, Color.Lerp(color, Color.White, 0.6f));
        // The lord's node is built without a label.
        if (m_Label.Exists())
            m_Label.Color = UITheme.Text;
        CorePunch.On(m_Root).Punch(0.5f, 0.35f);
    }

    private Image AddDiamond(Color color, float size, string name)
    {
        var diamond = CoreWidgets.SpriteImage(m_Root, CoreSprites.Diamond, color, name);
        diamond.Rect.Place(Anchor.Middle, new(size, size));
        return diamond;
    }
}
