namespace Veyldrift.Contracts;

/// <summary>One of the party's two places. A hero may be made anew while a question is open; its seat stays the same.</summary>
public enum Seat
{
    Host,
    Companion,
}
