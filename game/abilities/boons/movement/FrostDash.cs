/*
 * Each dash of a living hero calls Burst twice, at once and 0.24 seconds later, and each burst
 * chills and hurts whoever stands in its circle.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Frostwake: ice bursts from where a dash begins, and again from where the hero is a moment later.</summary>
[Effect("boon.frost_dash", Predicted = true)]
internal sealed class FrostDash : EffectBase
{
    private const float SecondsToSecondBurst = 0.24f;
    private const float Radius = 1.8f;
    private const float DamageFactor = 0.6f;

    private static readonly Vector2 s_OverFloor = new(0f, 0.4f);

    protected override void OnActivate() => OnOwnDash(_ =>
    {
        if (!Alive)
            return;

        Burst();
        Delay.Run(SecondsToSecondBurst, Burst, Player);
    });

    private void Burst()
    {
        // The effect may have ended while the second burst was waiting.
        if (!Valid)
            return;

        // The delayed burst runs after the dash's handler has returned, so each burst opens a
        // scope of its own.
        using var scope = Predicted();
        // Read anew in each burst, which is why the second one lands where the dash has carried
        // the hero.
        var center = Player.Position + s_OverFloor;
        ProcArea(
            center, Radius, WeaponDamage * DamageFactor * StackScale, Element.Ice, knockback: 1f,
            new StatusSpec(StatusType.Chill, 1f, 0.4f, 2.5f));

        Shockwave.Ring(Player.Position, Radius, Palette.Ice, alpha: 0.35f);
        Cue.Fx("fx.ice", center, tint: Palette.Ice);
        CombatAudio.Play("sfx.ice", center, volume: 0.5f, minInterval: 0.1f);
    }
}
