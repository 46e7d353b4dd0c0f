using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Meta;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>Where the interface gets its sprites. A missing one gives none, without a warning.</summary>
public static partial class CoreSprites
{
    /// <summary>The sprite set that stands for the player's own hero in the skin they wear.</summary>
    public const string HeroSet = "@hero";

    public static Sprite? Try(string? key) => string.IsNullOrEmpty(key) ? null : Art.TrySprite(key);

    public static Sprite? Or(string? key, Sprite? fallback) => Either(Try(key), fallback);

    /// <summary>Like <see cref="Try"/>, but a clip comes before a still of the same key.</summary>
    public static Sprite? FirstFrame(string? key) => Either(Art.Anim(key)?.Frames[0], Try(key));

    /// <summary>A portrait of the figure with that sprite set, standing if it can.</summary>
    public static Sprite? Character(string? spriteSet) => ResolveSet(spriteSet) is { Length: > 0 } set
        ? Either(FirstFrame(set + ".idle"), Either(FirstFrame(set + ".run"), FirstFrame(set)))
        : null;

    /// <summary>The hero of a class as the player has dressed it.</summary>
    public static Sprite? Hero(string? classId)
    {
        string set = PlayerLoadout.ResolveSpriteSet(classId, ContentDB.Classes.TryGet(classId, out var heroClass) ? heroClass : null);
        return Either(GearLook.Portrait(classId, set), Character(set));
    }

    /// <summary>Turns <see cref="HeroSet"/> into the set it stands for; any other stays as it is.</summary>
    public static string? ResolveSet(string? spriteSet)
    {
        if (spriteSet != HeroSet)
            return spriteSet;

        try
        {
            string? classId = MetaRefs.CurrentClassId;
            return PlayerLoadout.ResolveSpriteSet(classId, ContentDB.Classes.TryGet(classId, out var heroClass) ? heroClass : null);
        }
        catch (Exception exception)
        {
            CoreRefs.LogOnce(exception, "CoreSprites.ResolveSet");
            return PlayerLoadout.DefaultSpriteSet;
        }
    }

    private static Sprite? Either(Sprite? first, Sprite? second) => first.Exists() ? first : second;
}
