using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>
/// Shows keyed effects: as the clip or the still that the art has under the key, else as a burst that fits its words.
/// When too many live, the oldest makes room.
/// </summary>
internal sealed class FxSpawner(SceneObject root)
{
    public const int MostSprites = 72;

    private const float CullMargin = 2.5f;
    private const int SortingOrders = 200;

    // Lies on the floor, fainter and smaller than it was drawn, so that it never hides what walks through it.
    private const string Puddle = "fx.poison";
    private const float PuddleScale = 0.5f;
    private const float PuddleAlpha = 0.5f;
    private const float PuddleSeconds = 0.8f;
    private const int PuddleOrder = 60;
    private const int PuddleOrders = 20;

    // Of the small blast's picture to that of the usual one.
    private const float SmallBlast = 14f / 23f;

    // From this scale on a cloud is built of one of that size and smaller ones.
    private const float LargestCloud = 1.5f;
    private const int FewestInBillow = 4;
    private const int MostInBillow = 14;
    private const float BillowSeconds = 0.14f;

    private const int BehindFiguresOrder = -29900;
    private const float HeartAlpha = 0.55f;

    // Lays any number of points evenly over a disc, and any number of sizes evenly between two.
    private const float GoldenAngle = 137.5f;
    private const float GoldenShare = 0.618f;

    // Its picture is drawn upright.
    private const string BigSlash = "fx.slash_big";
    private const float BigSlashTurn = 90f;

    // Magnified, a blast would show its pixels, so it is drawn in several sizes: each is good up to this scale of the usual one.
    private static readonly (float UpTo, float Scale, string Key, string FireKey)[] s_Blasts =
    [
        (1.35f,                  1f,    "fx.explosion",       "fx.fireball"),
        (2.15f,                  1.74f, "fx.explosion_large", "fx.fireball_large"),
        (3.3f,                   2.7f,  "fx.explosion_huge",  "fx.fireball_huge"),
        (float.PositiveInfinity, 4f,    "fx.explosion_giant", "fx.fireball_giant"),
    ];

    private readonly OneShots<FxSpriteOneShot> m_Sprites = new(root, "FxSprite", MostSprites);
    private int m_Order;

    public FxBurstFallback Bursts { get; } = new(root);

    /// <summary>None for what lies out of view, unless it follows a body, and for a burst.</summary>
    public SceneObject? Spawn(FxRequest request)
    {
        if (float.IsNaN(request.Position.X) || float.IsNaN(request.Position.Y) ||
            (!request.Follow.Exists() && !FxView.IsVisible(request.Position, MathF.Abs(request.Scale) + CullMargin)))
            return null;

        if (request.Key == BigSlash)
            request = request with { Rotation = request.Rotation + BigSlashTurn };

        var painted = request with { Tint = request.Tint ?? FxKeyWords.UsualTintOf(request.Key) };
        if (FindClip(ref painted) is { } clip)
        {
            if (request.Key == Puddle)
                return SpawnPuddle(clip, painted);
            if (painted.Key != request.Key)
                return SpawnLargeBlast(clip, painted);
            return IsBillow(painted) ? SpawnBillow(clip, painted) : SpawnClip(clip, painted);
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
        Bursts.Clear();
    }

    /// <summary>
    /// The blast of the right size; a large one changes the request's key and scale. Fire has pictures of its own: they are white, orange
    /// and dark at once, as no single tint could make them.
    /// </summary>
    private static AnimClip? FindClip(ref FxRequest request)
    {
        bool isSmall = request.Key == "fx.explosion_small";
        if (!isSmall && request.Key != "fx.explosion")
            return Art.Anim(request.Key);

        float scale = request.Scale * (isSmall ? SmallBlast : 1f);
        int size = 0;
        while (scale > s_Blasts[size].UpTo)
            size++;
        var (_, drawnFor, key, fireKey) = s_Blasts[size];
        bool isFire = request.Tint is { R: > 0.85f, G: > 0.3f and < 0.8f, B: < 0.5f };
        if (size > 0)
            request = request with { Key = key, Scale = scale / drawnFor };
        else if (isSmall)
            (key, fireKey) = (request.Key, "fx.fireball_small");
        if (!isFire)
            return Art.Anim(key);

        request = request with { Tint = Color.White.WithAlpha(request.Tint!.Value.A) };
        return Art.Anim(fireKey);
    }

    private SceneObject SpawnClip(AnimClip clip, in FxRequest request)
    {
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.Projectiles, DrawLayers.BehindHeroes + NextOrder());

        // The light on smoke and fire comes from above, however the blow was turned.
        shot.Play(clip, FxKeyWords.StyleOf(request.Key) == BurstStyle.Explosion ? request with { Rotation = 0f } : request);
        return shot.SceneObject;
    }

    /// <summary>One great cloud behind all figures and shots, which stay to be seen, and its light before them.</summary>
    private SceneObject SpawnLargeBlast(AnimClip clip, in FxRequest request)
    {
        LightHeart(request, clip.Frames[0].Bounds.Extents.X * request.Scale);
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.Entities, BehindFiguresOrder + NextOrder());
        shot.Play(clip, request with { Rotation = 0f });
        return shot.SceneObject;
    }

    private static bool IsBillow(in FxRequest request) => request.Scale >= LargestCloud && !request.Follow.Exists()
        && (FxKeyWords.StyleOf(request.Key) is BurstStyle.Puff or BurstStyle.Dust || request.Key is "fx.fire" or "fx.shadow");

    /// <summary>A large cloud, and small ones that break out of it up to the rim: magnified further, one would show its pixels.</summary>
    private SceneObject SpawnBillow(AnimClip clip, in FxRequest request)
    {
        float reach = clip.Frames[0].Bounds.Extents.X * (request.Scale - 1f);
        int count = Math.Clamp(Maths.RoundToInt(1.5f * request.Scale * request.Scale), FewestInBillow, MostInBillow);
        for (int number = count - 1; number > 0; number--)
            SpawnPuff(clip, request, reach, MathF.Sqrt((float)number / count), number, scale: 0.5f + 0.5f * Maths.Repeat(GoldenShare * number, 1f));
        return SpawnPuff(clip, request, reach, outwards: 0f, number: 0, LargestCloud);
    }

    /// <param name="outwards">From 0 in the middle to 1 at the rim.</param>
    private SceneObject SpawnPuff(AnimClip clip, in FxRequest request, float reach, float outwards, int number, float scale)
    {
        var at = request.Position + Vector2.FromAngle(GoldenAngle * number + request.Rotation) * (reach * outwards);
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.Projectiles, DrawLayers.BehindHeroes + NextOrder());
        shot.Play(clip, request with { Position = at, Scale = scale, Rotation = 0f }, delay: BillowSeconds * outwards);
        return shot.SceneObject;
    }

    /// <summary>A blast's cloud only covers what lies behind it. Its light comes from the middle.</summary>
    private void LightHeart(in FxRequest request, float reach)
    {
        var glow = FxTextures.SoftGlow;
        var color = request.Tint == Color.White ? FeelTable.WarmLight : request.Tint ?? Color.White;
        var shot = TakeSprite();
        shot.SetLook(FxMaterials.Additive, DrawLayers.Projectiles, DrawLayers.BehindHeroes + SortingOrders);
        shot.Play(glow, request with { Scale = reach / glow.Bounds.Extents.X, Rotation = 0f, Tint = color.WithAlpha(HeartAlpha) });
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
        shot.SetLook(FxMaterials.ForFxKey(request.Key), DrawLayers.Projectiles, DrawLayers.BehindHeroes + NextOrder());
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
}
