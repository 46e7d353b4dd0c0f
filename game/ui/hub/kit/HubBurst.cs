/*
 * Throws short-lived sparks from the middle of a control, using a fixed ring of images. Create
 * fills the ring, EmitAt starts sparks at m_Next and walks on round it, and OnTick moves and fades
 * them until their countdown ends. An image's Active flag tells whether its spark is flying, and
 * m_Flying counts those, so both have to change together.
 */
namespace Veyldrift.UI;

/// <summary>Sparks over a panel. All are made once; when they run out, the oldest flies anew.</summary>
public sealed class HubBurst : UIComponent
{
    private const int FewestSparks = 8;
    private const float AirDrag = 1.8f;

    private Spark[] m_Sparks = [];
    private int m_Next;
    private int m_Flying;

    public static HubBurst Create(UIRect parent, int capacity)
    {
        var burst = UIKit.Rect(parent, "Burst").Add<HubBurst>();
        burst.m_Sparks = new Spark[Math.Max(FewestSparks, capacity)];
        for (int i = 0; i < burst.m_Sparks.Length; i++)
        {
            var image = UIKit.Image(burst.Rect, "ui.white", name: "Spark");
            image.IsPointerTarget = false;
            image.Rect.Place(Vector2.Half, Vector2.One, Vector2.Zero);
            image.Rect.Active = false;
            burst.m_Sparks[i].Image = image;
        }

        return burst;
    }

    public void EmitAt(UIRect? target, Color color, int count, float speed, float gravity)
    {
        if (!target.Exists())
            return;

        // Turns the target's centre into an offset from this layer's own centre, which is where
        // the sparks are anchored.
        var from = target.PointIn(Rect, target.Area.Center) - Rect.Area.Center;
        Rect.SceneObject.MoveToLast();
        for (; count > 0; count--)
        {
            ref var spark = ref m_Sparks[m_Next];
            m_Next = (m_Next + 1) % m_Sparks.Length;
            // Only an idle spark raises the count. One that is taken over in mid-flight is counted
            // already, and adding it again would keep m_Flying from returning to 0.
            m_Flying += spark.Image.Rect.Active ? 0 : 1;

            // The random part is 0.35 to 1 long in any direction; the added 0.35 lifts the whole
            // burst, so Y lies between -0.65 and 1.35 before speed is applied.
            var way = Vector2.FromAngle(SharedRandom.Range(0f, 360f)) * SharedRandom.Range(0.35f, 1f) + new Vector2(0f, 0.35f);
            spark.Position = from;
            spark.Velocity = speed * way;
            spark.Gravity = gravity;
            spark.Left.Start(SharedRandom.Range(0.35f, 0.75f));
            spark.Image.Rect.Size = Vector2.One * (SharedRandom.Range(0f, 1f) < 0.3f ? 3f : 2f);
            float shade = SharedRandom.Range(0.8f, 1.15f);
            spark.Color = new Color(MathF.Min(1f, color.R * shade), MathF.Min(1f, color.G * shade), MathF.Min(1f, color.B * shade), color.A);
            spark.Image.Rect.Active = true;
            Show(spark);
        }
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Flying == 0)
            return;

        // Drag keeps about 97% of the velocity in a frame of 1/60 s. Beyond some 0.56 s the factor
        // would turn negative and send sparks backwards, hence the floor of 0.
        float seconds = Clock.RealDeltaTime, kept = MathF.Max(0f, 1f - AirDrag * seconds);
        for (int i = 0; i < m_Sparks.Length; i++)
        {
            ref var spark = ref m_Sparks[i];
            if (!spark.Image.Rect.Active)
                continue;

            if (spark.Left.Tick(seconds))
            {
                spark.Image.Rect.Active = false;
                m_Flying--;
                continue;
            }

            spark.Velocity = (spark.Velocity + new Vector2(0f, spark.Gravity * seconds)) * kept;
            spark.Position += spark.Velocity * seconds;
            Show(spark);
        }
    }

    protected override void OnDisabled()
    {
        // No spark survives the layer being disabled, so the count is reset along with the images,
        // and the next burst starts from nothing.
        m_Flying = 0;
        foreach (var spark in m_Sparks)
        {
            if (spark.Image.Exists())
                spark.Image.Rect.Active = false;
        }
    }

    private static void Show(in Spark spark)
    {
        spark.Image.Rect.AnchoredPosition = new(MathF.Round(spark.Position.X), MathF.Round(spark.Position.Y));
        float age = spark.Left.Progress;
        // Squaring the age holds the colour early and drops it late: halfway through, 75% of the
        // alpha is left.
        spark.Image.Color = spark.Color.WithAlpha(spark.Color.A * (1f - age * age));
    }

    private struct Spark
    {
        public Image Image;
        public Vector2 Position;
        public Vector2 Velocity;
        public float Gravity;
        public Color Color;
        public Countdown Left;
    }
}
