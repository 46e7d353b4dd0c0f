/*
 * Watches the damage the hero takes and answers a blow worth at least 10 % of maximum health with
 * a stunning holy strike, a second of invulnerability and a small heal, at most once in six
 * seconds.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A heavy blow to the knight calls holy light down on everyone around.</summary>
[Effect("keystone.knight.zeal")]
internal sealed class MartyrsLight : EffectBase
{
    private const float HeavyShare = 0.1f;
    private const float HealedShare = 0.05f;
    private const float SecondsBetweenStrikes = 6f;
    private const float DamageFactor = 3f;

    private static readonly Vector2 s_OverFloor = new(0f, 0.3f);

    private Gate m_Gate;

    protected override void OnActivate() => OnPlayerDamaged((_, result) =>
    {
        // The gate is tried last, so with 100 maximum health a blow of 9 does not use up the six
        // seconds.
        if (Alive && result.Total >= HeavyShare * MaxHealth && m_Gate.TryUse(SecondsBetweenStrikes))
            Strike();
    });

    private void Strike()
    {
        // A WeaponDamage of 20 gives a strike of 60 at a StackScale of 1. The heal below leaves
        // StackScale out, so further stacks raise only the damage.
        var light = new HolyStrike.Spec(Radius: 2.6f, WeaponDamage * DamageFactor * StackScale)
        {
            Status = new StatusSpec(StatusType.Stun, 1f, Duration: 1f),
            Knockback = 7f,
            Flags = AbilityFlags.Proc,
            Intensity = 0.8f,
        };
        HolyStrike.Strike(Player, Player.Position + s_OverFloor, light);
        PlayerHealth.GrantInvulnerability(1f);
        Heal(HealedShare * MaxHealth);
        Popup("msg.abilities.martyr", Palette.Holy);
    }
}
