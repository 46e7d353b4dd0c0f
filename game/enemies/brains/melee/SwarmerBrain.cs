using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Small and quick: it zigzags in from the side and gives a short bite.</summary>
[Brain(EnemyArchetype.Swarmer)]
public sealed class SwarmerBrain : MeleeBrain
{
    public override float AccelerationScale => 1.4f;

    protected override float DefaultWindup => 0.25f;

    protected override float DefaultRecover => 0.3f;

    protected override float DefaultLungeRange => 1.5f;

    protected override float DefaultLungeSpeed => 8f;

    protected override float DefaultLungeTime => 0.16f;

    protected override float DefaultLungeKnockback => 3f;

    protected override float DefaultFlank => 2.2f;

    protected override float DefaultZigzag => 0.55f;
}
