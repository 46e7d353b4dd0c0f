namespace Veyldrift.Engine;

/// <summary>A widget that shows a text in a <see cref="DebugStyle"/>.</summary>
internal abstract class DebugCaption : DebugWidget
{
    private CanvasText m_Text = null!;
    private LayoutElement m_Element = null!;

    public void Show(ReadOnlySpan<char> text, DebugStyle style)
    {
        m_Text.SetText(text);
        (m_Text.Size, m_Text.Color, m_Text.IsRich, m_Text.Wraps) = (style.Size, style.Color, style.IsRich, style.Wraps);
        m_Text.Style = style.IsBold ? TextStyle.Bold : TextStyle.Normal;

        // Asking for no width of their own, the widgets of a row come out equally wide.
        m_Element.MinWidth = m_Element.PreferredWidth = style.Width ?? 0f;
        m_Element.FlexibleWidth = style.Width is null ? 1f : 0f;
        m_Element.MinHeight = m_Element.PreferredHeight = style.Height ?? LayoutElement.Unset;
    }

    protected abstract CanvasText BuildText();

    protected sealed override void Build() => (m_Text, m_Element) = (BuildText(), Rect.Add<LayoutElement>());
}
