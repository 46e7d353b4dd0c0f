using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

/// <summary>Numbers the sprites and textures of the art registry, alike on both sides, so that the mirror names them in a few bytes.</summary>
public static class MirrorAssets
{
    private const int UsualSpriteCount = 9000;
    private const int UsualTextureCount = 1024;
    private const uint HashStart = 2166136261;
    private const uint HashFactor = 16777619;
    private const char NameEnd = (char)255;

    // With gaps for missing sprites; a sprite that the registry lists twice counts under its first place.
    private static List<Sprite?>? s_Sprites;
    private static Dictionary<Sprite, int> s_SpriteIds = [];
    private static List<Texture> s_Textures = [];
    private static Dictionary<Texture, int> s_TextureIds = [];
    private static uint s_Hash;

    /// <summary>The same only where the numbers mean the same sprites; the host admits no other guest.</summary>
    public static uint RegistryHash
    {
        get
        {
            Ensure();
            return s_Hash;
        }
    }

    /// <summary>-1 for none and for a sprite that was made at run time.</summary>
    public static int RegistrySpriteId(Sprite? sprite)
    {
        Ensure();
        return sprite.Exists() && s_SpriteIds.TryGetValue(sprite, out int id) ? id : -1;
    }

    public static Sprite? RegistrySprite(int id) => (uint)id < Ensure().Count ? s_Sprites![id] : null;

    /// <summary>-1 for none and for a texture that was made at run time.</summary>
    public static int RegistryTextureId(Texture? texture)
    {
        Ensure();
        return texture.Exists() && s_TextureIds.TryGetValue(texture, out int id) ? id : -1;
    }

    public static Texture? RegistryTexture(int id)
    {
        Ensure();
        return (uint)id < s_Textures.Count ? s_Textures[id] : null;
    }

    /// <summary>None if the texture is missing or its pixels cannot be had.</summary>
    public static ReadOnlyMemory<byte>? EncodePng(Texture? texture)
    {
        if (!texture.Exists())
            return null;

        try
        {
            return texture.ToPng();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Mirror] Could not read texture {texture.Name}: {exception.Message}");
            return null;
        }
    }

    internal static void ResetStatics() => s_Sprites = null;

    private static List<Sprite?> Ensure()
    {
        if (s_Sprites is not null)
            return s_Sprites;

        s_Sprites = new(UsualSpriteCount);
        s_SpriteIds = new(UsualSpriteCount);
        s_Textures = new(UsualTextureCount);
        s_TextureIds = new(UsualTextureCount);
        uint hash = HashStart;
        if (Art.Registry is { } registry)
        {
            foreach (var entry in registry.Sprites)
                Add(entry?.Sprite, ref hash);
            foreach (var frame in registry.Anims.SelectMany(clip => clip?.Frames ?? []))
                Add(frame, ref hash);
        }

        s_Hash = hash;
        return s_Sprites;
    }

    private static void Add(Sprite? sprite, ref uint hash)
    {
        int id = s_Sprites!.Count;
        s_Sprites.Add(sprite.OrNone());
        foreach (char letter in sprite.Exists() ? sprite.Name : "")
            hash = unchecked((hash ^ letter) * HashFactor);
        hash = unchecked((hash ^ NameEnd) * HashFactor);

        if (!sprite.Exists())
            return;

        s_SpriteIds.TryAdd(sprite, id);
        if (sprite.Texture.Exists() && s_TextureIds.TryAdd(sprite.Texture, s_Textures.Count))
            s_Textures.Add(sprite.Texture);
    }
}
