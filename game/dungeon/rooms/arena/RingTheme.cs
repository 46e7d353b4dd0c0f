/*
 * Holds the fixed data for each kind of ring, which RingEvent reads while it runs. Damage is dealt
 * per hurt, not per second: RingEvent hurts every half second, so 3.5 comes to about 7 a second
 * for a hero who stays outside.
 */
using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

/// <summary>What a <see cref="RingEvent"/> is made of, and what it does to a hero outside.</summary>
/// <param name="SparkLift">How far above the ring its sparks appear.</param>
internal sealed record RingTheme(
    Color Tint, string SfxKey, string SparkKey, Color SparkTint, float SparkScale, float SparkLift,
    float Damage, Element Element, StatusType Status, float StatusSeconds)
{
    /// <summary>
    /// The one theme whose sparks are lifted and have a tint other than the ring's own.
    /// </summary>
    public static readonly RingTheme Thorns = new(
        new(0.62f, 0.85f, 0.35f), "sfx.poison", "fx.fenwy_magic.earth_spike", new(0.75f, 0.8f, 0.5f), SparkScale: 0.55f, SparkLift: 0.6f,
        Damage: 3.5f, Element.Physical, StatusType.Bleed, StatusSeconds: 2f);

    /// <summary>
    /// Without a status the duration has no use and is zero; the damage is slightly higher than in
    /// the other themes.
    /// </summary>
    public static readonly RingTheme Holy = new(
        new(1f, 0.85f, 0.45f), "sfx.holy", "fx.sparkle", new(1f, 0.85f, 0.45f), SparkScale: 0.6f, SparkLift: 0f,
        Damage: 4f, Element.Holy, StatusType.None, StatusSeconds: 0f);

    public static readonly RingTheme Void = new(
        new(0.7f, 0.4f, 1f), "sfx.shadow", "fx.shadow", new(0.7f, 0.4f, 1f), SparkScale: 0.6f, SparkLift: 0f,
        Damage: 3.5f, Element.Shadow, StatusType.Curse, StatusSeconds: 3f);

    public static readonly RingTheme Storm = new(
        new(0.55f, 0.85f, 1f), "sfx.lightning", "fx.lightning", new(0.55f, 0.85f, 1f), SparkScale: 0.45f, SparkLift: 0f,
        Damage: 3.5f, Element.Lightning, StatusType.Shock, StatusSeconds: 1.5f);
}
