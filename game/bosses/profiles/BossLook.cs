using System.Diagnostics.CodeAnalysis;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>Which pictures a boss is drawn with, in its fight and in the codex.</summary>
internal static class BossLook
{
    /// <summary>The sprite set and its tint. A set that only stands in for the boss's own has a tint of its own.</summary>
    /// <param name="heroSet">That of the hero, for a boss who mirrors them.</param>
    public static (string Set, Color Tint) Of(BossDef boss, string? heroSet)
    {
        var tint = boss.Tint.A > 0.01f ? boss.Tint : Color.White;
        string own = "boss." + boss.Id;
        string? wanted = boss.SpriteSet == BossDef.HeroSpriteSet ? MirrorOf(heroSet, own) : boss.SpriteSet;
        if (HasArt(wanted))
            return (wanted, tint);
        if (HasArt(own))
            return (own, tint);

        var profile = BossProfile.For(boss.Id, boss.BiomeId);
        if (profile.SpriteFallbacks.FirstOrDefault(HasArt) is { } fallback)
            return (fallback, tint == Color.White ? profile.FallbackTint : tint);
        return (string.IsNullOrEmpty(wanted) ? own : wanted, tint);
    }

    /// <summary>The hero as this boss shows them, such as "boss.ID.elf_m" for "hero.elf_m"; the hero's own pictures if there are none.</summary>
    private static string? MirrorOf(string? heroSet, string own) =>
        heroSet?.Split('.') is [_, var hero] && HasArt($"{own}.{hero}") ? $"{own}.{hero}" : heroSet;

    private static bool HasArt([NotNullWhen(true)] string? set) =>
        !string.IsNullOrEmpty(set) && (Art.HasSprite(set + ".idle") || Art.HasSprite(set));
}
