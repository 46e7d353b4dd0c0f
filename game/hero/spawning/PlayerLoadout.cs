using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>What a hero is spawned with.</summary>
public sealed class PlayerLoadout
{
    public const string DefaultSpriteSet = "hero.knight_m";

    private static bool s_WarnedOfSkin;

    /// <summary>That of the equipped skin, else of the default skin, else of the class; a skin without art is passed over.</summary>
    public static string ResolveSpriteSet(string? classId, ClassDef? cls)
    {
        if (DrawnSetOf(EquippedSkin(classId)) is { } equipped)
            return equipped;
        if (cls is null)
            return DefaultSpriteSet;
        return DrawnSetOf(cls.DefaultSkinId) ?? (cls.SpriteSet.Length > 0 ? cls.SpriteSet : DefaultSpriteSet);
    }

    public static bool HasSpriteSet(string? set) => !string.IsNullOrEmpty(set) && Art.HasSprite(set + ".idle");

    internal static void ResetStatics() => s_WarnedOfSkin = false;

    private static string? DrawnSetOf(string? skinId) =>
        ContentDB.Skins.TryGet(skinId, out var skin) && HasSpriteSet(skin.SpriteSet) ? skin.SpriteSet : null;

    private static string? EquippedSkin(string? classId)
    {
        try
        {
            return GameServices.Get<IProgressionService>()?.EquippedSkin(classId);
        }
        catch (Exception exception)
        {
            if (!s_WarnedOfSkin)
                Log.Warning($"[Player] progression.EquippedSkin failed: {exception}");
            s_WarnedOfSkin = true;
            return null;
        }
    }
}
