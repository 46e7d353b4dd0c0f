/*
 * Builds the rows that arrange the window on a computer, and opens the sheet of keys and the
 * question before quitting. BuildWindow adds display mode, resolution, vertical sync and frame cap
 * through the shared row helpers, which store a change and announce it. Resolution goes its own
 * way: its button opens a list, and Pick stores the size, applies it and asks for a refresh
 * itself. A stored size of 0 by 0 stands for the native resolution, and DescribeResolution,
 * ChooseResolution and Pick must agree on that.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// What only a computer has: a window to arrange, keys to look up, and a way out.
public sealed partial class SettingsPanel
{
    private const int SmallestWidth = 1024;
    private const int SmallestHeight = 576;
    /// <summary>
    /// Width divided by height has to reach this. 1280x800 passes, as 800 * 1.59 is 1272; 1280x1024
    /// would need about 1628 and is dropped.
    /// </summary>
    private const float SmallestAspect = 1.59f;
    private const float KeySheetWidth = 360f;

    private static readonly Color s_ActionInk = Color.FromRgb(0xE8C9A0);

    /// <summary>Frames a second; 0 means no limit.</summary>
    private static readonly int[] s_FrameCaps = [60, 120, 144, 0];

    /// <summary>
    /// Stays null where BuildWindow does not run, and Tick then skips its check of the mode.
    /// </summary>
    private HubSegmented? m_DisplayMode;

    /// <summary>
    /// A stored number outside the three modes still lights a segment: 5 shows as 2. The stored
    /// value is left alone.
    /// </summary>
    private static int ShownDisplayMode => Maths.Clamp(Settings.DisplayMode, 0, 2);

    /// <summary>The sizes that the game can fill: as large as the display or smaller, and wide. The largest comes first.</summary>
    internal static List<Vector2Int> Resolutions(IEnumerable<Vector2Int> supported, Vector2Int native) =>
    [
        .. supported.Distinct()
            .Where(size => size.X >= SmallestWidth && size.Y >= SmallestHeight && size.X <= native.X && size.Y <= native.Y)
            .Where(static size => size.Y * SmallestAspect <= size.X)
            .OrderByDescending(static size => size.X).ThenByDescending(static size => size.Y),
    ];

    private static string DescribeCap(int cap) => cap == 0 ? Loc.T("ui.hub.settings.fps_max") : Loc.Num(cap);

    private static string Describe(Vector2Int size) => $"{size.X}x{size.Y}";

    private static string DescribeNative() => Loc.T("ui.hub.settings.res_native", Describe(SettingsApplier.NativeResolution()));

    private static string DescribeResolution()
    {
        var chosen = new Vector2Int(Settings.ResolutionWidth, Settings.ResolutionHeight);
        // Both sides must be above zero to count as a choice; otherwise the label names the native
        // size.
        return chosen is { X: > 0, Y: > 0 } ? Describe(chosen) : DescribeNative();
    }

    private void BuildWindow()
    {
        // The position of a label is the number that is stored, so reordering these keys would
        // change what saved settings mean.
        m_DisplayMode = AddSegments(
            "ui.hub.settings.display_mode", ["ui.hub.settings.dm_borderless", "ui.hub.settings.dm_windowed", "ui.hub.settings.dm_fullscreen"],
            static _ => ShownDisplayMode, static (it, index) => it.DisplayMode = index);
        AddChoice("ui.hub.settings.resolution", "Resolution", DescribeResolution, ChooseResolution);
        // MarkDirty is the feedback here because this toggle also decides whether the frame cap
        // can be used, and that row catches up in the refresh.
        AddToggle("ui.hub.settings.vsync", static it => it.VSync, static (it, on) => it.VSync = on, MarkDirty);
        // A stored cap that is not in the list lights the segment for 144, and stays stored until
        // the player picks another.
        var caps = AddSegments(
            "ui.hub.settings.fps_cap", static () => Array.ConvertAll(s_FrameCaps, DescribeCap), 40f,
            static it => Array.IndexOf(s_FrameCaps, it.FpsCap) is >= 0 and var known ? known : Array.IndexOf(s_FrameCaps, 144),
            static (it, index) => it.FpsCap = s_FrameCaps[index]);

        // With vertical sync the display sets the pace, and no limit counts.
        m_Controls.Add(() => caps.SetEnabled(!Settings.VSync));
    }

    private void ChooseResolution()
    {
        // Read anew at each press, so the list suits the display of that moment. Pick uses this
        // same list, which keeps its indices valid.
        var sizes = Resolutions(Display.ListModes().Select(static mode => mode.Size), SettingsApplier.NativeResolution());
        var chosen = new Vector2Int(Settings.ResolutionWidth, Settings.ResolutionHeight);
        HubChoice[] options =
        [
            new(DescribeNative(), Selected: chosen.X < 1),
            .. sizes.Select(size => new HubChoice(Describe(size), Selected: size == chosen)),
        ];
        Overlay.ShowChoices(Loc.T("ui.hub.settings.resolution"), null, options, Pick);

        void Pick(int option)
        {
            // The native entry stands before the sizes and shifts them by one: option 3 is
            // sizes[2].
            var size = option == 0 ? Vector2Int.Zero : sizes[option - 1];
            Settings.ResolutionWidth = size.X;
            Settings.ResolutionHeight = size.Y;
            Apply();
            Cue.UiSound("sfx.ui_confirm");
            MarkDirty();
        }
    }

    /// <summary>In three columns: what it does, the key or mouse button, and the button of the pad. What is not in use is dim.</summary>
    private void ShowKeys()
    {
        var (keyInk, padInk) = CoreKeys.PadActive ? (UITheme.TextDim, UITheme.Text) : (UITheme.Text, UITheme.TextDim);
        // The pad on the screen's behalf comes first, then the current one; with neither, the Xbox
        // signs are shown.
        var signs = (CoreKeys.ScreenPad ?? Gamepads.Current)?.Signs ?? PadSigns.Xbox;
        // The sticks are listed by hand and the rest comes from the table of deeds. The deed's
        // name in lower case ends the text key, so renaming a deed means renaming its two texts as
        // well.
        string[] lines =
        [
            Line("move", Loc.T("ui.hub.keys.pad_left_stick")),
            Line("aim", Loc.T("ui.hub.keys.pad_right_stick")),
            .. Deeds.All.Where(static row => row.Of != Deeds.AskedOf.Screen).Select(row => Line(
                $"{row.Deed}".ToLowerInvariant(), row.Button == PadButton.Up ? Loc.T("ui.hub.keys.pad_cross_up") : PadWords.Sign(signs, row.Button))),
        ];
        Overlay.ShowInfo(Loc.T("ui.hub.keys.title"), string.Join('\n', lines), Loc.T("ui.hub.keys.ok"), KeySheetWidth);

        string Line(string action, string button) =>
            UIKit.Colorize(Loc.T("ui.hub.keys." + action), s_ActionInk) +
            "<pos=36%>" + UIKit.Colorize(Loc.T("ui.hub.keys.kb_" + action), keyInk) +
            "<pos=73%>" + UIKit.Colorize(button, padInk);
    }

    /// <summary>
    /// SaveBeforeQuitting runs before the question appears, since what it returns is the text of
    /// the question. Quitting itself waits for the answer.
    /// </summary>
    private void AskToQuit() => Confirm(
        Loc.T("ui.flow.quit.title"), GameFlow.SaveBeforeQuitting(), Loc.T("ui.flow.quit.confirm"), CorePauseScreen.Quit, danger: true);
}
