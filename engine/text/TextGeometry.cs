/*
 * Turns a laid-out text into one record per character and four corners per visible glyph, which
 * TextQuads later grows into drawable quads. Build empties both lists and refills them line by
 * line, and AddCorners appends the corners. A character finds its corners through FirstVertex, so
 * the two lists are valid only together. Spans taken from them must not be held across a Build,
 * which may move the lists' storage.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The quads of a laid-out text, in the text's own units.</summary>
public sealed class TextGeometry
{
    private const float ItalicSlant = 0.2f;

    private readonly List<DrawnCharacter> m_Characters = [];
    private readonly List<Vector2> m_Vertices = [];

    internal TextGeometry() { }

    public ReadOnlySpan<DrawnCharacter> Characters => CollectionsMarshal.AsSpan(m_Characters);

    /// <summary>May be written in <see cref="TextElement.BeforeDrawing"/>.</summary>
    public Span<Vector2> Vertices => CollectionsMarshal.AsSpan(m_Vertices);

    /// <param name="box">In the layout's units, of which one is <paramref name="scale"/> of the text's own.</param>
    internal void Build(TextLayout layout, Rect box, TextAlignment alignment, int visibleCount, float scale)
    {
        m_Characters.Clear();
        m_Vertices.Clear();
        foreach (var line in layout.Lines)
        {
            var origin = layout.Origin(line, box, alignment);
            for (int i = line.Start; i < line.End; i++)
            {
                ref readonly var placed = ref layout.Placed[i];
                ref readonly var look = ref layout.Styled[placed.Look];
                var character = new DrawnCharacter
                {
                    SourceIndex = layout.Styled[i].SourceIndex,
                    IsVisible = placed.Glyph.HasInk && i < visibleCount,
                    Size = placed.Size * scale,
                    FirstVertex = m_Vertices.Count,
                    Glyph = placed.Glyph,
                    Tint = look.Tint,
                    Pen = new Vector2(origin.X + placed.X, origin.Y) * scale,
                };
                m_Characters.Add(character);
                // Characters without ink or past visibleCount add no corners, and their
                // FirstVertex is where the next visible one's begin, so IsVisible must be checked
                // before slicing.
                if (character.IsVisible)
                    AddCorners(character, look, layout.Settings);
            }
        }
    }

    private void AddCorners(in DrawnCharacter character, in StyledCharacter look, in TypeSettings settings)
    {
        var ink = character.Glyph.Ink;
        float raise = look.RaiseEm + character.Glyph.RaiseIn(settings.Font);
        float slant = ((look.Style | settings.Style) & TextStyle.Italic) != 0 ? ItalicSlant : 0f;

        // Counter-clockwise from the lower left. TextQuads relies on this order: it takes the
        // directions right and up from corners 1 and 3, less corner 0.
        foreach (var inkCorner in (ReadOnlySpan<Vector2>)[ink.Min, new(ink.XMax, ink.Y), ink.Max, new(ink.X, ink.YMax)])
        {
            var corner = look.TurnDegrees == 0f ? inkCorner : ink.Center + (inkCorner - ink.Center).Rotated(look.TurnDegrees);
            corner.Y += raise;
            // Comes after the raise, so that the lean is measured from the pen's baseline: a
            // corner 0.7 em above it moves 0.14 em to the right.
            corner.X += slant * corner.Y;
            m_Vertices.Add(character.Pen + corner * character.Size);
        }
    }
}
