using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>Who plays a bullet pattern, from where and at what.</summary>
public struct PatternContext
{
    /// <summary>Where the volleys start; none means at the owner.</summary>
    public Transform? Origin;
    public Vector2 Offset;

    /// <summary>Asked once a volley for the point to aim at.</summary>
    public Func<Vector2>? AimAt;

    /// <summary>Told at each volley how many seconds pass until the next; 0 after the last.</summary>
    public Action<float>? Fired;

    /// <summary>The damage of one bullet, before the pattern's own factor.</summary>
    public float BaseDamage;
    public Team Team;

    /// <summary>The attacker; the pattern stops when it dies.</summary>
    public SceneObject? Owner;

    /// <summary>0 or less counts as 1.</summary>
    public float SpeedMultiplier;
    public int ExtraBullets;

    /// <summary>None takes the pattern's own.</summary>
    public Color Color;
    public Element Element;
    public StatusType Status;
    public float StatusChance;
}
