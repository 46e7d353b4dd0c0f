/*
 * Gives the base FallEvent what is particular to falling rocks: a wide radius, a body in the
 * colour of the arena's stone, dust, shaking and a plain physical hit. Most effects take their
 * tint from Arena.StoneTint, so they follow the room's look.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The ceiling comes down, in few large pieces.</summary>
internal sealed class RockFall : FallEvent
{
    private static readonly Color s_Dust = new(0.62f, 0.56f, 0.5f, 0.6f);

    protected override float Radius => 1.3f;

    /// <summary>
    /// A property rather than a static field, because the tint comes from this event's Arena.
    /// </summary>
    protected override FallingBody Body => new(Art.Sprite("icon.496.i_rock01"), Arena.StoneTint.Scaled(0.7f));

    protected override void ShowStart()
    {
        Arena.Shake(0.25f);
        Cue.Sfx("sfx.boss_slam", Arena.Center, volume: 0.55f);
        Cue.Sfx("sfx.wall_break", Arena.Center, volume: 0.45f);
    }

    protected override void ShowWarning() => Arena.Shake(0.07f);

    protected override void ShowOmen(Vector2 at)
    {
        var above = at + new Vector2(0f, SharedRandom.Range(0.5f, 2.5f));
        Cue.Fx("fx.qo.particle_rock", above, scale: SharedRandom.Range(0.6f, 0.9f), tint: Arena.StoneTint);
    }

    protected override void ShowImpact(Vector2 at, float radius)
    {
        // Rock and dust grow with the radius passed in: at 1.3 they are drawn at 1.3 and 0.91.
        Cue.Fx("fx.qo.rock", at + new Vector2(0f, 0.3f), scale: radius, tint: Arena.StoneTint);
        Cue.Fx("fx.dust", at, scale: 0.7f * radius, tint: s_Dust);
        Cue.Fx("fx.qo.particle_rock", at + new Vector2(SharedRandom.Range(-0.4f, 0.4f), 0.2f), scale: 0.9f, tint: Arena.StoneTint);
        Cue.Sfx("sfx.explosion_small", at, volume: 0.4f);
        Arena.Shake(0.13f);
    }

    protected override DamageInfo MakeHit() => Arena.Hit(10f, Element.Physical);
}
