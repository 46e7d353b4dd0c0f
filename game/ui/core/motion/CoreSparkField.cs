/*
 * Runs a fixed pool of particles whose images are made once and reused. Create fills the pool
 * through Fill, and Spawn gives each particle its first life at a random age. Every tick OnTick
 * sets the wind, starts a gust when one is due, and then moves each particle or spawns it again if
 * its life is over or it has left the field. Embers take the longer way through LightEmber,
 * MoveEmber and DrawTail. Positions count from the centre of the field.
 */
namespace Veyldrift.UI;

/// <summary>
/// The fire behind a menu, in three depths: large blurred glows, ash that wanders with the wind, and embers that rise with tails, cool
/// as they age, and now and then burst upwards together.
/// </summary>
public sealed partial class CoreSparkField : UIComponent
{
    /// <summary>
    /// After a long frame the fire goes on from nearly where it was, instead of leaping ahead and
    /// ending many lives at once.
    /// </summary>
    private const float LongestStep = 0.1f;
    private const float GoneAbove = 10f;
    private const float GoneBeside = 16f;
    private const float Damping = 1.6f;

    private const float FirstGustSeconds = 2.5f;
    private const int MostPerGust = 14;
    private const float OldEnoughForGust = 0.55f;

    /// <summary>
    /// These four are multiples of an ember's Size, so picture and tail grow together.
    /// </summary>
    private const float EmberPerSize = 3.4f;
    private const float TailWidthPerSize = 1.1f;
    private const float ShortestTailPerSize = 1.2f;
    private const float LongestTailPerSize = 12f;

    private static readonly Color s_Hot   = new(1f, 1f, 1f);
    private static readonly Color s_Warm  = new(1f, 0.74f, 0.5f);
    private static readonly Color s_Dying = new(0.85f, 0.32f, 0.2f);
    private static readonly Color s_Ash   = new(0.78f, 0.7f, 0.64f);
    private static readonly Color s_Bokeh = new(1f, 0.5f, 0.2f);

    // Bokeh first, then ash, then embers: the drawing order.
    private Particle[] m_Particles = [];
    private float m_NextGust = FirstGustSeconds;
    private float m_Wind;

    private enum Layer { Ember, Ash, Bokeh }

    /// <summary>Multiplies every alpha.</summary>
    public float Intensity { get; set; } = 1f;

    // Until the first layout the field has no size of its own.
    private Vector2 Size => Rect.Width >= 1f ? Rect.Size : UIKit.ReferenceSize;

    /// <summary>The lowest quality tier gets half of each count.</summary>
    public static CoreSparkField Create(UIRect parent, int embers, int ash, int bokeh, string name = "Sparks")
    {
        var field = UIKit.Rect(parent, name).Add<CoreSparkField>();
        // Whole-number division: on the lowest tier 5 becomes 2, and 1 becomes 0.
        int share = QualityTier.Current < 1 ? 2 : 1;
        field.Fill(embers / share, ash / share, bokeh / share);
        return field;
    }

    protected override void OnTick(float deltaTime)
    {
        float step = MathF.Min(Clock.RealDeltaTime, LongestStep);
        float time = Clock.RealTime;
        // Two slow waves of different length, so the wind does not visibly repeat; it stays
        // between -8 and 8 units a second.
        m_Wind = 5f * MathF.Sin(0.11f * time) + 3f * MathF.Sin(0.27f * time + 2f);

        m_NextGust -= step;
        if (m_NextGust <= 0f)
            Gust();

        // For 640 x 360 this is 336 to the side and 190 up. There is no lower limit, because
        // embers start below the lower edge.
        var edge = Size / 2f + new Vector2(GoneBeside, GoneAbove);
        foreach (ref var particle in m_Particles.AsSpan())
        {
            particle.Life += step;
            bool isGone = particle.Position.Y > edge.Y || MathF.Abs(particle.Position.X) > edge.X;
            if (particle.Life >= particle.MaxLife || isGone)
                Spawn(ref particle);
            else
                Move(ref particle, step, time);
        }
    }

