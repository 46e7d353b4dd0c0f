namespace Veyldrift.Data;

/// <summary>One timed barrage of enemy shots. Times are in seconds, speeds in world units a second, angles in degrees.</summary>
public sealed class BulletPatternDef : Def
{
    private float m_Telegraph = 0.35f;

    public override string Prefix => "pattern";

    public PatternKind Kind { get; init; }

    /// <summary>Shots in a volley.</summary>
    public int Count { get; init; } = 1;

    public float SpreadDeg { get; init; }
    public int Volleys { get; init; } = 1;
    public float VolleyInterval { get; init; } = 0.15f;
    public float RotationPerVolley { get; init; }
    public float Telegraph { get => m_Telegraph; init => m_Telegraph = value; }

    public float Speed { get; init; } = 6f;
    public float Acceleration { get; init; }
    public float Lifetime { get; init; } = 4f;
    public bool Bounces { get; init; }

    /// <summary>A factor on the shooter's own damage.</summary>
    public float Damage { get; init; } = 1f;

    public string ProjectileKey { get; init; } = "proj.enemy_orb";
    public Color Color { get; init; } = new(1f, 0.35f, 0.35f);
    public float Scale { get; init; } = 1f;

    /// <summary>A copy for an attack that its shooter announces in another way.</summary>
    public BulletPatternDef WithoutTelegraph()
    {
        var copy = (BulletPatternDef)MemberwiseClone();
        copy.m_Telegraph = 0f;
        return copy;
    }
}
