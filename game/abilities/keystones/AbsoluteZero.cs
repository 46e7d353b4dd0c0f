/*
 * Strengthens outgoing hits on chilled or frozen targets and throws out a ring of ice shards
 * through the DeathBurst base, which is told the two statuses and how many bursts may wait or run
 * in a frame. Crack is registered as a filter on outgoing damage and returns a changed copy of the
 * hit. It asks StatusTracker, so a freeze that a combo has just used up can still count.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The chilled and the frozen are brittle: they take more damage, and shatter into shards of ice when they die.</summary>
[Effect("keystone.witch.rime")]
internal sealed class AbsoluteZero() : DeathBurst(mostWaiting: 16, mostAFrame: 2, StatusType.Freeze, StatusType.Chill)
{
    private const float FrozenBonus = 0.5f;
    private const float ChilledBonus = 0.2f;
    private const float ShardFactor = 0.6f;
    private const int Shards = 6;

    private static readonly Vector2 s_OverTarget = new(0f, 0.7f);

    protected override void OnActivate()
    {
        // Keeps the activation of DeathBurst, which this override would otherwise replace.
        base.OnActivate();
        SkillMod("frostnova.radius", 0.25f);
        Outgoing(Crack);
    }

    protected override void Burst(Vector2 at)
    {
        // The shards stand 60 degrees apart, so a random turn of up to 60 degrees already covers
        // every way the ring can lie.
        float angle = SharedRandom.Range(0f, 360f / Shards);
        for (int shard = 0; shard < Shards; shard++)
            FireShard(at, Vector2.FromAngle(angle + shard * 360f / Shards));

        Cue.Fx("fx.ice", at, scale: 1.2f, tint: Palette.Ice);
        Cue.LightFlash(at, Palette.Ice, intensity: 1.5f, radius: 3f, seconds: 0.2f);
        CombatAudio.Play("sfx.ice", at, volume: 0.7f, minInterval: 0.06f);
    }

    /// <summary>
    /// With a WeaponDamage of 20 and a StackScale of 1, each shard deals 12. It starts 0.3 out from
    /// the centre along its own path.
    /// </summary>
    private void FireShard(Vector2 from, Vector2 direction) => Shots.Fire(
        SkillFx.Shot(
            Player, from + 0.3f * direction, direction, WeaponDamage * ShardFactor * StackScale, Element.Ice, speed: 10f, range: 4.5f,
            "proj.ice_shard", Palette.Ice, new StatusSpec(StatusType.Chill, 1f, 0.3f, 2.5f), AbilityFlags.Proc) with
        {
            Pierce = 1,
        });

    private DamageInfo Crack(DamageInfo hit, IDamageable? target)
    {
        var health = CombatUtil.HealthOf(target);
        // Freeze is asked first, so a target with both statuses gets only the larger bonus. At a
        // StackScale of 1, a hit of 100 becomes 150 on a frozen target and 120 on one that is
        // merely chilled.
        if (!StatusTracker.Has(health, StatusType.Freeze))
            return StatusTracker.Has(health, StatusType.Chill) ? hit with { Amount = hit.Amount * (1f + ChilledBonus * StackScale) } : hit;

        Cue.Popup(CombatUtil.CenterOf(target) + s_OverTarget, "msg.abilities.shatter", Palette.Ice, scale: 0.75f, minInterval: 0.6f);
        return hit with { Amount = hit.Amount * (1f + FrozenBonus * StackScale) };
    }
}
