namespace Veyldrift.Combat;

/// <summary>A body that hits can push; how much it gives way is its own affair.</summary>
public interface IKnockbackable : ISceneThing
{
    /// <summary>The impulse is a change of velocity, in units a second.</summary>
    void ApplyKnockback(Vector2 impulse);
}
