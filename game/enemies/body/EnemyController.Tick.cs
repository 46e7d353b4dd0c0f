namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    public void Tick(float deltaTime) => throw new NotImplementedException();

    public void FixedTick(float step) => throw new NotImplementedException();
}
