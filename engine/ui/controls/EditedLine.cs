using System.Globalization;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>One line of text with a caret and a selection. Places count UTF-16 units and never lie inside a pair of them.</summary>
internal sealed class EditedLine
{
    // The end of the selection at which the caret is not.
    private int m_Anchor;

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>0 means none.</summary>
    public int Limit { get; set; }

    /// <summary>A secret has no words to step by and gives nothing to the clipboard.</summary>
    public bool IsSecret { get; set; }

    public int SelectionStart => Math.Min(Caret, m_Anchor);

    public int SelectionEnd => Math.Max(Caret, m_Anchor);

    public bool HasSelection => Caret != m_Anchor;

    public void Replace(string text)
    {
        SelectAll();
        Insert(text);
    }

    /// <summary>Takes the place of the selection, without control characters and as far as the limit allows.</summary>
    public void Insert(string text)
    {
        var line = new StringBuilder(Text[..SelectionStart]);
        string tail = Text[SelectionEnd..];
        foreach (var character in text.EnumerateRunes().Where(IsPrintable))
        {
            if (Limit > 0 && line.Length + character.Utf16SequenceLength + tail.Length > Limit)
                break;
            line.Append(character.ToString());
        }

        Caret = m_Anchor = line.Length;
        Text = line + tail;
    }

    public void MoveCaret(int place, bool selects)
    {
        Caret = SplitsPair(place) ? place - 1 : Math.Clamp(place, 0, Text.Length);
        m_Anchor = selects ? m_Anchor : Caret;
    }

    public void SelectAll() => (m_Anchor, Caret) = (0, Text.Length);

    public void SelectWord() => (m_Anchor, Caret) = (Skip(Caret, -1, inWord: true), Skip(Caret, 1, inWord: true));

    public void Apply(EditCommand command, bool selects, bool byWord)
    {
        bool collapses = HasSelection && !selects && !byWord;
        switch (command)
        {
            case EditCommand.Left: MoveCaret(collapses ? SelectionStart : Step(-1, byWord), selects); break;
            case EditCommand.Right: MoveCaret(collapses ? SelectionEnd : Step(1, byWord), selects); break;
            case EditCommand.Home or EditCommand.Up: MoveCaret(0, selects); break;
            case EditCommand.End or EditCommand.Down: MoveCaret(Text.Length, selects); break;
            case EditCommand.Backspace: Erase(-1, byWord); break;
            case EditCommand.Delete: Erase(1, byWord); break;
            case EditCommand.SelectAll: SelectAll(); break;
            case EditCommand.Paste: Insert(Clipboard.Text); break;
            case EditCommand.Copy or EditCommand.Cut when HasSelection && !IsSecret:
                Clipboard.Text = Text[SelectionStart..SelectionEnd];
                if (command == EditCommand.Cut)
                    Insert("");
                break;
        }
    }

    private static bool IsPrintable(Rune character) => Rune.GetUnicodeCategory(character)
        is not (UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    private bool SplitsPair(int place) => place > 0 && place < Text.Length && char.IsLowSurrogate(Text[place]);

    private void Erase(int direction, bool byWord)
    {
        if (!HasSelection)
            MoveCaret(Step(direction, byWord), selects: true);
        Insert("");
    }

    private int Step(int direction, bool byWord)
    {
        if (byWord)
            return Skip(Skip(Caret, direction, inWord: false), direction, inWord: true);
        return Caret + (SplitsPair(Caret + direction) ? 2 * direction : direction);
    }

    /// <summary>Goes on for as long as the characters passed belong to words, or for as long as they do not.</summary>
    private int Skip(int place, int direction, bool inWord)
    {
        for (int next = direction < 0 ? place - 1 : place; next >= 0 && next < Text.Length; next += direction)
        {
            if ((IsSecret || char.IsLetterOrDigit(Text[next]) || char.IsSurrogate(Text[next])) != inWord)
                break;
            place += direction;
        }

        return place;
    }
}
