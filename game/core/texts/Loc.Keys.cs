using System.Text.RegularExpressions;

namespace Veyldrift.Localization;

// Texts name a key by its letter on a US board, as in "Press [Q]". The player reads what is printed there.
public static partial class Loc
{
    [GeneratedRegex(@"\[([A-Z])\]")]
    private static partial Regex KeyMark { get; }

    private static string WithPrintedKeys(string text) =>
        text.Contains('[') ? KeyMark.Replace(text, static mark => PrintedAt(mark.Groups[1].ValueSpan[0]).ToString()) : text;

    private static char PrintedAt(char usual) => Keyboard.PrintedAt(Key.A + (usual - 'A'));
}
