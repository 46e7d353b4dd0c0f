namespace Veyldrift.Dungeon;

public sealed partial class BiomeAtmosphere
{
    /// <summary>What some air has besides mist.</summary>
    internal enum Signature : byte { None, Caustics, Wisps }

    /// <summary>None for the places whose air is clear.</summary>
    internal static Air AirFor(string biome) => biome switch
    {
        "wastes"      => Dusk(Gusty(1f,    0.95f, 0.86f, 0.2f,  centre: 0.45f, cloud: 5f,   wind: 0.65f)),
        "garden"      =>      Still(1f,    0.86f, 0.9f,  0.17f, centre: 0.5f,  cloud: 7f,   wind: 0.3f),
        "wood"        =>      Still(0.94f, 0.92f, 0.76f, 0.19f, centre: 0.5f,  cloud: 7f,   wind: 0.3f),
        "crypts"      =>      Still(0.64f, 0.72f, 0.94f, 0.22f, centre: 0.5f,  cloud: 6f,   wind: 0.26f),
        "necropolis"  =>      Still(0.66f, 0.62f, 0.6f,  0.23f, centre: 0.5f,  cloud: 6f,   wind: 0.24f),
        "hollow"      =>      Still(0.6f,  0.46f, 0.88f, 0.24f, centre: 0.5f,  cloud: 6f,   wind: 0.28f),
        "citadel"     =>      Still(0.72f, 0.72f, 0.86f, 0.18f, centre: 0.45f, cloud: 6f,   wind: 0.3f),
        "cathedral"   => Dusk(Still(1f,    0.96f, 0.86f, 0.18f, centre: 0.55f, cloud: 7f,   wind: 0.16f)),
        "sewers"      =>      Still(0.6f,  0.8f,  0.46f, 0.23f, centre: 0.5f,  cloud: 6f,   wind: 0.22f) with { Cover = 0.05f },
        "mire"        =>      Still(0.62f, 0.84f, 0.76f, 0.25f, centre: 0.6f,  cloud: 7f,   wind: 0.22f) with
        {
            Cover = 0.06f, Signature = Signature.Wisps, Tint = new(0.62f, 1f, 0.82f),
        },
        "trench"      =>      Still(0.42f, 0.64f, 0.9f,  0.21f, centre: 0.5f,  cloud: 6f,   wind: 0.24f) with
        {
            Signature = Signature.Caustics, Tint = new(0.45f, 0.85f, 1f, 0.22f),
        },
        "cinder"      =>      Gusty(0.8f,  0.7f,  0.64f, 0.2f,  centre: 0.4f,  cloud: 5f,   wind: 0.45f),
        "reach"       =>      Gusty(0.78f, 0.62f, 0.6f,  0.2f,  centre: 0.4f,  cloud: 5f,   wind: 0.45f),
        "frost"       =>      Gusty(0.86f, 0.93f, 1f,    0.23f, centre: 0.45f, cloud: 5.5f, wind: 0.55f),
        "stormspire"  =>      Gusty(0.64f, 0.72f, 0.9f,  0.21f, centre: 0.45f, cloud: 6f,   wind: 0.5f),
        "rift_astral" =>      Still(0.56f, 0.6f,  1f,    0.16f, centre: 0.5f,  cloud: 7f,   wind: 0.16f),
        "rift_gilded" => Dusk(Still(1f,    0.88f, 0.6f,  0.1f,  centre: 0.55f, cloud: 7f,   wind: 0.14f)),
        _             => default,
    };

    internal static Air HubAir() => Still(0.74f, 0.8f, 1f, 0.17f, centre: 0.55f, cloud: 7f, wind: 0.22f) with { Reach = 5f };

    private static Air Still(float red, float green, float blue, float strength, float centre, float cloud, float wind) => new()
    {
        Mist = new Color(red, green, blue, strength),
        Centre = centre,
        Reach = 4f,
        Cloud = cloud,
        Wind = wind,
        Fray = 0.22f,
        Swirl = 0.24f,
        Shade = 0.55f,
        Cast = 0.18f,
    };

    private static Air Gusty(float red, float green, float blue, float strength, float centre, float cloud, float wind) =>
        Still(red, green, blue, strength, centre, cloud, wind) with { Shade = 0.4f, Fray = 0.3f, Swirl = 0.3f };

    private static Air Dusk(Air air) => air with { Shade = 0.7f, Cast = 0.3f };

    /// <summary>How the air of a place looks.</summary>
    internal readonly record struct Air
    {
        /// <summary>Its alpha is the mist's strength.</summary>
        public Color Mist { get; init; }

        /// <summary>How much of the mist is left in the middle of a room.</summary>
        public float Centre { get; init; }

        /// <summary>Over so many units the mist thins out from the walls to the middle.</summary>
        public float Reach { get; init; }

        /// <summary>The size of its banks, in units.</summary>
        public float Cloud { get; init; }

        public float Wind { get; init; }

        /// <summary>How much more of the floor it covers than usual.</summary>
        public float Cover { get; init; }

        public float Fray { get; init; }

        public float Swirl { get; init; }

        /// <summary>The brightness of its shaded sides.</summary>
        public float Shade { get; init; }

        /// <summary>The shadow that it throws on the floor.</summary>
        public float Cast { get; init; }

        public Signature Signature { get; init; }

        /// <summary>The colour of the wisps or of the caustics, whose strength is its alpha.</summary>
        public Color Tint { get; init; }
    }
}
