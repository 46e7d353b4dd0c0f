/*
 * Moves one bit of shell from its launch to its end. Fling makes the object, gives it a random
 * direction, spin and lifetime, and from then on OnTick alone drives it until it destroys itself,
 * so callers keep no reference.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A piece of shell that flies up, spins, falls and fades.</summary>
internal sealed class EggShard : Component
{
    private const float Gravity = 14f;
    /// <summary>
    /// Counted back from the end of life: the shard is opaque until 0.3 seconds are left, and at
    /// 0.15 its alpha is 0.5.
    /// </summary>
    private const float FadeSeconds = 0.3f;

    private const string Pixels = """
        .oso
        oSHo
        ooo.
        """;

    private static readonly Drawn<Sprite> s_Picture = new(Draw);

    /// <summary>
    /// Filled by Fling right after the component is added; OnTick uses it unchecked.
    /// </summary>
    private SpriteRenderer m_Renderer = null!;
    private Vector2 m_Velocity;
    private float m_Spin;
    private Countdown m_Life;

    public static void Fling(SceneObject parent, Vector2 from, float force, Rng rng)
    {
        var renderer = PropFactory.Flat(parent, "Shell", s_Picture.Value, from, Color.White, DrawLayers.FX, order: 5);
        var shard = renderer.SceneObject.Add<EggShard>();
        shard.m_Renderer = renderer;
        // Between 20 and 160 degrees, so that each shard starts upwards, to either side.
        float angle = float.DegreesToRadians(rng.Range(20f, 160f));
        shard.m_Velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (rng.Range(2.5f, 4.5f) * force);
        shard.m_Spin = rng.Range(-600f, 600f);
        shard.m_Life.Start(rng.Range(0.7f, 1.1f));
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Life.Tick(deltaTime))
        {
            SceneObject.Destroy();
            return;
        }

        // Speed changes before position, so gravity already counts in the first step.
        m_Velocity += new Vector2(0f, -Gravity * deltaTime);
        Transform.Position += m_Velocity * deltaTime;
        Transform.LocalRotation += m_Spin * deltaTime;
        m_Renderer.Color = Color.White.WithAlpha(Maths.Clamp01(m_Life.Left / FadeSeconds));
    }

    private static Sprite Draw()
    {
        // The top text row is the highest canvas row, so y = 0 reads rows[2]. A carriage return
        // left at a row's end would do no harm, as x stops at 3.
        string[] rows = Pixels.Split('\n');
        return new PixelCanvas(4, 3).Fill((x, y) => rows[2 - y][x] switch
        {
            'o' => new Color32(70, 40, 35),
            'H' => new Color32(255, 245, 230),
            '.' => Color.Clear,
            _   => new Color(1f, 0.86f, 0.72f),
        }).ToSprite("egg_shard");
    }
}
