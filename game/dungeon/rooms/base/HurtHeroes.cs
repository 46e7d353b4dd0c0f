using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Who has been hurt in a room. Whoever has not gets more, and the other's wounds take nothing from them.</summary>
internal struct HurtHeroes
{
    private int m_Marks;

    public readonly bool IsEveryone => m_Marks == (1 << Party.Size) - 1;

    public readonly bool Has(Member member) => (m_Marks & 1 << member.Index) != 0;

    public void Add(Member member) => m_Marks |= 1 << member.Index;
}
