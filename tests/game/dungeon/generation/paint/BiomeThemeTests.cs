/*
 * Checks how BiomeTheme turns a biome's definition and the available art into sprites, tints,
 * props and hazards. Most tests first narrow the art with UseArt and then build a theme, so that
 * one step of the fallback shows: from the biome's kit to the default set and on to sprites drawn
 * in code. Others use the full art to check weights, rolls and colours.
 */
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class BiomeThemeTests : PaintTest
{
    /// <summary>
    /// Leaves out the enum's first value, so that the tests ask only for the pieces after it.
    /// </summary>
    private static readonly WallPiece[] s_Pieces = Enum.GetValues<WallPiece>()[1..];

    [Fact]
    public void EveryBiomeIsBuiltOfItsOwnKit() => Assert.All(ContentDB.Biomes.All, biome =>
    {
        var theme = BiomeTheme.For(biome);

        // The prefix drops "rift_" from the id, so an id of rift_frost would give tile.kit_frost.
        Assert.Equal($"tile.kit_{biome.Id.Replace("rift_", "")}.", theme.KitPrefix);
        Assert.All([.. s_Pieces.Select(theme.WallSprite), .. theme.Banners, theme.Column, theme.FaceCracked, theme.FaceSecretCrack],
            (Sprite? sprite) => Assert.StartsWith(theme.KitPrefix, sprite!.Name));
        Assert.DoesNotContain(theme.ClutterProps.Concat(theme.SolidProps), key => key.Contains("wall_") || key == "prop.column");
    });

    [Fact]
    public void WithoutArtAllIsDrawnInCode()
    {
        // Called without keys, it leaves no art at all. The null biome below must then still give
        // a complete theme, that of the crypts.
        UseArt();
        var theme = BiomeTheme.For(null);

        Assert.Equal(("crypts", new Color(0.85f, 0.82f, 0.86f)), (theme.BiomeId, theme.FloorTint));
        Assert.Equal([ProceduralSprites.FallbackFloor], theme.Floors);
        Assert.All(s_Pieces, piece => Assert.StartsWith("vd_fb_", theme.WallSprite(piece)!.Name));
        Assert.Equal(3, theme.BloodDecals.Count);
        Assert.True(theme.LavaIsFallback && theme.ThornsAreFallback);
        Assert.Equal([HazardKind.Spikes], theme.Hazards);
    }

    [Fact]
    public void WhatAKitLacksComesFromTheDefaultSet()
    {
        UseArt("tile.kit_frost.wall_mid", "tile.duskit.wall_top_mid", "tile.duskit.floor_2", "tile.duskit.wall_banner_blue", "decal.blood");
        var theme = BiomeTheme.For(new BiomeDef { Id = "frost" });

        // The kit's own plain face is preferred for a missing edge piece; the default set is asked
        // only for what the kit cannot replace, like the cap below.
        Assert.Equal("tile.kit_frost.wall_mid", theme.WallSprite(WallPiece.FaceEdgeLeft)!.Name);
        Assert.Equal("tile.duskit.wall_top_mid", theme.WallSprite(WallPiece.BottomCap)!.Name);
        Assert.Equal(["tile.duskit.wall_banner_blue"], theme.Banners.Select(banner => banner.Name));
        Assert.Equal([6f], theme.FloorWeights);
        Assert.Single(theme.BloodDecals);
        Assert.Equal([HazardKind.Ice, HazardKind.Spikes], theme.Hazards);
    }

    /// <summary>
    /// In the first row both values are passed over, and the frost theme's 0.84 and 0.72 show
    /// instead. In the second, 0.99 and 0.6 are far enough from the unset values to be taken as
    /// they are.
    /// </summary>
    [Theory]
    [InlineData(0.995f, 0.705f, 0.84f, 0.72f)]
    [InlineData(0.99f, 0.6f, 0.99f, 0.6f)]
    public void ABiomesColorsWinWhereItSetsThem(float floorRed, float torchGreen, float shownFloorRed, float shownTorchGreen)
    {
        UseArt();
        var biome = new BiomeDef { Id = "frost", FloorTint = new(floorRed, 1f, 1f), TorchColor = new(1f, torchGreen, 0.4f) };
        var theme = BiomeTheme.For(biome);

        Assert.Equal((shownFloorRed, shownTorchGreen), (theme.FloorTint.R, theme.TorchColor.G));
    }

    [Fact]
    public void AKitKeepsAQuarterOfTheTintAndLaysItsPatches()
    {
        var theme = BiomeTheme.For(Crypts);

        // Only a quarter of the distance from white remains: a tint of 0.6 would become 0.9. The
        // kit's floors bring their own colour.
        Assert.Equal(1f - (1f - Crypts.FloorTint.R) / 4f, theme.FloorTint.R, 1e-5f);
        Assert.Equal((3, 0.16f), (theme.AccentFloors.Count, theme.AccentAmount));
    }

    /// <summary>
    /// The second "a" is dropped together with its weight of 9, and a weight of zero is raised to
    /// 0.01. Two weights for three keys do not match up, so each floor then weighs 1.
    /// </summary>
    [Theory]
    [InlineData(new[] { 64f, 0f, 9f }, new[] { 64f, 0.01f })]
    [InlineData(new[] { 64f, 6f }, new[] { 1f, 1f })]
    public void ListedFloorsAreTakenOnceAndWeighedIfEachHasAWeight(float[] listed, float[] weights)
    {
        UseArt("a", "b");
        var biome = new BiomeDef { Id = "x", FloorKeys = ["a", "b", "a"], FloorKeyWeights = listed };

        Assert.Equal(weights, BiomeTheme.For(biome).FloorWeights);
    }

    /// <summary>
    /// One roll from 0 up to but not including 1 picks both. The pair 0.7599 and 0.76 marks the
    /// exact limit at which the face changes while the floor stays the same.
    /// </summary>
    [Theory]
    [InlineData(0f, "floor_1", "wall_mid")]
    [InlineData(0.7599f, "floor_4", "wall_mid")]
    [InlineData(0.76f, "floor_4", "wall_mid_b")]
    [InlineData(0.9999f, "floor_8", "wall_mid_c")]
    public void ARollPicksFloorAndFace(float roll, string floor, string face)
    {
        var theme = BiomeTheme.For(Crypts);

        Assert.Same(theme.KitSprite(floor), theme.PickFloor(roll));
        Assert.Same(theme.KitSprite(face), theme.FaceSprite(roll));
    }

    [Fact]
    public void PropsAreSortedByNameAndSize()
    {
        // The last key has no art and must turn up in none of the three lists.
        string[] keys = ["prop.skull", "prop.column", "prop.ombrel.urn_green_a", "prop.none"];
        var theme = BiomeTheme.For(new BiomeDef { Id = "x", PropKeys = keys });

        Assert.Equal(["prop.ombrel.urn_green_a"], theme.BreakableProps);
        Assert.Equal(["prop.column"], theme.SolidProps);
        Assert.Equal(["prop.skull"], theme.ClutterProps);
    }

    [Fact]
    public void TheHubIsFestiveAndWithoutBlood()
    {
        var theme = BiomeTheme.ForHub();

        Assert.Equal(["tile.kit_hub.wall_banner_red", "tile.kit_hub.wall_banner_yellow"], theme.Banners.Select(banner => banner.Name));
        Assert.Equal((0, 0.2f), (theme.BloodDecals.Count, theme.AccentAmount));
    }
}
