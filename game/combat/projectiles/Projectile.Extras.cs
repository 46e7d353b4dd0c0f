/*
 * Spends a shot's extra effects when it hits. `AddExtras` stores how many shards and chain hops it
 * carries, and `UseExtras` uses both up on a target, through `Chain` and then `Split`. Shards and
 * shots of other teams are turned away there, which keeps shards from splitting without end.
 * `Deflect` calls `ForgetExtras`, so a shot that changes hands loses what its former owner gave
 * it.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

// What the heroes' weapons add to their shots.
public sealed partial class Projectile
{
    private const int MostExtras = 8;
    private const float ChainDamageShare = 0.55f;
    private const float ChainKnockbackShare = 0.3f;
    private const float ChainRange = 3.6f;

    private const int ShardsInFullRing = 5;
    /// <summary>
    /// Sets both the shards' greatest distance and, through their speed, their lifetime.
    /// </summary>
    private const float ShardRange = 3.4f;

    private int m_Shards;
    private int m_ChainHops;

    /// <summary>A splinter of another shot. It has no extras of its own.</summary>
    internal bool IsShard { get; set; }

    /// <summary>At its first hit the shot bursts into shards and jumps on as lightning.</summary>
    internal void AddExtras(int shards, int chainHops)
    {
        // Negative numbers become 0 and large ones stop at `MostExtras`.
        m_Shards = Maths.Clamp(shards, 0, MostExtras);
        m_ChainHops = Maths.Clamp(chainHops, 0, MostExtras);
    }

    private void ForgetExtras()
    {
        m_Shards = m_ChainHops = 0;
        Ricochets = null;
        RicochetTarget = null;
        IsShard = false;
        m_Orbit = default;
    }

    private void UseExtras(IDamageable target)
    {
        if (Team != Team.Player || IsShard)
            return;

        Chain(target);
        Split(target);
    }

    private void Chain(IDamageable first)
    {
        int hops = m_ChainHops;
        // Cleared before the jump, so a shot that goes on to hit others does not chain again.
        m_ChainHops = 0;
        if (hops < 1)
            return;

        var jump = Weakened(ChainDamageShare, ChainKnockbackShare);
        WeaponEffects.Chain(first, jump, hops, ChainRange, Spec.Color, Spec.HitFxKey, HitList);
    }

    private void Split(IDamageable? exclude)
    {
        int count = m_Shards;
        // Spent at once, like the hops.
        m_Shards = 0;
        if (count < 1)
            return;

        var shard = ShardSpec();
        var at = Position;
        for (int i = 0; i < count; i++)
        {
            // Five or more shards spread evenly all round, 72 degrees apart for five. Fewer make a
            // fan around the flight direction, 90 degrees wide for three.
            float aside = count >= ShardsInFullRing ? 360f * i / count : CombatUtil.FanAngle(i, count, width: 30f + 20f * count);
            shard.Direction = Direction.Rotated(aside);
            shard.Origin = at + shard.Direction * 0.05f;
            var launched = Service.Launch(shard);
            launched.IsShard = true;
            // The shards start at the struck target, so it goes on their hit lists, or they would
            // hit it straight away.
            if (exclude.Exists())
                launched.HitList.Add(exclude);
        }
        CombatFx.Sparks(at, GlowColor, count: 4, speed: 3f, duration: 0.2f);
    }

    private ProjectileSpec ShardSpec()
    {
        // A shot of speed 10 gives shards of 8.5, which live 3.4 / 8.5 + 0.1 = 0.5 seconds. The
        // extra tenth lets the distance run out before the time does.
        float speed = MathF.Max(8f, 0.85f * Spec.Speed);
        // Whatever is not named here is taken from the parent shot. The callbacks are dropped so
        // that they do not run again for each shard.
        return Spec with
        {
            Speed = speed,
            Acceleration = 0f,
            MaxDistance = ShardRange,
            Lifetime = ShardRange / speed + 0.1f,
            Damage = Weakened(damageShare: 0.4f, knockbackShare: 0.4f),
            Scale = MathF.Max(0.35f, 0.55f * Spec.Scale),
            Radius = MathF.Max(0.08f, 0.6f * Spec.Radius),
            Pierce = 0,
            Bounce = 0,
            Homing = 0f,
            AoeRadius = 0f,
            Boomerang = false,
            Lob = false,
            EmitLight = false,
            OnHit = null,
            OnExpire = null,
        };
    }

    /// <summary>
    /// Starts from the damage as it is now, including what earlier ricochets added.
    /// </summary>
    private DamageInfo Weakened(float damageShare, float knockbackShare) => Spec.Damage with
    {
        Amount = damageShare * Spec.Damage.Amount,
        Knockback = knockbackShare * Spec.Damage.Knockback,
        IsCrit = false,
        Flags = (Spec.Damage.Flags & ~DamageFlags.Explosion) | DamageFlags.NoHitStop,
    };
}
