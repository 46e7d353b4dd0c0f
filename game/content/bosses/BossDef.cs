namespace Veyldrift.Data;

/// <summary>A foe that is fought as a boss, before any scaling by act, party or the hero's damage.</summary>
public sealed class BossDef : Def
{
    /// <summary>Stands for the sprite set of the hero whom the boss mirrors.</summary>
    public const string HeroSpriteSet = "@hero";

    public override string Prefix => "boss";

    /// <summary>Null for the bosses of event rooms, the secret ones and the reaper.</summary>
    public string? BiomeId { get; init; }

    /// <summary>Its defeat does not end the act.</summary>
    public bool IsMiniBoss { get; internal set; }

    public bool IsSecret { get; internal set; }

    /// <summary>The acts in which a secret mini-boss roams.</summary>
    public (int First, int Last) SecretActs { get; internal set; }

    public float Health { get; init; } = 1200f;
    public float ContactDamage { get; internal set; } = 2f;
    public float DamageScale { get; internal set; } = 1f;
    public float ExtraAggression { get; internal set; }
    public IReadOnlyList<BossPhaseDef> Phases { get; internal set; } = [];

    public string SpriteSet { get; init; } = "";
    public float Scale { get; init; } = 2f;
    public float ColliderRadius { get; init; } = 0.9f;
    public Color Tint { get; init; } = Color.White;
    public Color LightColor { get; init; } = new(1f, 0.4f, 0.3f);
    public string? MusicKey { get; init; }

    public int Xp { get; init; } = 200;
    public (int Min, int Max) Gold { get; internal set; } = (80, 120);
    public int Gems { get; init; } = 5;
    public Rarity GuaranteedDrop { get; internal set; } = Rarity.Rare;

    public string TitleKey => TextKey("title");
    public string IntroKey => TextKey("intro");
}
