namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    public bool IsDashing { get; private set; }

    public int DashCharges { get; private set; }

    public int BonusDashCharges { get; set; }

    public float DashCooldown01 => 0f;

    public void AddDashCharges(int delta) => BonusDashCharges += delta;

    public bool RefundDash(int count) => false;
}
