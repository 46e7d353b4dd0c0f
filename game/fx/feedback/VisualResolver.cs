using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>Finds the sprite that is the body of whoever is hit, among its shadow, its weapon and the effects around it.</summary>
internal sealed class VisualResolver
{
    private const int MostKept = 512;

    private readonly Dictionary<Health, SpriteRenderer> m_Kept = new(128);

    public Figure Resolve(Health health) => Figure.Of(health, FindBody(health));

    public void Clear() => m_Kept.Clear();

    private static SpriteRenderer? Search(Health health)
    {
        using var sprites = Borrowed<SpriteRenderer>.Empty();
        health.SceneObject.GetAllInChildren(sprites.Items);
        SpriteRenderer? body = null;
        float largest = 0f;
        foreach (var sprite in sprites.Items)
        {
            var size = sprite.Bounds.Size;
            if (!IsBody(sprite) || size.X * size.Y <= largest)
                continue;

            largest = size.X * size.Y;
            body = sprite;
        }

        return body.Exists() ? body : sprites.Items is [var any, ..] ? any : null;
    }

    private static bool IsBody(SpriteRenderer sprite)
    {
        var layer = sprite.SortingLayer;
        return sprite.Sprite.Exists() &&
            layer != DrawLayers.Shadows && layer != DrawLayers.Floor && layer != DrawLayers.FloorDecal && layer != DrawLayers.FX &&
            !sprite.SceneObject.Name.Contains("Shadow", StringComparison.OrdinalIgnoreCase);
    }

    private SpriteRenderer? FindBody(Health health)
    {
        if (health.SceneObject.Get<IPlayer>().OrNone()?.BodyRenderer.OrNone() is { } heroes)
            return heroes;
        if (m_Kept.TryGetValue(health, out var kept) && kept.Exists() && kept.SceneObject.IsAtOrBelow(health.SceneObject))
            return kept;

        var body = Search(health);
        if (!body.Exists())
            return null;

        if (m_Kept.Count >= MostKept)
            m_Kept.Clear();
        return m_Kept[health] = body;
    }
}
