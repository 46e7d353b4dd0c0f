/*
 * Shows a pillar of light, deals one burst of damage around the spot and can leave a damaging zone
 * on the floor. Strike plays the visuals, sound and shake first, then hits through Hit.Area,
 * spawns the zone and finally publishes a SpellImpactEvent, so listeners hear of it after the
 * burst. Spec carries the caller's numbers, and nothing is kept between calls.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A pillar of light falls from the sky and hits everything around the spot.</summary>
internal static class HolyStrike
{
    private const float PillarHeight = 14f;
    private const float ZoneShare = 0.8f;
    private const float SecondsBetweenTicks = 0.5f;

    public static void Strike(IPlayer? player, Vector2 at, in Spec spec)
    {
        if (!player.Exists())
            return;

        var element = spec.Element == Element.Physical ? Element.Holy : spec.Element;
        var color = Palette.Of(element);
        ShowPillar(at, spec.Radius, color);
        // The effect grows with the radius but stays visible for small ones: radius 3 gives 2.5,
        // radius 0.6 would give 0.5 and is raised to 0.6.
        Cue.Fx(spec.FxKey, at, scale: MathF.Max(0.6f, spec.Radius / 1.2f), tint: color);
        Cue.Fx("fx.dust", at, scale: 1.4f);
        Cue.LightFlash(at, color, 2.4f * spec.Intensity, 2.4f * spec.Radius, seconds: 0.35f);
        Cue.ScreenFlash(color.WithAlpha(0.22f * spec.Intensity), seconds: 0.08f);
        Cue.Shake(0.45f * spec.Intensity);
        Cue.HitStop(0.08f * spec.Intensity);
        Cue.Vibrate(0.5f * spec.Intensity, seconds: 0.06f);
        Cue.Sfx("sfx.explosion", at, 0.8f * spec.Intensity);

        Hit.Area(player, at, spec.Radius, spec.Damage, element, spec.Flags | DamageFlags.Explosion, spec.Knockback, spec.Status);
        if (spec.ZoneTickDamage > 0f)
        {
            // Of the caller's flags only Skill passes on to the zone. A strike of radius 3 leaves
            // a zone of radius 2.4.
            Zones.Spawn(
                player, at, ZoneShare * spec.Radius, spec.ZoneDuration, spec.ZoneTickDamage, Element.Holy, SecondsBetweenTicks,
                color.WithAlpha(0.35f), fxKey: "fx.holy", flags: spec.Flags & DamageFlags.Skill);
        }
        EventBus.Publish(new SpellImpactEvent(player, at, Element.Holy, spec.Radius));
    }

    private static void ShowPillar(Vector2 at, float radius, Color color)
    {
        // Centred half its height above the spot, so that its foot stands there. The length is set
        // along x and then turned upright.
        PooledVisual.Spawn(ProceduralSprites.BeamCore, at + PillarHeight / 2f * Vector2.Up, color, DrawLayers.FX, order: 20)
            .SetWorldSize(PillarHeight, radius)
            .Rotate(90f)
            .Timed(0.35f);
        PooledVisual.Spawn("ui.circle", at, color.WithAlpha(0.55f), 2f * radius, DrawLayers.FloorDecal, order: 5)
            .GrowFrom(0.25f)
            .Timed(0.4f, scaleAtEnd: 1.15f);
    }

    /// <summary>
    /// The initialisers run only through the constructor with both arguments; default(Spec) has
    /// Intensity 0 and a null FxKey.
    /// </summary>
    public readonly record struct Spec(float Radius, float Damage)
    {
        public Element Element { get; init; } = Element.Holy;

        public StatusSpec Status { get; init; }

        public float Knockback { get; init; } = 4f;

        /// <summary>How long the floor burns on afterwards; 0 leaves nothing there.</summary>
        public float ZoneDuration { get; init; }

        public float ZoneTickDamage { get; init; }

        public string FxKey { get; init; } = "fx.holy";

        public DamageFlags Flags { get; init; }

        /// <summary>How strongly it is felt.</summary>
        public float Intensity { get; init; } = 1f;
    }
}
