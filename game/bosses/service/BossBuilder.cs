namespace Veyldrift.Bosses;

internal static class BossBuilder
{
    public static float ShadowAlpha(BossProfile profile) => profile.Floating ? 0.25f : 0.45f;
}
