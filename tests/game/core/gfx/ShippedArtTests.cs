/*
 * Holds the shipped art against what the game expects of it: pictures and clip frames that are not
 * blank, sprites that know their keys, feet on the floor, fonts and colours. The tests go through
 * Art, Resources and FontLibrary, so each lookup is tried along with the pixels. They keep no
 * state of their own.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

/// <summary>On the sheets that this build has drawn.</summary>
public sealed class ShippedArtTests : GameTest
{
    [Fact]
    public void EveryPictureOfTheForgeArrivesAndShowsSomething()
    {
        // A slash marks a resource path, which Resources loads; the other keys belong to Art.
        var keys = PictureSheets.Open()!.Strips.Select(strip => strip.Key).ToLookup(key => key.Contains('/'));
        var sprites = keys[false].Select(Art.Sprite).Concat(keys[true].Select(key => Resources.Load<Sprite>(key)!));

        // Selecting the names makes a failure list the blank sprites.
        Assert.Empty(sprites.Where(sprite => !sprite.GetPixels().Any(pixel => pixel.A > 0)).Select(sprite => sprite.Name));
        Assert.Contains("Cinematics/logo_wordmark", keys[true]);
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData("ui.icon_lock")]
    [InlineData("pickup.shard")]
    [InlineData("pickup.coin")]
    public void WhatAnotherComputerShallShowIsNamedByItsKey(string key) => Assert.Equal(key, Art.KeyOf(Art.Sprite(key)));

    [Fact]
    public void NoFrameOfAClipIsEmpty() =>
        Assert.Empty(
            from clip in Art.Registry!.Anims
            where clip.Frames.Any(frame => frame.GetPixels().All(pixel => pixel.A == 0))
            select clip.Key);

    [Theory]
    [InlineData("enemy.necromancer.idle")]
    [InlineData("enemy.orc_warrior.idle")]
    [InlineData("enemy.troll.death")]
    [InlineData("enemy.masked_orc.death")]
    public void AWeaponNeitherLiftsItsBearerNorSinksIntoTheFloor(string key) =>
        Assert.All(Art.Anim(key)!.Frames, frame => Assert.Equal((0f, 0), (frame.Bounds.Min.Y, SpriteFeet.GapPixels(frame))));

    [Fact]
    public void TheFontsAreThoseThatTextsUse()
    {
        // The capital in the last key makes it unknown, hence the null at the end of the fonts:
        // keys are case-sensitive.
        string[] keys = ["main", "numbers", "title", "cjk_zh", "cjk_ja", "Main"];
        Font?[] fonts = [FontLibrary.Main, FontLibrary.Numbers, FontLibrary.Title, FontLibrary.Chinese, FontLibrary.Japanese, null];

        Assert.Equal(fonts, keys.Select(Art.Font));
    }

    [Fact]
    public void TheKnightHasTheExactColoursThatGearIsPaintedOver()
    {
        var knight = Art.Sprite("hero.knight_m.idle");
        uint[] palette = [0x222222, 0xDA4E38, 0xEE8E2E, 0x72D6CE, 0xFDF7ED, 0x417089];

        Assert.Equal(Bounds.FromCorners(new Vector2(-0.5f, 0f), new Vector2(0.5f, 1.75f)), knight.Bounds);
        // Except leaves the palette colours that no pixel matches exactly, so a shade that is
        // slightly off fails.
        Assert.Empty(palette.Select(rgb => (Color32)Color.FromRgb(rgb)).Except(knight.GetPixels()));
        Assert.Equal(0, SpriteFeet.GapPixels(knight));
    }
}
