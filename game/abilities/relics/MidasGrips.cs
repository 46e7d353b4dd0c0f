/*
 * Turns struck enemies to gold for two seconds, with a 12 percent chance per weapon hit.
 * m_GoldenUntil ties the parts together: Gild adds an enemy, the Outgoing filter raises damage
 * against those listed, and OnTick removes an enemy when its time is up or it dies, then drops
 * coins.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Now and then a weapon hit turns an enemy to gold for a moment. It stands still, breaks more easily and leaves coins.</summary>
[Effect("rift.midas_grips")]
internal sealed class MidasGrips : EffectBase
{
    private const float Chance = 0.12f;
    private const float GoldenSeconds = 2f;
    private const float Bonus = 0.3f;
    private const int Coins = 3;

    // A blow flashes white; soon afterwards the gold shows again.
    private const float GleamSeconds = 0.2f;

    /// <summary>
    /// Maps each golden enemy to the clock time at which it turns back.
    /// </summary>
    private readonly Dictionary<Health, double> m_GoldenUntil = new(8);

    private Interval m_Gleam = new(GleamSeconds);

    protected override void OnActivate()
    {
        OnHitLanded((hit, _, target) =>
        {
            // The roll comes last, so it is made only for a living enemy that is not golden yet; a
            // further hit does not lengthen the gold.
            if (hit.IsWeaponHit() && CombatUtil.HealthOf(target) is var health && CombatUtil.IsAlive(health)
                && !m_GoldenUntil.ContainsKey(health) && SharedRandom.Value < Chance)
            {
                Gild(health);
            }
        });
        // The bonus depends on the list, not on the stun, so it holds even where the stun did not
        // take. 50 damage becomes 65.
        Outgoing((hit, target) => CombatUtil.HealthOf(target).OrNone() is { } health && m_GoldenUntil.ContainsKey(health)
            ? hit with { Amount = hit.Amount * (1f + Bonus) }
            : hit);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        bool gleams = m_Gleam.Tick(deltaTime);
        // Modern .NET lets entries be removed from a dictionary during its enumeration; adding one
        // here would make the loop throw.
        foreach (var (target, until) in m_GoldenUntil)
        {
            if (CombatUtil.IsAlive(target) && Clock.PreciseTime < until)
            {
                if (gleams)
                    Gleam(target);
                continue;
            }

            m_GoldenUntil.Remove(target);
            // An enemy that died golden pays out too, but its object must still exist to give the
            // coins a place.
            if (target.Exists())
                DropCoins(Targets.Point(target));
        }
    }

    private void DropCoins(Vector2 at)
    {
        // Loot belongs to the hero in whose seat it falls.
        using var seat = Party.Act(Player);
        GameServices.Get<ILootService>()?.Drop(at, new DropSpec(PickupKind.Gold, Coins, Burst: true));
        Cue.Fx("fx.sparkle", at, scale: 0.8f, tint: Palette.Gold);
    }

    /// <summary>
    /// The flash lasts 0.3 seconds and the next is due after 0.2, so they overlap and the gold does
    /// not flicker.
    /// </summary>
    private static void Gleam(Health target) =>
        Cue.Flash(target.SceneObject.GetInChildren<SpriteRenderer>(), Palette.Gold.WithAlpha(0.7f), 1.5f * GleamSeconds);

    private void Gild(Health target)
    {
        m_GoldenUntil[target] = Clock.PreciseTime + GoldenSeconds;
        Hit.ApplyStatus(Player, target, StatusType.Stun, power: 1f, GoldenSeconds);
        Cue.Fx("fx.sparkle", Targets.Point(target), scale: 1.2f, tint: Palette.Gold);
        Gleam(target);
        Cue.LightFlash(Targets.Point(target), Palette.Gold, intensity: 1.4f, radius: 3f, seconds: 0.3f);
        CombatAudio.Play("sfx.rare_drop", Targets.Point(target), volume: 0.45f, minInterval: 0.3f);
    }
}
