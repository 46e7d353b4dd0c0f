/*
 * Gives the base FallEvent what is particular to lightning: pace, size, colour, effects and the
 * hit. It keeps no state of its own beyond one shared tint, so changing a value here alters only
 * this kind of fall.
 */
using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

/// <summary>Bolts from the storm, quicker than anything else that falls.</summary>
internal sealed class LightningFall : FallEvent
{
    private static readonly Color s_Bolt = new(1f, 0.92f, 0.4f);

    protected override float Pace => 1.35f;

    protected override float SlowestSeconds => 1f;

    protected override float Radius => 1f;

    protected override Color Mark => s_Bolt;

    protected override void ShowStart()
    {
        Cue.Sfx("sfx.lightning", Arena.Center, volume: 0.6f);
        Cue.LightFlash(Arena.Center, new Color(0.8f, 0.85f, 1f), intensity: 1.3f, radius: 18f, seconds: 0.18f);
    }

    protected override void ShowOmen(Vector2 at) => Cue.Fx("fx.lightning", at, scale: 0.4f, tint: s_Bolt);

    protected override void ShowSpark(Vector2 at) => Cue.Fx("fx.lightning", at, scale: 0.5f, tint: s_Bolt);

    protected override void ShowImpact(Vector2 at, float radius)
    {
        ShowBolt(at, tint: null, s_Bolt, seconds: 0.2f);
        Cue.Sfx("sfx.lightning", at, volume: 0.45f);
        Arena.Shake(0.1f);
    }

    /// <summary>
    /// The same 9 damage as the hit of SmiteFall, with two seconds of shock on top.
    /// </summary>
    protected override DamageInfo MakeHit() => Arena.Hit(9f, Element.Lightning, StatusType.Shock, duration: 2f);
}
