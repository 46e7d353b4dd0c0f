namespace Veyldrift.Engine;

// Making a text fit its room: by a smaller size, and by leaving characters out.
internal sealed partial class TextLayout
{
    private const float SizeStepsPerUnit = 20f;
    private const int Ellipsis = '…';

    /// <summary>Arranges at the largest size from the smallest up to that of the settings at which everything fits.</summary>
    public void ArrangeToFit(in TypeSettings settings, float smallest, Vector2 room)
    {
        if (Fits(settings, settings.Size, room) || smallest >= settings.Size)
            return;

        // The small cut is wider than the normal one just above it, so the search must not straddle the two.
        float fitting = MathF.Max(0f, smallest), tooLarge = settings.Size;
        if (fitting < PixelFont.SmallCutBelowSize && tooLarge > PixelFont.SmallCutBelowSize)
        {
            bool normalFits = Fits(settings, PixelFont.SmallCutBelowSize, room);
            (fitting, tooLarge) = normalFits ? (PixelFont.SmallCutBelowSize, tooLarge) : (fitting, PixelFont.SmallCutBelowSize);
        }

        int low = Maths.FloorToInt(fitting * SizeStepsPerUnit), high = Maths.CeilToInt(tooLarge * SizeStepsPerUnit);
        while (high - low > 1)
        {
            int middle = low + (high - low) / 2;
            (low, high) = Fits(settings, middle / SizeStepsPerUnit, room) ? (middle, high) : (low, middle);
        }

        Arrange(settings with { Size = MathF.Max(smallest, low / SizeStepsPerUnit) }, room.X);
    }

    /// <summary>Leaves out the lines below the room and the characters beside it.</summary>
    public void Trim(Vector2 room, bool withEllipsis)
    {
        int kept = 1;
        while (kept < m_Lines.Count && Foot(m_Lines[kept]) <= room.Y + Tolerance)
            kept++;

        bool hidesText = HasWidthFrom(m_Lines[kept - 1].End);
        m_Lines.RemoveRange(kept, m_Lines.Count - kept);
        for (int i = 0; i < kept; i++)
        {
            ref var line = ref Lines[i];
            if (line.Width <= room.X + Tolerance && !(hidesText && i == kept - 1))
                continue;

            line.End = withEllipsis ? EndInEllipsis(line, room.X) : EndWithin(line, room.X);
            line.Width = WidthOf(line.Start, line.End);
        }
    }

    private bool Fits(in TypeSettings settings, float size, Vector2 room)
    {
        Arrange(settings with { Size = size }, room.X);
        var extent = Extent;
        return !m_IsCramped && extent.X <= room.X + Tolerance && extent.Y <= room.Y + Tolerance;
    }

    private bool HasWidthFrom(int start)
    {
        foreach (ref var character in Placed[start..])
        {
            if (character.HasWidth)
                return true;
        }

        return false;
    }

    private int EndWithin(in TextLine line, float width)
    {
        int end = line.End;
        while (end > line.Start && (!m_Placed[end - 1].HasWidth || m_Placed[end - 1].Right > width + Tolerance))
            end--;
        return end;
    }

    /// <summary>The ellipsis takes the place of the first character that is left out, and the look of the last one shown.</summary>
    private int EndInEllipsis(in TextLine line, float width)
    {
        for (int end = Math.Min(line.End, m_Placed.Count - 1); end >= line.Start; end--)
        {
            bool isAlone = end == line.Start;
            if (!isAlone && !m_Placed[end - 1].HasWidth)
                continue;

            // An accent is not parted from its letter, and lends the dots neither its raise nor its turn.
            int last = isAlone ? end : end - 1;
            if (IsAccent(last, line))
                last--;

            var dots = Shape(Ellipsis, last);
            Place(ref dots, isAlone ? 0f : m_Placed[last].X + m_Placed[last].Advance + m_Settings.CharacterSpacing * dots.Size);
            if (dots.Right > width + Tolerance || IsAccent(end, line))
                continue;

            m_Placed[end] = dots;
            return end + 1;
        }

        return line.Start;
    }

    private bool IsAccent(int index, in TextLine line) =>
        index > line.Start && index < line.End && m_Placed[index].Glyph.IsOverSign && m_Placed[index].Right == m_Placed[index - 1].Right;
}
