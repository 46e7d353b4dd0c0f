/*
 * Breaks characters into lines and gives each one a glyph, an x and a right edge. Arrange first
 * shapes all characters, then repeats three steps until none are left: FillLine finds where the
 * line overflows or ends, ShareWithLast may end it earlier, and AddLine records its width, size
 * and depth. Placed characters share their indices with Characters, so that list must be set
 * before and keep its length afterwards. Depths count down from the top of the text, each line
 * building on the one before.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>Sets styled characters into lines. Lengths are in the unit of the text size.</summary>
internal sealed partial class TextLayout
{
    private const float LineDistanceEm = 1.2f;

    // A text that is given exactly its measured size must fit, whatever rounding did on the way.
    private const float Tolerance = 0.01f;

    // Of Chinese and Japanese; fewer characters look forgotten there, unless they are a phrase of their own.
    private const int LeastOnLastLine = 5;
    private const int ShortestPhrase = 3;
    private const float ShortestSharedLine = 0.4f;

    private readonly List<PlacedCharacter> m_Placed = [];
    private readonly List<TextLine> m_Lines = [];
    private TypeSettings m_Settings;

    // A word had to be broken, or a column was overrun.
    private bool m_IsCramped;

    public List<StyledCharacter> Characters { get; set; } = [];

    public Span<StyledCharacter> Styled => CollectionsMarshal.AsSpan(Characters);

    public Span<PlacedCharacter> Placed => CollectionsMarshal.AsSpan(m_Placed);

    /// <summary>At least one, also for an empty text.</summary>
    public Span<TextLine> Lines => CollectionsMarshal.AsSpan(m_Lines);

    public TypeSettings Settings => m_Settings;

    public Vector2 Extent
    {
        get
        {
            float width = 0f;
            foreach (var line in Lines)
                width = MathF.Max(width, line.Width);
            // An empty text still has a line, which the caret needs, but takes no room.
            return m_Placed.Count == 0 ? Vector2.Zero : new(width, Foot(Lines[^1]));
        }
    }

    /// <param name="width">May be infinite.</param>
    public void Arrange(in TypeSettings settings, float width)
    {
        m_Settings = settings;
        m_IsCramped = false;
        ChooseGlyphs();

        m_Lines.Clear();
        int start = 0;
        do
        {
            // Both steps return more than start while characters remain, or this loop would not
            // end.
            int end = ShareWithLast(start, FillLine(start, width));
            AddLine(start, end);
            start = end;
        }
        while (start < m_Placed.Count);
    }

    private float Foot(in TextLine line) => line.Depth + (1f - m_Settings.Font.Ascent) * line.Size;

    private void ChooseGlyphs()
    {
        CollectionsMarshal.SetCount(m_Placed, Characters.Count);
        var placed = Placed;
        for (int i = 0; i < placed.Length; i++)
            placed[i] = Shape(Styled[i].Code, i);
    }

    /// <summary>
    /// The code is apart from the look so that an ellipsis can borrow the style of another
    /// character. X and Right stay 0 until the character is placed.
    /// </summary>
    private PlacedCharacter Shape(int code, int look)
    {
        ref readonly var style = ref Styled[look];
        float size = m_Settings.Font.DrawnSize(style.FixedSize + style.SizeShare * m_Settings.Size);
        var font = m_Settings.Font;
        var glyph = code == '\n' ? BuiltInSigns.Blank
            : font.HasOnlySigns && IsInWord(look) ? font.ResolveInWord(code, size)
            : font.Resolve(code, size);
        if (((style.Style | m_Settings.Style) & TextStyle.Bold) != 0)
            glyph = glyph.Bold;
        return new() { Glyph = glyph, Size = size, Look = look, HasWidth = code != '\n' && !LineBreaks.IsSpace(code) };
    }

    /// <summary>A letter beside another one.</summary>
    private bool IsInWord(int index) => IsLetter(index) && (IsLetter(index - 1) || IsLetter(index + 1));

    private bool IsLetter(int index) =>
        index >= 0 && index < Characters.Count && Rune.TryCreate(Characters[index].Code, out var sign) && Rune.IsLetter(sign);

    /// <returns>The first character of the next line.</returns>
    private int FillLine(int start, float width)
    {
        var styles = Styled;
        var placed = Placed;
        float pen = 0f;
        for (int i = start; i < placed.Length; i++)
        {
            ref var character = ref placed[i];
            pen = MoveBefore(styles[i], character.Size, pen, width);
            if (character.Glyph.IsOverSign && i > start && pen < placed[i - 1].X + placed[i - 1].Advance - Tolerance)
            {
                PlaceOver(ref character, placed[i - 1]);
                // The sign counts as one em wide: with a size of 10, no spacing and a letter
                // ending at 6, a shift of -1em leaves the pen at -4, and this brings it back to 6.
                pen += character.Size * (1f + m_Settings.CharacterSpacing);
                continue;
            }

            pen = Place(ref character, pen);
            if (styles[i].Code == '\n')
                return i + 1;
            // Spaces may hang over the edge. The first character stays even when it is too wide,
            // so each line takes at least one.
            if (m_Settings.Wraps && character.HasWidth && i > start && character.Right > width + Tolerance)
                return FindBreak(start, i);
        }

        return placed.Length;
    }

    private float MoveBefore(in StyledCharacter style, float size, float pen, float width)
    {
        if (style.Column > 0f && float.IsFinite(width))
        {
            // A cell that is too long pushes the next one on, and is not written over.
            m_IsCramped |= pen > style.Column * width + Tolerance;
            // With a width of 200, a column of 0.5 starts at 100; a pen already at 120 stays
            // there.
            pen = MathF.Max(pen, style.Column * width);
        }

        return pen + style.ShiftEm * size;
    }

    /// <returns>The pen after it.</returns>
    private float Place(ref PlacedCharacter character, float pen)
    {
        character.X = pen;
        // Leaves out the gap and the spacing after the glyph, which need not fit in the line.
        character.Right = pen + character.Advance - character.Glyph.Gap * character.Size;
        return pen + character.Advance + m_Settings.CharacterSpacing * character.Size;
    }

    private static void PlaceOver(ref PlacedCharacter sign, in PlacedCharacter letter)
    {
        float pixel = sign.Size * sign.Glyph.TexelsPerPixel / sign.Glyph.TexelsPerEm;
        // Counted in whole font pixels, so that the sign keeps to the letter's grid: a letter of 5
        // and a sign of 2 give an offset of 2.
        int letterWidth = Maths.RoundToInt((letter.Right - letter.X) / pixel);
        int signWidth = sign.Glyph.InkTexels.Width / sign.Glyph.TexelsPerPixel;
        sign.X = letter.X + PixelShape.CenterOffset(letterWidth, signWidth) * pixel - sign.Glyph.Ink.X * sign.Size;
        // IsAccent knows a sign over its letter by this equal right edge.
        sign.Right = letter.Right;
    }

    private int FindBreak(int start, int overflowing)
    {
        var styles = Styled;
        for (int i = overflowing; i > start; i--)
        {
            if (LineBreaks.IsAllowed(styles[i - 1].Code, styles[i].Code))
                return i;
        }

        // Makes Fits refuse this size, even if the lines themselves are within the room.
        m_IsCramped = true;
        return overflowing;
    }

    /// <summary>Ends the last line but one earlier where its paragraph would leave a few characters of Chinese or Japanese alone.</summary>
    private int ShareWithLast(int start, int end)
    {
        var styles = Styled;
        var placed = Placed;
        int last = end;
        float rest = 0f;
        // These characters have no place on their new line yet, so their advances are summed.
        // Counting stops at five, which are enough to stand alone.
        for (; last < styles.Length && last < end + LeastOnLastLine && styles[last].Code != '\n'; last++)
            rest += placed[last].Advance + m_Settings.CharacterSpacing * placed[last].Size;

        bool isForgotten = last > end && last < end + LeastOnLastLine && styles[end - 1].Code != '\n';
        if (!isForgotten || !LineBreaks.IsChineseOrJapanese(styles[end].Code))
            return end;

        // All that moves down must fit beside the rest.
        float shortest = MathF.Max(ShortestSharedLine * placed[end - 1].Right, rest);
        int shared = end;
        // At least three characters end up below, and what stays is no shorter than 0.4 of the
        // line or the rest: with a line of 100 and a rest of 30, a break at 40 moves 60 down, and
        // 90 fit.
        for (int i = Math.Min(end, last - ShortestPhrase); i > start && placed[i].X >= shortest; i--)
        {
            if (!LineBreaks.IsAllowed(styles[i - 1].Code, styles[i].Code))
                continue;
            // A phrase end wins at once. Otherwise the break nearest the old end that puts five
            // characters below is kept, and without one the line stays as it was.
            if (LineBreaks.IsBetweenPhrases(styles[i - 1].Code, styles[i].Code))
                return i;
            if (shared == end && last - i >= LeastOnLastLine)
                shared = i;
        }

        return shared;
    }

    private void AddLine(int start, int end)
    {
        var line = new TextLine { Start = start, End = end, Width = WidthOf(start, end), Size = end == start ? m_Settings.Size : 0f };

        // The line feed has a say only on a line that holds nothing else.
        bool endsInFeed = end - start > 1 && Styled[end - 1].Code == '\n';
        foreach (ref var character in Placed[start..(endsInFeed ? end - 1 : end)])
            line.Size = MathF.Max(line.Size, character.Size);

        // With an ascent of 0.8, a size of 10 and no line spacing, the depths are 8, 20 and 32.
        line.Depth = m_Lines.Count == 0
            ? m_Settings.Font.Ascent * line.Size
            : m_Lines[^1].Depth + LineDistanceEm * line.Size + m_Settings.LineSpacing * m_Settings.Size;
        m_Lines.Add(line);
    }

    private float WidthOf(int start, int end)
    {
        float width = 0f;
        // Spaces at the end do not count, or a centred line would look shifted. The maximum is
        // needed because a negative shift can put the last character further left than an earlier
        // one.
        foreach (ref var character in Placed[start..end])
            width = character.HasWidth ? MathF.Max(width, character.Right) : width;
        return width;
    }
}
