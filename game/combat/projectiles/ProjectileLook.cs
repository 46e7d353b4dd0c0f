/*
 * Turns a sprite key into the frames, playing speed and size that a shot is drawn with. Of asks a
 * shared cache first, then Find, and at last falls back to an orb. The outcome is stored under the
 * key that was asked for, so a key is searched for once until ResetStatics empties the cache.
 */
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>How the shots of one sprite key look.</summary>
/// <param name="Frames">A single one for a still picture.</param>
/// <param name="Size">The longer side of the first frame, in units.</param>
internal readonly record struct ProjectileLook(Sprite[] Frames, float FramesPerSecond, bool Loops, float Size)
{
    private const string HeroOrb = "proj.orb";
    private const string HostileOrb = "proj.enemy_orb";
    private const float SmallestSize = 0.1f;
    private const float SlowestFps = 0.01f;

    private static readonly Dictionary<string, ProjectileLook> s_Known = new(64);

    public Sprite Sprite => Frames[0];

    /// <summary>A key without a picture is told of once, and gets the plain orb of its side.</summary>
    public static ProjectileLook Of(string? key, bool isHostile)
    {
        string orb = isHostile ? HostileOrb : HeroOrb;
        // Replaced before the lookup, so a shot without a key shares the orb's entry and is not
        // reported as missing art.
        if (string.IsNullOrEmpty(key))
            key = orb;
        if (s_Known.TryGetValue(key, out var known))
            return known;

        if (Find(key) is not { } look)
        {
            Log.Warning($"[Combat] Missing projectile art '{key}', using fallback.");
            look = Find(orb) ?? Still(ProceduralSprites.Orb);
        }
        return s_Known[key] = look;
    }

    public int FrameAt(float seconds)
    {
        if (Frames.Length < 2)
            return 0;

        // At 10 frames a second, 0.55 seconds give frame 5. Of four frames, a loop then shows 5 %
        // 4 = 1, while a clip that plays once stays on the last, 3.
        int frame = (int)(seconds * FramesPerSecond);
        return Loops ? frame % Frames.Length : Math.Min(frame, Frames.Length - 1);
    }

    internal static void ResetStatics() => s_Known.Clear();

    private static ProjectileLook? Find(string key)
    {
        // The order decides which picture wins when a key has several: built-in shape, then
        // animation, then single sprite.
        if (Drawn(key).OrNone() is { } drawn)
            return Still(drawn);
        if (Art.Anim(key) is { } clip)
            return new(clip.Frames, MathF.Max(SlowestFps, clip.Fps), clip.Loop, SizeOf(clip.Frames[0]));
        return Art.TrySprite(key).OrNone() is { } sprite ? Still(sprite) : null;
    }

    private static Sprite? Drawn(string key) => key switch
    {
        "proc.crescent" => ProceduralSprites.Crescent,
        "proc.orb"      => ProceduralSprites.Orb,
        "proc.star"     => ProceduralSprites.Star,
        "proc.disc"     => ProceduralSprites.Disc,
        _               => null,
    };

    private static ProjectileLook Still(Sprite sprite) => new([sprite], FramesPerSecond: 0f, Loops: false, SizeOf(sprite));

    /// <summary>
    /// The floor keeps glow, shadow and light from shrinking to nothing, since their sizes are
    /// multiples of this one.
    /// </summary>
    private static float SizeOf(Sprite sprite) => MathF.Max(SmallestSize, MathF.Max(sprite.Bounds.Size.X, sprite.Bounds.Size.Y));
}
