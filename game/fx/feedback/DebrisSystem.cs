/*
 * Keeps three pools of debris under one root: flying bits, brief shapes and floor stains. Burst,
 * Streak, Pop, Ring, Splat and Scorch each take a component from a pool, dress it and start it,
 * mostly after a test that the place is in view. Tick then moves on whatever is live, and Clear
 * ends it all at once.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>What a blow leaves behind: chips that fly and lie, sparks, slashes, rings over the floor and stains. It runs on game time.</summary>
internal sealed class DebrisSystem(SceneObject root)
{
    private const int MostBits = 360;
    private const float ViewMargin = 2f;
    private const float FloorFlatness = 0.75f;
    private const float SizeOfLargeStain = 1.6f;
    private const float ScorchAlpha = 0.62f;
    private const float ScorchSeconds = 60f;

    /// <summary>Under mist, liquids and holes: nothing lies on lava or on air.</summary>
    internal const int LyingOrder = 0;

    private readonly OneShots<DebrisBit> m_Bits = new(root, "Debris", MostBits);
    private readonly OneShots<DebrisShape> m_Shapes = new(root, "DebrisShape", capacity: 64);
    /// <summary>
    /// Apart from the brief shapes, so that a flurry of slashes cannot use up the places of
    /// long-lived stains.
    /// </summary>
    private readonly OneShots<DebrisShape> m_Splats = new(root, "DebrisShape", capacity: 32);

    /// <summary>
    /// Checked by TakeBit for each new bit; a lower value thins the debris without a new pool.
    /// </summary>
    public int Budget { get; set; } = MostBits;

    /// <summary>
    /// Scorches share the pool and so count here, but Scorch places its own whatever the count.
    /// </summary>
    public int SplatBudget { get; set; } = 28;

    public void Burst(in DebrisThrow thrown)
    {
        if (thrown.Count <= 0 || !FxView.IsVisible(thrown.Ground, ViewMargin))
            return;

        // Without a direction the whole fan is turned at random.
        float middle = HasDirection(thrown.Direction) ? thrown.Direction.Angle : SharedRandom.Range(0f, 360f);
        // A spread of 80 degrees throws up to 40 to either side of the blow; 360 covers the full
        // circle.
        float half = Maths.Clamp(thrown.Spread, 0f, 360f) / 2f;
        for (int left = thrown.Count; left > 0; left--)
        {
            var way = Vector2.FromAngle(middle + SharedRandom.Range(-half, half)) * (thrown.Power * SharedRandom.Range(0.8f, 3.4f));
            // The lower limit starts a bit above the floor, so that a chip does not touch down
            // before it has flown.
            float from = MathF.Max(0.05f, thrown.Height + SharedRandom.Range(-0.12f, 0.12f));
            // The height of a jump grows with the square of the rise, so the root makes it grow in
            // step with Power. A Power of 1.25 gives a rise about 1.12 times as fast.
            float rise = MathF.Sqrt(thrown.Power) * SharedRandom.Range(2.2f, 6.5f);
            var color = SharedRandom.Value < 0.5f ? thrown.A : thrown.B;
            // The way is flattened upwards and downwards to fit a floor seen at a slant. Glowing
            // debris is thrown as sparks, which never land.
            TakeBit().Throw(thrown.Ground, from, new Vector2(way.X, way.Y * FloorFlatness), rise, color, thrown.Glows, thrown.IsLarge);
        }
    }

    /// <summary>A slash across the way of a blow.</summary>
    public void Streak(Vector2 at, Vector2 blow, Color color, float size)
    {
        if (!FxView.IsVisible(at, 1.5f))
            return;

        // A blow to the right, at 0 degrees, gives a slash between 62 and 118 degrees, so repeated
        // blows do not look alike.
        float across = 90f + (HasDirection(blow) ? blow.Angle : 0f) + SharedRandom.Range(-28f, 28f);
        var shape = m_Shapes.Take();
        shape.Wear(DebrisSprites.Streak, FxMaterials.Additive, DrawLayers.Projectiles, DrawLayers.BehindHeroes + 300 + 8);
        shape.Play(DebrisShape.Kind.Streak, at, color.WithAlpha(1f), 0.55f * size, 1.35f * size, seconds: 0.11f, across);
    }

    public void Pop(Vector2 at, float radius, Color color)
    {
        if (!FxView.IsVisible(at, radius + 1f))
            return;

        var shape = m_Shapes.Take();
        shape.Wear(RoundShapes.Disc(radius), FxMaterials.Additive, DrawLayers.Projectiles, DrawLayers.BehindHeroes + 300 + 7);
        shape.Play(DebrisShape.Kind.Pop, at, color, from: 0.5f, to: 1.2f, seconds: 0.12f);
    }

    public void Ring(Vector2 at, Color color, float radius, float seconds)
    {
        if (!FxView.IsVisible(at, radius + 1f))
            return;

        var ring = RoundShapes.Ring(radius);
        float scale = RoundShapes.Scale(ring, radius);
        var shape = m_Shapes.Take();
        shape.Wear(ring, FxMaterials.Additive, DrawLayers.FloorDecal, order: 30);
        // Opens from a fifth of the full scale; the limit keeps very short rings visible for 0.1
        // seconds.
        shape.Play(DebrisShape.Kind.Ring, at, color.WithAlpha(0.9f), 0.2f * scale, scale, MathF.Max(0.1f, seconds));
    }

    /// <summary>A stain on the floor; too many push out the oldest.</summary>
    public void Splat(Vector2 at, Color color, float size, float seconds)
    {
        if (color.A <= 0f || !FxView.IsVisible(at, ViewMargin))
            return;

        // Makes room before taking, one stain for one, so the new stain does not raise the count.
        if (m_Splats.Live.Length >= SplatBudget)
            m_Splats.EndOldest();
        var splat = m_Splats.Take();
        var stain = splat.Wear(DebrisSprites.AnySplat, FxMaterials.Lit, DrawLayers.FloorDecal, LyingOrder);
        // Flipping both ways at random gives four looks for each map.
        stain.FlipX = SharedRandom.Value < 0.5f;
        stain.FlipY = SharedRandom.Value < 0.5f;
        // Only whole scales are used: a size of 1.5 stays at 1 and 1.6 goes to 2.
        float scale = size >= SizeOfLargeStain ? 2f : 1f;
        splat.Play(DebrisShape.Kind.Splat, at, color, scale, scale, MathF.Max(1f, seconds));
    }

    /// <summary>Soot where a lord has burnt out.</summary>
    public void Scorch(Vector2 at)
    {
        // Without this picture there is no mark at all, and nothing is taken from the pool.
        if (Art.TrySprite("decal.scorch").OrNone() is not { } soot)
            return;

        var scorch = m_Splats.Take();
        scorch.Wear(soot, FxMaterials.Lit, DrawLayers.FloorDecal, LyingOrder);
        scorch.Play(DebrisShape.Kind.Splat, at, Color.White.WithAlpha(ScorchAlpha), 1f, 1f, ScorchSeconds);
    }

    public void Tick(float deltaTime)
    {
        // While game time stands still, debris neither moves nor ages.
        if (deltaTime <= 0f)
            return;

        foreach (var bit in m_Bits.Live)
            bit.Tick(deltaTime);
        foreach (var shape in m_Shapes.Live)
            shape.Tick(deltaTime);
        foreach (var splat in m_Splats.Live)
            splat.Tick(deltaTime);
    }

    public void Clear()
    {
        m_Bits.EndAll();
        m_Shapes.EndAll();
        m_Splats.EndAll();
    }

    /// <summary>
    /// Treats anything up to 0.01 long as no direction, since its angle would mean nothing.
    /// </summary>
    private static bool HasDirection(Vector2 way) => way.LengthSquared > 0.0001f;

    /// <summary>Over the budget, a bit that lies goes before one that flies.</summary>
    private DebrisBit TakeBit()
    {
        var live = m_Bits.Live;
        if (live.Length >= Budget)
        {
            // Stands if no bit has landed, so there is always one to give up.
            var victim = live[0];
            foreach (var bit in live)
            {
                if (bit.HasLanded)
                {
                    victim = bit;
                    break;
                }
            }

            // Must come before Take, so that the new bit replaces the victim instead of adding to
            // the live ones.
            victim.SceneObject.Active = false;
        }

        return m_Bits.Take();
    }
}
