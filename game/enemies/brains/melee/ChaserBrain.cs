using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Runs at the hero and lunges.</summary>
[Brain(EnemyArchetype.Chaser)]
public sealed class ChaserBrain : MeleeBrain
{
    protected override float DefaultWindup => 0.35f;

    protected override float DefaultRecover => 0.4f;
}
