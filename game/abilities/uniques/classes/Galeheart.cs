/*
 * Looses eight arrows in an even ring when the hero dashes, at most once in 0.4 seconds. The dash
 * handler asks m_Gate, and Loose fires the ring without regard to the aim.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every dash of the ranger looses arrows to all sides.</summary>
[Effect("unique.galeheart")]
internal sealed class Galeheart : EffectBase
{
    private const float SecondsBetweenVolleys = 0.4f;
    private const int Arrows = 8;
    private const float DamageFactor = 0.7f;

    private static readonly Color s_Wind = new(0.85f, 1f, 0.95f);

    private Gate m_Gate;

    protected override void OnActivate() => OnOwnDash(_ =>
    {
        if (Alive && m_Gate.TryUse(SecondsBetweenVolleys))
            Loose();
    });

    private void Loose()
    {
        // The ring looks the same again after 45 degrees, so a start between 0 and 45 covers all
        // its positions.
        float start = SharedRandom.Range(0f, 360f / Arrows);
        for (int arrow = 0; arrow < Arrows; arrow++)
        {
            var way = Vector2.FromAngle(start + 360f * arrow / Arrows);
            // A weapon damage of 10 gives 7 per arrow at a StackScale of 1.
            Shots.Fire(SkillFx.Shot(
                Player, Muzzle(0.3f * way), way, DamageFactor * WeaponDamage * StackScale, Element.Physical, speed: 15f, range: 7f,
                "proj.arrow", s_Wind, flags: AbilityFlags.Proc) with
            {
                Pierce = 1,
            });
        }
        Cue.Fx("fx.dust", Player.Position, scale: 1.3f);
        CombatAudio.Play("sfx.bow", Center, volume: 0.6f, minInterval: 0.1f);
    }
}
