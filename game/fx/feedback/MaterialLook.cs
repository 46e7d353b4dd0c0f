/*
 * Chooses debris colours, glow and floor stain for a struck creature by its voice family. Find
 * searches from the body's object for an enemy, then for a boss, and takes the family from its
 * Def; Of turns that family into a fixed look. The family of each Def is kept in a static
 * dictionary until ResetStatics empties it.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.FX;

/// <summary>What flies off a creature that is hit, in two colours, and what it leaves on the floor. Sparks glow and never land.</summary>
internal readonly record struct MaterialLook(Color A, Color B, bool Glow, Color Splat)
{
    /// <summary>
    /// Enemies and bosses share this table, keyed by their common base type.
    /// </summary>
    private static readonly Dictionary<Def, VoiceFamily> s_ByDef = new(64);

    /// <summary>
    /// A family without a row of its own gets the red look at the end. Spirit has a fully clear
    /// stain, so it leaves nothing to see on the floor.
    /// </summary>
    public static MaterialLook Of(VoiceFamily family) => family switch
    {
        //                     one colour          the other           glows  stain
        VoiceFamily.Bone   => new(Rgb(236, 228, 204), Rgb(176, 166, 146), false, Rgb(150, 144, 130, 0.42f)),
        VoiceFamily.Metal  => new(Rgb(255, 236, 160), Rgb(255, 160, 70),  true,  Rgb(30,  26,  28,  0.42f)),
        VoiceFamily.Slime  => new(Rgb(120, 214, 82),  Rgb(66,  150, 52),  false, Rgb(60,  140, 46,  0.72f)),
        VoiceFamily.Spirit => new(Rgb(150, 226, 255), Rgb(232, 250, 255), true,  Color.Clear),
        VoiceFamily.Beast  => new(Rgb(160, 24,  32),  Rgb(126, 84,  52),  false, Rgb(116, 14,  22,  0.75f)),
        VoiceFamily.Swarm  => new(Rgb(110, 20,  28),  Rgb(60,  46,  52),  false, Rgb(80,  14,  20,  0.7f)),
        VoiceFamily.Arcane => new(Rgb(196, 120, 255), Rgb(244, 196, 255), true,  Rgb(70,  34,  96,  0.42f)),
        VoiceFamily.Ember  => new(Rgb(255, 166, 56),  Rgb(255, 228, 120), true,  Rgb(40,  32,  30,  0.55f)),
        VoiceFamily.Stone  => new(Rgb(146, 146, 156), Rgb(96,  96,  106), false, Rgb(120, 120, 126, 0.4f)),
        VoiceFamily.Plant  => new(Rgb(96,  168, 66),  Rgb(196, 186, 90),  false, Rgb(80,  116, 40,  0.66f)),
        _                  => new(Rgb(160, 22,  32),  Rgb(214, 44,  48),  false, Rgb(116, 14,  22,  0.78f)),
    };

    /// <summary>None for heroes and props, which throw nothing.</summary>
    public static MaterialLook? Find(Health health)
    {
        // The component may sit on a parent of the object that holds the Health.
        if (health.SceneObject.GetInParents<IEnemy>().OrNone()?.Def is { } enemy)
            return Of(Remembered(enemy, static def => EnemyVoices.FamilyOf(def)));
        // Reached only when no enemy with a Def was found, so an enemy wins over a boss.
        if (health.SceneObject.GetInParents<IBoss>().OrNone()?.Def is { } boss)
            return Of(Remembered(boss, static def => EnemyVoices.FamilyOf(def)));
        return null;
    }

    internal static void ResetStatics() => s_ByDef.Clear();

    /// <summary>
    /// Runs the search only for a Def not seen before; a later change of its family goes unnoticed
    /// until the table is cleared.
    /// </summary>
    private static VoiceFamily Remembered<T>(T def, Func<T, VoiceFamily> find) where T : Def =>
        s_ByDef.TryGetValue(def, out var family) ? family : s_ByDef[def] = find(def);

    /// <summary>
    /// Bytes become shares of 1, so 51 gives 0.2, while alpha is already a share and passes as it
    /// is.
    /// </summary>
    private static Color Rgb(byte red, byte green, byte blue, float alpha = 1f) => new(red / 255f, green / 255f, blue / 255f, alpha);
}
