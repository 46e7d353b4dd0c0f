/*
 * Aims and fires an enemy's bullets. FirePattern hands a pattern to the pattern service when both
 * exist, and otherwise fires a fan through the projectile service. The fan and the ring build each
 * bullet with Shot and launch it with Fire, and all of them share the extra bullets and the speed
 * factor. Attacks return the seconds they take, where 0 means that nothing was fired. For a locked
 * shot LockAim must come first, since the stored point is used as it is.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const string OrbKey = "proj.enemy_orb";
    private const float BulletSpeed = 7f;
    private const float RadialBulletSpeed = 5.5f;
    private const float BulletRadius = 0.16f;
    private const float BulletSeconds = 4f;
    private const float BulletKnockback = 2f;
    private const float FanDegrees = 28f;

    private static readonly Color s_PlainBullet = new(1f, 0.35f, 0.35f);

    /// <summary>
    /// RunPattern creates these delegates on first use and keeps them, so later patterns need no
    /// new ones.
    /// </summary>
    private Func<Vector2>? m_AimAtPlayer;
    private Func<Vector2>? m_AimLocked;
    private Action<float>? m_ShowBlow;
    /// <summary>
    /// From 0 up it is a fixed lead in seconds; a negative value lets LeadSeconds work it out.
    /// </summary>
    private float m_AimLead;
    private Vector2 m_LockedAim;
    private int m_ExtraBullets;
    private float m_PatternSpeed = 1f;

    public BulletPatternDef? Pattern { get; private set; }

    public float PatternTelegraph => MathF.Max(0f, Pattern?.Telegraph ?? 0f);

    /// <summary>
    /// The projectile service alone is enough, because FirePattern falls back to the fan when a
    /// pattern cannot run.
    /// </summary>
    public bool CanShoot =>
        (Pattern is not null && GameServices.Get<IPatternService>() is not null) || GameServices.Get<IProjectileService>() is not null;

    public Color BulletColor => Pattern?.Color ?? (Def.Element == Element.Physical ? s_PlainBullet : ElementColors.Of(Def.Element));

    /// <summary>Its middle, or a little nearer to its feet beside a wall.</summary>
    private Vector2 Muzzle => Muzzles.Of(SceneObject, Center, Team.Enemy);

    /// <summary>Where to shoot at, ahead of a hero that runs.</summary>
    public Vector2 AimAtPlayer()
    {
        // Without a hero it aims at a point 4 units ahead, so that callers still get a usable
        // direction.
        if (!Senses.HasPlayer)
            return Center + 4f * Facing;

        var target = Senses.PlayerPos + HeroBody.Middle;
        // A lead of 0.5 seconds on a hero running at 4 puts the aim 2 units ahead of him.
        return target + LeadSeconds(Vector2.Distance(Center, target)) * Senses.PlayerVel;
    }

    /// <summary>Fixes the point that it will shoot at, so that a hero can still step aside.</summary>
    public void LockAim(Vector2 point) => m_LockedAim = point;

    public Vector2 AimLocked() => m_LockedAim;

    /// <summary>Returns the seconds that the attack takes, 0 when nothing was fired.</summary>
    public float FirePattern(bool lockAim = false, float damageMul = 1f, BulletPatternDef? overridePattern = null)
    {
        var patterns = GameServices.Get<IPatternService>();
        float seconds = (overridePattern ?? Pattern) is { } pattern && patterns is not null
            ? RunPattern(patterns, Svc.PatternNoTelegraph(pattern), lockAim, damageMul)
            : FireFan(lockAim ? AimLocked() : AimAtPlayer(), damageMul);
        // Sound and recoil follow only a shot that really left.
        if (seconds > 0f)
        {
            Sfx("sfx.enemy_shoot", volume: 0.75f, minInterval: 0.06f);
            Punch(-0.08f, 0.1f);
        }

        return seconds;
    }

    /// <summary>One bullet, as it usually fires them. What is special about a shot goes behind it: <c>E.Shot(way, 9f) with { Bounce = 2 }</c>.</summary>
    public ProjectileSpec Shot(Vector2 direction, float speed, float damageMul = 1f)
    {
        var damage = MakeDamage(Def.AttackDamage * damageMul, direction.Normalized, BulletKnockback, DamageFlags.Projectile);
        return ProjectileSpec.Default(Muzzle, direction, damage, speed) with
        {
            SpriteKey = OrbKey,
            Lifetime = BulletSeconds,
            Color = BulletColor,
            Radius = BulletRadius,
            Deflectable = true,
        };
    }

    /// <summary>False when the shot has no direction, or nothing can fly.</summary>
    public bool Fire(in ProjectileSpec shot) => shot.Direction != Vector2.Zero
        && EnemyService.Guard.Tell(GameServices.Get<IProjectileService>(), shot, static (shots, shot) => shots.Fire(shot), "shot");

    /// <summary>A ring of bullets. Returns the seconds that the attack takes, 0 when nothing was fired.</summary>
    public float FireRadialFallback(int count, float damageMul)
    {
        // At least one bullet remains, which also keeps the division below from failing. A count
        // of 8 with 2 extra bullets gives 10, spaced 36 degrees apart.
        count = Math.Max(1, count + m_ExtraBullets);
        float between = 360f / count;
        // Turns the whole ring by less than one gap, so the gaps do not lie at the same angles
        // each time.
        float start = SharedRandom.Range(0f, between);
        // One launched bullet is enough for success, and a failed one does not keep the rest from
        // being tried.
        bool fired = false;
        for (int i = 0; i < count; i++)
            fired |= Fire(Shot(Vector2.FromAngle(start + i * between), RadialBulletSpeed * m_PatternSpeed, damageMul));
        if (!fired)
            return 0f;

        Sfx("sfx.enemy_shoot", volume: 0.75f, minInterval: 0.06f);
        return 0.2f;
    }

    public void StopPatterns() =>
        EnemyService.Guard.Tell(GameServices.Get<IPatternService>(), SceneObject, static (patterns, owner) => patterns.StopAll(owner), "pattern.stop");

    private float LeadSeconds(float distance)
    {
        if (m_AimLead >= 0f)
            return m_AimLead;

        // Estimates the flight time, with a floor of 3 on the speed so that a tiny factor cannot
        // blow it up. At distance 6, factor 1 and Aggression 0 the flight is 1 second; half of it
        // is 0.5, which the cap cuts to 0.45.
        float flight = distance / MathF.Max(3f, 6f * m_PatternSpeed);
        return MathF.Min(0.45f + 0.8f * Aggression, (0.5f + 1.2f * Aggression) * flight);
    }

    private float RunPattern(IPatternService patterns, BulletPatternDef pattern, bool lockAim, float damageMul)
    {
        // The aim goes in as a function, not as a point, so the pattern can ask for it when it
        // needs it.
        var context = new PatternContext
        {
            Origin = Transform,
            Offset = CenterOffset,
            AimAt = lockAim ? m_AimLocked ??= AimLocked : m_AimAtPlayer ??= AimAtPlayer,
            Fired = m_ShowBlow ??= ShowBlow,
            BaseDamage = MathF.Max(0.01f, Def.AttackDamage * damageMul * DamageMul * OutgoingMultiplier),
            Team = Team.Enemy,
            Owner = SceneObject,
            SpeedMultiplier = m_PatternSpeed,
            ExtraBullets = m_ExtraBullets,
            Element = Def.Element,
            Status = Def.Status,
            StatusChance = Def.StatusChance,
        };
        // A pattern that started reports at least 0.1 seconds, since FirePattern reads 0 as
        // nothing fired. A run that returns 0, or a guarded call that fails, gives 0.
        return EnemyService.Guard.Ask(
            (patterns, pattern, context),
            static it => it.patterns.Run(it.pattern, it.context) == 0 ? 0f : MathF.Max(0.1f, it.patterns.Duration(it.pattern)), "pattern", 0f);
    }

    private float FireFan(Vector2 aim, float damageMul)
    {
        var direction = aim - Muzzle;
        // An aim right on the muzzle has no direction, so it shoots where it faces.
        if (direction.LengthSquared < EnemyTuning.ShortestWay)
            direction = Facing;

        bool fired = false;
        for (int i = 0; i <= m_ExtraBullets; i++)
        {
            // Spreads the bullets evenly over the fan: 2 extra ones give -14, 0 and 14 degrees, a
            // single extra one gives -14 and 14 with none in the middle. Without extras the case
            // apart avoids dividing by zero.
            float turn = m_ExtraBullets == 0 ? 0f : FanDegrees * ((float)i / m_ExtraBullets - 0.5f);
            fired |= Fire(Shot(direction.Rotated(turn), BulletSpeed * m_PatternSpeed, damageMul));
        }

        return fired ? 0.15f : 0f;
    }
}
