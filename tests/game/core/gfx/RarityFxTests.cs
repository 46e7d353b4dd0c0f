/*
 * Checks what RarityFx writes to a sprite: a rim for things, a shine for worn gear and a rim for
 * the body. Colours and parameters go into the renderer's property block, and Apply also swaps the
 * material for one that can show the rim. Values that others keep in the block must survive, so
 * the tests read it back through AssertValue after each call.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class RarityFxTests : GameTest
{
    private static readonly Color s_SetColor = new(0.5f, 1f, 0f);

    private readonly SpriteRenderer m_Sword;
    private readonly Material m_Unlit;

    public RarityFxTests()
    {
        m_Sword = new SceneObject("Sword").Add<SpriteRenderer>();
        m_Unlit = Art.Registry!.SpriteUnlitMaterial!;
    }

    [Fact]
    public void ARareThingBorrowsALitMaterialAndGivesItBack()
    {
        // A flash already under way shares the block with the rim and must still be there at the
        // end.
        var flash = new PropertyBlock();
        flash.Set(SpriteProperties.FlashAmount, 0.5f);
        m_Sword.WriteBlock(flash);
        m_Sword.Material = m_Unlit;

        RarityFx.Apply(m_Sword, Rarity.Mythic, m_Unlit, 2.25f);
        Assert.Same(Art.Registry!.FlashMaterial, m_Sword.Material);
        AssertValue([1.7f, 0.5f, 0.6f, 1f], SpriteProperties.RarityColor);
        // The third value is 1 for Mythic, whose colour cycles, and the 2.25 handed in arrives as
        // 0.25 in the last.
        AssertValue([1f, 1.8f, 1f, 0.25f], SpriteProperties.RarityParams);

        // Uncommon is too low for a rim: the colour is cleared and the material passed in is put
        // back.
        RarityFx.Apply(m_Sword, Rarity.Uncommon, m_Unlit);
        Assert.Same(m_Unlit, m_Sword.Material);
        AssertValue([0f, 0f, 0f, 0f], SpriteProperties.RarityColor);
        AssertValue([0.5f, 0f, 0f, 0f], SpriteProperties.FlashAmount);
    }

    [Fact]
    public void PlainThingsAndThoseThatNoMaterialCanRimGetNoBlock()
    {
        RarityFx.Apply(m_Sword, Rarity.Common);
        RarityFx.ApplyGear(m_Sword, Rarity.Uncommon, fullSet: false, s_SetColor);
        RarityFx.ApplyBodyRim(m_Sword, Rarity.Uncommon, fullSet: false, s_SetColor);
        // An unlit material cannot serve as the flash material, so the plain lit one is chosen in
        // its place.
        Art.Registry!.FlashMaterial = m_Unlit;
        Assert.Same(Art.Registry.SpriteLitMaterial, RarityFx.LitMaterial);

        // Now no material can show a rim, so even Epic changes nothing. HasBlock also covers the
        // three calls at the top.
        Art.Registry.SpriteLitMaterial = null;
        RarityFx.Apply(m_Sword, Rarity.Epic, m_Unlit);
        Assert.Equal((false, m_Unlit), (m_Sword.HasBlock, m_Sword.Material));
    }

    /// <summary>
    /// The strongest channel is 1.5 in all four rows. The set colour 0.5, 1, 0 agrees with a step
    /// of 40 percent towards white, to 0.7, 1, 0.4, and then a factor of 1.5. With alpha 0 the set
    /// colour counts as missing and a bluish one is used. Under a full set a Mythic piece still
    /// makes the shine stronger and quicker.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Epic, false, 1f, new[] { 1.21714f, 0.85714f, 1.5f, 0.55f }, 0.35f, 3.4f)]
    [InlineData(Rarity.Uncommon, true, 1f, new[] { 1.05f, 1.5f, 0.6f, 0.6f }, 0.7f, 4.2f)]
    [InlineData(Rarity.Common, true, 0f, new[] { 0.83625f, 1.005f, 1.5f, 0.6f }, 0.7f, 4.2f)]
    [InlineData(Rarity.Mythic, true, 1f, new[] { 1.05f, 1.5f, 0.6f, 0.9f }, 0.8f, 2.4f)]
    public void GearShinesAfterItsBestPieceOrItsSet(Rarity best, bool fullSet, float setAlpha, float[] color, float strength, float period)
    {
        RarityFx.ApplyGear(m_Sword, best, fullSet, s_SetColor.WithAlpha(setAlpha));
        AssertValue(color, SpriteProperties.GearShineColor);
        AssertValue([strength, period], SpriteProperties.GearParams);

        // Without a set and with only common pieces, the earlier shine must be cleared rather than
        // left in the block.
        RarityFx.ApplyGear(m_Sword, Rarity.Common, fullSet: false, default);
        AssertValue([0f, 0f, 0f, 0f], SpriteProperties.GearShineColor);
    }

    /// <summary>
    /// A full set replaces the rarity's colour with its own times 1.4, here 0.7, 1.4, 0. The best
    /// piece still counts for the last value, which is 0.4 for Common and 0.48 for Legendary.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Rare, false, new[] { 0.42f, 0.72f, 1.6f, 0.28f }, 0f)]
    [InlineData(Rarity.Mythic, false, new[] { 1.7f, 0.5f, 0.6f, 0.58f }, 1f)]
    [InlineData(Rarity.Common, true, new[] { 0.7f, 1.4f, 0f, 0.4f }, 0f)]
    [InlineData(Rarity.Legendary, true, new[] { 0.7f, 1.4f, 0f, 0.48f }, 0f)]
    public void TheBodyGetsARimWithoutAGleam(Rarity best, bool fullSet, float[] rim, float cycle)
    {
        RarityFx.ApplyBodyRim(m_Sword, best, fullSet, s_SetColor);

        AssertValue(rim, SpriteProperties.RarityColor);
        // The second value, 1.8 for a Mythic thing, is 0 for a body, and only the colour cycle of
        // Mythic remains.
        AssertValue([0f, 0f, cycle, 0f], SpriteProperties.RarityParams);
    }

    /// <summary>
    /// Only as many components are compared as are expected, so two values for GearParams leave the
    /// other two open. The tolerance of 1e-4 allows for the rounded numbers in the rows.
    /// </summary>
    private void AssertValue(float[] leading, PropertyId id)
    {
        var block = new PropertyBlock();
        m_Sword.ReadBlock(block);
        var (x, y, z, w) = block.GetVector(id);
        Assert.Equal(leading, new[] { x, y, z, w }[..leading.Length], (a, b) => Math.Abs(a - b) < 1e-4f);
    }
}
