/*
 * Turns one due volley of a running pattern into shots. `ChooseAngles` runs once from `Begin` and
 * fixes the angles that must stay the same for the whole run. `FireVolley` runs from `Advance` for
 * each volley: it finds the origin, has `MakeShot` and `MakeHit` describe a single shot from the
 * pattern and the context, and leaves the layout to `Volley`. Values that are zero or less in
 * pattern or context mostly mean "not given" and fall back to the constants.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

internal sealed partial class PatternRun
{
    private const float SlowestShot = 0.5f;
    private const float UsualDamage = 6f;
    private const float UsualLifetime = 4f;
    private const float HostileRadius = 0.12f;
    private const float HeroRadius = 0.18f;
    private const float LitFromScale = 1.5f;
    private const int BouncesOfBouncers = 2;

    private float m_StartAim;
    private float m_GapAngle;

    private bool IsHeros => m_Context.Team == Team.Player;

    /// <summary>A boss's shots grow with the run; those of its minions are scaled by the enemy itself.</summary>
    private bool IsBoss
    {
        get
        {
            // The owner counts as the boss when it is the active boss's object or sits anywhere
            // below it, so separate parts of a boss qualify too.
            var boss = s_Guard.Ask(GameServices.Get<IBossService>(), static bosses => bosses.Active, "pattern.boss", neutral: null);
            return m_Context.Team == Team.Enemy && boss.Exists() && Owner.Exists() && Owner.IsAtOrBelow(boss.SceneObject);
        }
    }

    /// <summary>Spirals turn from where the owner aims now, and a ring keeps its gap in one place.</summary>
    private void ChooseAngles()
    {
        // Needs `m_Body` and a reset `m_LastOrigin`, which is why `Begin` calls this after setting
        // both.
        m_StartAim = FindAim(FindOrigin());
        m_GapAngle = SharedRandom.Range(0f, 360f);
    }

    private void FireVolley()
    {
        if (ProjectileService.Instance.OrNone() is not { } service)
            return;

        // An exception must not reach `Advance`: the volley would stay uncounted and due, and be
        // tried again on the next tick.
        try
        {
            var origin = FindOrigin();
            var shot = MakeShot(origin);
            // Extra bullets can add but not take away, and one shot is the least: a count of 0
            // with -3 extra gives 1.
            int count = Math.Max(1, m_Pattern.Count + Math.Max(0, m_Context.ExtraBullets));
            new Volley(service, shot, count, FindAim(origin)).Fire(m_Pattern, m_Volley, m_StartAim, m_GapAngle);
            CombatFx.Pop(origin, Color, fromSize: 0.2f, toSize: 0.55f * MathF.Max(1f, shot.Scale), duration: 0.1f);
            CombatAudio.Play(IsHeros ? "sfx.magic_shot" : "sfx.enemy_shoot", origin, volume: 0.6f, minInterval: 0.06f);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    private ProjectileSpec MakeShot(Vector2 origin)
    {
        // The multiplier scales speed and acceleration alike, so a slowed shot keeps the shape of
        // its flight.
        float pace = m_Context.SpeedMultiplier > 0f ? m_Context.SpeedMultiplier : 1f;
        float scale = m_Pattern.Scale > 0f ? m_Pattern.Scale : 1f;
        return new ProjectileSpec
        {
            Origin = origin,
            Speed = MathF.Max(SlowestShot, pace * m_Pattern.Speed),
            Acceleration = pace * m_Pattern.Acceleration,
            Lifetime = m_Pattern.Lifetime > 0f ? m_Pattern.Lifetime : UsualLifetime,
            Damage = MakeHit(),
            SpriteKey = m_Pattern.ProjectileKey,
            Color = Color,
            Scale = scale,
            Radius = scale * (IsHeros ? HeroRadius : HostileRadius),
            Bounce = m_Pattern.Bounces ? BouncesOfBouncers : 0,
            Deflectable = m_Context.Team == Team.Enemy,
            EmitLight = scale >= LitFromScale,
        };
    }

    private DamageInfo MakeHit()
    {
        var (element, status) = (m_Context.Element, m_Context.Status);
        // The pattern's damage is a factor on the base, not an amount: no base and a factor of 1.5
        // give 6 * 1.5 = 9.
        float amount = (m_Context.BaseDamage > 0f ? m_Context.BaseDamage : UsualDamage) * (m_Pattern.Damage > 0f ? m_Pattern.Damage : 1f);
        if (IsBoss)
            amount = DamageCalc.FromEnemy(Owner, amount, element, DamageFlags.Projectile).Amount;
        return new DamageInfo
        {
            Amount = amount,
            Element = element,
            SourceTeam = m_Context.Team,
            Source = Owner,
            Status = status,
            StatusChance = status == StatusType.None ? 0f : Maths.Clamp01(m_Context.StatusChance),
            StatusPower = StatusRules.DefaultPower(status),
            StatusDuration = StatusRules.DefaultDuration(status),
            Flags = IsHeros ? DamageFlags.Projectile | DamageFlags.NoHitStop : DamageFlags.Projectile,
        };
    }
}
