using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

// What it fires.
internal sealed partial class BossController
{
    private const float BulletRadius = 0.16f;
    private const float BulletKnockback = 1.5f;
    private const float RingSeconds = 4f;
    private const float ShortestPattern = 0.1f;

    /// <summary>From this tier of gloom on, every ring and every volley has one bullet more.</summary>
    private const int GloomOfBullets = 5;

    private int m_ExtraBullets;
    private Action<float>? m_ShowVolley;

    /// <summary>Where its shots and beams begin: at the <see cref="Muzzle"/>, or below it beside a wall.</summary>
    public Vector2 ShotOrigin => Muzzles.Of(SceneObject, Center, Team.Enemy);

    /// <summary>A factor on the speed of its bullet patterns.</summary>
    public float PatternSpeed => (1f + 0.05f * Phase + (IsEnraged ? 0.1f : 0f)) * (1f + 0.5f * Aggression);

    /// <summary>One bullet. Without a sprite key it is the boss's usual one.</summary>
    public IProjectile? Fire(
        Vector2 origin, Vector2 dir, float speed, string? spriteKey, Color color, float raw,
        float homing = 0f, float lifetime = 4f, float scale = 1f, bool light = false)
    {
        var hit = MakeDamage(raw, Profile.Element, DamageFlags.Projectile, dir, BulletKnockback, attack: null, applyProfileStatus: false);
        if (Profile.Status != StatusType.None)
            AddProfileStatus(ref hit, Profile.PatternStatusChance);

        var shot = ProjectileSpec.Default(origin, dir, hit, speed) with
        {
            SpriteKey = string.IsNullOrEmpty(spriteKey) ? Profile.ProjectileKey : spriteKey,
            Color = color,
            Lifetime = lifetime,
            Scale = scale,
            Radius = BulletRadius * MathF.Max(0.5f, scale),
            Homing = homing,
            EmitLight = light,
            Deflectable = true,
        };
        return BossSvc.Guard.Ask((BossSvc.Projectiles, shot), static it => it.Projectiles?.Fire(it.shot), "shot", null);
    }

    /// <summary>Bullets on all sides.</summary>
    public void FireRing(Vector2 origin, int count, float speed, string? spriteKey, Color color, float raw, float angleOffsetDeg)
    {
        count = Math.Max(1, count + m_ExtraBullets);
        for (int i = 0; i < count; i++)
        {
            var direction = Vector2.FromAngle(360f / count * i + angleOffsetDeg);
            Fire(origin, direction, speed, spriteKey, color, raw, lifetime: RingSeconds, light: i % 4 == 0);
        }
    }

    /// <summary>An unknown pattern is replaced by that of the boss's element.</summary>
    public BulletPatternDef ResolvePattern(string? id) => BossPatterns.Resolve(id, Profile);

    /// <summary>Plays a bullet pattern at the hero, and tells how many seconds that takes.</summary>
    public float RunPattern(BulletPatternDef pattern, BossAttackDef? attack)
    {
        float raw = attack?.Damage ?? 1f;
        var context = new PatternContext
        {
            Origin = Muzzle.Transform,
            AimAt = m_AimAtPlayer ??= AimPoint,
            Fired = attack is null ? null : m_ShowVolley ??= Figure.Strike,
            BaseDamage = BossTuning.BaseDamage(raw) * DamageScale,
            Team = Team.Enemy,
            Owner = SceneObject,
            SpeedMultiplier = PatternSpeed,
            ExtraBullets = m_ExtraBullets,
            Color = Profile.ShotColor,
            Element = Profile.Element,
            Status = Profile.Status,
            StatusChance = Profile.Status == StatusType.None ? 0f : Profile.PatternStatusChance,
        };
        if (attack is not null)
            Figure.LiftFor(pattern.Telegraph);
        BossSvc.Guard.Tell(BossSvc.Patterns, (pattern, context), static (patterns, it) => patterns.Run(it.pattern, it.context), "pattern");
        return MathF.Max(ShortestPattern, BossSvc.Patterns?.Duration(pattern) ?? 0f);
    }

    public void StopPatterns() => BossSvc.Guard.Tell(
        BossSvc.Patterns, SceneObject, static (patterns, owner) => patterns.StopAll(owner), "pattern.stop");
}
