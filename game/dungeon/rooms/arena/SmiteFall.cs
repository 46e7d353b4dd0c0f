/*
 * Gives the base FallEvent what is particular to holy light: its pace, size, colour, effects and a
 * hit without a status.
 */
using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

/// <summary>Holy light strikes from above.</summary>
internal sealed class SmiteFall : FallEvent
{
    private static readonly Color s_Holy = new(1f, 0.82f, 0.4f);

    protected override float Pace => 1.35f;

    protected override float Radius => 1f;

    protected override Color Mark => s_Holy;

    protected override void ShowStart()
    {
        Cue.Sfx("sfx.holy", Arena.Center, volume: 0.9f);
        Cue.LightFlash(Arena.Center, s_Holy, intensity: 1.1f, radius: 16f, seconds: 0.5f);
    }

    protected override void ShowOmen(Vector2 at) => Cue.Fx("fx.sparkle", at, scale: 0.5f, tint: s_Holy);

    protected override void ShowSpark(Vector2 at) => Cue.Fx("fx.sparkle", at, scale: 0.5f, tint: s_Holy);

    protected override void ShowImpact(Vector2 at, float radius)
    {
        // Unlike the bolt of LightningFall, this one is tinted as well, and it stays for 0.3
        // seconds instead of 0.2.
        ShowBolt(at, tint: s_Holy, s_Holy, seconds: 0.3f);
        Cue.Fx("fx.holy", at);
        Cue.Sfx("sfx.holy", at, volume: 0.4f);
        Arena.Shake(0.08f);
    }

    protected override DamageInfo MakeHit() => Arena.Hit(9f, Element.Holy);
}
