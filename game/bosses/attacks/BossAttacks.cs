using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The one object of each kind of attack.</summary>
internal static class BossAttacks
{
    private static readonly BossAttack s_Pattern = new PatternAttack();

    public static BossAttack Get(BossAttackKind kind) => kind switch
    {
        _ => s_Pattern,
    };
}
