namespace Veyldrift.Player;

/// <summary>
/// The sprites that gear was painted on. A hero, an afterimage or a portrait may show one long after its look was dropped, so its
/// textures are freed only when nobody holds the sprite any more.
/// </summary>
internal static class PaintedSprites
{
    private static readonly List<(WeakReference<Sprite> Sprite, Texture[] Textures)> s_Kept = [];

    public static Sprite Keep(Sprite sprite)
    {
        var extras = sprite.ExtraTextures.ToArray().Select(extra => extra.Texture);
        s_Kept.Add((new WeakReference<Sprite>(sprite), [sprite.Texture!, .. extras]));
        return sprite;
    }

    public static void FreeUnheld() => s_Kept.RemoveAll(static kept =>
    {
        if (kept.Sprite.TryGetTarget(out _))
            return false;

        foreach (var texture in kept.Textures)
            texture.Destroy();
        return true;
    });

    public static void Forget() => s_Kept.Clear();
}
