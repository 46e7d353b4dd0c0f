namespace Veyldrift.Combat;

/// <summary>One hit. Every receiver gets a copy of its own and may change it.</summary>
public record struct DamageInfo
{
    /// <summary>Before the target's own modifiers.</summary>
    public float Amount;
    public Element Element;
    public bool IsCrit;

    /// <summary>Of any length, zero included.</summary>
    public Vector2 Direction;

    /// <summary>In units a second.</summary>
    public float Knockback;
    public Team SourceTeam;

    /// <summary>The attacker, who is reported as the killer.</summary>
    public SceneObject? Source;
    public StatusType Status;
    public float StatusChance;
    public float StatusPower;

    /// <summary>In seconds.</summary>
    public float StatusDuration;
    public DamageFlags Flags;

    /// <summary>A hit without crit, knockback, status or flags.</summary>
    public static DamageInfo Simple(
        float amount, Team team, SceneObject? source = null, Vector2 dir = default, Element element = Element.Physical) =>
        new() { Amount = amount, SourceTeam = team, Source = source, Direction = dir, Element = element };

    /// <summary>True when the hit carries any of the flags.</summary>
    public readonly bool Has(DamageFlags flags) => (Flags & flags) != 0;
}
