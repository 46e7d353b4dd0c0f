/*
 * Gives each kill a chance to leave a burst that poisons and curses enemies close to the spot. The
 * kill handler rolls and queues the position; OnTick sprouts at most one seed per call, so the
 * statuses are applied outside the kill event.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Some of the dead burst into spores that poison and curse whoever is near.</summary>
[Effect("rift.ninth_seed")]
internal sealed class NinthSeed : EffectBase
{
    private const float Chance = 0.25f;
    private const float SecondsBetweenSeeds = 0.25f;
    private const float Radius = 2.2f;
    private const float DoseFactor = 0.2f;
    private const float LeastDose = 2f;

    private readonly ProcQueue m_Seeds = new(capacity: 4);
    private Gate m_Gate;

    protected override void OnActivate()
    {
        OnKill(kill =>
        {
            // The gate is asked only after a lucky roll, so failed rolls do not use it up.
            if (SharedRandom.Value < Chance * StackScale && m_Gate.TryUse(SecondsBetweenSeeds))
                m_Seeds.Enqueue(kill.Position);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        // The seed is taken before Alive is asked, so seeds due while the hero is dead are
        // dropped, not kept.
        if (m_Seeds.TryDequeue(out var at) && Alive)
            Sprout(at);
    }

    private void Sprout(Vector2 at)
    {
        using var near = Targets.InRadius(at, Radius);
        foreach (var target in near.Items)
        {
            // WeaponDamage 8 gives 1.6, so the floor of 2 holds; 20 gives 4.
            Hit.ApplyStatus(Player, target, StatusType.Poison, MathF.Max(LeastDose, DoseFactor * WeaponDamage), duration: 4f);
            Hit.ApplyStatus(Player, target, StatusType.Curse, power: 0.15f, duration: 5f);
        }
        Cue.Fx("fx.poison", at, scale: 1.3f, tint: Palette.Poison);
        Cue.Fx("fx.smoke", at, scale: 1.5f, tint: Palette.Poison);
        CombatAudio.Play("sfx.heal", at, volume: 0.35f, minInterval: 0.3f);
    }
}
