namespace Veyldrift.Contracts;

/// <summary>One of the host's enemies as the guest aims at it.</summary>
/// <param name="Node">The id of its object in the scene mirror.</param>
/// <param name="Offset">From that object to the middle of the enemy.</param>
/// <param name="Radius">Its hit radius, in units.</param>
/// <param name="Transform">The mirrored object, once the mirror has it.</param>
public readonly record struct GuestFoe(int Node, Vector2 Offset, float Radius, Transform? Transform = null)
{
    public Vector2 Centre => Transform.Exists() ? Transform.Position + Offset : Offset;
}
