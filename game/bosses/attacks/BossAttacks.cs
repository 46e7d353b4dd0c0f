using Veyldrift.Data;

namespace Veyldrift.Bosses;

internal static class BossAttacks
{
    public static BossAttack Get(BossAttackKind kind) => throw new NotImplementedException();
}
