using Veyldrift.Data;

namespace Veyldrift.Bosses;

internal static class BossDefaults
{
    public static IReadOnlyList<BossPhaseDef> Phases(BossDef boss) => throw new NotImplementedException();
}
