/*
 * Clips a column of widgets to a viewport and draws a thin thumb beside it. Push gathers pointer
 * movement, and the next Show turns it into a new position, which the caller keeps and passes in
 * again. Both Show and any resize end in PlaceContent, which moves the content and the thumb.
 */
namespace Veyldrift.Engine;

/// <summary>Not a <see cref="ScrollView"/>, which the game's own searches for lists would find.</summary>
internal sealed class DebugScroll : DebugWidget
{
    private const float ThumbWidth = 3f;

    private static readonly Color s_Thumb = new(0.45f, 0.42f, 0.58f);

    private UIRect m_Content = null!;
    private UIRect m_Thumb = null!;
    private float m_Position;
    private float m_Pushed;

    protected override UIRect Holder => m_Content;

    private float Range => MathF.Max(0f, m_Content.Height - Rect.Height);

    public void Push(float distance) => m_Pushed += distance;

    /// <summary>Returns the position after what the pointer did since the last frame.</summary>
    public float Show(float position)
    {
        if (m_Pushed != 0f)
        {
            // Clamping first makes an infinite position finite, so a push can move it. With a
            // range of 100, infinity pushed by -30 gives 70; pushed by 40 more, 110 passes the end
            // and becomes infinity again, which follows growing content.
            position = MathF.Max(0f, MathF.Min(position, Range) + m_Pushed);
            position = position > Range ? float.PositiveInfinity : position;
        }

        (m_Position, m_Pushed) = (position, 0f);
        PlaceContent();
        return position;
    }

    protected override void Build()
    {
        Rect.Add<RectClip>();
        var element = Rect.Add<LayoutElement>();
        (element.FlexibleWidth, element.FlexibleHeight) = (1f, 1f);

        m_Content = Rect.AddChild("Content").Stretch(Vector2.Up, Vector2.One);
        m_Content.Pivot = new Vector2(0.5f, 1f);
        m_Content.Add<ContentFitter>().FitsHeight = true;
        AddColumn(m_Content, new Padding(Right: ThumbWidth + Gap));
        m_Thumb = Rect.AddChild("Thumb");
        m_Thumb.Add<Image>().Color = s_Thumb;

        // Heights may change after Show, and both the range and the thumb depend on them.
        m_Content.Resized += PlaceContent;
        Rect.Resized += PlaceContent;
    }

    private void PlaceContent()
    {
        float offset = Maths.Clamp(m_Position, 0f, Range);
        m_Content.AnchoredPosition = new Vector2(0f, offset);
        m_Thumb.Active = Range > 0f;
        if (m_Thumb.Active)
        {
            // A view of 100 over content of 400 gives 0.25: a thumb 25 high that moves 75 over the
            // range of 300.
            float share = Rect.Height / m_Content.Height;
            m_Thumb.Place(Vector2.One, new Vector2(ThumbWidth, Rect.Height * share), new Vector2(0f, -offset * share));
        }
    }
}
