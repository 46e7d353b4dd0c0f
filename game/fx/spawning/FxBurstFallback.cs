/*
 * Turns a keyed effect request into a burst of particles, which FxSpawner asks for when the art
 * has neither clip nor still. Emit reads style and colour from the key's words, then passes the
 * numbers of that style to Throw, Raise or ThrowRing, which send the particles off one by one.
 * Bursts share four particle systems, each made by Find on first use and kept in its field. No
 * burst is tracked afterwards: it ends as its particles run out of life.
 */
using Veyldrift.Gfx;
using static Veyldrift.FX.FxMaterials;

namespace Veyldrift.FX;

/// <summary>Bursts of particles in place of effects that have no art, so that every event of the game shows something.</summary>
internal sealed class FxBurstFallback(SceneObject root)
{
    /// <summary>
    /// One pixel of the art in world units. Sparks and drops are sized by it and not by the
    /// request's scale, so a large burst gets more and faster specks, not bigger ones.
    /// </summary>
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;
    private const float LeastScale = 0.2f;
    private const float MostScale = 6f;
    private const float LeastBudget = 0.25f;
    private const int MostParticles = 48;
    private const float Jitter = 0.05f;

    private static readonly Color s_Smoke = new(0.25f, 0.22f, 0.24f, 0.8f);

    /// <summary>
    /// These stay null until a style first needs them. Go through the properties to emit, as they
    /// create what is missing.
    /// </summary>
    private ParticleSystem? m_Sparks;
    private ParticleSystem? m_Puffs;
    private ParticleSystem? m_Glows;
    private ParticleSystem? m_Drops;

    /// <summary>A factor on the number of particles.</summary>
    public float Budget { get; set => field = Maths.Clamp(value, LeastBudget, 1f); } = 1f;

    private ParticleSystem Sparks => Find(ref m_Sparks, "FallbackSparks", 20, 192, FxTextures.Dot1, ParticleBlend.Additive, 0.35f, (1f, 0.4f), 0.6f);

    private ParticleSystem Puffs => Find(ref m_Puffs, "FallbackPuffs", 18, 96, FxTextures.Soft, ParticleBlend.Alpha, 0.25f, (0.6f, 1.35f), 0.35f);

    private ParticleSystem Glows => Find(ref m_Glows, "FallbackGlows", 19, 96, FxTextures.Soft, ParticleBlend.Additive, 0.2f, (1f, 0.3f), 0.5f);

    /// <summary>
    /// The one system with gravity, and without damping, so drops fall in an arc while the others
    /// slow down.
    /// </summary>
    private ParticleSystem Drops =>
        Find(ref m_Drops, "FallbackDrops", 17, 96, FxTextures.Dot1, ParticleBlend.Alpha, 0f, (1f, 0.6f), 0.7f, gravity: 1.6f);

