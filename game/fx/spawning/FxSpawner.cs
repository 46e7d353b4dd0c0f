using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>
/// Shows keyed effects: as the particles, the clip or the still that the art has under the key, else as a burst that fits its words.
/// When too many live, the oldest makes room.
/// </summary>
internal sealed class FxSpawner(SceneObject root)
{
    public const int MostSprites = 72;
    public const int MostParticles = 24;

    private const float CullMargin = 2.5f;
    private const float SecondsWithoutParticles = 3f;
    private const int SortingOrders = 200;

    // Lies on the floor, fainter and smaller than it was drawn, so that it never hides what walks through it.
    private const string Puddle = "fx.poison";
    private const float PuddleScale = 0.5f;
    private const float PuddleAlpha = 0.5f;
    private const float PuddleSeconds = 0.8f;
    private const int PuddleOrder = 60;
    private const int PuddleOrders = 20;

    private const float LargestPixel = 1.5f;
    private const int MostInBillow = 14;
    private const float GoldenAngle = 137.5f;
    private const float BillowSeconds = 0.14f;

    // Its picture is drawn upright.
    private const string BigSlash = "fx.slash_big";
    private const float BigSlashTurn = 90f;

    private readonly OneShots<FxSpriteOneShot> m_Sprites = new(root, "FxSprite", MostSprites);
    private readonly List<FxParticleOneShot> m_Particles = new(MostParticles);
    private int m_Order;

    public FxBurstFallback Bursts { get; } = new(root);

    /// <summary>None for what lies out of view, unless it follows a body, and for a burst.</summary>
    public SceneObject? Spawn(FxRequest request)
    {
        if (float.IsNaN(request.Position.X) || float.IsNaN(request.Position.Y) ||
            (!request.Follow.Exists() && !FxView.IsVisible(request.Position, MathF.Abs(request.Scale) + CullMargin)))
            return null;

        if (Art.HasTemplate(request.Key) && Art.Template(request.Key).OrNone() is { } template)
            return SpawnParticles(template, request);

        if (request.Key == BigSlash)
            request = request with { Rotation = request.Rotation + BigSlashTurn };

        var painted = request with { Tint = request.Tint ?? FxKeyWords.UsualTintOf(request.Key) };
        if (Art.Anim(request.Key) is { } clip)
        {
            return request.Key == Puddle ? SpawnPuddle(clip, painted)
                : painted.Scale >= LargestPixel && !painted.Follow.Exists() && IsCloud(request.Key) ? SpawnBillow(clip, painted)
                : SpawnClip(clip, painted);
        }
        if (Art.TrySprite(request.Key).OrNone() is { } still)
            return SpawnStill(still, painted);

        Bursts.Emit(request);
        return null;
    }

    public void Prewarm(int sprites) => m_Sprites.Prewarm(sprites);

    public void ClearAll()
    {
        m_Sprites.EndAll();
        DropEndedParticles();
        foreach (var shot in m_Particles)
            Pool.Despawn(shot.SceneObject);
        Bursts.Clear();
    }

    private SceneObject SpawnClip(AnimClip clip, in FxRequest request)
    {
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.FX, NextOrder());
        shot.Play(clip, request);
        return shot.SceneObject;
    }

    private static bool IsCloud(string key) =>
        FxKeyWords.StyleOf(key) is BurstStyle.Explosion or BurstStyle.Puff or BurstStyle.Dust || key is "fx.fire" or "fx.shadow";

    /// <summary>A large cloud is many small ones that break out one after the other: magnified, its pixels would show.</summary>
    private SceneObject SpawnBillow(AnimClip clip, in FxRequest request)
    {
        float half = clip.Frames[0].Bounds.Extents.X, reach = half * (request.Scale - 0.8f);
        int count = Math.Clamp(Maths.RoundToInt(1.5f * request.Scale * request.Scale), 4, MostInBillow);
        SceneObject? first = null;
        for (int number = 0; number < count; number++)
        {
            float out01 = MathF.Sqrt((number + 0.5f) / count);
            var at = request.Position + Vector2.FromAngle(GoldenAngle * number + request.Rotation) * (reach * out01);
            var shot = TakeSprite();
            shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.FX, NextOrder());
            shot.Play(clip, request with { Position = at, Scale = 1f, Rotation = 0f }, wait: BillowSeconds * out01);
            if (number == 0)
                first = shot.SceneObject;
        }

        return first!;
    }

    private SceneObject SpawnPuddle(AnimClip clip, in FxRequest request)
    {
        var color = request.Tint ?? Color.White;
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.FloorDecal, PuddleOrder + NextOrder() % PuddleOrders);
        shot.Play(
            clip, request with { Scale = request.Scale * PuddleScale, Tint = color.WithAlpha(color.A * PuddleAlpha) }, PuddleSeconds);
        return shot.SceneObject;
    }

    private SceneObject SpawnStill(Sprite still, in FxRequest request)
    {
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.FX, NextOrder());
        shot.Play(still, request);
        return shot.SceneObject;
    }

    private FxSpriteOneShot TakeSprite()
    {
        if (m_Sprites.Live.Length >= MostSprites)
            m_Sprites.EndOldest();
        return m_Sprites.Take();
    }

    private int NextOrder() => m_Order = (m_Order + 1) % SortingOrders;

    private SceneObject? SpawnParticles(SceneObject template, in FxRequest request)
    {
        DropEndedParticles();
        if (m_Particles.Count >= MostParticles)
        {
            Pool.Despawn(m_Particles[0].SceneObject);
            m_Particles.RemoveAt(0);
        }

        var instance = Pool.Spawn(template, request.Position, request.Rotation, root);
        if (!instance.Exists())
            return null;

        instance.Active = true;
        var shot = instance.GetOrAdd<FxParticleOneShot>();
        if (!shot.HasSystems)
        {
            instance.Destroy(SecondsWithoutParticles);
            return instance;
        }

        shot.Play(request);
        m_Particles.Add(shot);
        return instance;
    }

    private void DropEndedParticles() => m_Particles.RemoveAll(static shot => !shot.Exists() || !shot.SceneObject.Active);
}
