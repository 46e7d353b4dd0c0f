using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>What the act makes of a boss, and what all bosses share.</summary>
public static class BossTuning
{
    /// <summary>The colour of attacks without an element.</summary>
    public static readonly Color PhysicalColor = new(1f, 0.38f, 0.3f);

    private const float LargestMultiple = 4f;
    private const float DamagePerMultiple = 7f;
    private const int RiftActOutsideRun = 4;

    // By act.                                                  1      2      3      4      5      6      7      8
    private static readonly IReadOnlyList<float> s_ActDamage = [1f,    1.08f, 1.12f, 1.15f, 1.2f,  1.23f, 1.26f, 1.3f ];
    private static readonly IReadOnlyList<float> s_ActHealth = [1.68f, 1.79f, 1.89f, 2.18f, 2.22f, 2.29f, 2.42f, 2.54f];
    private static readonly IReadOnlyList<float> s_MiniFury  = [0.12f, 0.14f, 0.16f, 0.2f,  0.22f, 0.24f, 0.26f, 0.28f];

    /// <summary>At any tier of gloom the hoard wyrm fights to the death, instead of fleeing.</summary>
    internal static bool WyrmIsHunted => BossSvc.GloomTier > 0;

    public static float ActHealth(int act) => s_ActHealth.AtAct(act);

    public static float MiniFury(int act) => s_MiniFury.AtAct(act);

    /// <summary>An authored damage in this act. Up to 4 it is a multiple of 7 points, above that it is points.</summary>
    public static float BaseDamage(float raw)
    {
        float points = raw <= LargestMultiple ? raw * DamagePerMultiple : raw;
        return MathF.Max(0f, points) * s_ActDamage.AtAct(CurrentAct());
    }

    /// <summary>1 outside a run.</summary>
    public static int CurrentAct() => ActOfRun(outsideRun: 1);

    /// <summary>A rift belongs to the act in which it opens.</summary>
    public static int ActOfBiome(string? biomeId) =>
        !ContentDB.Biomes.TryGet(biomeId, out var biome) ? 1 : biome.IsRift ? ActOfRun(RiftActOutsideRun) : biome.Act;

    /// <summary>Where the camera looks when a boss dies: at the boss, but never so far away that the hero leaves the view.</summary>
    public static Vector2 DeathFocusPoint(Camera? camera, Vector2 center, Vector2? hero)
    {
        if (!camera.Exists() || !camera.IsOrthographic || hero is not { } stays)
            return center;

        var extents = new Vector2(camera.Aspect, 1f) * camera.Size;
        var margin = Vector2.Max(Vector2.Zero, 0.8f * extents - new Vector2(1.5f, 1.5f));
        return Vector2.Min(Vector2.Max(center, stays - margin), stays + margin);
    }

    private static int ActOfRun(int outsideRun) =>
        Party.Run is { } run ? Math.Max(1, run.Act) : outsideRun;
}
