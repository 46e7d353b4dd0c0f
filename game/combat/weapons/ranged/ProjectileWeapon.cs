using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>What all weapons share that send shots. Angles are in degrees.</summary>
public abstract partial class ProjectileWeapon(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer)
    : WeaponController(def, owner, pivot, renderer)
{
    private const int MostShots = 24;
    private const float UsualSpread = 10f;
    private const float WidestUsualSpread = 70f;
    private const float UsualSpeed = 12f;
    private const float UsualRange = 12f;
    private const float ThrownSpin = 720f;
    private const float LitFromScale = 1.3f;
    private const float BetweenShots = 0.2f;

    // Of two shots that lie evenly around the aim, both would miss it. So one flies there, and the rest lies now to this side, now to that.
    private float m_HeavySide = 1f;

    /// <summary>Shots of one attack.</summary>
    protected int ProjectileCount => FanCount + ExtraCount;

    /// <summary>Those that the weapon spreads by nature.</summary>
    protected int FanCount => Math.Clamp(Def.Base.ProjectileCount, 1, MostShots);

    /// <summary>Those that an option or the hero adds. They fly beside the one that is aimed, and so hit what it hits.</summary>
    protected int ExtraCount => Math.Min(
        MostShots - FanCount, Math.Max(0, Def.ProjectileCount - Def.Base.ProjectileCount) + DamageCalc.ExtraProjectiles(Owner));

    /// <summary>Told where a shot ends. One delegate does for all shots of the weapon.</summary>
    protected virtual Action<Vector2>? EndHook => ImpactZoneHook;

    private float Spin =>
        FacingSign * (Def.ProjectileSpin != 0f ? Def.ProjectileSpin : Def.Archetype == WeaponArchetype.Throwing ? ThrownSpin : 0f);

    protected float SpreadFor(int count) =>
        count < 2 ? 0f : Def.Spread > 0.1f ? Def.Spread : MathF.Min(WidestUsualSpread, UsualSpread * (count - 1));

    protected ProjectileSpec BuildSpec(Vector2 origin, Vector2 dir, in ShotPower power)
    {
        float speed = power.Speed * ProjectileSpeed(UsualSpeed);
        float range = ProjectileRange(UsualRange);
        float area = AreaScale * MathF.Max(0f, Def.AoeRadius);
        float scale = MathF.Max(0.3f, power.Scale * Maths.Clamp(Def.ProjectileScale > 0f ? Def.ProjectileScale : 1f, 0.3f, 3f));
        var flags = power.StopsTime ? DamageFlags.Projectile : DamageFlags.Projectile | DamageFlags.NoHitStop;
        return new ProjectileSpec
        {
            Origin = origin,
            Direction = dir,
            Speed = speed,
            Acceleration = Def.ProjectileAccel,
            Lifetime = range / MathF.Max(1f, speed) + 0.15f,
            MaxDistance = range,
            Damage = MakeHit(flags, dir, power.Damage, knockbackMultiplier: 1f, power.Crits),
            SpriteKey = WeaponFeedback.ProjectileKey(Def),
            Color = Glow,
            Scale = scale,
            Radius = 0.16f * scale,
            Pierce = Def.EndsAtFirstHit ? 0 : Math.Max(0, Def.Pierce) + power.Pierce + DamageCalc.ExtraPierce(Owner),
            Bounce = Def.Bounce,
            Homing = Def.Homing,
            AoeRadius = area,
            EmitLight = scale >= LitFromScale || area > 0f || WeaponFeedback.IsMagic(Def),
            HitFxKey = Def.HitFxKey,
            Spin = Spin,
            OnExpire = m_OnEnd ??= EndHook + SignatureImpact,
        };
    }

    /// <summary>Fires one shot, with what the weapon's signature makes of it. None without a projectile service.</summary>
    protected Projectile? Launch(ProjectileSpec spec)
    {
        if (ProjectileService.Instance.OrNone() is not { } service)
            return null;

        ShapeSignatureShot(ref spec);
        var shot = service.FireEx(spec, Def.SplitCount, Def.ChainCount);
        AfterSignatureShot(shot);
        return shot;
    }

    /// <summary>The aimed shot flies first.</summary>
    /// <param name="jitter">The most that a shot strays to either side.</param>
    /// <param name="extra">How many more fly beside the aimed one.</param>
    protected void FireFan(Vector2 origin, float aim, int count, float spread, in ShotPower power, float jitter = 0f, int extra = 0)
    {
        m_HeavySide = -m_HeavySide;
        for (int i = 0; i < count + extra; i++)
        {
            var (from, angle) = LaneOf(i, origin, aim, count, spread);
            float pace = count > 2 ? SharedRandom.Range(0.96f, 1.04f) : 1f;
            var way = Vector2.FromAngle(angle + SharedRandom.Range(-jitter, jitter));
            Launch(BuildSpec(from, way, power with { Speed = pace * power.Speed }));
        }
    }

    /// <summary>Where a shot of one attack begins, and which way it flies.</summary>
    /// <param name="fan">How many fan out; the ones after these fly beside the aimed one.</param>
    protected (Vector2 Origin, float Angle) LaneOf(int index, Vector2 origin, float aim, int fan, float spread)
    {
        if (index < fan)
            return (origin, aim + Aside(index) * spread / Math.Max(1, fan - 1));

        var aside = BetweenShots * Aside(index - fan + 1) * Vector2.FromAngle(aim).Perpendicular;
        return (CombatUtil.ClampToWalls(origin, origin + aside, skin: 0.1f), aim);

        // 0, 1, -1, 2, -2 and so on.
        float Aside(int place) => (place + 1) / 2 * (place % 2 == 0 ? -m_HeavySide : m_HeavySide);
    }

    protected void ShotFeedback(Vector2 muzzle, Vector2 dir, float intensity)
    {
        bool isLit = WeaponFeedback.IsMagic(Def) || WeaponFeedback.IsGun(Def) || Def.Recoil >= 1f;
        WeaponFeedback.MuzzleFlash(muzzle, dir, Glow, Maths.Clamp(intensity, 0.6f, 2f), isLit);
        float volume = Maths.Clamp(0.75f + 0.15f * intensity, 0.6f, 1f);
        CombatAudio.Play(WeaponFeedback.AttackSfx(Def), muzzle, volume, minInterval: 0.035f);
        if (intensity >= 1.3f)
            CombatAudio.Play(ElementSounds.Of(Def.Element), muzzle, volume: 0.5f, minInterval: 0.1f);
        PublishFired(dir);
        if (Def.Recoil > 0f)
            Cue.Shake(MathF.Min(0.3f, 0.05f * intensity * Def.Recoil));
    }

    /// <summary>How a shot differs from a plain one of its weapon: factors, and what comes on top.</summary>
    protected readonly record struct ShotPower()
    {
        public float Damage { get; init; } = 1f;

        public float Speed { get; init; } = 1f;

        public float Scale { get; init; } = 1f;

        public int Pierce { get; init; } = 0;

        /// <summary>The game holds its breath when it hits.</summary>
        public bool StopsTime { get; init; } = false;

        public bool Crits { get; init; } = false;
    }
}