    private void Fill(int embers, int ash, int bokeh)
    {
        // With 4 bokeh and 10 ash, indices 0 to 3 are bokeh, 4 to 13 ash, and embers start at 14,
        // where the tails are made first. Ember 14 then gets tail 0. The order in which images are
        // made is the order in which they are drawn.
        var tails = new Image[embers];
        m_Particles = new Particle[bokeh + ash + embers];
        for (int i = 0; i < m_Particles.Length; i++)
        {
            var layer = i < bokeh ? Layer.Bokeh : i < bokeh + ash ? Layer.Ash : Layer.Ember;
            if (i == bokeh + ash)
                AddTails(tails);

            var sprite = layer == Layer.Bokeh ? CoreSprites.Glow : layer == Layer.Ash ? DotSprite : EmberSprite;
            m_Particles[i] = new Particle { Layer = layer, Image = Picture(sprite) };
            if (layer == Layer.Ember)
                m_Particles[i].Tail = tails[i - bokeh - ash];
            // Needs Layer and Image in place, as it chooses by the one and places the other.
            Spawn(ref m_Particles[i], anywhere: true);
        }
    }

    /// <summary>All tails lie behind all embers.</summary>
    private void AddTails(Image[] tails)
    {
        // By reference, so that the new images land in the array from which Fill hands them out.
        foreach (ref var tail in tails.AsSpan())
        {
            tail = Picture(TailSprite);
            // One unit in size, so that the scale set in DrawTail is the size in units. The pivot
            // at the top middle holds the bright end on the ember while the tail stretches and
            // turns.
            tail.Rect.Place(Vector2.Half, Vector2.One, pivot: new(0.5f, 1f));
        }
    }

    private Image Picture(Sprite sprite) => CoreWidgets.SpriteImage(Rect, sprite, Color.Clear, sprite.Name, preserveAspect: false);

    private void Gust()
    {
        m_NextGust = SharedRandom.Range(5f, 9f);
        int left = MostPerGust;
        foreach (ref var particle in m_Particles.AsSpan())
        {
            // Takes embers past 55 percent of their life, at most 14, in the order of the array.
            // They are relit rather than added, so the pool keeps its size.
            if (left > 0 && particle.Layer == Layer.Ember && particle.Life >= OldEnoughForGust * particle.MaxLife)
            {
                Spawn(ref particle, inGust: true);
                left--;
            }
        }
    }

    /// <summary>
    /// Starts a new life in the same struct and image. Only embers heed the two flags for their
    /// position; ash and bokeh appear anywhere in their area each time, and fade in there.
    /// </summary>
    private void Spawn(ref Particle particle, bool anywhere = false, bool inGust = false)
    {
        var size = Size;
        particle.Phase = SharedRandom.Range(0f, 100f);
        float pictureSize;
        switch (particle.Layer)
        {
            case Layer.Ash:
                pictureSize = SharedRandom.Range(0.6f, 1.3f);
                particle.Position = size * new Vector2(SharedRandom.Range(-0.5f, 0.5f), SharedRandom.Range(-0.5f, 0.5f));
                particle.Velocity = new Vector2(SharedRandom.Range(-7f, 7f), SharedRandom.Range(-5f, 6f));
                particle.MaxLife = SharedRandom.Range(8f, 16f);
                particle.Flicker = SharedRandom.Range(0.5f, 1.5f);
                break;

            case Layer.Bokeh:
                pictureSize = SharedRandom.Range(50f, 120f);
                particle.Position = size * new Vector2(SharedRandom.Range(-0.5f, 0.5f), SharedRandom.Range(-0.55f, 0.15f));
                particle.Velocity = new Vector2(SharedRandom.Range(-3f, 3f), SharedRandom.Range(2f, 6f));
                particle.MaxLife = SharedRandom.Range(12f, 20f);
                particle.Flicker = SharedRandom.Range(0.3f, 0.7f);
                break;

            default:
                // Must run before the picture size is worked out, because it sets Size.
                LightEmber(ref particle, size, anywhere, inGust);
                pictureSize = EmberPerSize * particle.Size;
                break;
        }

        // Comes after the switch, which sets MaxLife.
        particle.Life = anywhere ? SharedRandom.Range(0f, particle.MaxLife) : 0f;
        particle.Image.Rect.Place(Vector2.Half, Vector2.One * pictureSize, particle.Position, Vector2.Half);
    }

