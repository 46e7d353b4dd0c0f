namespace Veyldrift.Contracts;

/// <summary>Some of the players, such as those whom a blow has met already or who were hurt in a room.</summary>
public struct MemberSet
{
    private int m_Marks;

    public readonly bool HasEveryone => m_Marks == (1 << Party.Size) - 1;

    public readonly bool Has(Member member) => (m_Marks & 1 << member.Index) != 0;

    /// <summary>False when it was in already.</summary>
    public bool Add(Member member)
    {
        int before = m_Marks;
        m_Marks |= 1 << member.Index;
        return m_Marks != before;
    }
}
