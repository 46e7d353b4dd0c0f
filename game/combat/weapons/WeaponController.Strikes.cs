using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <content>What an attack does beyond its own blow or shot.</content>
public abstract partial class WeaponController
{
    private const float ShockwaveDamage = 0.5f;
    private const float RingKnockback = 1.2f;
    private const float ZoneGapSeconds = 0.18f;
    private const float WaveSpeed = 12.5f;
    private const string WaveSprite = "fx.qo.slash_wave";
    private const string DrawnWaveSprite = "proc.crescent";

    private static readonly Color s_PaleWave = new(0.8f, 0.9f, 1f);

    private double m_LastZone = double.NegativeInfinity;

    /// <summary>Leaves the weapon's lingering zone where a shot ends; none for a weapon without one.</summary>
    protected Action<Vector2>? ImpactZoneHook => HasImpactZone ? field ??= SpawnImpactZone : null;

    private bool HasImpactZone => Def is { ZoneDuration: > 0.05f, ZoneDamage: > 0f };

    private float ImpactZoneRadius =>
        AreaScale * (Def.ZoneRadius > 0.05f ? Def.ZoneRadius : Def.AoeRadius > 0.1f ? 0.85f * Def.AoeRadius : 1f);

    /// <summary>Deals one blow, with the signature's bonus against this very target. True when it landed.</summary>
    protected bool SignatureMeleeHit(
        in MeleeHits.Hit hit, Vector2 dir, float damageMultiplier, float knockbackMultiplier, bool drawCut = false, bool forceCrit = false)
    {
        float bonus = WeaponSignatures.TargetBonus(Def, hit.Target, out bool crit, out bool shattered);
        if (drawCut)
            bonus *= DrawCutDamage;
        var info = MakeHit(DamageFlags.Melee, dir, bonus * damageMultiplier, knockbackMultiplier, drawCut || forceCrit || crit);
        bool landed = HitApplier.Apply(info, hit.Target, applyTargetMultipliers: true, hit.Point, Def.HitFxKey).Landed;
        if (landed && shattered)
            ShatterRing(hit.Center);
        return landed;
    }

    /// <summary>The weapon's shockwave and its flying slash, where it has them.</summary>
    protected void StrikeExtras(Vector2 strikePoint, Vector2 aim, float reach, float ringBase = 0f)
    {
        if (Def.ShockwaveRadius > 0.05f)
            SignatureRing(strikePoint, Def.ShockwaveRadius * AreaScale + ringBase, ShockwaveDamage);
        if (Def.WaveDamage > 0.01f && Def.Attack is AttackKind.Swing or AttackKind.Thrust)
            LaunchWave(aim, reach);
    }

    /// <summary>A ring that hurts all around a point and pushes outwards.</summary>
    protected void SignatureRing(Vector2 at, float radius, float damageMultiplier)
    {
        var hit = HitSpec(DamageFlags.Melee | DamageFlags.NoHitStop, damageMultiplier, RingKnockback);
        WeaponEffects.Shockwave(at, radius, Owner, hit, Glow, Def.HitFxKey);
    }

    protected void StunRing(Vector2 at, float radius, float seconds)
    {
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(at, radius, Layers.HittableByPlayer, most: 24))
            collider.SceneObject.GetInParents<IStatusReceiver>().OrNone()?.ApplyStatus(StatusType.Stun, power: 0f, seconds, OwnerObject);
    }

    /// <param name="turned">How many hostile shots a blow has turned back.</param>
    protected static void ShowDeflection(int turned, Vector2 at, float trauma)
    {
        if (turned <= 0)
            return;

        CombatAudio.Play("sfx.deflect", at, volume: 1f, minInterval: 0.06f);
        Cue.Shake(trauma);
    }

    /// <summary>At most one zone is left in a moment, however many shots of a burst land.</summary>
    protected void SpawnImpactZone(Vector2 at)
    {
        if (!HasImpactZone || m_IsDisposed || !Owner.Exists() || Clock.PreciseTime - m_LastZone < ZoneGapSeconds)
            return;

        m_LastZone = Clock.PreciseTime;
        WeaponEffects.Zone(at, ImpactZoneRadius, Def.ZoneDuration, MakeGroundHit(Def.ZoneDamage), Glow);
    }

    /// <summary>A guest's own game cannot know that a blow shatters, and shows this ring only if it is told.</summary>
    private void ShatterRing(Vector2 at)
    {
        using var turn = NetHooks.Turn(isGuests: false);
        SignatureRing(at, 1.3f * AreaScale, damageMultiplier: 0.5f);
    }

    /// <summary>A slash that flies on and passes through everything.</summary>
    private void LaunchWave(Vector2 aim, float reach)
    {
        bool isDrawn = !Art.HasSprite(WaveSprite);
        float distance = MathF.Max(4f, 2.6f * reach);
        float size = Maths.Clamp(0.7f * reach, 0.8f, 1.8f);
        GameServices.Get<IProjectileService>()?.Fire(new ProjectileSpec
        {
            Origin = MuzzlePos(aim),
            Direction = aim,
            Speed = WaveSpeed,
            MaxDistance = distance,
            Lifetime = MathF.Min(0.6f, distance / WaveSpeed + 0.05f),
            Damage = MakeHit(DamageFlags.Projectile | DamageFlags.NoHitStop, aim, Def.WaveDamage, knockbackMultiplier: 0.6f),
            SpriteKey = isDrawn ? DrawnWaveSprite : WaveSprite,
            Color = Glow is { R: > 0.95f, G: > 0.95f, B: > 0.95f } ? s_PaleWave : Glow,
            Scale = isDrawn ? size : 0.8f * size,
            Radius = 0.4f * size,
            Pierce = 99,
            EmitLight = isDrawn && Def.Element != Element.Physical,
            HitFxKey = Def.HitFxKey,
            GlowMul = isDrawn ? 0f : 0.35f,
        });
    }
}
