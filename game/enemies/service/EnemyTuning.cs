/*
 * Holds the layer masks, colours and per-element, per-status and per-tier values that enemy code
 * looks up; nothing in it changes after start-up. The lookups that switch on a value end in a
 * default arm, so one without a row gets a plain answer instead of an exception. In StatusDefaults
 * only burn, poison and bleed grow with the hit, and their power is at least 1: a burn from a hit
 * of 10 has power 3, while a hit of 2 would give 0.6 and is raised to 1.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>The masks, colours and numbers that all enemies share.</summary>
public static class EnemyTuning
{
    /// <summary>The squared length below which a way has no direction.</summary>
    public const float ShortestWay = 0.0001f;

    public static readonly int WallsMask = Layers.Mask(Layers.Walls);
    public static readonly int GroundObstacleMask = Layers.Mask(Layers.Walls, Layers.Destructible, Layers.Pit);
    public static readonly int PitMask = Layers.Mask(Layers.Pit);
    /// <summary>
    /// Static fields are set in the order of the text, so this must stay below WallsMask or it
    /// would copy 0. Pits and destructibles stop walkers but are not in this mask.
    /// </summary>
    public static readonly int FlyingObstacleMask = WallsMask;
    public static readonly int EnemyBodiesMask = Layers.Mask(Layers.Enemy, Layers.Flying);

    public static readonly Color TelegraphRed  = new(1f,    0.22f, 0.18f, 0.85f);
    public static readonly Color SummonViolet  = new(0.62f, 0.32f, 1f,    0.85f);
    public static readonly Color HealGreen     = new(0.45f, 1f,    0.5f);
    public static readonly Color Ember         = new(1f,    0.55f, 0.2f);
    public static readonly Color CommonOutline = new(0.85f, 0.85f, 0.9f,  0.55f);

    private static readonly Color s_PlainMagic = new(0.65f, 0.35f, 1f);

    /// <summary>
    /// The magical flag matters for physical damage only; another element brings its own colour
    /// whatever the flag says.
    /// </summary>
    public static Color ElementTint(Element element, bool magical)
    {
        if (element != Element.Physical)
            return ElementColors.Of(element);

        return magical ? s_PlainMagic : Ember;
    }

    public static string ElementFx(Element element) => element switch
    {
        Element.Fire      => "fx.fire",
        Element.Ice       => "fx.ice",
        Element.Lightning => "fx.lightning",
        Element.Poison    => "fx.poison",
        Element.Holy      => "fx.holy",
        Element.Shadow    => "fx.shadow",
        Element.Arcane    => "fx.sparkle",
        _                 => "fx.explosion_small",
    };

    /// <summary>
    /// An element for which ElementSounds gives null gets the small explosion.
    /// </summary>
    public static string ElementSfx(Element element) => ElementSounds.Of(element) ?? "sfx.explosion_small";

    /// <summary>How strong a status is, and how many seconds it lasts, when an enemy's hit inflicts it.</summary>
    public static (float Power, float Seconds) StatusDefaults(StatusType status, float baseDamage) => status switch
    {
        StatusType.Burn   => (MathF.Max(1f, 0.3f * baseDamage),  3f),
        StatusType.Poison => (MathF.Max(1f, 0.25f * baseDamage), 4f),
        StatusType.Bleed  => (MathF.Max(1f, 0.25f * baseDamage), 4f),
        StatusType.Chill  => (0.3f,  2.5f),
        StatusType.Freeze => (1f,    1.2f),
        StatusType.Shock  => (0.25f, 3f),
        StatusType.Stun   => (1f,    0.8f),
        StatusType.Weaken => (0.25f, 4f),
        StatusType.Curse  => (0.2f,  5f),
        _                 => (0f,    0f),
    };

    /// <summary>
    /// Tiers without a row weigh 1.
    /// </summary>
    public static float MassOf(EnemyTier tier) => tier switch
    {
        EnemyTier.Fodder   => 0.6f,
        EnemyTier.Heavy    => 3f,
        EnemyTier.Elite    => 2.5f,
        EnemyTier.MiniBoss => 6f,
        _                  => 1f,
    };
}
