/*
 * Lends out afterimages and takes them back: Spawn reuses a free one or creates it under a shared
 * root, and the image calls Return when its life ends.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.Player;

/// <summary>The afterimages of dashing heroes, used over and over.</summary>
public static class AfterimagePool
{
    /// <summary>
    /// Only the stack's starting capacity, no limit on images.
    /// </summary>
    private const int UsualCount = 16;

    private static readonly Stack<Afterimage> s_Free = new(UsualCount);
    private static SceneObject? s_Root;

    private static SceneObject Root
    {
        get
        {
            if (s_Root.Exists())
                return s_Root;

            s_Free.Clear();
            return s_Root = new SceneObject("[PlayerFX]");
        }
    }

    /// <summary>Leaves a copy of the sprite where it is; the life is in seconds.</summary>
    public static void Spawn(SpriteRenderer? source, Color color, float life)
    {
        if (!source.Exists() || !source.Sprite.Exists())
            return;

        // Fetched before TryReuse, because the getter empties the stack when the old root is gone.
        var root = Root;
        var image = TryReuse(out var free) ? free : new SceneObject("Afterimage", root).Add<Afterimage>();
        image.Show(source, color, life, Art.Registry?.GlowMaterial);
        NetHooks.TagGuestEffect(image.SceneObject);
    }

    public static void Return(Afterimage? image)
    {
        if (!image.Exists())
            return;

        image.SceneObject.Active = false;
        // Return an image once per Show; pushed twice, it could be handed to two spawns.
        s_Free.Push(image);
    }

    internal static void ResetStatics()
    {
        s_Free.Clear();
        s_Root = null;
    }

    private static bool TryReuse([NotNullWhen(true)] out Afterimage? free)
    {
        // Destroyed images are popped and dropped until a living one turns up or the stack is
        // empty.
        while (s_Free.TryPop(out free))
        {
            if (free.Exists())
                return true;
        }

        return false;
    }
}
