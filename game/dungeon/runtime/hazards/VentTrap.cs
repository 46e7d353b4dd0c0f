/*
 * Runs a patch of vents through calm, smoke and fire within 4.2 seconds. The base class calls
 * Advance with the seconds into the cycle, and Advance acts only when the stage changes: it tells
 * Raise whether the fire can hurt, recolours all cells and puffs effects if a hero is near enough.
 * The harm therefore depends on the stage alone, while smoke, flame and sound also need that hero.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Vents that smoke before they spit fire.</summary>
internal sealed class VentTrap(HazardPatch patch) : Trap(patch, Period)
{
    // The moments of a cycle, in seconds.
    private const float Period = 4.2f;
    private const float WarnAt = 2.7f;
    private const float BurstAt = 3.2f;
    private const float EndAt = 4f;

    private const float SecondFlameAt = 3.6f;

    private const float Damage = 8f;
    private const float SmokeSeenWithin = 10f;
    private const float FireSeenWithin = 11f;

    private static readonly Vector2 s_GrateToFlame = new(0f, 0.85f);
    private static readonly Color s_Smoke = new(0.6f, 0.52f, 0.48f, 0.8f);
    private static readonly Color s_Light = new(1f, 0.5f, 0.15f);
    private static readonly Color s_Warm = new(1f, 0.45f, 0.25f);
    private static readonly Color s_Glowing = new(1f, 0.6f, 0.35f);

    private Stage m_Stage;

    /// <summary>
    /// The order counts: Advance takes every stage from Bursts on as up and harmful.
    /// </summary>
    private enum Stage { Calm, Smokes, Bursts, Burns }

    protected override string Name => "Vent";

    protected override Sprite AtRest => Art.TrySprite("prop.vent").OrNone() ?? ProceduralArt.Vent;

    protected override DamageInfo Hit(SceneObject source) =>
        DRefs.HazardHit(DRefs.HazardDamage(Damage), source, Element.Fire, StatusType.Burn, statusPower: 3f, statusDuration: 3f);

    protected override void Advance(float seconds, HazardField field)
    {
        var stage = seconds switch
        {
            < WarnAt        => Stage.Calm,
            < BurstAt       => Stage.Smokes,
            < SecondFlameAt => Stage.Bursts,
            < EndAt         => Stage.Burns,
            _               => Stage.Calm,
        };
        if (stage == m_Stage)
            return;

        m_Stage = stage;
        // The step from Bursts to Burns at 3.6 s passes true again, which Raise does not take as
        // new, so the second flame does not strike the same body twice.
        Raise(stage >= Stage.Bursts);
        switch (stage)
        {
            case Stage.Calm:
                Show(Calm, PropFactory.Lit);
                break;
            case Stage.Smokes:
                Show(s_Warm, PropFactory.Unlit);
                if (field.IsHeroNear(Center, SmokeSeenWithin))
                    Puff("fx.smoke", Vector2.Zero, scale: 0.6f, s_Smoke);
                break;
            default:
                Show(s_Glowing, PropFactory.Unlit);
                if (field.IsHeroNear(Center, FireSeenWithin))
                    Burn(isFirst: stage == Stage.Bursts);
                break;
        }
    }

    private void Burn(bool isFirst)
    {
        Puff("fx.fire", s_GrateToFlame, scale: 0.7f, tint: null);
        // The second flame, at 3.6 s, only renews the fire effect; flash and sound belong to the
        // burst at 3.2 s.
        if (!isFirst)
            return;

        Cue.LightFlash(Center, s_Light, intensity: 1.4f, radius: 3f, seconds: 0.8f);
        Cue.Sfx("sfx.fire", Center, volume: 0.6f);
    }
}
