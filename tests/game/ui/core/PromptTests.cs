/*
 * Feeds simulated keys, mouse and pads into the game and checks what prompts, glyphs,
 * confirmations and the cursor make of them. A test puts input in, steps so that it is read, and
 * then asks; a standing glyph is refreshed and the cursor ticked by hand. The answers rest on
 * shared state: the device used last, the pad that PlayerDevices seats for a friend, and whom the
 * covering screen asks.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class PromptTests : KitTest
{
    private static readonly string Cross = PadWords.Sign(PadSigns.PlayStation, PadButton.South);

    [Fact]
    public void AGlyphFollowsTheDeviceAndDimsWhenItCannotBeUsed()
    {
        var glyph = CoreGlyph.Create(Root, Deed.Interact, default, default, default);
        var image = glyph.Root.Get<Image>()!;
        AssertShows("key_e", CoreGlyph.Parchment);

        // Lit key art is tinted with Parchment, while dimmed art and pad art are drawn untinted.
        glyph.SetLit(false);
        AssertShows("key_e_off", Color.White);

        SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.South, true);
        Step();
        // The dimmed state set for the key has to outlast the change to the pad's picture.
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

    /// <summary>
    /// Both rates move the mouse 50 pixels in a quarter of a second, but by 3.3 pixels a frame at
    /// 60 and 0.8 at 240. A limit on the movement within one frame would miss the second.
    /// </summary>
    [Theory]
    [InlineData(60)]
    [InlineData(240)]
    public void AMovedMouseTakesOverFromThePadHoweverManyFramesThereAre(int framesPerSecond)
    {
        CorePadPrompt.Attach(UIKit.Text(Root, null), pad: null, "ui.core.skip");
        SimulatedInput.MoveMouse(new(100f, 100f));
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step(2);
        // A nudge of 2 pixels followed by a still second is too little to take over.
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
        var glyph = CoreGlyph.Create(Root, Deed.Map, default, default, default);

        // The image stays on the glyph but is switched off, and the child "Key" shows the key's
        // name instead.
        Assert.False(glyph.Root.Get<Image>()!.Enabled);
        Assert.Equal("M", Child<CanvasText>(Child<UIRect>(glyph.Root, "Key"), "Text").Text);
    }

    /// <summary>The same button has another sign on each, and on one of them another button confirms.</summary>
    [Fact]
    public void APromptNamesWhatIsPrintedOnThePadInTheHand()
    {
        var label = UIKit.Text(Root, null);
        CorePadPrompt.Attach(label, pad: null, "ui.core.skip", "ui.flow.tut.dash");
        // Read before a pad is plugged in, to compare with once both are gone.
        string forKeys = label.Text;
        var nintendo = SimulatedInput.PlugPad(signs: PadSigns.Nintendo);
        var playStation = SimulatedInput.PlugPad(signs: PadSigns.PlayStation);
        // On the Nintendo pad skip and dash are different buttons, on the PlayStation pad the same
        // one. The Nintendo pad comes round again to prove that the text follows the pad used
        // last, not the one plugged in last.
        foreach (var (pad, skip, dash) in new[] { (nintendo, "A: skip", "Press B "), (playStation, Cross + ": skip", $"Press {Cross} "), (nintendo, "A: skip", "Press B ") })
        {
            SimulatedInput.Tap(pad, PadButton.West);
            Step();
            Assert.StartsWith(skip, label.Text);
            Assert.Contains(dash, label.Text);
        }

        SimulatedInput.UnplugPad(nintendo);
        SimulatedInput.UnplugPad(playStation);
        Step();
        Assert.Equal(forKeys, label.Text);
    }

    [Fact]
    public void OfTwoPlayersEachReadsTheOwnPad()
    {
        var (hosts, friends) = (SimulatedInput.PlugPad(signs: PadSigns.Nintendo), SimulatedInput.PlugPad(signs: PadSigns.PlayStation));
        SimulatedInput.Tap(friends, PadButton.West);
        SimulatedInput.Tap(hosts, PadButton.West);
        Step();
        PlayerDevices.Seat(friends);
        var label = UIKit.Text(Root, null);
        CorePadPrompt.Attach(label, pad: null, "ui.core.skip");
        var screen = FakeCover.Lay(Cover.Screen);
        foreach (var (asked, words) in new[] { (Asked.Host, "A: skip"), (Asked.Friend, Cross + ": skip") })
        {
            // Asks decides whose pad the words name, while the dash picture stays that of the
            // host's Nintendo pad even when the friend is asked.
            screen.Asks = asked;
            Step();
            Assert.Equal(words, label.Text);
            Assert.Equal("pad_plain_b", PictureOf(Deed.Dash));
        }

        // With one more pad on the table, nobody but the host can tell which of the two that are left is in use.
        SimulatedInput.PlugPad();
        // The latest press comes from the pad that is then pulled out. The picture must still be
        // that of the host's pad, not of the one just plugged in.
        SimulatedInput.Tap(friends, PadButton.West);
        Step();
        SimulatedInput.UnplugPad(friends);
        PlayerDevices.Release();
        Step();
        Assert.Equal("pad_plain_b", PictureOf(Deed.Dash));
    }

    /// <summary>
    /// East confirms on the Nintendo pad and South on the other three. Earlier pads stay plugged
    /// in, so each new one also has to take over from the one before.
    /// </summary>
    [Fact]
    public void ThePrintedAConfirmsAndTheOtherGoesBack()
    {
        var screen = Ask(Asked.Everyone);
        foreach (var (signs, confirm, other) in new[]
        {
            (PadSigns.Xbox, PadButton.South, PadButton.East), (PadSigns.PlayStation, PadButton.South, PadButton.East),
            (PadSigns.Nintendo, PadButton.East, PadButton.South), (PadSigns.GameCube, PadButton.South, PadButton.East),
        })
        {
            var pad = SimulatedInput.PlugPad(signs: signs);
            SimulatedInput.Tap(pad, other);
            Step();
            Assert.False(CoreKeys.Confirms(screen));
            Assert.True(pad.WasPressed(Deed.Back));
            SimulatedInput.Tap(pad, confirm);
            Step();
            Assert.True(CoreKeys.Confirms(screen));
        }
    }

    [Theory]
    [InlineData("Xbox",        "pad_a",       "pad_x",       "pad_lb", "pad_rt")]
    [InlineData("Nintendo",    "pad_plain_b", "pad_plain_y", "pad_l",  "pad_zr")]
    [InlineData("PlayStation", "pad_cross",   "pad_square",  "pad_l1", "pad_r2")]
    public void TheHudShowsTheButtonsOfThePad(string kind, params string[] pictures)
    {
        // Attribute arguments must be constants, so a row holds the property's name and reflection
        // reads its static value.
        var signs = (PadSigns)typeof(PadSigns).GetProperty(kind)!.GetValue(null)!;
        SimulatedInput.SetPadButton(SimulatedInput.PlugPad(signs: signs), PadButton.North, true);
        Step();

        Assert.Equal(pictures, new[] { Deed.Dash, Deed.Skill, Deed.Flask, Deed.Attack }.Select(PictureOf));
    }

    [Fact]
    public void WhatStandsInTheCornerAnywayHidesForThePad()
    {
        var hint = UIKit.LocText(Root, "ui.core.boon.hint");
        CorePadPrompt.HideForPad(hint);
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step();

        Assert.False(hint.Enabled);
    }

    [Fact]
    public void APressConfirmsUnlessItPressedAControl()
    {
        var screen = Ask(Asked.Everyone);
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        Step();
        // Asking Confirms changes what TapAnywhereUp answers within the same frame, from false to
        // true, so the order of these three lines matters.
        Assert.False(CoreKeys.TapAnywhereUp);
        Assert.True(CoreKeys.Confirms(screen));
        Assert.True(CoreKeys.TapAnywhereUp);

        // Swallowing works on a press that has already confirmed: the same screen, asked again in
        // the same frame, now gets no.
        CoreKeys.SwallowConfirm();
        Assert.False(CoreKeys.Confirms(screen));
        Step(2);
        Assert.False(CoreKeys.TapAnywhereUp);
    }

    /// <summary>
    /// It is the pair of Alt and Enter that is refused. Alt with Space and Shift with Enter still
    /// confirm.
    /// </summary>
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

    /// <summary>
    /// The keyboard counts as the host's, so Space confirms for Everyone and Host but not for
    /// Friend.
    /// </summary>
    [Theory]
    [InlineData(Asked.Everyone,  true,  true,  true)]
    [InlineData(Asked.Host,      true,  true,  false)]
    [InlineData(Asked.Friend, false, false, true)]
    public void OfTwoPlayersOnlyWhomItAsksConfirms(Asked asked, bool byKey, bool byHostsPad, bool byFriendsPad)
    {
        var (hosts, friends) = (SimulatedInput.PlugPad(), SimulatedInput.PlugPad());
        Step();
        PlayerDevices.Seat(friends);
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

        // With the seat released there is no friend to wait for, and Space confirms in all three
        // rows.
        PlayerDevices.Release();
        SimulatedInput.Tap(Key.Space);
        Step();
        Assert.True(CoreKeys.Confirms(screen));
    }

    [Fact]
    public void TheButtonWithWhichAFriendLeavesTakesNoPadUpForTheHost()
    {
        var pad = SimulatedInput.PlugPad();
        PlayerDevices.Seat(pad);
        SimulatedInput.SetPadButton(pad, PadButton.Select, true);
        Step();
        Assert.True(CoreKeys.AnyPadActive);

        // Select is still held while the seat is released, and must not pass to the host as new
        // input. It takes the fresh press of South below to make the pad the host's.
        PlayerDevices.Release();
        Step();
        Assert.False(CoreKeys.PadActive);
        SimulatedInput.SetPadButton(pad, PadButton.Select, false);
        Step(2);
        Assert.False(CoreKeys.AnyPadActive);

        SimulatedInput.SetPadButton(pad, PadButton.South, true);
        Step();
        Assert.True(CoreKeys.PadActive);
    }

    /// <summary>
    /// Makes a new glyph for each call, so the name belongs to the device in use now, and cuts off
    /// the shared prefix.
    /// </summary>
    private string PictureOf(Deed deed) =>
        CoreGlyph.Create(Root, deed, default, default, default).Root.Get<Image>()!.Sprite!.Name[CoreGlyph.Prefix.Length..];

    /// <summary>
    /// Lays a screen that asks the given players. It is asked once with nothing pressed and two
    /// steps pass, so the press under test is newer than the screen.
    /// </summary>
    private FakeCover Ask(Asked asked)
    {
        var screen = FakeCover.Lay(Cover.Screen);
        screen.Asks = asked;
        Assert.False(CoreKeys.Confirms(screen));
        Step(2);
        return screen;
    }

    /// <summary>
    /// The side changes between 1299 and 1300 rows. The hot spot is the middle, such as 24 of 48,
    /// so that the shot goes where the cross points.
    /// </summary>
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
        // Beside a pad the cursor is merely made invisible and keeps its image. Leaving the aim is
        // what clears the image and frees the pointer.
        Assert.Same(crosshair, Cursor.Image);

        CoreCursor.Tick(aiming: false);
        Assert.Null(Cursor.Image);
        Assert.False(Cursor.IsConfined);
    }
}
