using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

/// <summary>What comes down from the sky: a bolt of lightning or a lump of lava. The place is marked before it lands.</summary>
internal sealed record Strike(float Radius, float WarningSeconds, Color WarningColor)
{
    public static readonly Strike Bolt = new(Radius: 1.3f, WarningSeconds: 1f, new Color(0.65f, 0.85f, 1f, 0.9f))
    {
        HeroDamage = 11f,
        EnemyDamage = 24f,
        Element = Element.Lightning,
        Status = (StatusType.Shock, Power: 0.25f, Seconds: 2f),
        Effect = "fx.lightning",
        Light = (new Color(0.7f, 0.85f, 1f), Intensity: 3.2f, Radius: 6f),
        Sound = ("sfx.lightning", Volume: 0.8f),
        Shake = 0.28f,
    };

    public static readonly Strike Lava = new(Radius: 1.1f, WarningSeconds: 1.2f, new Color(1f, 0.45f, 0.15f, 0.9f))
    {
        HeroDamage = 10f,
        EnemyDamage = 20f,
        Element = Element.Fire,
        Status = (StatusType.Burn, Power: 3f, Seconds: 2.5f),
        Effect = "fx.explosion",
        Light = (new Color(1f, 0.55f, 0.2f), Intensity: 2.4f, Radius: 4.5f),
        Sound = ("sfx.explosion_small", Volume: 0.7f),
        Shake = 0.32f,
    };

    public required float HeroDamage { get; init; }

    /// <summary>The damage to an enemy of the first floor; it grows with the enemies' health.</summary>
    public required float EnemyDamage { get; init; }

    public required Element Element { get; init; }

    public required (StatusType Type, float Power, float Seconds) Status { get; init; }

    public required string Effect { get; init; }

    public required (Color Color, float Intensity, float Radius) Light { get; init; }

    public required (string Key, float Volume) Sound { get; init; }

    public required float Shake { get; init; }
}
