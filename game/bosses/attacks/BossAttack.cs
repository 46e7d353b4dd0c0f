using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>One kind of attack. It keeps nothing between two attacks, so all bosses share it.</summary>
internal abstract class BossAttack
{
    private const float AddsOneFrom = 0.27f;

    public virtual bool CanUse(BossController boss, BossAttackDef attack) => true;

    /// <summary>Announces the attack and carries it out. Whatever state it leaves the body in is undone after its end.</summary>
    public abstract IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack);

    /// <summary>How often an attack comes that an aggressive boss repeats once more.</summary>
    protected static int Repeats(BossController boss, BossAttackDef attack, int most) =>
        Math.Clamp(attack.Count + (boss.Aggression >= AddsOneFrom ? 1 : 0), 1, most);

    /// <summary>The frame's share of what even a frozen boss brings to its end.</summary>
    protected static float FlightStep(BossController boss) => boss.FlightPace * Clock.DeltaTime;

    protected static string KeyOr(string? own, string usual) => string.IsNullOrEmpty(own) ? usual : own;
}
