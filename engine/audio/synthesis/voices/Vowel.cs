/*
 * Holds the resonances of six mouth shapes, keyed by letter; a lane of Hertz and the same lane of
 * Gain describe one resonance, so their order must match.
 */
using System.Runtime.Intrinsics;

namespace Veyldrift.Engine.Synthesis;

/// <summary>A mouth shape: where its four resonances lie and how strong they are.</summary>
internal sealed record Vowel(Vector128<float> Hertz, Vector128<float> Gain)
{
    /// <summary>
    /// Keys are lower case only. Gains are relative to the lowest resonance, which is 1; 'm' keeps
    /// almost nothing above it.
    /// </summary>
    public static IReadOnlyDictionary<char, Vowel> All { get; } = new Dictionary<char, Vowel>
    {
        ['a'] = new(Vector128.Create(720f, 1160, 2550, 3400), Vector128.Create(1f, .55f, .16f, .08f)),
        ['e'] = new(Vector128.Create(440f, 1800, 2600, 3500), Vector128.Create(1f, .4f, .25f, .12f)),
        ['i'] = new(Vector128.Create(270f, 2200, 3000, 3700), Vector128.Create(1f, .3f, .22f, .12f)),
        ['o'] = new(Vector128.Create(430f, 820, 2500, 3300), Vector128.Create(1f, .45f, .07f, .04f)),
        ['u'] = new(Vector128.Create(320f, 700, 2300, 3200), Vector128.Create(1f, .22f, .04f, .02f)),
        ['m'] = new(Vector128.Create(250f, 950, 2200, 3100), Vector128.Create(1f, .06f, .03f, .01f)),
    };
}
