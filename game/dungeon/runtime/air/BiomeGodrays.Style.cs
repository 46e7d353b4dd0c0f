using static Veyldrift.Dungeon.GodrayShape;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeGodrays
{
    internal enum Presence : byte { None, Sparse, Full }

    /// <summary>What floats in the light.</summary>
    internal enum Motes : byte { Dust, Pollen, Embers, Glitter, Sparkle, Rainbow, Ash }

    /// <summary>How the light waxes and wanes, which follows from its shape.</summary>
    private Motion Moves => m_Style.Shape switch
    {
        Canopy => new(Close: 0.36f, CloseRate: 1.3f,  Lanes: 0.5f,  Shimmer: 0.35f),
        Holy   => new(Close: 0.34f, CloseRate: 0.95f, Lanes: 0.3f,  Shimmer: 0.1f),
        Slit   => new(Close: 0.36f, CloseRate: 1.2f,  Lanes: 0.3f,  Shimmer: 0.1f),
        Crack  => new(Close: 0.38f, CloseRate: 1.2f,  Lanes: 0.38f, Shimmer: 0.12f),
        Grate  => new(Close: 0.38f, CloseRate: 1.15f, Lanes: 0.3f,  Shimmer: 0.12f),
        Sun    => new(Close: 0.34f, CloseRate: 1f,    Lanes: 0.32f, Shimmer: 0.12f),
        _      => new(Close: 0.36f, CloseRate: 1.2f,  Lanes: 0.38f, Shimmer: 0.2f),
    };

    internal static Presence PresenceIn(string biome) => biome switch
    {
        "mire" or "trench" or "hollow" => Presence.None,
        "crypts" or "sewers"           => Presence.Sparse,
        _                              => Presence.Full,
    };

    // Strength, width, breath, flicker and its speed, pace, inner rays.
    internal static Style StyleFor(string biome) => biome switch
    {
        "cathedral"    => new(Holy,   new(1f, 0.88f, 0.6f),     0.21f, 3f,   0.3f,  0f,    1f,   0.6f, 3, Motes.Sparkle, new(1f, 0.9f, 0.58f)),
        "cinder"       => new(Crack,  new(1f, 0.52f, 0.22f),    0.18f, 1.9f, 0.35f, 0.18f, 3.2f, 1.4f, 2, Motes.Embers,  new(1f, 0.6f, 0.25f)),
        "citadel"      => new(Slit,   new(0.82f, 0.86f, 1f),    0.15f, 1.2f, 0.3f,  0f,    1f,   0.6f, 2, Motes.Dust,    new(0.85f, 0.88f, 1f)),
        "crypts"       => new(Grate,  new(0.72f, 0.8f, 1f),     0.14f, 1.7f, 0.3f,  0.03f, 1f,   0.7f, 2, Motes.Dust,    new(0.8f, 0.85f, 1f)),
        "frost"        => new(Crack,  new(0.64f, 0.88f, 1f),    0.18f, 2f,   0.3f,  0.06f, 1.1f, 0.7f, 2, Motes.Glitter, new(0.85f, 0.96f, 1f)),
        "garden"       => new(Canopy, new(1f, 0.74f, 0.8f),     0.15f, 3f,   0.4f,  0.1f,  1.7f, 1f,   3, Motes.Pollen,  new(1f, 0.7f, 0.78f)),
        "necropolis"   => new(Sun,    new(1f, 0.72f, 0.5f),     0.13f, 2.6f, 0.35f, 0.04f, 1.2f, 0.7f, 3, Motes.Ash,     new(0.78f, 0.72f, 0.68f)),
        "reach"        => new(Crack,  new(1f, 0.4f, 0.22f),     0.18f, 1.9f, 0.35f, 0.18f, 3.6f, 1.4f, 2, Motes.Embers,  new(1f, 0.5f, 0.22f)),
        "sewers"       => new(Grate,  new(0.84f, 1f, 0.64f),    0.14f, 1.7f, 0.35f, 0.04f, 1f,   0.7f, 2, Motes.Dust,    new(0.8f, 1f, 0.6f)),
        "stormspire"   => new(Slit,   new(0.68f, 0.84f, 1f),    0.15f, 1.1f, 0.4f,  0.08f, 0.9f, 0.8f, 2, Motes.Dust,    new(0.75f, 0.88f, 1f)),
        "wastes"       => new(Sun,    new(1f, 0.87f, 0.6f),     0.15f, 3.3f, 0.25f, 0.02f, 1f,   0.5f, 3, Motes.Dust,    new(1f, 0.88f, 0.62f)),
        "wood"         => new(Canopy, new(1f, 0.93f, 0.62f),    0.17f, 3f,   0.4f,  0.12f, 1.9f, 1f,   3, Motes.Pollen,  new(1f, 0.92f, 0.55f)),
        "rift_astral"  => new(Holy,   new(0.66f, 0.8f, 1f),     0.18f, 2.8f, 0.35f, 0.04f, 1.2f, 0.7f, 3, Motes.Sparkle, new(0.78f, 0.88f, 1f)),
        "rift_flesh"   => new(Crack,  new(1f, 0.46f, 0.56f),    0.13f, 1.8f, 0.4f,  0.12f, 1.4f, 0.9f, 2, Motes.Pollen,  new(1f, 0.55f, 0.62f)),
        "rift_gilded"  => new(Holy,   new(1f, 0.86f, 0.52f),    0.14f, 3f,   0.3f,  0f,    1f,   0.6f, 3, Motes.Glitter, new(1f, 0.88f, 0.5f)),
        "rift_rainbow" => new(Prism,  new(1f, 1f, 1f),          0.17f, 2.6f, 0.4f,  0.06f, 1.4f, 1.1f, 3, Motes.Rainbow, new(1f, 1f, 1f)),
        "rift_veil"    => new(Prism,  new(0.86f, 0.9f, 1f),     0.14f, 2.4f, 0.4f,  0.08f, 1.6f, 1f,   3, Motes.Rainbow, new(1f, 1f, 1f)),
        "rift_wound"   => new(Crack,  new(1f, 0.32f, 0.22f),    0.17f, 1.9f, 0.35f, 0.2f,  3.4f, 1.4f, 2, Motes.Embers,  new(1f, 0.38f, 0.25f)),
        _              => new(Sun,    new(0.9f, 0.9f, 1f),      0.12f, 2.6f, 0.3f,  0.03f, 1f,   0.7f, 2, Motes.Dust,    new(0.9f, 0.9f, 1f)),
    };

    private readonly record struct Motion(float Close, float CloseRate, float Lanes, float Shimmer);

    /// <param name="Shape">Of the opening through which it falls.</param>
    /// <param name="Color">Of the light.</param>
    /// <param name="Alpha">Its strength.</param>
    /// <param name="Width">Of a shaft, in units.</param>
    /// <param name="Breath">How far it swells and fades.</param>
    /// <param name="Flicker">How far it flickers.</param>
    /// <param name="FlickerSpeed">In radians a second.</param>
    /// <param name="Pace">A factor on all its other motion.</param>
    /// <param name="Rays">The thinner rays within a shaft.</param>
    /// <param name="Motes">What floats in it.</param>
    /// <param name="MoteColor">Their colour.</param>
    internal readonly record struct Style(
        GodrayShape Shape, Color Color, float Alpha, float Width, float Breath, float Flicker, float FlickerSpeed, float Pace, int Rays,
        Motes Motes, Color MoteColor)
    {
        /// <summary>The shadows of leaves play in the pool of light.</summary>
        public bool HasLeaves => Shape == Canopy;
    }
}