    /// <summary>
    /// Reads the position once and ignores Follow, so a burst stays where it was thrown even if its
    /// body moves on.
    /// </summary>
    public void Emit(in FxRequest request)
    {
        var style = FxKeyWords.StyleOf(request.Key);
        var color = FxKeyWords.ColorOf(request.Key, style);
        // Without a tint the key's own colour stays. A white tint changes only the alpha.
        if (request.Tint is { } tint)
            color = FxKeyWords.Tinted(color, style, tint);

        // Zero, negative and NaN scales count as 1; others are held between 0.2 and 6, so 0.1
        // becomes 0.2.
        float s = request.Scale > 0f ? Maths.Clamp(request.Scale, LeastScale, MostScale) : 1f;
        var at = new Burst(request.Position, color, request.Rotation);
        var fine = new Between<float>(Pixel, 2f * Pixel);
        switch (style)
        {
            case BurstStyle.Spark:
                Throw(Sparks, at, Count(7f * s), new(2.5f * s, 5.5f * s), fine, new(0.12f, 0.25f), spread: 1.2f);
                break;

            case BurstStyle.CritSpark:
                Throw(Sparks, at, Count(12f * s), new(3.5f * s, 7.5f * s), fine, new(0.15f, 0.3f), spread: 1.6f);
                // The flash is one glow at rest. Its count bypasses Count, so no budget can thin
                // it out.
                Throw(Glows, at, 1, 0f, new(0.6f * s, 0.7f * s), 0.12f);
                break;

            case BurstStyle.Explosion:
                // The count leaves out the scale: a larger explosion has equally many glows, each
                // of them larger.
                Throw(Glows, at, Count(3f), new(0f, 0.4f), new(1.1f * s, 1.5f * s), new(0.18f, 0.25f));
                Throw(Sparks, at, Count(18f * s), new(3f * s, 8f * s), new(Pixel, 2.5f * Pixel), new(0.25f, 0.5f));
                // Smoke keeps its own dark colour, whatever the key or the tint says.
                Throw(Puffs, at with { Color = s_Smoke }, Count(7f * s), new(0.6f * s, 1.8f * s), new(0.5f * s, 0.8f * s), new(0.45f, 0.8f));
                break;

            case BurstStyle.Puff:
                Throw(Puffs, at, Count(8f * s), new(0.6f * s, 1.6f * s), new(0.35f * s, 0.6f * s), new(0.35f, 0.6f));
                break;

            case BurstStyle.Heal:
                Raise(Glows, at, Count(8f * s), width: 0.6f * s, new(0.25f, 0.45f), speed: 1.2f, height: 0.3f * s);
                var paler = Color.Lerp(color, Color.White, 0.4f);
                Raise(Sparks, at with { Color = paler }, Count(6f * s), width: 0.5f * s, new(Pixel, 1.5f * Pixel), speed: 1.6f, height: 0.6f * s);
                break;

            case BurstStyle.Sparkle:
                Throw(Sparks, at, Count(8f * s), new(0.8f * s, 2.4f * s), fine, new(0.35f, 0.6f));
                Throw(Glows, at, 1, 0f, 0.5f * s, 0.15f);
                break;

            case BurstStyle.Dust:
                Throw(Puffs, at, Count(5f * s), new(0.4f * s, 1.1f * s), new(0.25f * s, 0.4f * s), new(0.25f, 0.45f));
                break;

            case BurstStyle.Shards:
                Throw(Sparks, at, Count(12f * s), new(2f * s, 5f * s), new(1.5f * Pixel, 2.5f * Pixel), new(0.25f, 0.45f));
                Throw(Glows, at, 1, 0f, 0.9f * s, 0.15f);
                break;

            case BurstStyle.Blood:
                Throw(Drops, at, Count(9f * s), new(1.2f * s, 3.2f * s), fine, new(0.3f, 0.55f), spread: 1.4f);
                break;

            case BurstStyle.Element:
                Throw(Glows, at, Count(4f * s), new(0.3f * s, 1.2f * s), new(0.25f * s, 0.45f * s), new(0.2f, 0.4f));
                Throw(Sparks, at, Count(8f * s), new(1.5f * s, 4f * s), fine, new(0.2f, 0.4f));
                break;

            case BurstStyle.Rise:
                Raise(Sparks, at, Count(8f * s), width: 0.6f * s, fine, speed: 1.4f, height: 0.5f * s);
                break;

            case BurstStyle.Ring:
                ThrowRing(Sparks, at, Count(16f * s), speed: 2.2f * s, fine, life: 0.35f);
                Throw(Glows, at, 1, 0f, s, 0.25f);
                break;
        }
    }

    /// <summary>
    /// Goes through the fields because the properties would create systems only to empty them.
    /// </summary>
    public void Clear()
    {
        m_Sparks.OrNone()?.Clear();
        m_Puffs.OrNone()?.Clear();
        m_Glows.OrNone()?.Clear();
        m_Drops.OrNone()?.Clear();
    }

    private static float Pick(Between<float> range) => SharedRandom.Range(range.From, range.To);

