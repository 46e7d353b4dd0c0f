/*
 * A timer in the tick sends out volleys, the first after 1 second and then every 1.6. Each volley
 * gathers the enemies in range, shares its missiles out among them and spreads the missiles into a
 * fan; homing then bends them back toward enemies.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Again and again homing missiles leave the hero for the enemies around, one for each stack.</summary>
[Effect("boon.arcane_missiles")]
internal sealed class ArcaneMissiles : EffectBase
{
    private const float SecondsToFirstVolley = 1f;
    private const float SecondsBetweenVolleys = 1.6f;
    private const float Range = 9f;
    private const float DamageFactor = 0.6f;
    private const int MostMissiles = 4;
    private const float DegreesApart = 25f;

    private Interval m_Volley = new(SecondsBetweenVolleys, SecondsToFirstVolley);

    protected override void OnActivate() => EnableTick();

    protected override void OnTick(float deltaTime)
    {
        if (!Alive || !m_Volley.Tick(deltaTime))
            return;

        using var targets = Targets.InRadius(Center, Range);
        // Also keeps the remainder below from dividing by zero.
        if (targets.Items.Count == 0)
            return;

        int missiles = Math.Min(Stacks, MostMissiles);
        for (int missile = 0; missile < missiles; missile++)
        {
            // Missiles go round the list: with three missiles and two enemies the first enemy gets
            // two, the second one.
            var way = Targets.Point(targets.Items[missile % targets.Items.Count]) - Center;
            // The fan is centred on the way to the target. Four missiles turn by -37.5, -12.5,
            // 12.5 and 37.5 degrees, a single one by 0. Only the first carries a light.
            Fire(way.Normalized.Rotated((missile - (missiles - 1) / 2f) * DegreesApart), isBright: missile == 0);
        }
        Cue.Fx("fx.sparkle", Center, scale: 0.8f, tint: Palette.Arcane);
        CombatAudio.Play("sfx.magic_shot", Center, volume: 0.5f, minInterval: 0.2f);
    }

    private void Fire(Vector2 direction, bool isBright) => Shots.Fire(
        SkillFx.Shot(
            Player, Muzzle(0.4f * direction), direction, DamageFactor * WeaponDamage, Element.Arcane, speed: 9f, range: 12f, "proj.orb_small",
            Palette.Arcane, flags: AbilityFlags.Proc) with
        {
            Homing = 0.9f,
            EmitLight = isBright,
        });
}
