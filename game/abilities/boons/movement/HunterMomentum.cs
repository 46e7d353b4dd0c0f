/*
 * Refunds one dash charge on a kill, then waits 2 seconds, or 1.3 with more than one stack.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>A kill gives a dash back.</summary>
[Effect("boon.hunter_momentum")]
internal sealed class HunterMomentum : EffectBase
{
    private Gate m_Gate;

    private float SecondsBetweenDashes => Stacks == 1 ? 2f : 1.3f;

    protected override void OnActivate() => OnKill(_ =>
    {
        // Only looks at the gate here. It is closed after the refund has succeeded, so a kill that
        // gives nothing back does not start the wait.
        if (!Alive || !m_Gate.IsOpen || !Player.RefundDash(1))
            return;

        m_Gate.TryUse(SecondsBetweenDashes);
        ShowDash();
    });

    private void ShowDash()
    {
        Shockwave.Ring(Player.Position, radius: 0.9f, Palette.Gold, alpha: 0.45f);
        Cue.Fx("fx.sparkle", Center, scale: 0.8f, tint: Palette.Gold);
        CombatAudio.Play("sfx.dash", Center, volume: 0.4f, minInterval: 0.2f);
    }
}
