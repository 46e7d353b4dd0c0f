namespace Veyldrift.Data;

/// <summary>The setting of an act or a rift: its look, music, hazards and foes.</summary>
public sealed class BiomeDef : Def
{
    public override string Prefix => "biome";

    /// <summary>1 to 7, 8 for the secret act, and 0 for a rift, which no act picks.</summary>
    public int Act { get; init; }

    public int FloorsBeforeBoss { get; init; } = 2;
    public bool IsRift { get; internal set; }
    public bool Whimsical { get; internal set; }

    /// <summary>A gentler rift that opens to players who have died often.</summary>
    public bool Lifeline { get; internal set; }

    public IReadOnlyList<string> EnemyIds { get; init; } = [];

    /// <summary>Empty means that elites come from <see cref="EnemyIds"/> too.</summary>
    public IReadOnlyList<string> EliteIds { get; init; } = [];

    public string? BossId { get; init; }

    /// <summary>In a rift this is the guardian.</summary>
    public string? MiniBossId { get; init; }

    public IReadOnlyList<HazardKind> Hazards { get; init; } = [];
    public float HazardIntensityBonus { get; internal set; }
    public string MusicKey { get; init; } = "";
    public string BossMusicKey { get; init; } = "";

    public Color AmbientColor { get; internal set; } = new(0.55f, 0.55f, 0.7f);
    public float AmbientIntensity { get; internal set; } = 0.55f;
    public float Darkness { get; internal set; }
    public Color TorchColor { get; internal set; } = new(1f, 0.7f, 0.4f);
    public Color FogColor { get; internal set; } = new(0.1f, 0.1f, 0.15f);
    public Color FloorTint { get; internal set; } = Color.White;
    public Color WallTint { get; internal set; } = Color.White;

    /// <summary>Also the colour of a rift's portal, minimap icon and codex entries.</summary>
    public Color BloomTint { get; internal set; } = Color.White;

    public AmbientKind Ambient { get; internal set; }

    /// <summary>Clear leaves the particles their own colour.</summary>
    public Color AmbientTint { get; internal set; }

    public string Tileset { get; init; } = "";
    public IReadOnlyList<string> PropKeys { get; internal set; } = [];
    public bool MagmaLava { get; internal set; }

    /// <summary>Null keeps the theme's own floor tiles.</summary>
    public IReadOnlyList<string>? FloorKeys { get; internal set; }

    /// <summary>All floor tiles weigh the same unless there is one weight for each.</summary>
    public IReadOnlyList<float>? FloorKeyWeights { get; internal set; }

    public IReadOnlyList<string>? AccentFloorKeys { get; internal set; }

    /// <summary>The share of accent tiles; below 0 keeps the theme's.</summary>
    public float AccentAmount { get; internal set; } = -1f;

    /// <summary>Null keeps the theme's banners; empty means none at all.</summary>
    public IReadOnlyList<string>? BannerKeys { get; internal set; }
}
