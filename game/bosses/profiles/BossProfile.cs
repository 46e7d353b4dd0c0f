using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>The character of one boss: what its hits are made of, how it looks, and how it moves and attacks.</summary>
internal sealed partial record BossProfile
{
    /// <summary>The element of its hits and shots. Its touch and its charges always hurt physically.</summary>
    public Element Element { get; init; }

    /// <summary>What its hits inflict.</summary>
    public StatusType Status { get; init; }

    public float StatusChance { get; init; } = 0.3f;
    public float StatusPower { get; init; } = 2f;

    /// <summary>How many seconds the status lasts.</summary>
    public float StatusDuration { get; init; } = 3f;

    /// <summary>The chance of the status for a single bullet.</summary>
    public float PatternStatusChance { get; init; } = 0.12f;

    public Color AttackColor { get; init; } = BossTuning.PhysicalColor;

    /// <summary>The colour of its bullet patterns; none keeps each pattern's own.</summary>
    public Color ShotColor { get; init; }

    public string ProjectileKey { get; init; } = "proj.enemy_orb";
    public string SlamFx { get; init; } = "fx.slash_big";
    public string BlastFx { get; init; } = "fx.explosion";
    public string? HazardFx { get; init; }

    /// <summary>Where it appears and vanishes.</summary>
    public string SpawnFx { get; init; } = "fx.smoke";

    /// <summary>How far from the hero it likes to stand.</summary>
    public float PreferredRange { get; init; } = 3f;

    /// <summary>It never leaves its place by itself, and nothing pushes it.</summary>
    public bool Rooted { get; init; }

    public bool Floating { get; init; }
    public float BaseAlpha { get; init; } = 1f;
    public float JumpHeight { get; init; } = 3f;

    /// <summary>It lands on its belly: its blow is for what is far away, and has no part in a jump.</summary>
    public bool LandsFlat { get; init; }

    /// <summary>How many seconds a jump takes.</summary>
    public float JumpAirTime { get; init; } = 0.85f;

    /// <summary>How many seconds the patches of a hazard attack last.</summary>
    public float HazardDuration { get; init; } = 6f;

    /// <summary>How long a shield lasts that no minions hold up.</summary>
    public float ShieldSeconds { get; init; } = 6f;

    /// <summary>The share of its health that it has as armour on top.</summary>
    public float ShieldFraction { get; init; }

    public float LaserWidth { get; init; } = 0.55f;

    /// <summary>A factor on the brightness of its light.</summary>
    public float LightIntensity { get; init; } = 1f;

    /// <summary>The enemies that it likes to summon, the favourites first.</summary>
    public IReadOnlyList<string> SummonCandidates { get; init; } = [];

    /// <summary>The sprite sets that stand in for its own, and their tint.</summary>
    public IReadOnlyList<string> SpriteFallbacks { get; init; } = [];

    public Color FallbackTint { get; init; } = Color.White;
}
