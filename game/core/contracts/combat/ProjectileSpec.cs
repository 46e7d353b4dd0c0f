using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>One shot to be fired. Lengths are in units, times in seconds.</summary>
public struct ProjectileSpec
{
    public const float DefaultLifetime = 3f;
    public const float DefaultRadius = 0.15f;
    public const string DefaultSpriteKey = "proj.orb";

    public Vector2 Origin;
    public Vector2 Direction;
    public float Speed;
    public float Acceleration;
    public float Lifetime;

    /// <summary>0 means no limit.</summary>
    public float MaxDistance;
    public DamageInfo Damage;
    public string? SpriteKey;
    public Color Color;
    public float Scale;
    public float Radius;

    /// <summary>How many further targets it passes through.</summary>
    public int Pierce;

    /// <summary>How often it comes back off a wall.</summary>
    public int Bounce;

    /// <summary>How hard it steers towards a target, 0 to 1.</summary>
    public float Homing;

    /// <summary>Above 0 it explodes, on a wall or on the last target that it may hit.</summary>
    public float AoeRadius;
    public bool Boomerang;

    /// <summary>It flies an arc to <see cref="LobTarget"/>.</summary>
    public bool Lob;
    public Vector2 LobTarget;
    public bool EmitLight;

    /// <summary>Counts only for shots that are not the heroes' own.</summary>
    public bool Deflectable;
    public string? HitFxKey;

    /// <summary>In degrees a second; 0 keeps it facing the way it flies.</summary>
    public float Spin;

    /// <summary>Above 0 it scales the glow.</summary>
    public float GlowMul;
    public Action<Vector2, IDamageable>? OnHit;
    public Action<Vector2>? OnExpire;

    /// <summary>A plain white orb.</summary>
    public static ProjectileSpec Default(Vector2 origin, Vector2 dir, DamageInfo dmg, float speed) => new()
    {
        Origin = origin,
        Direction = dir.Normalized,
        Damage = dmg,
        Speed = speed,
        Lifetime = DefaultLifetime,
        SpriteKey = DefaultSpriteKey,
        Color = Color.White,
        Scale = 1f,
        Radius = DefaultRadius,
    };
}
