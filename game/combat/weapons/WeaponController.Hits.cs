using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public abstract partial class WeaponController
{
    private const float ShortestShotRange = 3f;
    private const float SlowestShot = 0.5f;

    protected Color Glow => WeaponFeedback.GlowOf(Def);

    protected float AreaScale => DamageCalc.AreaScale(Owner);

    protected float ProjectileRange(float fallback) => Def.Range >= ShortestShotRange ? Def.Range : fallback;

    protected float ProjectileSpeed(float fallback) =>
        (Def.ProjectileSpeed > SlowestShot ? Def.ProjectileSpeed : fallback) * DamageCalc.ProjectileSpeedScale(Owner);

    /// <summary>A hit of this weapon, with the hero's stats and a roll for the crit in it.</summary>
    protected DamageInfo MakeHit(
        DamageFlags flags, Vector2 dir, float damageMultiplier, float knockbackMultiplier, bool forceCrit = false, bool noCrit = false) =>
        DamageCalc.FromPlayer(Owner, HitSpec(flags, damageMultiplier, knockbackMultiplier) with
        {
            Direction = dir,
            ForceCrit = forceCrit,
            NoCrit = noCrit,
        });

    /// <summary>What harmful ground of this weapon deals at every tick.</summary>
    protected DamageInfo MakeGroundHit(float damageMultiplier) => MakeHit(
        DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback, Vector2.Zero, damageMultiplier,
        knockbackMultiplier: 0f, noCrit: true);

    /// <summary>Tells the game that an attack was made. The friend's own game does not know of it, so it is the host's to show.</summary>
    protected void PublishFired(Vector2 dir)
    {
        using var turn = NetHooks.Turn(isGuests: false);
        EventBus.Publish(new WeaponFiredEvent(Def, dir, Owner));
    }

    /// <summary>The impulse is in units a second.</summary>
    protected void LungeHero(Vector2 dir, float impulse) => OwnerObject.OrNone()?.Get<IKnockbackable>().OrNone()?.ApplyKnockback(dir.Normalized * impulse);

    private PlayerHitSpec HitSpec(DamageFlags flags, float damageMultiplier, float knockbackMultiplier) => new()
    {
        BaseDamage = MathF.Max(0f, Def.Damage) * damageMultiplier,
        Element = Def.Element,
        Flags = flags,
        Knockback = MathF.Max(0f, Def.Knockback) * knockbackMultiplier,
        Status = WeaponFeedback.StatusOf(Def),
        StatusChance = Def.StatusChance,
        StatusPower = Def.StatusPower,
        StatusDuration = Def.StatusDuration,
        Weapon = Def,
    };
}
