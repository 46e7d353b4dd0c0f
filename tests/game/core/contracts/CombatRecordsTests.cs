/*
 * Checks small combat values that need no running game: hit flags, layer masks, element colours
 * and the defaults of a projectile.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class CombatRecordsTests
{
    [Fact]
    public void AHitHasASetOfFlagsWhenItHasAnyOfThem()
    {
        var hit = new DamageInfo { Flags = DamageFlags.Melee };

        // One shared flag is enough: the hit is only Melee, yet asking for Melee or Projectile
        // gives true.
        Assert.True(hit.Has(DamageFlags.Melee | DamageFlags.Projectile));
        Assert.False(hit.Has(DamageFlags.Skill));
    }

    [Fact]
    public void MasksHaveOneBitForEachLayer()
    {
        Assert.Equal((1 << 9) | (1 << 16) | (1 << 18), Layers.HittableByPlayer);
        // No layers give an empty mask. Layer 40 lands on bit 8, since an int shift uses the low
        // five bits of its count.
        Assert.Equal((0, 1 << 8), (Layers.Mask(), Layers.Mask(40)));
        Assert.Equal(("Walls", "GuestOnly"), (Layers.Names[12], Layers.Names[20]));
    }

    [Fact]
    public void EveryElementHasAColourOfItsOwnAndAnUnknownOneIsWhite()
    {
        Assert.Distinct(Enum.GetValues<Element>().Select(ElementColors.Of));
        Assert.Equal(Color.White, ElementColors.Of((Element)9));
    }

    /// <summary>
    /// The direction (3, 4) has length 5 and becomes (0.6, 0.8); a zero direction stays zero
    /// instead of turning into NaN.
    /// </summary>
    [Theory]
    [InlineData(3f, 4f, 0.6f, 0.8f)]
    [InlineData(0f, 0f, 0f, 0f)]
    public void ADefaultShotIsAWhiteOrbWithAUnitDirection(float x, float y, float unitX, float unitY)
    {
        var shot = ProjectileSpec.Default(Vector2.One, new(x, y), default, speed: 7f);

        Assert.Equal(new(unitX, unitY), shot.Direction);
        Assert.Equal(("proj.orb", Color.White, 3f, 1f, 0.15f), (shot.SpriteKey, shot.Color, shot.Lifetime, shot.Scale, shot.Radius));
    }
}
