using Veyldrift.Data;

namespace Veyldrift.Gfx;

/// <summary>How a weapon's sprite is turned, scaled and held, in degrees and units.</summary>
public static class WeaponSizing
{
    /// <summary>How far from the hero a weapon is held that does not say so itself.</summary>
    public const float UsualGrip = 0.45f;

    private const string DiagonalKeyPrefix = "weapon.sw.";
    private const float DiagonalAngle = 45f;
    private const float MaxWidth = 1.35f;
    private const float DiagonalShareOfSides = 0.7f;
    private const float HalfLengthWithoutSprite = 0.3f;
    private const float ReachBehindGrip = 0.25f;

    /// <summary>The angle at which the weapon lies in its picture.</summary>
    public static float DrawnAngle(string? spriteKey) =>
        spriteKey?.StartsWith(DiagonalKeyPrefix, StringComparison.Ordinal) == true ? DiagonalAngle : 0f;

    /// <summary>Shrinks long, flat weapons to a width that a hero can hold.</summary>
    public static float BaseScale(Sprite? sprite) =>
        sprite.Exists() && sprite.Bounds.Size is var size && size.X > MaxWidth && size.X > size.Y ? MaxWidth / size.X : 1f;

    /// <summary>The reach of the blade from the sprite's pivot.</summary>
    public static float HalfLength(Sprite? sprite, float drawnAngle)
    {
        if (!sprite.Exists())
            return HalfLengthWithoutSprite;

        var half = sprite.Bounds.Extents;
        return BaseScale(sprite) * (drawnAngle == 0f ? half.X : (half.X + half.Y) * DiagonalShareOfSides);
    }

    /// <summary>How far from the hero the pivot of the weapon's sprite lies.</summary>
    public static float HoldDistance(WeaponDef weapon, Sprite? sprite, float drawnAngle)
    {
        float grip = weapon.HoldOffset > 0f ? weapon.HoldOffset : UsualGrip;
        return weapon.IsMelee ? HoldDistance(grip, sprite, drawnAngle) : grip;
    }

    /// <summary>The same for a blade. A long one is held further out.</summary>
    public static float HoldDistance(float gripOffset, Sprite? sprite, float drawnAngle) =>
        gripOffset + Math.Max(0f, HalfLength(sprite, drawnAngle) - ReachBehindGrip);
}
