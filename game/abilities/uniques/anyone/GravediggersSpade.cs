/*
 * Rolls on each kill for a holy strike at the place of death. The kill handler only queues the
 * spot, and OnTick strikes at most one queued grave per tick.
 */
namespace Veyldrift.Abilities;

/// <summary>Now and then holy light falls on a fresh grave.</summary>
[Effect("unique.gravediggers_spade")]
internal sealed class GravediggersSpade : EffectBase
{
    private const float Chance = 0.08f;
    private const float SecondsBetweenGraves = 1f;
    private const float DamageFactor = 2f;

    private readonly ProcQueue m_Graves = new(capacity: 4);
    private Gate m_Gate;

    protected override void OnActivate()
    {
        OnKill(kill =>
        {
            // The roll comes first, so a failed one doesn't use up the gate. A StackScale of 2
            // makes the chance 16 percent.
            if (SharedRandom.Value < Chance * StackScale && m_Gate.TryUse(SecondsBetweenGraves))
                m_Graves.Enqueue(kill.Target.Transform.Position);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Graves.TryDequeue(out var at))
        {
            HolyStrike.Strike(Player, at, new(Radius: 1.8f, DamageFactor * WeaponDamage * StackScale)
            {
                Flags = AbilityFlags.Proc,
                Intensity = 0.5f,
            });
        }
    }
}
