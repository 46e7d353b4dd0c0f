using static Veyldrift.Dungeon.CritterKind;

namespace Veyldrift.Dungeon;

/// <summary>How a kind of critter behaves. Lengths are in units, speeds in units a second.</summary>
/// <param name="Speed">How fast it walks, or drifts through the air.</param>
/// <param name="AlarmDistance">A hero so near frightens it.</param>
internal sealed record CritterTraits(float Speed, float FleeSpeed, float AlarmDistance)
{
    private static readonly Dictionary<CritterKind, CritterTraits> s_ByKind = new()
    {
        //                         speed  flee  pause  step         alarm
        [Beetle]           = Walker(0.35f, 2.6f, 1.6f, 0.4f, 1.3f,   2.4f),
        [Roach]            = Walker(0.65f, 3.6f, 0.9f, 0.6f, 1.9f,   2.8f),
        [Spider]           = Walker(0.95f, 3.2f, 2.2f, 0.25f, 0.8f,  2.5f),
        [PaleSpider]       = Walker(0.95f, 3.2f, 2.2f, 0.25f, 0.8f,  2.5f),
        [BloodSpider]      = Walker(0.95f, 3.2f, 2.2f, 0.25f, 0.8f,  2.5f),
        [Centipede]        = Walker(0.42f, 2.6f, 1.2f, 0.6f, 1.8f,   2.3f),
        [Scarab]           = Walker(0.28f, 2.3f, 2f,   0.3f, 1f,     2.2f),
        [Maggot]           = Walker(0.12f, 0.9f, 1.8f, 0.15f, 0.45f, 1.8f),
        [Crab]             = Walker(0.45f, 3f,   1.4f, 0.3f, 1.1f,   2.5f) with { Sideways = true },
        [SnowMite]         = Walker(0.3f,  2.2f, 0.9f, 0.2f, 0.7f,   2.1f) with { Glow = (4.5f, 0.8f) },
        [VioletMite]       = Walker(0.3f,  2.2f, 0.9f, 0.2f, 0.7f,   2.1f) with { Glow = (3f, 0.45f) },
        [EmberBeetle]      = Walker(0.32f, 2.6f, 1.6f, 0.4f, 1.3f,   2.4f) with { Glow = (2.4f, 0.4f) },

        //                         drift  flee  hover  climb  alarm
        [Moth]             = Flier(0.18f, 1.9f, 0.32f, 0.9f, 2.2f),
        [PaleMoth]         = Flier(0.18f, 1.9f, 0.32f, 0.9f, 2.2f),
        [Butterfly]        = Flier(0.22f, 1.7f, 0.45f, 0.8f, 2.5f) with { Glides = true },
        [BlueButterfly]    = Flier(0.22f, 1.7f, 0.45f, 0.8f, 2.5f) with { Glides = true },
        [RainbowButterfly] = Flier(0.22f, 1.7f, 0.45f, 0.8f, 2.5f) with { Glides = true, Glow = (3f, 0.5f) },
        [Firefly]          = Flier(0.12f, 1.4f, 0.28f, 0.7f, 2f)   with { Glow = (1.4f, 0.95f) },
    };

    /// <summary>The usual seconds between two steps.</summary>
    public float Pause { get; private init; }

    public (float Shortest, float Longest) Step { get; private init; }

    /// <summary>It hardly ever steps up or down.</summary>
    public bool Sideways { get; private init; }

    /// <summary>How far it sways in the air.</summary>
    public float Hover { get; private init; }

    /// <summary>How fast it rises when it flees.</summary>
    public float Climb { get; private init; }

    /// <summary>Its wings rest now and then.</summary>
    public bool Glides { get; private init; }

    /// <summary>The pulse of its glow: radians a second, and how far it dims.</summary>
    public (float Rate, float Depth) Glow { get; private init; }

    public static CritterTraits Of(CritterKind kind) => s_ByKind.GetValueOrDefault(kind) ?? s_ByKind[Beetle];

    /// <summary>What lives in a biome. A kind that is listed twice is drawn twice as often.</summary>
    public static CritterKind[] KindsFor(string? biomeId) => biomeId switch
    {
        "crypts"       => [Spider, Spider, Beetle, Moth],
        "sewers"       => [Roach, Roach, Maggot, Spider],
        "cathedral"    => [Moth, Moth, Spider, Beetle],
        "wood"         => [Beetle, Centipede, Butterfly, Firefly],
        "garden"       => [Butterfly, BlueButterfly, Beetle, Firefly],
        "mire"         => [Firefly, Firefly, Centipede, Maggot],
        "trench"       => [Crab, Crab, Crab, Centipede],
        "frost"        => [SnowMite, SnowMite, PaleSpider, PaleMoth],
        "hollow"       => [VioletMite, VioletMite, PaleMoth],
        "necropolis"   => [Scarab, Spider, Spider, Moth],
        "wastes"       => [Scarab, Scarab, Centipede],
        "cinder"       => [EmberBeetle, EmberBeetle, Centipede],
        "reach"        => [EmberBeetle, EmberBeetle, Scarab],
        "citadel"      => [Roach, Spider, Moth],
        "stormspire"   => [Beetle, Moth, Spider],
        "rift_veil"    => [VioletMite, BlueButterfly, PaleMoth],
        "rift_astral"  => [PaleMoth, BlueButterfly, BlueButterfly, VioletMite],
        "rift_flesh"   => [Maggot, Maggot, BloodSpider],
        "rift_wound"   => [EmberBeetle, EmberBeetle, BloodSpider],
        "rift_rainbow" => [RainbowButterfly, RainbowButterfly, RainbowButterfly, Scarab],
        "rift_gilded"  => [Scarab, Scarab, Butterfly, Firefly],
        _              => [Beetle, Spider, Moth],
    };

    private static CritterTraits Walker(float speed, float flee, float pause, float shortest, float longest, float alarm) =>
        new(speed, flee, alarm) { Pause = pause, Step = (shortest, longest) };

    private static CritterTraits Flier(float drift, float flee, float hover, float climb, float alarm) =>
        new(drift, flee, alarm) { Hover = hover, Climb = climb };
}
