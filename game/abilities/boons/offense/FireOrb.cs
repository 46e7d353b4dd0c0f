/*
 * Holds the picture and the light of one orb, and turns the distance it moves into a row of evenly
 * spaced sparks. Its owner calls MoveTo with each new place and Release once at the end. Sparks
 * are timed visuals of their own, so they outlast the orb's release.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>One of the <see cref="FireOrbs"/>: a small light that leaves sparks on its way.</summary>
internal sealed class FireOrb
{
    private const float SparkEvery = 0.09f;
    private const float LongestWay = 3f;
    private const int MostSparksAFrame = 8;

    private static readonly Color s_Hot = new(1f, 0.82f, 0.32f, 0.85f);
    private static readonly Color s_Cool = new(1f, 0.32f, 0.08f, 0.7f);

    private readonly PooledVisual m_Picture;
    private readonly SceneObject? m_Light;
    private float m_SinceSpark;
    private int m_Sparks;

    public FireOrb(Vector2 at, bool isBright)
    {
        m_Picture = PooledVisual
            .Spawn("fx.spells.fire_orb", at, Color.White, worldSize: 0.8f, DrawLayers.Projectiles, order: 6, CombatMaterials.Unlit)
            .Pulse(0.06f, 11f);
        m_Light = Cue.AttachLight(m_Picture.SceneObject, Palette.Fire, isBright ? 0.9f : 0.6f, isBright ? 2f : 1.5f, flicker: true);
    }

    public Vector2 Position => m_Picture.Transform.Position;

    public void MoveTo(Vector2 position)
    {
        var way = position - Position;
        m_Picture.Transform.Position = position;

        // The hero has jumped, and no ember flies that fast.
        if (way.Length > LongestWay)
            return;

        // Counts distance, not time, so the gaps stay even at any frame rate. With 0.05 left over
        // and a move of 0.2, sparks fall 0.16 and 0.07 behind the new place, and 0.07 is kept for
        // the next move.
        m_SinceSpark += way.Length;
        for (int left = MostSparksAFrame; left > 0 && m_SinceSpark >= SparkEvery; left--)
        {
            m_SinceSpark -= SparkEvery;
            LeaveSpark(position - way.Normalized * m_SinceSpark);
        }
    }

    public void Release()
    {
        // The light hangs on the picture's object, so it goes before that object is released.
        Pool.Despawn(m_Light);
        m_Picture.Release();
    }

    private void LeaveSpark(Vector2 at)
    {
        m_Sparks++;
        bool isCool = m_Sparks % 3 == 0;
        // The running number scatters the sparks by at most 0.04 on each axis, without drawing
        // random numbers.
        var aside = new Vector2(MathF.Sin(2.3f * m_Sparks), MathF.Cos(1.7f * m_Sparks)) * 0.04f;
        var (color, size) = isCool ? (s_Cool, 0.46f) : (s_Hot, 0.56f);
        PooledVisual.Spawn("proj.orb_small", at + aside, color, size, DrawLayers.Projectiles, order: 3).Timed(0.4f, scaleAtEnd: 0.3f);
    }
}
