/*
 * Leaves poison patches along the hero's path and gives direct poisoning hits a 30 percent chance
 * to apply poison again. OnTick measures the way from m_LastStep to the hero; the hit handler
 * works apart from it and shares no state.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The plague doctor leaves poison underfoot, and what poisons may do so twice.</summary>
[Effect("set.miasma_weaver.4")]
internal sealed class MiasmaWeaver : EffectBase
{
    private const float StepLength = 1.3f;
    private const float LongestStep = 3f;
    private const float DamageFactor = 0.15f;
    private const float SecondDoseChance = 0.3f;
    private const float UsualPower = 2f;

    /// <summary>None before the first step, and while the hero is dead.</summary>
    private Vector2? m_LastStep;

    protected override void OnActivate()
    {
        TrackStatuses();
        OnHitLanded(TryPoisonAgain);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
        {
            // Forgotten, so the way from the place of death to that of a revival does not count as
            // a step.
            m_LastStep = null;
            return;
        }

        var here = Player.Position;
        // With no last step, the present place is stored first, so the distance is 0 and no patch
        // is left.
        float step = Vector2.Distance(m_LastStep ??= here, here);
        if (step < StepLength)
            return;

        // Moved on even when the step is too long for a patch: 2 leaves one, 5 only sets the new
        // starting place.
        m_LastStep = here;

        // Who has come this far in a frame did not walk.
        if (step <= LongestStep)
            LeavePatch(here);
    }

    private void LeavePatch(Vector2 at) => Zones.Spawn(
        Player, at, radius: 0.9f, duration: 2.5f, WeaponDamage * DamageFactor * StackScale, Element.Poison, tickInterval: 0.5f,
        Palette.Poison.WithAlpha(0.4f), new StatusSpec(StatusType.Poison, 0.5f, Duration: 3f), "fx.poison");

    private void TryPoisonAgain(DamageInfo hit, DamageResult result, IDamageable? target)
    {
        if (result.Killed || hit.Status != StatusType.Poison || !hit.IsDirect() || SharedRandom.Value >= SecondDoseChance)
            return;

        // A hit that carries no power or duration of its own falls back on ProcPower or 4 seconds,
        // each by itself.
        float power = hit.StatusPower > 0f ? hit.StatusPower : Hit.ProcPower(Player, UsualPower, Element.Poison);
        Hit.ApplyStatus(Player, CombatUtil.HealthOf(target), StatusType.Poison, power, hit.StatusDuration > 0f ? hit.StatusDuration : 4f);
    }
}
