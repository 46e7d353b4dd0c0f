namespace Veyldrift.Abilities;

/// <summary>Second stride: one more dash charge for each stack.</summary>
[Effect("boon.double_dash", Predicted = true)]
internal sealed class DoubleDash : EffectBase
{
    protected override void OnActivate()
    {
        Player.AddDashCharges(Stacks);
        OnCleanup(() => Player.AddDashCharges(-Stacks));
    }
}
