using System.Collections.Concurrent;

namespace Veyldrift.Engine;

/// <summary>The name of a program's value as a number. Keep it in a static field where it is used every frame.</summary>
public readonly record struct PropertyId
{
    private static readonly ConcurrentDictionary<string, PropertyId> s_ByName = [];
    private static readonly ConcurrentDictionary<int, string> s_Names = [];
    private static int s_LastNumber;

    private readonly int m_Number;

    private PropertyId(string name)
    {
        m_Number = Interlocked.Increment(ref s_LastNumber);
        s_Names[m_Number] = name;
    }

    public static implicit operator PropertyId(string name) => s_ByName.GetOrAdd(name, static name => new PropertyId(name));

    /// <summary>Only a name that the program itself has used, so that names from a peer take no memory.</summary>
    public static bool TryFind(ReadOnlySpan<char> name, out PropertyId id) =>
        s_ByName.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out id);

    public string Name => s_Names.GetValueOrDefault(m_Number, "");

    public override string ToString() => Name;
}
