using Veyldrift.Data;

namespace Veyldrift.Bosses;

internal static class BossPatternFallback
{
    public static float Run(BossController boss, BulletPatternDef pattern, float raw) => throw new NotImplementedException();
}
