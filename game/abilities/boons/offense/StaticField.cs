/*
 * A timer in the tick sets off each round, which strikes up to six targets around the hero. Every
 * target gets its own arc, hit and shock, while flash and sound come once for the round.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every few seconds lightning leaps from the hero to the enemies close by.</summary>
[Effect("boon.static_field")]
internal sealed class StaticField : EffectBase
{
    private const float SecondsToFirstStrike = 1.5f;
    private const float SecondsBetweenStrikes = 3f;
    private const float Radius = 3f;
    private const float DamageFactor = 0.5f;
    private const int MostTargets = 6;

    private Interval m_Strike = new(SecondsBetweenStrikes, SecondsToFirstStrike);

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        // Alive is asked first, so the timer stands still while the hero is dead.
        if (!Alive || !m_Strike.Tick(deltaTime))
            return;

        using var targets = Targets.InRadius(Center, Radius);
        // The timer has already fired by now, so a round without targets is spent, silently, and
        // not saved up for the next enemy.
        if (targets.Items.Count == 0)
            return;

        // Takes the first six in the order of the search; with four in reach it strikes four.
        for (int index = 0; index < Math.Min(targets.Items.Count, MostTargets); index++)
            Strike(targets.Items[index]);
        Cue.LightFlash(Center, Palette.Lightning, intensity: 1.2f, radius: 3.5f, seconds: 0.12f);
        CombatAudio.Play("sfx.lightning", Center, volume: 0.5f, minInterval: 0.2f);
    }

    private void Strike(Health target)
    {
        var at = Targets.Point(target);
        LightningArc.Show(Center, at, Palette.Lightning, life: 0.16f, width: 0.1f);
        ProcHit(
            target, WeaponDamage * DamageFactor * StackScale, Element.Lightning, at - Center, knockback: 0.5f,
            new StatusSpec(StatusType.Shock, 1f, 3f, 3f), DamageFlags.NoHitStop);
    }
}
