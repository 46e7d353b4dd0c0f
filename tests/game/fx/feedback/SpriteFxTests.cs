/*
 * Runs flashes and dissolves on one sprite and reads the results from its property block, which
 * they share with the rarity effect. The tests follow an effect to its end or switch the object
 * off, and check that it takes back only its own values.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class SpriteFxTests : FxTest
{
    /// <summary>
    /// One block serves all reads and is overwritten by each ReadBlock, so its values hold only
    /// until the next read.
    /// </summary>
    private static readonly PropertyBlock s_Block = new();

    private readonly SpriteRenderer m_Body;

    public SpriteFxTests() => m_Body = AddSprite(new SceneObject("Foe"));

    /// <summary>
    /// The length is kept between about 0.06 and 1 s: asking for 0 still flashes, and asking for 5
    /// ends after one second. The clock stands still, so only real time can end it.
    /// </summary>
    [Theory]
    [InlineData(0f,   0.05, 0.07)]
    [InlineData(0.1f, 0.09, 0.11)]
    [InlineData(5f,   0.99, 1.01)]
    public void AFlashFadesOnRealTimeAndLeavesNothingBehind(float seconds, double lastSeen, double gone)
    {
        Clock.TimeScale = 0f;
        Step();
        Fx.FlashSprite(m_Body, Color.Clear, seconds);
        Assert.Equal(1f, Value(SpriteProperties.FlashAmount));
        // Even a clear color flashes at full alpha, as it would otherwise not be seen.
        Assert.Equal(1f, ColorOf(SpriteProperties.FlashColor).A);

        StepSeconds(lastSeen);
        Assert.InRange(Value(SpriteProperties.FlashAmount), 0.001f, 0.9f);
        StepSeconds(gone - lastSeen);
        Assert.False(m_Body.HasBlock);
    }

    [Fact]
    public void AFlashHoldsForMostOfItsTime()
    {
        Fx.FlashSprite(m_Body, Color.White, 0.1f);
        // At 0.06 s of 0.1 the flash is still full, and at 0.08 s it is half gone, so the fade
        // fills the last 0.04 s.
        StepSeconds(0.06);
        Assert.Equal(1f, Value(SpriteProperties.FlashAmount), 0.01f);
        StepSeconds(0.02);
        Assert.Equal(0.5f, Value(SpriteProperties.FlashAmount), 0.01f);
    }

    [Fact]
    public void WhatOthersLayOverTheSpriteMeanwhileStays()
    {
        Fx.FlashSprite(m_Body, Color.White, 0.1f);
        // A length of 0 and a default color stand for the standard ones: after 0.3 s the dissolve
        // is half done, with the default edge color.
        Fx.DeathDissolve(m_Body, 0f, default);
        RarityFx.Apply(m_Body, Data.Rarity.Epic);
        m_Body.Color = new Color(0.2f, 0.3f, 0.4f);
        StepSeconds(0.3);
        Assert.Equal(0.5f, Value(SpriteProperties.Dissolve), 0.02f);
        Assert.Equal(FeelTable.DissolveEdgeDefault, ColorOf(SpriteProperties.DissolveEdgeColor));

        // Switching off ends the dissolve but leaves the rarity color and the sprite color that
        // was set while the flash ran.
        m_Body.SceneObject.Active = false;
        m_Body.ReadBlock(s_Block);
        Assert.False(s_Block.IsSet(SpriteProperties.Dissolve) || s_Block.IsSet(SpriteProperties.FlashAmount));
        Assert.True(s_Block.IsSet(SpriteProperties.RarityColor));
        Assert.Equal(new Color(0.2f, 0.3f, 0.4f), m_Body.Color);
    }

    [Fact]
    public void ABurntBodyStaysInvisibleUntilItIsSwitchedOff()
    {
        Fx.DeathDissolve(m_Body, 0.2f, Color.White);
        StepSeconds(0.5);
        // The end of a later flash must not clear the finished dissolve, or the dead body would
        // show again.
        Fx.FlashSprite(m_Body, Color.White, 0.1f);
        StepSeconds(0.5);
        Assert.Equal(1f, Value(SpriteProperties.Dissolve));

        m_Body.SceneObject.Active = false;
        m_Body.SceneObject.Active = true;
        Assert.False(m_Body.HasBlock);
    }

    [Fact]
    public void ASpriteOfMistLendsItselfAMaterialThatCanFlash()
    {
        var mist = m_Body.Material = new Material(Shaders.Atmosphere);
        Fx.FlashSprite(m_Body, Color.White, 0.1f);
        Assert.True(m_Body.Material.Has(SpriteProperties.FlashAmount));

        StepSeconds(0.2);
        // The very same material instance has to come back, not an equal copy.
        Assert.Same(mist, m_Body.Material);
    }

    private float Value(PropertyId id)
    {
        m_Body.ReadBlock(s_Block);
        return s_Block.GetFloat(id);
    }

    private Color ColorOf(PropertyId id)
    {
        m_Body.ReadBlock(s_Block);
        return s_Block.GetColor(id);
    }
}
