using Veyldrift.Data;

namespace Veyldrift.Bosses;

internal static class BossSummons
{
    public static EnemyDef? Pick(BossController boss, string? summonId) => throw new NotImplementedException();
}
