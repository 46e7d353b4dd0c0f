/*
 * Takes the scenes of ScreenScene.All one by one and tests each in fresh hosts, because a press
 * changes what is open. Look checks the texts and controls of the untouched screen, then presses
 * one button per host and checks any new screen that comes up. StartWithPad counts the presses a
 * pad needs for the screen's act. Both get their host from Open, which steps the game until the
 * scene stands, and both must dispose it before the next one is opened.
 */
using System.Text;
using Veyldrift.Contracts;
using Veyldrift.Gallery;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Opens every screen and panel, each in a game of its own, and looks whether all can be read and reached.</summary>
internal sealed class ScreensPlay
{
    private const float OpeningSeconds = 1f;
    private const int FramesPerSecond = 60;
    /// <summary>
    /// 3,600 frames, which is one minute of the game's time.
    /// </summary>
    private const int LongestWayFrames = 60 * FramesPerSecond;

    // It shows what the game says about a broken profile, and so breaks one.
    private const string BrokenProfileScreen = "title-notices";

    private readonly PlayOptions m_Options;
    /// <summary>
    /// The widths 18, 7 and 12 are those of the rows in StartWithPad and must change together with
    /// them.
    /// </summary>
    private readonly StringBuilder m_PadTable = new($"{"screen",-18} {"presses",7}  {"for",-12} a pad begins at\n");
    private string m_Screen = "";

    public ScreensPlay(PlayOptions options)
    {
        m_Options = options;
        // The name is read when it is asked for, not now, so m_Screen must be right before any
        // check runs.
        Findings = new Findings(() => $"screen {m_Screen}");
        if (options.PictureFolder is not null)
            Directory.CreateDirectory(options.PictureFolder);
    }

    public Findings Findings { get; }

    public string Play()
    {
        int count = 0;
        foreach (var (mark, open) in ScreenScene.All)
        {
            if (m_Options.Name is { } name && name != mark.Name)
                continue;

            m_Screen = mark.Name;
            Look(mark, open);
            StartWithPad(mark, open);
            count++;
        }

        return $"{m_PadTable}\n{count} screens";
    }

    private void Look(ScreenAttribute mark, Action<VeteranGame> open)
    {
        // The block ends this host's life before the loop below opens others.
        using (var host = Open(mark, open))
        {
            if (host is null)
                return;

            if (m_Options.PictureFolder is { } folder)
                Graphics.SavePicture(Path.Combine(folder, $"{m_Screen}.png"));
            TextCheck.Report((UIService)GameServices.Get<IUIService>()!);
            new ControlCheck(Findings, frames => Step(host, frames)).Run();
        }

        // A click changes the screen, and so each gets a new one.
        for (int i = 0; ; i++)
        {
            // Each round opens the screen anew and takes its i-th button, which relies on the same
            // seed giving the same buttons in the same order. Three kinds of button mean four
            // hosts: the last one only finds that there is no fourth.
            using var host = Open(mark, open);
            var button = FindButtons().ElementAtOrDefault(i);
            if (host is null || !button.Exists())
                return;

            // Remembered before the press, to tell afterwards what is new.
            var screens = ControlCheck.FindScreens();
            string name = Screens.PathOf(button);
            new DoubleClickCheck(Findings, frames => Step(host, frames)).Run(button);
            Step(host, (int)(OpeningSeconds * FramesPerSecond));
            // Only a screen that was not there before is worth another check: from A to A and B
            // goes on, while staying at A or closing it does not.
            if (ControlCheck.FindScreens().IsSubsetOf(screens))
                continue;

            m_Screen = $"{mark.Name}, after {name}";
            new ControlCheck(Findings, frames => Step(host, frames)).Run();
            // Set back for the next round, as Open also compares this name with that of the broken
            // profile's screen.
            m_Screen = mark.Name;
        }
    }

    private void StartWithPad(ScreenAttribute mark, Action<VeteranGame> open)
    {
        string focus = "";
        int presses = 0;
        // Tries one way after the other until one reaches the act. A screen without an act needs
        // just the first, for the focus in the table.
        foreach (var way in PadStart.Ways)
        {
            // A press changes the screen, and so each way gets a new one.
            var pad = new PadStart();
            using var host = Open(mark, open, pad);
            if (host is null)
                return;

            focus = PadStart.Focus;
            presses = mark.Act is { } act ? pad.Count(act, way, frames => Step(host, frames)) : 0;
            if (presses > 0 || mark.Act is null)
                break;
        }

        // Without any presses the table shows a dash, both for a screen without an act and for one
        // whose act was not reached.
        m_PadTable.AppendLine($"{mark.Name,-18} {(presses > 0 ? presses : "-"),7}  {mark.Act ?? "-",-12} {focus}");
        if (mark.Act is not null && presses == 0)
            Findings.Add($"A pad needs more than {PadStart.MostPresses} presses for {mark.Act}");
    }

    /// <summary>The first of each kind: a list may hold a hundred that do the same.</summary>
    private static IEnumerable<Selectable> FindButtons() => ControlCheck.FindPressable().DistinctBy(Screens.PathOf);

    /// <summary>None if the screen does not open.</summary>
    /// <param name="pad">Whoever opens it holds this one.</param>
    private Host? Open(ScreenAttribute mark, Action<VeteranGame> open, PadStart? pad = null)
    {
        var host = new Host(new HostOptions
        {
            HasWindow = m_Options.PictureFolder is not null,
            Size = m_Options.Size,
            KeepsSize = true,
            LogsToConsole = false,
            IsDevelopment = false,
            FontFolders = FontFolders.OfSystem(),
            Seed = m_Options.Seed,
        });
        if (m_Screen != BrokenProfileScreen)
            Log.Written += Findings.Hear;
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        if (m_Options.PictureFolder is null)
            SimulatedWindow.Resize(m_Options.Size.X, m_Options.Size.Y);

        var game = new VeteranGame(new SceneOptions(
            ["--language", m_Options.Language, "--text-size", $"{m_Options.TextSize}", "--seed", $"{m_Options.Seed}"]));
        // Waits for both searches, so that what the checks see does not depend on how quickly
        // fonts are found.
        FontLibrary.Chinese.WaitForSearch();
        FontLibrary.Japanese.WaitForSearch();
        pad?.Take();
        bool isOpen = false;
        // Runs once the game is in the wanted state. The pad is released before the scene opens,
        // so the screen does not meet a button that is still held.
        game.Reach(mark.State, () =>
        {
            pad?.LetGo();
            open(game);
            isOpen = true;
        });
        for (int frame = 0; !isOpen; frame++)
        {
            if (frame == LongestWayFrames)
            {
                Findings.Add("The screen does not open");
                // The caller gets null and has nothing to dispose, so the host must end here.
                host.Dispose();
                return null;
            }

            Step(host, 1);
        }

        // One more second of the game's time, so that the checks meet the screen after its
        // opening.
        Step(host, (int)(OpeningSeconds * FramesPerSecond));
        return host;
    }

    private static void Step(Host host, int frames) => host.Step(frames, 1.0 / FramesPerSecond, draws: false);
}
