using Veyldrift.Combat;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    public event Func<DamageInfo, IDamageable?, DamageInfo>? OutgoingDamageModifiers;

    public event Action<DamageInfo, DamageResult, IDamageable?>? HitLanded;

    public DamageInfo ModifyOutgoing(DamageInfo info, IDamageable? target) => OutgoingDamageModifiers?.Invoke(info, target) ?? info;

    public void NotifyHitLanded(DamageInfo info, DamageResult result, IDamageable? target) => HitLanded?.Invoke(info, result, target);
}
