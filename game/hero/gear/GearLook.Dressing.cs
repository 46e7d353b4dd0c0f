using System.Diagnostics.CodeAnalysis;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// Painting takes a while, so everything is painted once: every source picture is analysed once, and every clip dressed once for a look.
public static partial class GearLook
{
    private const int MostClips = 48;
    private const int MostPortraits = 24;

    private static readonly Dictionary<Sprite, PosedBody> s_Bodies = [];
    private static readonly Dictionary<string, (AnimClip Clip, int Look)> s_Clips = [];
    private static readonly Dictionary<string, Sprite> s_Portraits = [];

    /// <summary>Whether gear can be painted on the sprite set.</summary>
    public static bool Supports(string? spriteSet) => BodyLayout.Find(spriteSet) is not null;

    /// <summary>The clip with the gear painted in, or the clip itself if there is nothing to paint.</summary>
    /// <param name="keepsSize">Also the bare hero gets the room that gear takes around the figure.</param>
    [return: NotNullIfNotNull(nameof(clip))]
    public static AnimClip? Dress(AnimClip? clip, string? spriteSet, GearLookSpec look, bool keepsSize = false)
    {
        if (clip is not { Frames.Length: > 0 } || (look.IsEmpty && !keepsSize) || BodyLayout.Find(spriteSet) is not { } layout)
            return clip;

        string key = $"{clip.Key}#{look.Hash}";
        if (s_Clips.TryGetValue(key, out var known))
            return known.Clip;

        try
        {
            var dressed = Dress(clip, Art.Anim(spriteSet + ".idle") ?? clip, layout, look);
            Evict(look.Hash);
            s_Clips[key] = (dressed, look.Hash);
            return dressed;
        }
        catch (Exception exception)
        {
            PlayerServices.LogOnce(exception, "gearlook.dress");
            return clip;
        }
    }

    /// <summary>The class's hero as it is dressed now, without what rises above its head; none if it wears nothing that shows.</summary>
    public static Sprite? Portrait(string? classId, string? spriteSet)
    {
        var look = Resolve(classId);
        if (look.IsEmpty || !Supports(spriteSet) || Art.Anim(spriteSet + ".idle") is not { } idle)
            return null;

        string key = $"{spriteSet}#{look.Hash}";
        if (s_Portraits.TryGetValue(key, out var known))
            return known;

        var dressed = Dress(idle, spriteSet, look);
        if (dressed == idle)
            return null;

        if (s_Portraits.Count > MostPortraits)
            s_Portraits.Clear();
        return s_Portraits[key] = CutPortrait(dressed.Frames[0], idle.Frames[0]);
    }

    internal static void ResetStatics()
    {
        s_Bodies.Clear();
        s_Clips.Clear();
        s_Portraits.Clear();
        PaintedSprites.Forget();
    }

    private static AnimClip Dress(AnimClip clip, AnimClip idle, BodyLayout layout, in GearLookSpec look)
    {
        var swing = Path.GetExtension(clip.Key) switch
        {
            ".idle" => CapeSwing.Still,
            ".run" => CapeSwing.Running,
            _ => CapeSwing.Thrown,
        };
        var frames = new Sprite[clip.Frames.Length];
        for (int i = 0; i < frames.Length; i++)
            frames[i] = Dress(clip.Frames[i], BodyOf(clip.Frames[i], idle.Frames[0], layout), look, swing, i);
        return new AnimClip { Key = clip.Key, Fps = clip.Fps, Loop = clip.Loop, Frames = frames };
    }

    private static PosedBody BodyOf(Sprite sprite, Sprite idle, BodyLayout layout)
    {
        if (s_Bodies.TryGetValue(sprite, out var known))
            return known;

        var pose = GearFrame.Of(sprite);
        pose.SnapTo(layout.Palette);
        var reference = sprite == idle ? pose : BodyOf(idle, idle, layout).Frame;
        return s_Bodies[sprite] = new PosedBody(layout, reference, pose);
    }

    private static Sprite Dress(Sprite source, PosedBody body, in GearLookSpec look, CapeSwing swing, int frameIndex)
    {
        var painted = GearPainter.Paint(body, look, swing, frameIndex);
        var feet = source.Pivot * source.Rect.Size + new Vector2(GearPainter.Margin.X, 0f);
        var texture = painted.ToTexture(source.Name + "_gear");
        var sprite = new Sprite(texture, feet / texture.Size, source.PixelsPerUnit);
        if (GearPainter.Mask(body, painted) is { } mask)
            sprite.SetExtraTexture("_GearMask", mask.ToTexture(source.Name + "_gearmask"));
        return PaintedSprites.Keep(sprite);
    }

    private static Sprite CutPortrait(Sprite dressed, Sprite undressed)
    {
        var (left, width, height) = (GearPainter.Margin.X, (int)undressed.Rect.Width, (int)undressed.Rect.Height);
        var pixels = dressed.Texture!.GetPixels(new RectInt(left, 0, width, height));
        var texture = new Texture(width, height, pixels, undressed.Name + "_portrait");
        return PaintedSprites.Keep(new Sprite(texture, new Vector2(0.5f, 0f), undressed.PixelsPerUnit));
    }

    /// <summary>Forgets the other looks once there are too many; whoever shows one keeps it.</summary>
    private static void Evict(int shownLook)
    {
        if (s_Clips.Count > MostClips)
        {
            foreach (var (key, (_, look)) in s_Clips)
            {
                if (look != shownLook)
                    s_Clips.Remove(key);
            }

            s_Portraits.Clear();
        }

        PaintedSprites.FreeUnheld();
    }
}
