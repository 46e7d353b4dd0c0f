/*
 * Throws a fixed set of small images outwards from one point and lets them slow down, sink, shrink
 * and fade. Create makes the images once, and Play only resets them, so a burst played during
 * another restarts the same sparks. Each image's Enabled flag tells whether its spark is flying:
 * Play sets it, Fly clears it when the life runs out, and OnTick passes over sparks without it.
 */
namespace Veyldrift.UI;

/// <summary>Sparkles that fly out from a point whenever there is something to celebrate.</summary>
public sealed class CoreSparkleBurst : UIComponent
{
    private const float Drag = 2.5f;
    private const float Gravity = 40f;

    private Spark[] m_Sparks = [];

    /// <summary>In the middle of the parent, and unseen until it plays.</summary>
    public static CoreSparkleBurst Create(UIRect parent, int count, string name = "Sparkles")
    {
        var burst = parent.AddChild<CoreSparkleBurst>(name);
        burst.m_Sparks = new Spark[count];
        for (int i = 0; i < count; i++)
        {
            var image = CoreWidgets.SpriteImage(burst.Rect, CoreSprites.Diamond, Color.Clear, "S" + i, preserveAspect: false);
            image.Enabled = false;
            burst.m_Sparks[i].Image = image;
        }

        return burst;
    }

    /// <param name="speed">Units a second at the start.</param>
    /// <param name="life">About so many seconds.</param>
    public void Play(Color color, float speed = 120f, float life = 0.9f)
    {
        for (int i = 0; i < m_Sparks.Length; i++)
        {
            // Spark is a struct, so the ref is needed; writes to a plain local would be lost with
            // the copy.
            ref var spark = ref m_Sparks[i];
            // Spreads the sparks evenly, then shifts each by up to 0.2 radians, about 11.5
            // degrees, either way. With 12 sparks the even step is 30 degrees.
            float degrees = 360f * i / m_Sparks.Length + float.RadiansToDegrees(SharedRandom.Range(-0.2f, 0.2f));
            spark.Velocity = Vector2.FromAngle(degrees) * speed * SharedRandom.Range(0.45f, 1.1f);
            spark.Life = 0f;
            // With the default life of 0.9 a spark lasts between 0.54 and 0.99 seconds, so they
            // don't all vanish together.
            spark.MaxLife = SharedRandom.Range(0.6f, 1.1f) * life;
            spark.Spin = SharedRandom.Range(-360f, 360f);
            spark.Image.Enabled = true;
            spark.Image.Color = Color.Lerp(color, Color.White, SharedRandom.Range(0f, 0.5f));
            spark.Image.Rect.Place(Vector2.Half, Vector2.One * SharedRandom.Range(3f, 7f));
        }
    }

    /// <summary>Plays from the middle of another element.</summary>
    public void PlayFrom(UIRect source, Color color, float speed = 120f, float life = 0.9f)
    {
        // Takes the source's centre into the parent's space and makes it an offset from the
        // parent's centre. The burst must have a parent.
        Rect.AnchoredPosition = source.PointIn(Rect.Parent!, source.Area.Center) - Rect.Parent!.Area.Center;
        Play(color, speed, life);
    }

    protected override void OnTick(float deltaTime)
    {
        foreach (ref var spark in m_Sparks.AsSpan())
        {
            if (spark.Image.Enabled)
                Fly(ref spark, Clock.RealDeltaTime);
        }
    }

    protected override void OnDisabled()
    {
        // Disabling ends the burst for good: sparks in flight don't resume when the component is
        // enabled again.
        foreach (var spark in m_Sparks)
            spark.Image.Enabled = false;
    }

    private static void Fly(ref Spark spark, float deltaTime)
    {
        spark.Life += deltaTime;
        float left = 1f - spark.Life / spark.MaxLife;
        if (left <= 0f)
        {
            spark.Image.Enabled = false;
            return;
        }

        // The cap keeps a frame longer than 0.4 seconds from turning the velocity round; the spark
        // just loses its speed.
        spark.Velocity *= 1f - MathF.Min(Drag * deltaTime, 1f);
        spark.Velocity.Y -= Gravity * deltaTime;
        var rect = spark.Image.Rect;
        rect.AnchoredPosition += spark.Velocity * deltaTime;
        // Worked out from the age instead of added up, so a replayed spark starts again from no
        // rotation.
        rect.Rotation = spark.Spin * spark.Life;
        rect.Scale = new Vector2(left, left);
        // Stays fully opaque until two thirds of the life are left, then fades evenly: at a left
        // of 0.5 the alpha is 0.75.
        spark.Image.Color = spark.Image.Color.WithAlpha(Maths.Clamp01(1.5f * left));
    }

    private struct Spark
    {
        public Image Image;
        public Vector2 Velocity;
        public float Life;
        public float MaxLife;
        public float Spin;
    }
}
