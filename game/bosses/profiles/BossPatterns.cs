using Veyldrift.Data;

namespace Veyldrift.Bosses;

internal static class BossPatterns
{
    public static BulletPatternDef Resolve(string? id, BossProfile profile) => throw new NotImplementedException();

    public static BulletPatternDef GenericRing(BossProfile profile) => throw new NotImplementedException();
}
