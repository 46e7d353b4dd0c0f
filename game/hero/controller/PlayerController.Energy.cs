namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    public float Energy { get; private set; }

    public float MaxEnergy => Stats.Get(Veyldrift.Stats.StatType.MaxEnergy);

    public bool TrySpendEnergy(float amount) => false;

    public void AddEnergy(float amount) => Energy += amount;
}
