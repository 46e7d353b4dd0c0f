namespace Veyldrift.Engine;

// Everything here brings just this text up to date first, and answers in the text's own units.
public abstract partial class TextElement
{
    private const float SpacingUnitsPerEm = 100f;

    private static readonly HashSet<TextElement> s_All = [];

    // Measuring must leave the text's own lines alone.
    private static readonly TextLayout s_Trial = new();

    private readonly List<StyledCharacter> m_Styled = [];
    private readonly TextLayout m_Layout = new();
    private readonly TextGeometry m_Geometry = new();
    private readonly TextQuads m_Quads = new();
    private Stage m_Stale = Stage.Characters;
    private Rect m_Box;
    private float? m_NaturalWidth;
    private (float Width, Vector2 Size)? m_LastMeasure;

    /// <summary>The steps from a string to its picture, last first: when one is stale, so are all that stand before it here.</summary>
    private enum Stage { None, Geometry, Lines, Measures, Characters }

    /// <summary>The number of characters without tags; spaces and line feeds count.</summary>
    public int CharacterCount => Styled.Count;

    /// <summary>Its width if nothing wraps, with its margins. An auto-sizing text is measured at its largest size.</summary>
    public float NaturalWidth => Read(m_NaturalWidth ??= Measure(float.PositiveInfinity).X);

    /// <summary>The box around the lines as they stand in the rectangle now.</summary>
    public Rect DrawnArea
    {
        get
        {
            var area = Layout.Area(m_Box, Alignment);
            return new(area.Min * UnitsPerSize, area.Size * UnitsPerSize);
        }
    }

    public TextGeometry Geometry
    {
        get
        {
            var layout = Layout;
            if (m_Stale == Stage.Geometry)
            {
                m_Stale = Stage.None;
                m_Geometry.Build(layout, m_Box, Alignment, MaxVisibleCharacters, UnitsPerSize);
                m_Quads.Invalidate();
                Notice.Raise(BeforeDrawing, m_Geometry);
            }

            return m_Geometry;
        }
    }

    /// <summary>The rectangle that the text stands in.</summary>
    private protected abstract Rect Area { get; }

    /// <summary>The em of a text of size 1.</summary>
    private protected virtual float UnitsPerSize => 1f;

    private TypeSettings Settings =>
        new(Font, AutoSizes ? MaxSize : m_Size, Style, CharacterSpacing / SpacingUnitsPerEm, LineSpacing / SpacingUnitsPerEm, Wraps);

    private List<StyledCharacter> Styled
    {
        get
        {
            if (Read(m_Stale) == Stage.Characters)
            {
                m_Stale = Stage.Measures;
                RichTextParser.Parse(Preprocessed(), IsRich, m_Styled);
            }

            return m_Styled;
        }
    }

    private TextLayout Layout
    {
        get
        {
            m_Layout.Characters = Styled;
            FollowArea();
            if (m_Stale >= Stage.Lines)
                ArrangeLines();
            return m_Layout;
        }
    }

    /// <summary>The size that it would take, with its margins, in a box of that width. Auto-sizing texts take their largest size.</summary>
    public Vector2 SizeAt(float width)
    {
        if (Read(m_LastMeasure) is not { } last || last.Width != width)
            m_LastMeasure = last = (width, Measure(width));
        return last.Size;
    }

    public float HeightAt(float width) => SizeAt(width).Y;

    /// <summary>The line box, without width, before the character at that place of the string; its length gives the end.</summary>
    public Rect CaretAt(int index)
    {
        var caret = Layout.Caret(index, m_Box, Alignment);
        return new(caret.Min * UnitsPerSize, caret.Size * UnitsPerSize);
    }

    /// <summary>The place in the string whose caret is nearest to a point.</summary>
    public int IndexAt(Vector2 point) => Layout.IndexAt(point / UnitsPerSize, m_Box, Alignment) ?? m_Typed.Count;

    internal static void ResetStatics() => s_All.Clear();

    internal static void NoteFontsChanged()
    {
        foreach (var text in s_All)
            text.Invalidate(Stage.Measures);
    }

    /// <param name="pixelsPerUnit">Lets every glyph start on a whole screen pixel; 0 leaves them where they are.</param>
    internal TextQuads Quads(float pixelsPerUnit)
    {
        var geometry = Geometry;
        m_Quads.Update(geometry, TextLook.Of(Material, Color.WithAlpha(1f), Font.HasBands), !IgnoresColorTags, pixelsPerUnit);
        return m_Quads;
    }

    internal override void OnAttached() => s_All.Add(this);

    internal override void OnDetached() => s_All.Remove(this);

    /// <summary>Something other than the colour has changed; <paramref name="resizes"/> if it may now ask for another size.</summary>
    private protected abstract void OnChanged(bool resizes);

    private void Invalidate(Stage stale)
    {
        m_Stale = stale > m_Stale ? stale : m_Stale;
        if (stale >= Stage.Measures)
            (m_NaturalWidth, m_LastMeasure) = (null, null);
        OnChanged(stale >= Stage.Measures);
    }

    private ReadOnlySpan<char> Preprocessed()
    {
        try
        {
            return Preprocessor is { } preprocessor ? preprocessor.Process(Text) : Typed;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return Typed;
        }
    }

    private Vector2 Measure(float width)
    {
        s_Trial.Characters = Styled;
        s_Trial.Arrange(Settings, (width - Margins.Size.X) / UnitsPerSize);
        return s_Trial.Extent * UnitsPerSize + Margins.Size;
    }

    private void FollowArea()
    {
        Rect area = Area;
        var corner = area.Min + new Vector2(Margins.Left, Margins.Bottom);
        var box = new Rect(corner / UnitsPerSize, (area.Size - Margins.Size) / UnitsPerSize);
        if (box == m_Box)
            return;

        var stale = box.Size == m_Box.Size ? Stage.Geometry : Stage.Lines;
        m_Stale = stale > m_Stale ? stale : m_Stale;
        m_Box = box;
    }

    private void ArrangeLines()
    {
        m_Stale = Stage.Geometry;
        if (AutoSizes)
            m_Layout.ArrangeToFit(Settings, MinSize, m_Box.Size);
        else
            m_Layout.Arrange(Settings, m_Box.Width);

        if (Overflow != TextOverflow.Show)
            m_Layout.Trim(m_Box.Size, withEllipsis: Overflow == TextOverflow.Ellipsis);
    }
}
