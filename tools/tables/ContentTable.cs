/*
 * Finds the tables of ContentDB by reflection, so that a new public static table shows up without
 * being listed here.
 */
using System.Reflection;
using Veyldrift.Data;

namespace Veyldrift.Tables;

/// <summary>A table of the database, whatever its kind of row.</summary>
internal sealed record ContentTable(string Name, IReadOnlyList<Def> Rows)
{
    /// <summary>
    /// A property counts as a table if its type has a property "All". The query is lazy and
    /// reflects anew each time it is enumerated.
    /// </summary>
    public static IEnumerable<ContentTable> All =>
        from table in typeof(ContentDB).GetProperties(BindingFlags.Public | BindingFlags.Static)
        let rows = table.PropertyType.GetProperty(nameof(ContentDB.Table<>.All))
        where rows is not null
        select new ContentTable(table.Name.ToLowerInvariant(), (IReadOnlyList<Def>)rows.GetValue(table.GetValue(null))!);

    /// <summary>
    /// Table names ignore case, whereas the ids in Row must match exactly; both throw when nothing
    /// is found.
    /// </summary>
    public static ContentTable Named(string name) =>
        All.FirstOrDefault(table => table.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new ArgumentException($"There is no table '{name}'.");

    public Def Row(string id) => Rows.FirstOrDefault(row => row.Id == id) ?? throw new ArgumentException($"{Name} has no row '{id}'.");
}
