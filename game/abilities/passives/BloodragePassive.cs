/*
 * Raises outgoing damage by the share of health the hero has lost. The bonus is worked out anew
 * for each hit, while the tick only looks now and then whether the glow should change.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The more health the berserker has lost, the harder every hit.</summary>
[Effect("passive.bloodrage")]
internal sealed class BloodragePassive : EffectBase
{
    /// <summary>
    /// The cap comes before the stacks: from half health downwards the share stays at 0.5, and a
    /// stack scale of 1.6 makes that 0.8.
    /// </summary>
    private const float HighestBonus = 0.5f;
    private const float GlowsFrom = 0.2f;
    /// <summary>
    /// Lower than the threshold for lighting up, so that health wavering around one value does not
    /// switch the glow on and off.
    /// </summary>
    private const float GlowsDownTo = 0.15f;

    private Interval m_Look = new(0.3f);
    private bool m_IsGlowing;

    /// <summary>0.2 is +20 % damage.</summary>
    private float Bonus => MathF.Min(HighestBonus, 1f - HealthFraction) * StackScale;

    protected override void OnActivate()
    {
        Outgoing((hit, _) => Alive ? hit with { Amount = hit.Amount * (1f + Bonus) } : hit);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Look.Tick(deltaTime))
            SetGlow(Alive && Bonus >= (m_IsGlowing ? GlowsDownTo : GlowsFrom));
    }

    private void SetGlow(bool isOn)
    {
        // Without this the flash would come again at every look.
        if (isOn == m_IsGlowing)
            return;

        m_IsGlowing = isOn;
        if (!isOn)
        {
            GoDark();
            return;
        }
        Shine(Palette.Blood, intensity: 0.6f, radius: 2.2f, flicker: true);
        Cue.Flash(Player.BodyRenderer, Palette.Blood, seconds: 0.1f);
    }
}
