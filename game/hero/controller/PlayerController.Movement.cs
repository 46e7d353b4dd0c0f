namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    /// <summary>In units a second.</summary>
    public float MoveSpeed => Stats.Get(Veyldrift.Stats.StatType.MoveSpeed);

    public void ApplyKnockback(Vector2 impulse)
    {
    }

    public void Teleport(Vector2 position) => Transform.Position = position;
}
