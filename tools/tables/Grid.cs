/*
 * Lays a table's rows out as aligned columns, with cells held as text and matched to rows by
 * position. Print gathers the fields by name, drops the columns that hold text keys, sets the
 * uniform ones apart, then hands the rest to PrintAligned behind the Id column.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Tables;

/// <summary>Prints one line a row. A column that is the same in every row is said once, below.</summary>
internal static class Grid
{
    public static void Print(IReadOnlyList<Def> rows, string[]? only)
    {
        var columns = rows
            .SelectMany(row => Fields.Of(row).Prepend((Name: "Name", Value: Loc.TOr(row.NameKey, null))))
            .GroupBy(field => field.Name, field => field.Value)
            .Where(column => !column.Any(Fields.IsTextKey))
            .Select(column => new Column(column.Key, [.. column.Select(Fields.Write)]))
            .ToList();

        // Cells "5", "5", "5" have one distinct text, so the column moves to the closing line.
        // Columns asked for by name stay in the grid even when uniform.
        var uniform = only is null ? columns.FindAll(column => column.Cells.Distinct().Count() == 1) : [];
        var shown = only?.Select(name => Pick(columns, name)) ?? columns.Except(uniform);
        PrintAligned([new("Id", [.. rows.Select(row => row.Id)]), .. shown]);

        if (uniform.Count > 0)
            Console.WriteLine($"\nIn every row: {string.Join("; ", uniform.Select(column => $"{column.Title} {column.Cells[0]}"))}");
    }

    /// <summary>
    /// Ignores case. The exception comes while the column array is being built, before a line is
    /// printed.
    /// </summary>
    private static Column Pick(List<Column> columns, string name) =>
        columns.Find(column => column.Title.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new ArgumentException($"There is no column '{name}', only {string.Join(", ", columns.Select(column => column.Title))}.");

    private static void PrintAligned(Column[] columns)
    {
        PrintLine(column => column.Title);
        for (int row = 0; row < columns[0].Cells.Length; row++)
            PrintLine(column => column.Cells[row]);

        void PrintLine(Func<Column, string> cell) =>
            Console.WriteLine(string.Join("  ", columns.Select(column => cell(column).PadRight(column.Width))).TrimEnd());
    }

    private sealed record Column(string Title, string[] Cells)
    {
        /// <summary>
        /// The longest cell or the title, whichever is wider; Max throws on no cells, so a table
        /// needs at least one row.
        /// </summary>
        public int Width { get; } = Math.Max(Title.Length, Cells.Max(cell => cell.Length));
    }
}