    /// <param name="system">What they are made of.</param>
    /// <param name="burst">Where, in which colour and which way.</param>
    /// <param name="count">How many.</param>
    /// <param name="speed">In units a second.</param>
    /// <param name="size">In units.</param>
    /// <param name="life">In seconds.</param>
    /// <param name="spread">The cone around the burst's own way, in radians; 0 throws them all around.</param>
    private static void Throw(
        ParticleSystem system, in Burst burst, int count, Between<float> speed, Between<float> size, Between<float> life, float spread = 0f)
    {
        for (int left = count; left > 0; left--)
        {
            // The spread is the full cone, hence the half: 1.2 radians gives up to 0.6 to either
            // side, about 34 degrees, added to the burst's angle in degrees. With no spread that
            // angle is not used.
            float angle = spread > 0f
                ? burst.Angle + SharedRandom.Range(-spread, spread) / 2f * Maths.RadiansToDegrees
                : SharedRandom.Range(0f, 360f);
            var velocity = Vector2.FromAngle(angle) * Pick(speed);
            var at = burst.At + new Vector2(SharedRandom.Range(-Jitter, Jitter), SharedRandom.Range(-Jitter, Jitter));
            system.Emit(at, velocity, Pick(size), Pick(life), burst.Color);
        }
    }

    /// <summary>
    /// Lets particles climb from a strip around the burst, whose angle plays no part. Lifetimes are
    /// fixed here at 0.45 to 0.8 seconds.
    /// </summary>
    private static void Raise(ParticleSystem system, in Burst burst, int count, float width, Between<float> size, float speed, float height)
    {
        for (int left = count; left > 0; left--)
        {
            // The width is the whole strip, so 0.6 reaches 0.3 to each side. Starting points run
            // from 0.1 below the position up to the height.
            var at = burst.At + new Vector2(SharedRandom.Range(-width, width) / 2f, SharedRandom.Range(-0.1f, height));
            var velocity = new Vector2(SharedRandom.Range(-0.15f, 0.15f), SharedRandom.Range(0.6f * speed, speed));
            system.Emit(at, velocity, Pick(size), SharedRandom.Range(0.45f, 0.8f), burst.Color);
        }
    }

    /// <summary>
    /// Spaces the directions evenly at one shared speed and life, so the particles stay on a circle
    /// as it widens: 16 of them leave 22.5 degrees apart. The burst's angle is not used.
    /// </summary>
    private static void ThrowRing(ParticleSystem system, in Burst burst, int count, float speed, Between<float> size, float life)
    {
        for (int index = 0; index < count; index++)
            system.Emit(burst.At, Vector2.FromAngle(360f * index / count) * speed, Pick(size), life, burst.Color);
    }

    /// <summary>
    /// Applies the budget before the limits. At budget 0.25 a wish for 7 gives 1.75, rounded to 2,
    /// and at least one particle always remains. A wish for 108 at budget 0.5 is 54 and still ends
    /// at 48.
    /// </summary>
    private int Count(float number) => Maths.Clamp(Maths.RoundToInt(Budget * number), 1, MostParticles);

    /// <summary>
    /// Returns the kept system or builds it and stores it through the reference. The settings apply
    /// only while building, so one field must always be asked for with the same arguments.
    /// </summary>
    private ParticleSystem Find(
        ref ParticleSystem? kept, string name, int order, int most, Texture texture, ParticleBlend blend, float damping,
        (float Start, float End) size, float fadeFrom, float gravity = 0f)
    {
        // Asks for existence, not just for null, so that a system destroyed along with its scene
        // object is built anew.
        if (kept.Exists())
            return kept;

        var system = ParticleKit.Create(name, root, Particle(texture, blend), DrawLayers.FX, order);
        system.RunsOffScreen = true;
        system.MaxParticles = most;
        system.Gravity = gravity;
        system.Damping = damping;
        system.SizeOverLife = size;
        // Times here are shares of a particle's life. With fadeFrom 0.6, a spark that lives 0.5
        // seconds is at full strength for 0.3 and fades over the last 0.2.
        system.AlphaOverLife.AddRange(new AlphaKey(0f, 1f), new AlphaKey(fadeFrom, 1f), new AlphaKey(1f, 0f));
        return kept = system;
    }

    /// <summary>
    /// The angle is in degrees, unlike the spread given to Throw.
    /// </summary>
    private readonly record struct Burst(Vector2 At, Color Color, float Angle);
}
