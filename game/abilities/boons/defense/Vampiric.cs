using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Hits and kills feed the hero.</summary>
[Effect("boon.vampiric")]
internal sealed class Vampiric : EffectBase
{
    private const float LifestealPerStack = 0.03f;
    private const float SecondsBetweenMeals = 0.1f;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Lifesteal, LifestealPerStack * Stacks));
        OnKill(_ =>
        {
            // Two heroes with this boon share the throttle, so a massacre does not heal both at full rate.
            if (Alive && Throttle.Passes("vampiric_kill", SecondsBetweenMeals))
                Heal(Stacks, showNumber: false);
        });
    }
}
