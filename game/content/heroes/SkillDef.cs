using Veyldrift.Combat;

namespace Veyldrift.Data;

/// <summary>The numbers of an active class skill. Times are in seconds, distances in world units.</summary>
public sealed class SkillDef : Def
{
    public override string Prefix => "skill";

    public string ClassId { get; init; } = "";
    public string BehaviourKey { get; init; } = "";
    public SkillTargeting Targeting { get; init; } = SkillTargeting.AimDirection;

    public float Cooldown { get; init; } = 8f;
    public float EnergyCost { get; init; }

    /// <summary>0 lets the behaviour use its own value.</summary>
    public float Damage { get; init; }

    /// <summary>0 lets the behaviour use its own value.</summary>
    public float Duration { get; init; }

    public float Radius { get; init; }
    public float Range { get; init; } = 6f;

    /// <summary>Projectiles, bolts or summons.</summary>
    public int Count { get; init; } = 1;

    public Element Element { get; internal set; }
    public StatusType Status { get; internal set; }
    public float StatusChance { get; internal set; }
    public float StatusPower { get; internal set; }
    public float StatusDuration { get; internal set; }

    public string IconKey { get; internal set; } = "";
    public string? FxKey { get; internal set; }
    public string SfxKey { get; internal set; } = "";

    public int MaxRank { get; init; } = 5;
    public float DamagePerRank { get; init; } = 0.15f;
    public float CooldownPerRank { get; init; } = 0.04f;

    /// <summary>Overrides of the behaviour's own tuning numbers, by name.</summary>
    public Dictionary<string, float> Extra { get; init; } = [];

    public float GetExtra(string key, float fallback) => Extra.GetValueOrDefault(key, fallback);
}
