namespace Veyldrift.Core;

/// <summary>A list on loan until it is disposed, for a loop whose steps may start the same loop again, as one hit sets off another.</summary>
public readonly struct Borrowed<T> : IDisposable
{
    private const int UsualCount = 16;
    private const int MostKept = 8;

    private static readonly Stack<List<T>> s_Free = new(MostKept);

    private Borrowed(List<T> items) => Items = items;

    public List<T> Items { get; }

    public static Borrowed<T> Empty() => new(s_Free.TryPop(out var list) ? list : new List<T>(UsualCount));

    public static Borrowed<T> CopyOf(IReadOnlyList<T> items)
    {
        var copy = Empty();
        copy.Items.AddRange(items);
        return copy;
    }

    public void Dispose()
    {
        Items.Clear();
        if (s_Free.Count < MostKept)
            s_Free.Push(Items);
    }
}
