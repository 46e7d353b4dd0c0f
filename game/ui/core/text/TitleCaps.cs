using System.Globalization;
using System.Text;

namespace Veyldrift.UI;

/// <summary>Writes the accented capitals of a text in the title font as a plain capital with a sign set over it.</summary>
public sealed class TitleCaps : ITextPreprocessor
{
    private const float EighthsPerEm = 8f;
    private const float SpacingUnitsPerEm = 100f;
    private const int CornersPerGlyph = 4;

    private static readonly Dictionary<char, Compose> s_Table = new([
        //     capitals bases    accent dx  reserve lift
        .. Row("ÁÉÍÓÚ", "AEIOU", '´',   0,  2,      0),
        .. Row("ÀÈÒÙ",  "AEOU",  '`',   -1, 2,      0),
        .. Row("Ì",     "I",     '`',   0,  2,      0),
        .. Row("ÂÊÔÛ",  "AEOU",  '^',   0,  2,      0),
        .. Row("ÄËÖÜ",  "AEOU",  '¨',   0,  2,      0),
        .. Row("Ё",     "Е",     '¨',   0,  2,      0),
        .. Row("Й",     "И",     '¯',   0,  2,      0),
        .. Row("Ğ",     "G",     '^',   0,  2,      0, rotate: true),
        .. Row("İ",     "I",     '·',   1,  3,      3),
        .. Row("ÃÕÑ",   "AON",   '~',   0,  4,      2),
    ]);

    private readonly TextElement m_Owner;
    private readonly StringBuilder m_Output = new();

    // By the accent's place in the processed string, in em.
    private readonly Dictionary<int, float> m_Lifts = [];
    private (string? Input, float Spacing, string Output) m_Last;

    private TitleCaps(TextElement owner)
    {
        m_Owner = owner;
        owner.BeforeDrawing += LiftAccents;
    }

    /// <summary>Sees to it that the text has one exactly while it is in the title font.</summary>
    public static void Sync(TextElement? text)
    {
        if (!text.Exists())
            return;

        // Where the main font stands in for a missing title font, its own accented capitals are the right ones.
        bool isTitle = text.Font == UIKit.TitleFont && text.Font != UIKit.MainFont;
        if (isTitle == text.Preprocessor is TitleCaps)
            return;

        if (text.Preprocessor is TitleCaps old)
            text.BeforeDrawing -= old.LiftAccents;
        text.Preprocessor = isTitle ? new TitleCaps(text) : null;
    }

    /// <summary>A number as tags want it.</summary>
    public static string Num(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    public string Process(string text)
    {
        float spacing = m_Owner.CharacterSpacing;
        if (text != m_Last.Input || spacing != m_Last.Spacing)
            m_Last = (text, spacing, Rewrite(text, spacing));
        return m_Last.Output;
    }

    private static IEnumerable<KeyValuePair<char, Compose>> Row(
        string capitals, string bases, char accent, int dx, int reserve, int lift, bool rotate = false) =>
        capitals.Zip(bases, (capital, plain) => KeyValuePair.Create(capital, new Compose(plain, accent, dx, reserve, lift, rotate)));

    private string Rewrite(string text, float spacing)
    {
        m_Lifts.Clear();
        m_Output.Clear();
        bool isInTag = false;
        foreach (char character in text)
        {
            isInTag = character == '<' || (isInTag && character != '>');
            if (!isInTag && s_Table.TryGetValue(character, out var compose))
                Append(compose, spacing);
            else
                m_Output.Append(character);
        }

        return m_Output.Length == text.Length ? text : m_Output.ToString();
    }

    private void Append(Compose compose, float spacing)
    {
        float shift = compose.Dx / EighthsPerEm;
        float stepBack = shift - (1f + spacing / SpacingUnitsPerEm);
        m_Output.Append($"{compose.Base}<space={Num(stepBack)}em><voffset={Num(compose.Reserve / EighthsPerEm)}em>");
        m_Output.Append(compose.Rotate ? "<rotate=180>" : "");
        if (compose.Lift > 0)
            m_Lifts[m_Output.Length] = compose.Lift / EighthsPerEm;
        m_Output.Append(compose.Accent).Append(compose.Rotate ? "</rotate>" : "").Append("</voffset>");
        if (compose.Dx != 0)
            m_Output.Append($"<space={Num(-shift)}em>");
    }

    private void LiftAccents(TextGeometry geometry)
    {
        foreach (var character in geometry.Characters)
        {
            if (!character.IsVisible || !m_Lifts.TryGetValue(character.SourceIndex, out float lift))
                continue;

            foreach (ref var corner in geometry.Vertices.Slice(character.FirstVertex, CornersPerGlyph))
                corner.Y += character.Size * lift;
        }
    }

    /// <summary>Lengths are eighths of an em. The accent is raised by the reserve in layout, and by the lift only when drawn.</summary>
    private readonly record struct Compose(char Base, char Accent, int Dx, int Reserve, int Lift, bool Rotate);
}
