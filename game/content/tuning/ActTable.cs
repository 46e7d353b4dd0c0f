namespace Veyldrift.Data;

internal static class ActTable
{
    /// <summary>The entry of an act, counted from 1; acts outside the table read its nearest end.</summary>
    public static T AtAct<T>(this IReadOnlyList<T> table, int act) => table[Math.Clamp(act, 1, table.Count) - 1];
}
