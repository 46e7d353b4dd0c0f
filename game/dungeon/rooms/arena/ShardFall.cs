/*
 * Gives the base FallEvent what is particular to ice: small, weak strikes with a chill, and a
 * spike as the falling body. It keeps no state beyond one shared tint.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Many small spikes of ice, which chill.</summary>
internal sealed class ShardFall : FallEvent
{
    private static readonly Color s_Ice = new(0.55f, 0.85f, 1f);

    protected override int FewestStrikes => 10;

    protected override float Radius => 0.85f;

    protected override Color Mark => s_Ice;

    protected override FallingBody Body => new(Art.Sprite("fx.qo.proj_ice_spike"), new Color(0.85f, 0.95f, 1f), Scale: 2f, Rotation: -90f);

    protected override void ShowStart()
    {
        Arena.Shake(0.12f);
        Cue.Sfx("sfx.ice", Arena.Center, volume: 0.8f);
        Cue.LightFlash(Arena.Center, s_Ice, intensity: 0.9f, radius: 16f, seconds: 0.5f);
    }

    protected override void ShowOmen(Vector2 at) => Cue.Fx("fx.sparkle", at, scale: 0.5f, tint: s_Ice);

    /// <summary>
    /// The effects have fixed scales and leave the radius unused, so a change to Radius does not
    /// resize them.
    /// </summary>
    protected override void ShowImpact(Vector2 at, float radius)
    {
        Cue.Fx("fx.ice", at, scale: 0.9f);
        Cue.Fx("fx.sparkle", at, scale: 0.6f, tint: s_Ice);
        Cue.Sfx("sfx.ice", at, volume: 0.35f);
        Arena.Shake(0.06f);
    }

    /// <summary>
    /// The lowest damage among the falls here, made up for by 2.5 seconds of chill.
    /// </summary>
    protected override DamageInfo MakeHit() => Arena.Hit(6f, Element.Ice, StatusType.Chill, power: 0.35f, duration: 2.5f);
}
