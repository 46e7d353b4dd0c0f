/*
 * Stores values in a small array that is searched linearly by id; slots from m_Count on are
 * leftovers that no reader sees. Setters go through Open, which finds the entry of an id or
 * appends one, so an id occurs at most once. Changes raise Revision, by which Material decides
 * whether to rebuild its cached look.
 */
namespace Veyldrift.Engine;

/// <summary>A handful of values by name, such as those that one renderer lays over its material. Unset ones read as zero.</summary>
public sealed class PropertyBlock
{
    public const int MaxArrayLength = 84;

    private Entry[] m_Entries = [];
    private int m_Count;

    public bool IsEmpty => m_Count == 0;

    /// <summary>Counts the changes, so that what is derived from the values knows when it is out of date.</summary>
    internal int Revision { get; private set; }

    internal ReadOnlySpan<Entry> Entries => m_Entries.AsSpan(0, m_Count);

    /// <summary>A value that was set to zero is set too.</summary>
    public bool IsSet(PropertyId id) => IndexOf(id) >= 0;

    public float GetFloat(PropertyId id) => GetVector(id).X;

    public Color GetColor(PropertyId id) => ToColor(GetVector(id));

    public Vector4 GetVector(PropertyId id) => IndexOf(id) is >= 0 and var at ? m_Entries[at].Value : default;

    public Texture? GetTexture(PropertyId id) => IndexOf(id) is >= 0 and var at ? m_Entries[at].Texture : null;

    public ReadOnlySpan<Vector4> GetVectors(PropertyId id) => IndexOf(id) is >= 0 and var at ? m_Entries[at].Vectors : default;

    public void Set(PropertyId id, float value) => Set(id, new Vector4(value, 0f, 0f, 0f));

    public void Set(PropertyId id, Color value) => Set(id, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(PropertyId id, Vector4 value) => Open(id).Value = value;

    public void Set(PropertyId id, Texture? value) => Open(id).Texture = value;

    /// <summary>Keeps a copy of up to <see cref="MaxArrayLength"/> vectors.</summary>
    public void SetVectors(PropertyId id, ReadOnlySpan<Vector4> values)
    {
        // Checked before Open, so a refused call changes neither the entries nor Revision.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(values.Length, MaxArrayLength, nameof(values));
        ref var entry = ref Open(id);
        // The array has its full length from the start, so later calls reuse it. A shorter set
        // leaves old vectors behind, which ArrayLength hides.
        values.CopyTo(entry.Array ??= new Vector4[MaxArrayLength]);
        entry.ArrayLength = values.Length;
    }

    public void Remove(PropertyId id)
    {
        if (IndexOf(id) is not (>= 0 and var at))
            return;

        // The last entry fills the gap, which changes the order: A, B, C without A becomes C, B.
        m_Entries[at] = m_Entries[--m_Count];
        Revision++;
    }

    public void Clear()
    {
        m_Count = 0;
        Revision++;
    }

    public void CopyFrom(PropertyBlock other)
    {
        // Otherwise Clear would empty the source before it is read.
        if (other == this)
            return;

        Clear();
        foreach (ref readonly var entry in other.Entries)
        {
            // With the array left out, SetVectors allocates a new one; a shared array would let a
            // write to one block change the other.
            Append(entry with { Array = null });
            if (entry.Array is not null)
                SetVectors(entry.Id, entry.Vectors);
        }
    }

    internal static Color ToColor(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    internal int IndexOf(PropertyId id)
    {
        int at = m_Count - 1;
        while (at >= 0 && m_Entries[at].Id != id)
            at--;
        return at;
    }

    /// <summary>
    /// Write through the reference at once: a later Append may resize the array and leave it
    /// pointing into the old one. Revision rises even if the value written is the same.
    /// </summary>
    private ref Entry Open(PropertyId id)
    {
        Revision++;
        return ref IndexOf(id) is >= 0 and var at ? ref m_Entries[at] : ref Append(new Entry { Id = id });
    }

    private ref Entry Append(Entry entry)
    {
        // Capacity goes 0, 4, 8, 16; the minimum is needed because doubling 0 gives 0.
        if (m_Count == m_Entries.Length)
            Array.Resize(ref m_Entries, Math.Max(4, 2 * m_Count));
        m_Entries[m_Count] = entry;
        return ref m_Entries[m_Count++];
    }

    internal struct Entry
    {
        public PropertyId Id;
        public int ArrayLength;
        public Vector4 Value;
        public Texture? Texture;
        public Vector4[]? Array;

        public readonly ReadOnlySpan<Vector4> Vectors => Array.AsSpan(0, ArrayLength);
    }
}
