using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Veyldrift.CombatSystems;

/// <summary>Room on the stack for what one query finds, so that a hit which starts another query cannot overwrite it.</summary>
[InlineArray(Capacity)]
public struct ColliderBuffer
{
    public const int Capacity = 64;

    private Collider m_First;

    [UnscopedRef]
    public ReadOnlySpan<Collider> InCircle(Vector2 center, float radius, QueryFilter filter, int most = Capacity) =>
        this[..Physics.FindInCircle(center, radius, filter, this[..most])];

    [UnscopedRef]
    public ReadOnlySpan<Collider> InBox(Vector2 center, Vector2 size, float angle, QueryFilter filter, int most = Capacity) =>
        this[..Physics.FindInBox(center, size, angle, filter, this[..most])];
}
