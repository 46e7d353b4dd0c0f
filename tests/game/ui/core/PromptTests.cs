using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class PromptTests : KitTest
{
    private static readonly CoreGlyph.Names s_Interact = new("key_e", "E", "pad_b", "B", IsPadFace: true);

    [Fact]
    public void AGlyphFollowsTheDeviceAndDimsWhenItCannotBeUsed()
    {
        var glyph = CoreGlyph.Create(Root, s_Interact, default, default, default);
        var image = glyph.Root.Get<Image>()!;
        AssertShows("key_e", CoreGlyph.Parchment);

        glyph.SetLit(false);
        AssertShows("key_e_off", Color.White);

        SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.South, true);
        Step();
        glyph.Refresh();
        AssertShows("pad_b_off", Color.White);

        glyph.SetLit(true);
        AssertShows("pad_b", Color.White);

        void AssertShows(string name, Color color)
        {
            Assert.Equal(CoreGlyph.Prefix + name, image.Sprite!.Name);
            Assert.Equal(color, image.Color);
            Assert.Equal(image.Sprite.Rect.Size, glyph.Root.Size);
        }
    }

    [Theory]
    [InlineData(60)]
    [InlineData(240)]
    public void AMovedMouseTakesOverFromThePadHoweverManyFramesThereAre(int framesPerSecond)
    {
        CorePadPrompt.Attach(UIKit.LocText(Root, "ui.core.skip"), "ui.core.skip");
        SimulatedInput.MoveMouse(new(100f, 100f));
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step(2);
        SimulatedInput.MoveMouse(new(102f, 100f));
        StepSeconds(1);
        Assert.True(CoreKeys.PadActive);

        for (int frame = 1; frame <= framesPerSecond / 4; frame++)
        {
            SimulatedInput.MoveMouse(new(102f + (200f * frame / framesPerSecond), 100f));
            Step(1, 1.0 / framesPerSecond);
        }

        Assert.False(CoreKeys.PadActive);
    }

    [Fact]
    public void AMissingPictureIsReplacedByAKeyCap()
    {
        var glyph = CoreGlyph.Create(Root, new("key_none", "ui.hub.keys.cap_space", "pad_none", "A"), default, default, default);

        Assert.False(glyph.Root.Get<Image>()!.Enabled);
        Assert.Equal("Space", Child<CanvasText>(Child<UIRect>(glyph.Root, "Key"), "Text").Text);
    }

    [Fact]
    public void APromptNamesThePadsButtonWhileAPadIsInUse()
    {
        var label = UIKit.LocText(Root, "ui.core.skip");
        CorePadPrompt.Attach(label, "ui.core.skip");
        Step();
        string forKeys = label.Text;
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step();

        Assert.Equal("A: skip", label.Text);
        SimulatedInput.Tap(Key.A);
        Step();
        Assert.Equal(forKeys, label.Text);
        Assert.Equal("ui.core.hud.bag", CorePadPrompt.Key("ui.core.hud.bag"));
    }

    [Fact]
    public void OnlyWhatStandsInTheCornerAnywayHidesForThePad()
    {
        var hint = UIKit.LocText(Root, "ui.core.boon.hint");
        var page = UIKit.Text(Root, "Written by its owner");
        CorePadPrompt.HideForPad(hint);
        CorePadPrompt.Attach(page, "");
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step();

        Assert.False(hint.Enabled);
        Assert.True(page.Enabled);
    }

    [Fact]
    public void ASouthPressConfirmsUnlessItPressedAControl()
    {
        var screen = Ask(Asked.Everyone);
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step();
        Assert.False(CoreKeys.TapAnywhereUp);
        Assert.True(CoreKeys.Confirms(screen));
        Assert.True(CoreKeys.TapAnywhereUp);

        CoreKeys.SwallowSouth();
        Assert.False(CoreKeys.Confirms(screen));
        Step(2);
        Assert.False(CoreKeys.TapAnywhereUp);
    }

    [Theory]
    [InlineData(Key.Space, Key.LeftAlt, true)]
    [InlineData(Key.Enter, Key.LeftShift, true)]
    [InlineData(Key.Enter, Key.RightAlt, false)]
    public void AltAndEnterConfirmNothing(Key key, Key held, bool confirms)
    {
        var screen = Ask(Asked.Everyone);
        SimulatedInput.SetKey(held, true);
        SimulatedInput.Tap(key);
        Step();

        Assert.Equal(confirms, CoreKeys.Confirms(screen));
    }

    [Theory]
    [InlineData(Asked.Everyone,  true,  true,  true)]
    [InlineData(Asked.Host,      true,  true,  false)]
    [InlineData(Asked.Companion, false, false, true)]
    public void OfTwoPlayersOnlyWhomItAsksConfirms(Asked asked, bool byKey, bool byHostsPad, bool byFriendsPad)
    {
        var (hosts, friends) = (SimulatedInput.PlugPad(), SimulatedInput.PlugPad());
        Step();
        CoopInput.Seat(friends, hosts);
        var screen = Ask(asked);

        SimulatedInput.Tap(Key.Space);
        Step();
        Assert.Equal(byKey, CoreKeys.Confirms(screen));
        SimulatedInput.Tap(hosts, PadButton.South);
        Step();
        Assert.Equal(byHostsPad, CoreKeys.Confirms(screen));
        SimulatedInput.Tap(friends, PadButton.South);
        Step();
        Assert.Equal(byFriendsPad, CoreKeys.Confirms(screen));

        CoopInput.Release();
        SimulatedInput.Tap(Key.Space);
        Step();
        Assert.True(CoreKeys.Confirms(screen));
    }

    [Fact]
    public void TheButtonWithWhichAFriendLeavesTakesNoPadUpForTheHost()
    {
        var pad = SimulatedInput.PlugPad();
        CoopInput.Seat(pad, hosts: null);
        SimulatedInput.SetPadButton(pad, PadButton.Select, true);
        Step();
        Assert.True(CoreKeys.AnyPadActive);

        CoopInput.Release();
        Step();
        Assert.False(CoreKeys.PadActive);
        SimulatedInput.SetPadButton(pad, PadButton.Select, false);
        Step(2);
        Assert.False(CoreKeys.AnyPadActive);

        SimulatedInput.SetPadButton(pad, PadButton.South, true);
        Step();
        Assert.True(CoreKeys.PadActive);
    }

    private FakeCover Ask(Asked asked)
    {
        var screen = FakeCover.Lay(Cover.Screen);
        screen.Asks = asked;
        Assert.False(CoreKeys.Confirms(screen));
        Step(2);
        return screen;
    }

    [Theory]
    [InlineData(1299, 48)]
    [InlineData(1300, 56)]
    [InlineData(1900, 64)]
    public void TheCrosshairHasTheSizeForTheScreen(int height, int side)
    {
        Resize(2000, height);
        CoreCursor.Tick(aiming: true);

        Assert.Equal(new Vector2Int(side, side), Cursor.Image!.Size);
        Assert.Equal(new Vector2Int(side / 2, side / 2), Cursor.Image.HotSpot);
        Assert.True(Cursor.IsConfined);
    }

    [Fact]
    public void TheCursorHidesBesideAPadAndIsTheSystemsOwnInMenus()
    {
        CoreCursor.Tick(aiming: true);
        var crosshair = Cursor.Image;
        SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.South, true);
        Step();
        CoreCursor.Tick(aiming: true);
        Assert.False(Cursor.IsVisible);
        Assert.Same(crosshair, Cursor.Image);

        CoreCursor.Tick(aiming: false);
        Assert.Null(Cursor.Image);
        Assert.False(Cursor.IsConfined);
    }
}