    private static void LightEmber(ref Particle ember, Vector2 size, bool anywhere, bool inGust)
    {
        // The power favours far, small embers: a random 0.5 gives a depth of about 0.31. Those of
        // a gust are all in the nearer half.
        float near = ember.Depth = inGust ? SharedRandom.Range(0.55f, 1f) : MathF.Pow(SharedRandom.Value, 1.7f);
        ember.Size = SharedRandom.Range(0.85f, 1.15f) * (1.35f * near + 0.55f);
        ember.Flicker = SharedRandom.Range(5f, 13f);
        ember.Heat = SharedRandom.Range(0.7f, 1f);
        if (inGust)
        {
            ember.Position = new Vector2(size.X * SharedRandom.Range(-0.1f, 0.1f), -size.Y / 2f - 4f);
            ember.Rise = 24f * near + 16f;
            // Far faster than Rise, which is at most 40 here; MoveEmber brakes the burst down to
            // it.
            ember.Velocity = new Vector2(SharedRandom.Range(-75f, 75f), SharedRandom.Range(95f, 170f));
            ember.MaxLife = SharedRandom.Range(1.8f, 3.2f);
            return;
        }

        // At the start they are everywhere, and denser low.
        float height = anywhere ? size.Y * (MathF.Pow(SharedRandom.Value, 1.6f) - 0.5f) : -size.Y / 2f - 3f;
        // Slightly wider than the field, yet inside the limit of OnTick: 333 against 336 at a
        // width of 640.
        ember.Position = new Vector2(size.X * SharedRandom.Range(-0.52f, 0.52f), height);
        ember.Rise = (34f * near + 12f) * SharedRandom.Range(0.8f, 1.25f);
        ember.Velocity = new Vector2(SharedRandom.Range(-6f, 6f), ember.Rise);
        ember.MaxLife = SharedRandom.Range(4.5f, 10f);
    }

    private void Move(ref Particle particle, float step, float time)
    {
        float age = particle.Life / particle.MaxLife;
        switch (particle.Layer)
        {
            case Layer.Ash:
                particle.Position.X += step * (m_Wind / 2f + particle.Velocity.X + 5f * MathF.Sin(0.4f * time + particle.Phase));
                particle.Position.Y += step * particle.Velocity.Y;
                Paint(particle, s_Ash, 0.4f * Fade(age, 4f, 4f) * Flicker(particle, time, 0.3f));
                break;

            case Layer.Bokeh:
                particle.Position += particle.Velocity * step;
                Paint(particle, s_Bokeh, 0.05f * Fade(age, 3f, 3f) * Flicker(particle, time, 0.25f));
                break;

            default:
                MoveEmber(ref particle, age, step, time);
                break;
        }

        particle.Image.Rect.AnchoredPosition = particle.Position;
    }

