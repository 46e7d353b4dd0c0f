/*
 * Finds the animation clips of a sprite set by adding suffixes to its name. Resolve fills in
 * substitutes where it can; Hit and Death have none and may stay null.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The clips of one sprite set.</summary>
public sealed class EnemyClipSet
{
    public AnimClip? Idle { get; private init; }

    public AnimClip? Run { get; private init; }

    public AnimClip? Attack { get; private init; }

    public AnimClip? Hit { get; private init; }

    public AnimClip? Death { get; private init; }

    /// <summary>What is shown when there is no idle clip.</summary>
    public Sprite? Static { get; private init; }

    public static EnemyClipSet Resolve(string? spriteSet)
    {
        // Without a name there are no clips, just the placeholder picture.
        if (string.IsNullOrEmpty(spriteSet))
            return new() { Static = Art.Placeholder };

        var run = Art.AnimOr(spriteSet + ".run", spriteSet + ".idle");
        // Run falls back to idle and idle to run, so idle is null just when neither exists, and
        // then a still picture is looked up.
        var idle = Art.Anim(spriteSet + ".idle") ?? run;
        return new()
        {
            Idle = idle,
            Run = run,
            Attack = Art.AnimOr(spriteSet + ".attack", spriteSet + ".cast"),
            Hit = Art.Anim(spriteSet + ".hit"),
            Death = Art.Anim(spriteSet + ".death"),
            Static = idle is null ? StillOf(spriteSet) : null,
        };
    }

    /// <summary>
    /// Tries the idle sprite, then the bare name; the last call settles what is shown when both are
    /// missing.
    /// </summary>
    private static Sprite StillOf(string spriteSet) =>
        Art.TrySprite(spriteSet + ".idle").OrNone() ?? Art.TrySprite(spriteSet).OrNone() ?? Art.Sprite(spriteSet + ".idle");
}
