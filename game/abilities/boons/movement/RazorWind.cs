/*
 * Fires one piercing projectile for each dash of a living hero, toward the aim or, failing that,
 * along the dash.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every dash hurls a blade of wind ahead, which cuts through everyone on its way.</summary>
[Effect("boon.razor_wind", Predicted = true)]
internal sealed class RazorWind : EffectBase
{
    private const float DamageFactor = 0.7f;
    private const int CutsThroughAll = 99;

    protected override void OnActivate() => OnOwnDash(dash =>
    {
        if (Alive)
            Hurl(PlayerUtil.AimOr(Player, dash.Direction));
    });

    private void Hurl(Vector2 direction)
    {
        // The blade starts half a unit ahead along its path. At speed 13 and range 7 it flies for
        // about half a second.
        Shots.Fire(
            SkillFx.Shot(
                Player, Muzzle(0.5f * direction), direction, WeaponDamage * DamageFactor * StackScale, Element.Physical, speed: 13f, range: 7f,
                "proc.crescent", Tailwind.Wind, flags: AbilityFlags.Proc) with
            {
                Pierce = CutsThroughAll,
                Scale = 1.5f,
                Radius = 0.55f,
                HitFxKey = "fx.slash",
            });
        CombatAudio.Play("sfx.dash", Center, volume: 0.5f, minInterval: 0.1f);
    }
}
