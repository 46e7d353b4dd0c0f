using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>One kind of attack. It keeps nothing between two attacks, so all bosses share it.</summary>
internal abstract class BossAttack
{
    public virtual bool CanUse(BossController boss, BossAttackDef attack) => true;

    /// <summary>Announces the attack and carries it out. Whatever state it leaves the body in is undone after its end.</summary>
    public abstract IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack);
}
