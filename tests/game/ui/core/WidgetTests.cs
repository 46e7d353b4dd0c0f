/*
 * Checks the small building blocks of the interface: bars, rings, slots, generated shapes, sprite
 * lookups and key caps. Most tests set a value on a fresh widget and read back what it shows,
 * including values out of range. The portrait and the key cap also depend on shared state, namely
 * the registered services, the host's hero, the devices and the language, which the tests change
 * step by step.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class WidgetTests : KitTest
{
    [Fact]
    public void ALossLeavesATrailThatRunsOutAndARiseEndsIt()
    {
        var bar = UIKit.CreateBar(Box(), UITheme.Health);
        bar.Set(0.4f);
        bar.Tick(0.25f);
        // The same value again is no new loss, so the trail goes on running and stands at 0.6
        // after half a second in total.
        bar.Set(0.4f);
        bar.Tick(0.25f);
        AssertShows(0.4f, 0.6f);

        // On a rise the trail jumps to the fill instead of running after it.
        bar.Set(0.5f);
        AssertShows(0.5f, 0.5f);
        bar.Set(-1f);
        bar.Tick(9f);
        AssertShows(0f, 0f);
        bar.Set(1.5f);
        AssertShows(1f, 1f);
        // Not a number counts as empty here, whereas a ring keeps its old value.
        bar.Set(float.NaN, instant: true);
        AssertShows(0f, 0f);

        void AssertShows(float fill, float trail) => AssertNear(new(fill, trail), new(bar.Fill.FillAmount, bar.Trail!.FillAmount));
    }

    /// <summary>
    /// A change of 0.002 is skipped and one of 0.005 shown. Zero is drawn however small the change,
    /// so that an empty ring does not keep a sliver.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.502f, 0.5f)]
    [InlineData(0.5f, 0.505f, 0.505f)]
    [InlineData(0.001f, 0f, 0f)]
    [InlineData(0.5f, 1.2f, 1f)]
    [InlineData(0.5f, float.NaN, 0.5f)]
    public void ARingSkipsWhatCannotBeSeen(float first, float second, float shown)
    {
        var ring = CoreWidgets.CreateRing(Root, 20f, Color.Black, Color.White);
        ring.Set(first);
        ring.Set(second);

        Assert.Equal(shown, ring.Fill.FillAmount);
    }

    /// <summary>
    /// At three screen pixels to the unit the icons are 64, 48 and 32 pixels wide, so the size
    /// moves in steps of 16 and not evenly with the slot.
    /// </summary>
    [Theory]
    [InlineData(30f, 21.333f)]
    [InlineData(25f, 16f)]
    [InlineData(15f, 10.667f)]
    public void ASlotFitsItsIconAtOnceAndCanBeEmptied(float size, float iconSize)
    {
        var slot = UIKit.CreateSlot(Root, size);
        UIKit.SetSlot(slot, CoreSprites.Diamond, UITheme.Gold, "12");
        AssertNear(new(iconSize, iconSize), slot.Icon.Rect.Size);
        Assert.Equal((true, UITheme.Gold, "12"), (slot.Icon.Enabled, slot.Frame.Color, slot.Corner.Text));

        UIKit.SetSlot(slot, null, Color.Clear);
        Assert.Equal((false, ""), (slot.Icon.Enabled, slot.Corner.Text));
    }

    /// <summary>
    /// The shape lies in the alpha alone and the colour is white, so a tint comes out unchanged.
    /// Values between 0 and 255 are soft edges or fades, such as 114 on the rim of the circle.
    /// </summary>
    [Theory]
    [InlineData(CoreSprites.Kind.Solid, 0, 0, 255)]
    [InlineData(CoreSprites.Kind.Circle, 32, 2, 255)]
    [InlineData(CoreSprites.Kind.Circle, 32, 0, 114)]
    [InlineData(CoreSprites.Kind.Circle, 5, 5, 0)]
    [InlineData(CoreSprites.Kind.Glow, 32, 16, 70)]
    [InlineData(CoreSprites.Kind.Vignette, 64, 40, 0)]
    [InlineData(CoreSprites.Kind.Vignette, 0, 0, 255)]
    [InlineData(CoreSprites.Kind.Ring, 32, 4, 255)]
    [InlineData(CoreSprites.Kind.Ring, 32, 12, 0)]
    [InlineData(CoreSprites.Kind.Diamond, 7, 0, 255)]
    [InlineData(CoreSprites.Kind.Diamond, 6, 0, 0)]
    [InlineData(CoreSprites.Kind.Triangle, 8, 1, 0)]
    [InlineData(CoreSprites.Kind.Triangle, 1, 2, 255)]
    [InlineData(CoreSprites.Kind.Triangle, 8, 14, 255)]
    [InlineData(CoreSprites.Kind.Triangle, 8, 15, 0)]
    [InlineData(CoreSprites.Kind.Gradient, 0, 15, 68)]
    public void ShapesAreWhiteAndDrawnOnce(CoreSprites.Kind kind, int x, int y, byte alpha)
    {
        Assert.Equal(new Color32(255, 255, 255, alpha), CoreSprites.Generated(kind).Texture!.GetPixel(x, y));
        Assert.Same(CoreSprites.Generated(kind), CoreSprites.Generated(kind));
    }

    [Fact]
    public void MissingSpritesAreNoneWithoutAWord()
    {
        Assert.All([CoreSprites.Try(""), CoreSprites.FirstFrame("nothing"), CoreSprites.Character("nobody")], Assert.Null);
        Assert.Same(CoreSprites.Ring, CoreSprites.Or("nothing", CoreSprites.Ring));
        // A name is first tried as a set with an idle animation, whose first frame is taken; the
        // gem below is found as a plain sprite.
        Assert.Same(Art.Anim("hero.knight_m.idle")!.Frames[0], CoreSprites.Character("hero.knight_m"));
        Assert.Same(Art.Sprite("ui.icon_gem"), CoreSprites.Character("ui.icon_gem"));
        Assert.Empty(Warnings);
    }

    /// <summary>
    /// Each step overrules the one before: the selected class, then the class of the living hero,
    /// then a skin equipped for that class. If a service fails, the knight stands in and one
    /// warning is left.
    /// </summary>
    [Fact]
    public void TheHerosPortraitIsOfTheCurrentClassInItsSkin()
    {
        ContentDB.EnsureInitialized();
        var (selected, played) = (ContentDB.Classes.All[1], ContentDB.Classes.All[2]);
        var progression = Fake.Register<IProgressionService>().Answers("SelectedClass", selected.Id);
        Assert.Equal(selected.SpriteSet, CoreSprites.ResolveSet("@hero"));

        FakeHero.SpawnHost().ClassId = played.Id;
        Assert.Equal(played.SpriteSet, CoreSprites.ResolveSet("@hero"));

        // Needs a skin whose sprites differ from those of the class, or the check below would
        // prove nothing.
        var skin = ContentDB.Skins.All.First(skin => skin.ClassId == played.Id && skin.SpriteSet != played.SpriteSet);
        progression.Answers("EquippedSkin", skin.Id);
        Assert.Equal(skin.SpriteSet, CoreSprites.ResolveSet("@hero"));

        Fake.Register<IRunService>().Fails("InRun");
        Assert.Equal("hero.knight_m", CoreSprites.ResolveSet("@hero"));
        Assert.StartsWith("[UI] CoreSprites.ResolveSet failed: ", Assert.Single(Warnings));
    }

    [Fact]
    public void AKeyCapFollowsTheHostsDeviceAndTheLanguage()
    {
        var cap = CoreKeyCap.Create(Root, Deed.Dash, inLayout: true);
        var text = Child<CanvasText>(cap.Root, "Text");
        var (own, partners) = (SimulatedInput.PlugPad(), SimulatedInput.PlugPad());
        PlayerDevices.Seat(partners);

        // The friend's pad is active but seated, so the host's cap still shows the key.
        Assert.Equal("Space", After(() => SimulatedInput.SetPadButton(partners, PadButton.South, true)));
        Assert.True(CoreKeys.AnyPadActive);
        // A stick at 0.45 is too weak to take over from the keys, one at 0.9 is enough. Letting it
        // go does not give the cap back.
        Assert.Equal("Space", After(() => SimulatedInput.SetStick(own, PadStick.Left, new(0.45f, 0f))));
        Assert.Equal("A", After(() => SimulatedInput.SetStick(own, PadStick.Left, new(0.9f, 0f))));
        Assert.Equal(10f, cap.Root.Measure(Axis.Horizontal).Preferred);
        Assert.Equal("A", After(() => SimulatedInput.SetStick(own, PadStick.Left, Vector2.Zero)));
        // 3 pixels of mouse movement leave the pad in charge, 4 more bring the key back.
        Assert.Equal("A", After(() => SimulatedInput.MoveMouse(Mouse.Position + new Vector2(3f, 0f))));
        Assert.Equal("Space", After(() => SimulatedInput.MoveMouse(Mouse.Position + new Vector2(4f, 0f))));
        Assert.Equal("Пробел", After(() => Loc.SetLanguage(Language.Russian)));
        // A longer word widens the cap to its own width plus 4, while the single letter above gets
        // 10.
        Assert.Equal(text.NaturalWidth + 4f, cap.Root.Measure(Axis.Horizontal).Preferred, Near);

        // The step reads the input before Refresh chooses the text, so this order must stay.
        string After(Action change)
        {
            change();
            Step();
            cap.Refresh();
            return text.Text;
        }
    }
}
