namespace Veyldrift.Bosses;

// How the fight ends.
internal sealed partial class BossController
{
    /// <summary>It has left the fight alive.</summary>
    public bool Fled { get; private set; }

    /// <summary>Leaves the fight through the air, without a defeat.</summary>
    public void Flee(float seconds) => throw new NotImplementedException();

    /// <summary>Removes it at once, without a death.</summary>
    public void Despawn() => throw new NotImplementedException();
}
