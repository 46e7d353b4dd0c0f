/*
 * Works out which sprite stands for a Health and caches the answer. Resolve takes a player's own
 * BodyRenderer first, then a cached sprite that still belongs to the object, and searches the
 * children last. Search ranks the candidates and falls back to the first sprite found when none
 * qualifies.
 */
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
        (bool IsAnimated, float Area) most = default;
        foreach (var sprite in sprites.Items)
        {
            // The glow around an elite may be larger than the elite, but it does not walk.
            var size = sprite.Bounds.Size;
            // Tuples compare from the left, so an animator outranks size: an animated sprite of
            // area 2 beats a still one of area 9. On a tie the earlier sprite stays.
            var claim = (sprite.SceneObject.Get<SpriteAnimator>().Exists(), size.X * size.Y);
            if (!IsCandidate(sprite) || claim.CompareTo(most) <= 0)
                continue;

            most = claim;
            body = sprite;
        }

        return body.Exists() ? body : sprites.Items is [var any, ..] ? any : null;
    }

    private static bool IsCandidate(SpriteRenderer sprite)
    {
        var layer = sprite.SortingLayer;
        return sprite.Enabled && sprite.Sprite.Exists() &&
            layer != DrawLayers.Shadows && layer != DrawLayers.Floor && layer != DrawLayers.FloorDecal && layer != DrawLayers.FX &&
            !sprite.SceneObject.Name.Contains("Shadow", StringComparison.OrdinalIgnoreCase);
    }

    private SpriteRenderer? FindBody(Health health)
    {
        if (health.SceneObject.Get<IPlayer>().OrNone()?.BodyRenderer.OrNone() is { } heroes)
            return heroes;
        // A kept sprite may have been destroyed or moved to another object since; then the search
        // runs anew.
        if (m_Kept.TryGetValue(health, out var kept) && kept.Exists() && kept.SceneObject.IsAtOrBelow(health.SceneObject))
            return kept;

        var body = Search(health);
        if (!body.Exists())
            return null;

        // Entries are not removed one by one; emptying the whole cache at 512 bounds it, at the
        // cost of new searches.
        if (m_Kept.Count >= MostKept)
            m_Kept.Clear();
        return m_Kept[health] = body;
    }
}
