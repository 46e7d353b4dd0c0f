namespace Veyldrift.Contracts;

/// <summary>All that a player has asked for in one frame, on any device.</summary>
public readonly record struct Presses
{
    private readonly uint m_Deeds;

    private Presses(uint deeds) => m_Deeds = deeds;

    public bool Has(Deed deed) => (m_Deeds & Bit(deed)) != 0;

    public Presses With(Deed deed, bool isPressed = true) => new(isPressed ? m_Deeds | Bit(deed) : m_Deeds & ~Bit(deed));

    public static Presses operator &(Presses some, Presses others) => new(some.m_Deeds & others.m_Deeds);

    public static Presses operator |(Presses some, Presses others) => new(some.m_Deeds | others.m_Deeds);

    private static uint Bit(Deed deed) => 1u << (int)deed;
}
