/*
 * Restores 6 shield for each stack when the hero dashes, so 12 with two.
 */
namespace Veyldrift.Abilities;

/// <summary>A dash mends the shield.</summary>
[Effect("boon.aegis_stride", Predicted = true)]
internal sealed class AegisStride : EffectBase
{
    private const float ShieldPerStack = 6f;
    private const float SecondsBetween = 1f;

    private Gate m_Gate;

    protected override void OnActivate() => OnOwnDash(_ =>
    {
        // Alive is tested first, so that a dead hero does not close the gate. A second dash within
        // one second mends nothing.
        if (!Alive || !m_Gate.TryUse(SecondsBetween))
            return;

        PlayerHealth.RestoreShield(ShieldPerStack * Stacks);
        Cue.Fx("fx.deflect", Center, scale: 1.1f, tint: Palette.Ice);
        Shockwave.Ring(Player.Position, radius: 0.8f, Palette.Ice, alpha: 0.35f);
    });
}