    /// <summary>The nearer it is, the more the wind takes it and the wider it sways.</summary>
    private void MoveEmber(ref Particle ember, float age, float step, float time)
    {
        // The share of surplus speed that outlasts the step: 0.84 for a step of 0.1. The inner
        // limit keeps it from going below 0.
        float damp = 1f - MathF.Min(Damping * step, 1f);
        float rise = ember.Rise * (1f - 0.45f * age);
        // Sideways speed dies away, while upward speed nears the rise: from 120 with a rise of 30,
        // a step of 0.1 leads to 105.6.
        ember.Velocity = new Vector2(ember.Velocity.X * damp, rise + damp * (ember.Velocity.Y - rise));

        float sway = MathF.Sin(0.9f * time + ember.Phase) + 0.5f * MathF.Sin(2.3f * time + 1.3f * ember.Phase);
        // From depth 0 to depth 1, the share of the wind grows from 0.4 to 1.4 and the sway factor
        // from 4 to 16.
        float drift = m_Wind * (ember.Depth + 0.4f) + ember.Velocity.X + (12f * ember.Depth + 4f) * sway;
        var motion = new Vector2(drift, ember.Velocity.Y);
        ember.Position += motion * step;

        float heat = (1f - age) * ember.Heat;
        // Two blends that meet in s_Warm at 0.5: a heat of 0.75 lies halfway to s_Hot, and 0.25
        // halfway to s_Dying.
        var color = heat > 0.5f ? Color.Lerp(s_Warm, s_Hot, 2f * (heat - 0.5f)) : Color.Lerp(s_Dying, s_Warm, 2f * heat);
        float height = Maths.Clamp01(ember.Position.Y / Size.Y + 0.5f);
        float flicker = 0.72f + 0.28f * MathF.Sin(time * ember.Flicker + 3f * ember.Phase);
        // In over the first tenth of the life and out over the last third; height dims it too,
        // down to 45 percent at the upper edge.
        float alpha = (0.5f * ember.Depth + 0.5f) * Fade(age, 10f, 3f) * flicker * (1f - 0.55f * height);
        Paint(ember, color, alpha);
        DrawTail(ember, motion, color, alpha);
    }

    private void DrawTail(in Particle ember, Vector2 motion, Color color, float alpha)
    {
        // Never null here, since only embers come this way and Fill gives each of them a tail.
        var tail = ember.Tail!;
        // The way covered in 0.05 to 0.1 seconds, up to a limit. At depth 1, size 1.9 and speed 60
        // it is 6 units, between the shortest 2.28 and the longest 22.8.
        float length = MathF.Min((0.05f * ember.Depth + 0.05f) * motion.Length, LongestTailPerSize * ember.Size);
        if (length < ShortestTailPerSize * ember.Size)
        {
            tail.Color = Color.Clear;
            return;
        }

        tail.Color = color.WithAlpha(0.75f * alpha * Intensity);
        tail.Rect.AnchoredPosition = ember.Position;
        tail.Rect.Scale = new Vector2(TailWidthPerSize * ember.Size, length);
        // The picture's bright end points up, so motion straight up, at 90 degrees, needs no turn.
        tail.Rect.Rotation = motion.Angle - 90f;
    }

    private void Paint(in Particle particle, Color color, float alpha) => particle.Image.Color = color.WithAlpha(Intensity * alpha);

    /// <summary>In at birth and out at death, each the faster the higher its rate.</summary>
    private static float Fade(float age, float inRate, float outRate) => Maths.Clamp01(inRate * age) * Maths.Clamp01(outRate * (1f - age));

    /// <summary>
    /// Swings between 1 - 2 * depth and 1: a depth of 0.3 gives 0.4 to 1, so a depth above 0.5
    /// would go below 0.
    /// </summary>
    private static float Flicker(in Particle particle, float time, float depth) =>
        1f - depth + depth * MathF.Sin(time * particle.Flicker + particle.Phase);

    /// <summary>
    /// Tail, Size, Depth, Heat and Rise are set for embers only.
    /// </summary>
    private struct Particle
    {
        public Layer Layer;
        public Image Image;
        public Image? Tail;
        public Vector2 Position;
        public Vector2 Velocity;
        public float Life;
        public float MaxLife;
        public float Size;
        public float Depth;
        public float Phase;
        public float Flicker;
        public float Heat;
        public float Rise;
    }
}
