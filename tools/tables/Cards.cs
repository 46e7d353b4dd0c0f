/*
 * Prints each row as a heading with its fields below. PrintFields and PrintRecords call each other
 * to descend into nested records, and Show writes the single values. The descent ends at records
 * that hold no others, so the data must not contain itself.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Tables;

/// <summary>Prints rows in full: texts, every field, and the records inside them.</summary>
internal static class Cards
{
    private const int ValueColumn = 28;
    private const int IndentStep = 2;

    public static void Print(IEnumerable<Def> rows)
    {
        foreach (var row in rows)
        {
            Console.WriteLine(row);
            (string Name, object? Value)[] texts = [("Name", row.NameKey), ("Desc", row.DescKey), ("Flavor", row.FlavorKey)];
            // Texts come first, and those whose key is not a text key are dropped.
            PrintFields(texts.Where(text => Fields.IsTextKey(text.Value)).Concat(Fields.Of(row)), IndentStep);
            Console.WriteLine();
        }
    }

    private static void PrintFields(IEnumerable<(string Name, object? Value)> fields, int indent)
    {
        foreach (var (name, value) in fields)
        {
            string label = new string(' ', indent) + name;
            // Fields at indent 2 have the fields of their records at indent 4. A field whose list
            // of records is empty prints nothing, not even its label.
            if (Fields.AsRecords(value) is { } records)
                PrintRecords(label, records, indent + IndentStep);
            else
                Console.WriteLine($"{label,-ValueColumn}{Show(value)}");
        }
    }

    /// <summary>A record that holds no further ones fits on one line.</summary>
    private static void PrintRecords(string label, IReadOnlyList<object> records, int indent)
    {
        foreach (var (index, record) in records.Index())
        {
            var fields = Fields.Of(record).ToList();
            // One nested field is enough to spread the whole record over several lines.
            if (fields.Any(field => Fields.AsRecords(field.Value) is not null))
            {
                Console.WriteLine($"{label}[{index}]");
                PrintFields(fields, indent);
                continue;
            }

            // Fields that are null are left out to keep the line short; PrintFields has no such
            // filter.
            var cells = fields.Where(field => field.Value is not null).Select(field => $"{field.Name} {Show(field.Value)}");
            Console.WriteLine($"{$"{label}[{index}]",-ValueColumn}{string.Join("; ", cells)}");
        }
    }

    /// <summary>
    /// Text keys are shown as their localized text. The cast requires that IsTextKey accepts no
    /// object other than a string.
    /// </summary>
    private static string Show(object? value) => Fields.IsTextKey(value) ? Loc.T((string?)value) : Fields.Write(value);
}
