namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    /// <summary>The hero lies and waits for a revive, or for the end of the run.</summary>
    public bool IsDown { get; private set; }

    public void GrantArrivalGrace(float seconds) => Health.GrantInvulnerability(seconds);
}
