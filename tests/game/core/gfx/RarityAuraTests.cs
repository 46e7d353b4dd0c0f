/*
 * Checks the light and the rising motes that RarityAura hangs on a sprite as child objects. Set
 * adds the aura for Legendary and Mythic; for lesser rarities it only switches an existing one
 * off, and a later call uses the same children again. The tests advance time with Step and read
 * the children afterwards, since motes appear, fade and go out while time runs.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class RarityAuraTests : GameTest
{
    private const float Radius = 0.4f;

    private readonly SpriteRenderer m_Sword;

    public RarityAuraTests()
    {
        // Away from the origin, so that a mote placed without regard to its holder would be
        // noticed.
        m_Sword = new SceneObject("Sword", null, new Vector2(20f, 5f)).Add<SpriteRenderer>();
        m_Sword.Sprite = Art.Placeholder;
    }

    /// <summary>
    /// Looked up at each use, because the child does not exist until an aura has been set.
    /// </summary>
    private Light Light => m_Sword.SceneObject.FindChild("RarityLight")!.Get<Light>()!;

    /// <summary>
    /// Motes that have gone out stay as disabled children, so only the enabled ones count as shown.
    /// </summary>
    private SpriteRenderer[] ShownMotes =>
    [
        .. m_Sword.SceneObject.Children.ToArray().Where(child => child.Name == "Mote")
            .Select(child => child.Get<SpriteRenderer>()!).Where(mote => mote.Enabled),
    ];

    [Fact]
    public void LesserRaritiesGetNoAuraButSwitchOneOff()
    {
        Assert.False(RarityAura.Set(m_Sword, Rarity.Epic, Radius).Exists());
        Assert.Equal(0, m_Sword.SceneObject.Children.Length);

        var aura = RarityAura.Set(m_Sword, Rarity.Mythic, Radius)!;
        Step(30);
        // The call returns the aura it switched off, not null as for a sprite that never had one.
        Assert.Same(aura, RarityAura.Set(m_Sword, Rarity.Common, Radius));
        Step(30);
        Assert.Equal((false, false, 0), (aura.Enabled, Light.Enabled, ShownMotes.Length));

        RarityAura.Set(m_Sword, Rarity.Legendary, Radius);
        Assert.Equal((true, true, 0.45f), (aura.Enabled, Light.Enabled, Light.Intensity));
        // One child is the light and the rest are motes; a second set of children would break this
        // count.
        Assert.Equal(RarityAura.MaxMotes + 1, m_Sword.SceneObject.Children.Length);
    }

    [Theory]
    [InlineData(Rarity.Legendary, 3, 0.45f, false)]
    [InlineData(Rarity.Mythic, 5, 0.55f, true)]
    public void TheLightPulsesAndTheMotesKeepTheirNumber(Rarity rarity, int motes, float light, bool cycles)
    {
        RarityAura.Set(m_Sword, rarity, Radius);
        var seen = new List<(int Motes, float Intensity, Color Color)>();
        // The 600 steps of 0.03 cover 18 units of time, enough to meet both ends of the pulse and
        // the full number of motes.
        for (int frame = 0; frame < 600; frame++)
        {
            Step(1, 0.03);
            seen.Add((ShownMotes.Length, Light.Intensity, Light.Color));
        }

        Assert.Equal(motes, seen.Max(moment => moment.Motes));
        // The pulse falls to 70 percent: for Legendary, 0.7 * 0.45 = 0.315.
        Assert.Equal(0.7f * light, seen.Min(moment => moment.Intensity), 0.001f);
        Assert.Equal(light, seen.Max(moment => moment.Intensity), 0.001f);
        Assert.Equal(cycles, seen.DistinctBy(moment => moment.Color).Count() > 1);
    }

    [Fact]
    public void AMoteRisesFadesAndShrinksWhateverItsHolderDoes()
    {
        // A large, mirrored scale on the holder, which must not reach the size of the mote.
        m_Sword.Transform.LocalScale = new Vector2(4f, -4f);
        RarityAura.Set(m_Sword, Rarity.Legendary, Radius);
        // A very short step brings out the first mote before it has risen noticeably, so its start
        // can be measured.
        Step(1, 0.001);
        var mote = Assert.Single(ShownMotes);
        var start = mote.Transform.Position;
        Assert.InRange((start - m_Sword.Transform.Position).Length, 0f, Radius + 0.001f);
        Assert.Equal(("FX", Art.Registry!.SpriteAdditiveMaterial), (mote.SortingLayer.Name, mote.Material));

        // The holder moves and turns while the mote is alive; the rise measured below must come
        // from the mote alone.
        m_Sword.Transform.Position = Vector2.Zero;
        m_Sword.Transform.Rotation = 70f;
        var alphas = new List<float>();
        // Runs until the mote goes out, so the number of samples is its life: 80 to 141 steps of
        // 0.01, or about 0.8 to 1.4.
        for (; mote.Enabled; Step(1, 0.01))
            alphas.Add(mote.Color.A);

        Assert.InRange(alphas.Count, 80, 141);
        // The mote is brightest after a fifth of its life: with 100 samples, near index 20.
        Assert.Equal(alphas.Count / 5f, alphas.IndexOf(alphas.Max()), 1.5f);
        Assert.InRange(mote.Transform.Position.Y - start.Y, 0.19f, 0.71f);
        // The sign is dropped because the mirrored holder may turn the scale negative.
        Assert.Equal(0.5f, Math.Abs(mote.Transform.Scale.X), 0.01f);
    }

    [Fact]
    public void AFadedHostTakesItsAuraWithIt()
    {
        RarityAura.Set(m_Sword, Rarity.Mythic, Radius);
        Step(30);
        // An alpha of 0.2 still counts as faded and 0.21 does not, which places the limit between
        // them.
        m_Sword.Color = Color.White.WithAlpha(0.2f);
        Step();
        Assert.Equal((false, 0), (Light.Enabled, ShownMotes.Length));

        m_Sword.Color = Color.White.WithAlpha(0.21f);
        Step(30);
        Assert.True(Light.Enabled && ShownMotes.Length > 0);

        m_Sword.SceneObject.Destroy();
        Step(2);
        Assert.Empty(Errors);
    }
}
