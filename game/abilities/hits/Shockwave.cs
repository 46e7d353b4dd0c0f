/*
 * Plays the ring, dust and camera cues of a ground strike, deals its area damage at once, and may
 * schedule one weaker and wider second hit. Callers describe the strike in a Spec, whose radius
 * and intensity size both the looks and the second blow. Slam runs the whole sequence, while Ring
 * can be called alone by an effect that only has to show its reach, as ElixirOfLife does. Nothing
 * is stored between calls: the delayed blow works from the player, centre and Spec captured when
 * the slam began.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A strike on the ground: dust, light and a kick, and everything around is hit.</summary>
internal static class Shockwave
{
    private const float RimFactor = 2f;
    private const float AftershockDelay = 0.18f;
    private const float AftershockReach = 1.5f;

    /// <summary>The ring on the floor by which an effect shows how far it reaches.</summary>
    public static void Ring(Vector2 center, float radius, Color color, float alpha)
    {
        Grow(PooledVisual.Spawn("ui.circle", center, color.WithAlpha(alpha), 2f * radius, DrawLayers.FloorDecal, order: 4));
        // Fill and rim share one size, so a radius of 2 draws both 4 wide; an alpha of 0.25 gives
        // the rim 0.5.
        Grow(PooledVisual.Spawn(RoundShapes.Ring(radius), center, color.WithAlpha(RimFactor * alpha), DrawLayers.FloorDecal, order: 5));

        void Grow(PooledVisual part) => part.SetWorldSize(2f * radius).GrowFrom(0.15f).Timed(0.3f);
    }

    public static void Slam(IPlayer? player, Vector2 center, Spec spec)
    {
        if (!player.Exists())
            return;

        Ring(center, spec.Radius, Palette.Earth, alpha: 0.25f);
        RaiseDust(center, spec.Radius);
        // The scale is 1 at a radius of 1.5 and stops shrinking at 0.8, which is reached at a
        // radius of 1.2.
        Cue.Fx(spec.FxKey, center, scale: MathF.Max(0.8f, spec.Radius / 1.5f), tint: Palette.Earth);
        Cue.LightFlash(center, Palette.Ember, 1.6f * spec.Intensity, 2f * spec.Radius, seconds: 0.25f);
        Cue.Shake(0.5f * spec.Intensity);
        Cue.HitStop(0.09f * spec.Intensity);
        Cue.Vibrate(0.6f * spec.Intensity, seconds: 0.08f);
        Cue.Sfx("sfx.boss_slam", center, 0.9f * spec.Intensity);

        var flags = spec.Flags | DamageFlags.Melee | DamageFlags.Explosion;
        Hit.Area(player, center, spec.Radius, spec.Damage, spec.Element, flags, spec.Knockback, spec.Status);
        if (spec.Aftershock)
            Delay.Run(AftershockDelay, () => Aftershock(player, center, spec), player);
    }

    private static void RaiseDust(Vector2 center, float radius)
    {
        // One puff per third of a unit of radius, within limits: a radius of 1 still gets 5, 2.6
        // gets 8, and 4 or more gets 12.
        int puffs = Maths.Clamp(Maths.RoundToInt(3f * radius), 5, 12);
        for (int puff = 0; puff < puffs; puff++)
        {
            float angle = 360f * puff / puffs;
            Cue.Fx("fx.dust", center + Vector2.FromAngle(angle) * (0.75f * radius), angle, scale: 1.1f);
        }
    }

    private static void Aftershock(IPlayer player, Vector2 center, in Spec spec)
    {
        // A slam of radius 2 and damage 40 is followed by one of radius 3 and damage 20, at the
        // same centre even if the player has moved on. The status is left out, so only the first
        // blow can bring it.
        float radius = AftershockReach * spec.Radius;
        Ring(center, radius, Palette.Earth, alpha: 0.18f);
        Cue.Shake(0.2f * spec.Intensity);
        // Melee is not added here as it is in Slam, so effects that ask for melee hits, such as
        // Executioner, pass over this blow unless the Spec brings the flag itself.
        var flags = spec.Flags | AbilityFlags.Proc | DamageFlags.Explosion;
        Hit.Area(player, center, radius, 0.5f * spec.Damage, spec.Element, flags, 0.6f * spec.Knockback);
    }

    /// <summary>
    /// Create it through the constructor with radius and damage: a default Spec skips the
    /// initialisers below, which leaves Intensity at 0 and FxKey null.
    /// </summary>
    public readonly record struct Spec(float Radius, float Damage)
    {
        public Element Element { get; init; }

        public StatusSpec Status { get; init; }

        public float Knockback { get; init; }

        public DamageFlags Flags { get; init; }

        /// <summary>How strongly it is felt.</summary>
        public float Intensity { get; init; } = 1f;

        /// <summary>A weaker blow follows, which reaches further.</summary>
        public bool Aftershock { get; init; }

        public string FxKey { get; init; } = "fx.explosion_small";
    }
}
