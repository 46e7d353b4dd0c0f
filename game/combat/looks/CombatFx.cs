using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>
/// The small, short-lived sights of a fight: pooled sprites that are moved by formula, on game time. Sizes are diameters in units and
/// durations are seconds. An effect is dropped without a word while the pool is full or missing.
/// </summary>
public sealed partial class CombatFx : Component
{
    public const int MaxLive = 160;

    private const int BurstOrder = DrawLayers.BehindHeroes + 300;
    private const int MostSparks = 16;
    private const float FullCircleDegrees = 359f;
    private const float ShortestLine = 0.05f;
    private const float ZapBend = 0.35f;

    private readonly List<Item> m_Active = new(MaxLive);
    private readonly Stack<Item> m_Free = new(MaxLive);

    /// <summary>With the centre and radius of every shockwave, shown or not; the fog is blown away by it.</summary>
    public static event Action<Vector2, float>? Blasted;

    public static CombatFx? Instance { get => field.OrNone(); private set; }

    internal int LiveCount => m_Active.Count;

    /// <summary>A flash that swells and fades; without a sprite it is a soft glow.</summary>
    public static void Pop(Vector2 pos, Color color, float fromSize, float toSize, float duration, bool additive = true, Sprite? sprite = null)
    {
        var shape = new Shape(Kind.Pop, pos, color, MathF.Max(0.02f, duration)) { From = fromSize, To = toSize };
        Show(shape, sprite.OrNone() ?? ProceduralSprites.Glow, DrawLayers.Projectiles, BurstOrder + 5, additive);
    }

    public static void Sparks(Vector2 pos, Color color, int count, float speed, float duration, float coneDeg = 360f, float coneAngle = 0f)
    {
        for (int left = Maths.Clamp(count, 1, MostSparks); left > 0 && Instance.OrNone() is { LiveCount: < MaxLive }; left--)
        {
            float angle = coneDeg >= FullCircleDegrees ? SharedRandom.Range(0f, 360f) : coneAngle + coneDeg * (SharedRandom.Value - 0.5f);
            var velocity = Vector2.FromAngle(angle) * (speed * SharedRandom.Range(0.5f, 1.2f));
            var paler = Color.Lerp(color, Color.White, SharedRandom.Range(0f, 0.5f));
            float life = duration * SharedRandom.Range(0.6f, 1.1f);
            var shape = new Shape(Kind.Spark, pos, paler, life) { Reach = velocity * life, From = SharedRandom.Range(0.8f, 1.6f) };
            Show(shape, ProceduralSprites.Dot, DrawLayers.Projectiles, BurstOrder + 6);
        }
    }

    /// <summary>A tracer that thins out.</summary>
    public static void Streak(Vector2 a, Vector2 b, Color color, float width, float duration)
    {
        var shape = new Shape(Kind.Streak, a, color, MathF.Max(0.03f, duration)) { Reach = b - a, Width = width };
        if (shape.Reach.Length >= ShortestLine)
            Show(shape, ProceduralSprites.BeamCore, DrawLayers.Projectiles, BurstOrder + 4);
    }

    /// <summary>A bolt of lightning with one bend, and a flash where it strikes.</summary>
    public static void Zap(Vector2 a, Vector2 b, Color color, float width, float duration)
    {
        var way = b - a;
        if (way.Length < ShortestLine)
            return;

        float aside = MathF.Min(1f, 0.4f * way.Length) * SharedRandom.Range(-ZapBend, ZapBend);
        var bend = a + way / 2f + way.Normalized.Perpendicular * aside;
        Segment(a, bend, color, width, duration);
        Segment(bend, b, color, width, duration);
        Pop(b, color, fromSize: 0.3f, toSize: 0.9f, duration: 0.15f);
    }

    /// <summary>One straight, flickering stretch of lightning.</summary>
    public static void Segment(Vector2 a, Vector2 b, Color color, float width, float duration) =>
        Show(new Shape(Kind.Zap, a, color, duration) { Reach = b - a, Width = width }, ProceduralSprites.BeamCore, DrawLayers.Projectiles, BurstOrder + 7);

    public static void Shockwave(Vector2 center, float radius, Color color, float duration)
    {
        Blasted.Deliver(center, radius);
        var ring = RoundShapes.Ring(radius);
        float scale = RoundShapes.Scale(ring, radius);
        var shape = new Shape(Kind.Ring, center, color, duration) { From = 0.2f * scale, To = scale };
        Show(shape, ring, DrawLayers.FloorDecal, order: 20);
    }

    /// <summary>A crescent that sweeps past the angle: counter-clockwise, or mirrored and clockwise when flipped.</summary>
    public static void Slash(Vector2 center, float angleDeg, float radius, float sweepDeg, Color color, float duration, bool flip = false)
    {
        float turn = flip ? -1f : 1f;
        var shape = new Shape(Kind.Slash, center, color, MathF.Max(0.04f, duration))
        {
            From = angleDeg - turn * sweepDeg / 2f,
            To = angleDeg + turn * sweepDeg / 2f,
            Width = turn * 2f * MathF.Max(0.1f, radius),
        };
        Show(shape, ProceduralSprites.Crescent, DrawLayers.Projectiles, BurstOrder + 4);
    }

    /// <summary>A glow that gathers on an attacker and bursts when the attack comes.</summary>
    public static void TelegraphGlow(Transform? follow, Vector2 offset, Vector2 fallbackPos, Color color, float duration, float size)
    {
        var shape = new Shape(Kind.FollowGlow, fallbackPos, color, MathF.Max(0.05f, duration)) { Follow = follow, Reach = offset, To = size };
        Show(shape, ProceduralSprites.Glow, DrawLayers.Projectiles, BurstOrder + 6);
    }

    /// <summary>A warning ring on the floor that fills from the middle.</summary>
    public static void TelegraphCircle(Vector2 center, float radius, float duration, Color color)
    {
        var ring = RoundShapes.Ring(radius);
        var shape = new Shape(Kind.Telegraph, center, color, MathF.Max(0.05f, duration)) { To = RoundShapes.Scale(ring, radius) };
        Show(shape, ring, DrawLayers.FloorDecal, order: 10, additive: false);
    }

    public static void ClearAll()
    {
        if (Instance.OrNone() is not { } pool)
            return;

        for (int index = pool.LiveCount - 1; index >= 0; index--)
            pool.Release(index);
    }

    internal static void ResetStatics()
    {
        Instance = null;
        Blasted = null;
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnTick(float deltaTime)
    {
        for (int index = m_Active.Count - 1; index >= 0; index--)
        {
            var item = m_Active[index];
            if (item.Progress is < 1f and var progress)
                item.Draw(progress);
            else
                Finish(index);
        }
    }

    private static void Show(in Shape shape, Sprite sprite, SortingLayer layer, int order, bool additive = true)
    {
        if (Instance.OrNone() is not { LiveCount: < MaxLive } pool)
            return;

        var item = pool.m_Free.TryPop(out var free) ? free : new Item(pool.SceneObject);
        item.Begin(shape, sprite, additive ? CombatMaterials.Additive : CombatMaterials.Unlit, layer, order);
        pool.m_Active.Add(item);
    }

    private void Finish(int index)
    {
        var shape = m_Active[index].Shape;
        Release(index);
        if (shape.Kind == Kind.FollowGlow)
            Pop(shape.FollowedPosition, shape.Color, fromSize: 0.9f * shape.To, toSize: 1.8f * shape.To, duration: 0.14f);
    }

    private void Release(int index)
    {
        m_Active[index].Hide();
        m_Free.Push(m_Active[index]);
        m_Active.RemoveAt(index);
    }
}
