/*
 * Checks the bursts that stand in for effects without art: how the words of a key choose style and
 * color, how a tint changes the color, and how many sparks fly. The first two are asked of
 * FxKeyWords directly, the last goes through Fx.Spawn.
 */
using Veyldrift.FX;

namespace Veyldrift.Tests;

public sealed class BurstTests : FxTest
{
    /// <summary>
    /// Color is not bound to style: both shield keys give Shards, but the one with ice has its own
    /// blue.
    /// </summary>
    [Theory]
    [InlineData("fx.x_hit_crit",      BurstStyle.CritSpark, "FFE666")]
    [InlineData("fx.x_coin_pickup",   BurstStyle.Sparkle,   "FFD14C")]
    [InlineData("fx.x_shield_break",  BurstStyle.Shards,    "B2D9FF")]
    [InlineData("fx.x_ice_shield",    BurstStyle.Shards,    "8CE0FF")]
    [InlineData("fx.x_heal_levelup",  BurstStyle.Rise,      "FFD966")]
    [InlineData("fx.x_fire_blast",    BurstStyle.Explosion, "FF8026")]
    [InlineData("fx.x_revive",        BurstStyle.Spark,     "FFFFFF")]
    internal void TheWordsOfAKeyDecideStyleAndColor(string key, BurstStyle style, string color)
    {
        Assert.Equal(style, FxKeyWords.StyleOf(key));
        Assert.Equal(color, FxKeyWords.ColorOf(key, style).ToHex());
    }

    /// <summary>
    /// On a spark, pure red replaces the color and gives (1, 0). On blood it multiplies, so 0.6
    /// stays and 0.2 becomes 0. The alpha comes from the tint in each case.
    /// </summary>
    [Theory]
    [InlineData(BurstStyle.Spark, 1f,   1f,   0.6f, 0.2f)]
    [InlineData(BurstStyle.Spark, 1f,   0f,   1f,   0f)]
    [InlineData(BurstStyle.Blood, 1f,   0f,   0.6f, 0f)]
    internal void AWhiteTintKeepsTheColorAndOthersReplaceOrShadeIt(BurstStyle style, float red, float green, float resultRed, float resultGreen)
    {
        var result = FxKeyWords.Tinted(new Color(0.6f, 0.2f, 0.1f), style, new Color(red, green, green, 0.5f));
        Assert.Equal((resultRed, resultGreen, 0.5f), (result.R, result.G, result.A));
    }

    /// <summary>
    /// Scale raises the count only up to a limit: 99 gives 42 sparks, six times the 7 of scale 1.
    /// </summary>
    [Theory]
    [InlineData(2, 1f,  7)]
    [InlineData(0, 1f,  4)]
    [InlineData(0, 1.5f, 5)]
    [InlineData(2, 99f, 42)]
    public void AnEffectWithoutArtBurstsTheLessTheLowerTheQuality(int quality, float scale, int sparks)
    {
        SetQuality(quality);
        Assert.Null(Fx.Spawn("fx.without_art", default, scale: scale));
        Assert.Equal(sparks, Scene.Find<ParticleSystem>()!.Particles.Length);
    }
}
