/*
 * Keeps a fixed set of sparks rising from a sigil by recycling them: Tick ages and moves each one
 * and starts it anew when its life runs out. Lives begin at zero, so the first Tick places them
 * all unless the sigil is already spent. Once isSpent is passed, living sparks finish their rise
 * and then stay clear.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The sparks that rise from a sigil until it is spent.</summary>
internal sealed class SigilSparks
{
    private const float FarthestReach = 0.95f;
    private const float FadeOutSeconds = 0.6f;
    private const float FadeInPerSecond = 3f;

    private readonly SparkLook m_Look;
    private readonly Color m_Color;
    private readonly (SpriteRenderer Renderer, Vector2 Offset, float Life)[] m_Sparks;

    public SigilSparks(SceneObject sigil, SparkLook look, Color color)
    {
        m_Look = look;
        m_Color = color;
        m_Sparks = new (SpriteRenderer, Vector2, float)[look.Count];
        for (int i = 0; i < m_Sparks.Length; i++)
            m_Sparks[i].Renderer = Sigil.Part(sigil, "Mote", SigilArt.Spark, FxMaterials.Additive, DrawLayers.FX, order: 2);
    }

    /// <summary>Lets new ones rise within this time.</summary>
    public void Renew(float withinSeconds)
    {
        // The smaller value wins, so this can only bring a spark's next start nearer, never put it
        // off.
        for (int i = 0; i < m_Sparks.Length; i++)
            m_Sparks[i].Life = MathF.Min(m_Sparks[i].Life, SharedRandom.Range(0f, withinSeconds));
    }

    public void Tick(float deltaTime, float time, float flash, bool isSpent)
    {
        for (int i = 0; i < m_Sparks.Length; i++)
        {
            ref var spark = ref m_Sparks[i];
            spark.Life -= deltaTime;
            if (spark.Life <= 0f)
            {
                if (isSpent)
                {
                    spark.Renderer.Color = Color.Clear;
                    continue;
                }

                float reach = SharedRandom.Range(m_Look.LeastReach, FarthestReach);
                spark.Offset = Sigil.RuneOrbit * Vector2.FromAngle(SharedRandom.Range(0f, 360f)) * reach;
                spark.Life = SharedRandom.Range(m_Look.ShortestLife, m_Look.LongestLife);
            }

            spark.Offset += new Vector2(m_Look.Drift * MathF.Sin(2f * time + i), m_Look.Rise + m_Look.FlareRise * flash) * deltaTime;
            // Fades in from LongestLife downwards and out over the last 0.6 s. With LongestLife 2,
            // a life of 1.9 starts at 0.3, while one of 1.5 is fully lit at once.
            float fade = Maths.Clamp01(spark.Life / FadeOutSeconds) * Maths.Clamp01((m_Look.LongestLife - spark.Life) * FadeInPerSecond);
            // Only the shown place is snapped; Offset keeps its fractions, or slow movement would
            // be lost to rounding.
            spark.Renderer.Transform.LocalPosition = PixelGrid.Nearest(spark.Offset);
            spark.Renderer.Color = m_Color.WithAlpha(fade * m_Look.Alpha);
        }
    }
}
