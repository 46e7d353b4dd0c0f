using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>
/// What signature shots leave behind where they end. It goes off a little later, whatever has become of the weapon by then.
/// </summary>
public static class SignatureBlasts
{
    private const int Bomblets = 5;
    private const float BombletDistance = 1.6f;
    private const float DistanceToWall = 0.2f;

    private static SceneObject? s_Root;

    private static SceneObject Root => s_Root.Exists() ? s_Root : s_Root = new SceneObject("[SignatureBlasts]");

    /// <summary>A ring of small bombs, one after the other.</summary>
    public static void Cluster(Vector2 at, in DamageInfo hit, Color color)
    {
        float from = SharedRandom.Range(0f, 360f);
        for (int i = 0; i < Bomblets; i++)
        {
            var way = Vector2.FromAngle(from + 360f * i / Bomblets) * (BombletDistance * SharedRandom.Range(0.7f, 1.15f));
            Start<Bomblet>(CombatUtil.ClampToWalls(at, at + way, DistanceToWall), hit, color, delay: 0.22f + 0.07f * i);
        }
    }

    /// <summary>Drags everything in and then implodes.</summary>
    public static void Singularity(Vector2 at, in DamageInfo hit, Color color)
    {
        Start<Vortex>(at, hit, color, delay: 1.1f);
        CombatAudio.Play("sfx.shadow", at, volume: 0.8f, minInterval: 0.1f);
    }

    /// <summary>Falls from the sky and leaves the ground burning.</summary>
    public static void Meteor(Vector2 at, in DamageInfo hit, in DamageInfo burn, Color color) =>
        Start<Meteor>(at, hit, color, delay: 0.4f).Burn = burn;

    internal static void ResetStatics() => s_Root = null;

    private static T Start<T>(Vector2 at, in DamageInfo hit, Color color, float delay) where T : SignatureBlast, new()
    {
        var blast = Waiting<T>();
        blast.Begin(at, hit, color, delay);
        return blast;
    }

    /// <summary>One that has gone off, else a new one.</summary>
    private static T Waiting<T>() where T : SignatureBlast, new()
    {
        foreach (var child in Root.Children)
        {
            if (!child.Active && child.Get<T>().OrNone() is { } spent)
                return spent;
        }
        return new SceneObject(typeof(T).Name, Root).Add<T>();
    }
}
