/*
 * Builds the widgets of the pause menu and fills them with the state of the game. Build runs first
 * and makes everything, hidden buttons included; nothing is created or destroyed afterwards except
 * boon rows. Present calls Refresh on each opening, which switches buttons and sections on or off,
 * and then Arrange, which measures the column that results. ShowRun writes the numbers of the run;
 * Refresh calls it, and so does Tick at intervals while the menu is open.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Run;

namespace Veyldrift.UI;

// What it shows. Everything is made once, and brought up to date whenever the menu opens; the numbers of the run also while it is open.
public sealed partial class CorePauseScreen
{
    private UIRect m_Panel = null!;
    private CanvasText m_Title = null!;
    private Image m_Divider = null!;

    private UIRect m_Actions = null!;
    private Button m_Resume = null!;
    private Button m_Bag = null!;
    private Button m_Shop = null!;
    private Button m_Missions = null!;
    private Button m_Online = null!;
    private Button m_Abandon = null!;
    private Button m_Quit = null!;
    private Button m_Console = null!;
    private Button m_Errors = null!;

    private Image m_Separator = null!;
    private UIRect m_RunInfo = null!;
    private UIRect m_Stats = null!;
    private CanvasText m_Realm = null!;
    private CanvasText m_Depth = null!;
    private CanvasText m_Kills = null!;
    private CanvasText m_Time = null!;
    private CanvasText m_Gold = null!;

    /// <summary>A guest cannot stop the host's game, nor the host the town in which a guest walks about.</summary>
    private static bool StopsTheGame => !CoopNetGuest.Playing && (CoreRefs.InRun || !Party.Friend.IsOnline);

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.82f);
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.6f));
        m_Panel = UIKit.Panel(UIKit.SafeArea(Rt)).Rect;
        UIKit.Frame(m_Panel, UITheme.Ember.WithAlpha(0.45f)).Rect.Stretch(-1f);
        m_Title = UIKit.Localize(CoreWidgets.Header(m_Panel, null, 22f, UITheme.Ember, "Title"), "ui.core.pause.title");
        m_Divider = UIKit.Divider(m_Panel, UITheme.Line);
        BuildActions();
        BuildRunInfo();
        // Place lays out the rectangles made by BuildActions and BuildRunInfo, so it has to come
        // after both.
        Place();
        Loc.Changed += OnLanguageChanged;
    }

    private void BuildActions()
    {
        // Buttons are added in the order in which they should stand. Those whose visibility, label
        // or height changes later are kept in fields; settings and tutorials are not, as they are
        // the same everywhere.
        m_Actions = UIKit.Rect(m_Panel, "Actions");
        m_Resume   = AddAction("ui.core.pause.resume", Resume, ButtonStyle.Primary);
        m_Bag      = AddAction("ui.core.hud.bag", () => ResumeWith(Ui.OpenHubBag));
        m_Shop     = AddAction("ui.core.hud.shop", () => ResumeWith(() => Ui.OpenHubPanel(HubPanel.Shop)));
        m_Missions = AddAction("ui.core.hud.missions", () => ResumeWith(() => Ui.OpenHubPanel(HubPanel.Missions)));
        AddAction("ui.core.pause.settings", Ui.OpenSettings);
        AddAction("ui.core.pause.tutorials", OpenTutorials);
        m_Online   = AddAction("ui.net.pause_button", Ui.ShowNetLobby);
        m_Quit     = AddAction("ui.hub.settings.quit", AskToQuit);
        m_Abandon  = AddAction("ui.core.pause.abandon", AskToAbandon, ButtonStyle.Danger);
        m_Console  = AddAction("ui.core.pause.console_on", ToggleConsole, ButtonStyle.Ghost);
        m_Errors   = AddAction("ui.core.pause.errors", CopyErrors, ButtonStyle.Ghost);
    }

    private Button AddAction(string labelKey, Action onClick, ButtonStyle style = ButtonStyle.Normal) =>
        UIKit.LocButton(m_Actions, labelKey, onClick, style);

    private void BuildRunInfo()
    {
        m_Separator = CoreWidgets.Solid(m_Panel, new Color(1f, 0.75f, 0.5f, 0.18f), "Separator");
        m_RunInfo = UIKit.Rect(m_Panel, "Info");
        AddLine("ui.core.pause.stats", 10f, UITheme.TextDim);
        m_Realm = AddLine(null, 12f, UITheme.Text);
        m_Depth = AddLine(null, 10f, UITheme.Ember);
        m_Stats = UIKit.Rect(m_RunInfo, "Stats");
        m_Kills = UIKit.Text(m_Stats, null, 10f, align: TextAlignment.Left, name: "Kills");
        m_Time  = UIKit.Text(m_Stats, null, 10f, align: TextAlignment.Left, name: "Time");
        m_Gold  = UIKit.Text(m_Stats, null, 10f, align: TextAlignment.Left, name: "Gold");
        AddLine("ui.core.pause.boons", 10f, UITheme.TextDim);
        // Comes last, so that the list stands under its heading; it also takes up the height that
        // the lines above leave free.
        BuildBoons();
    }

    private CanvasText AddLine(string? key, float size, Color color)
    {
        var line = UIKit.FitLine(UIKit.Text(m_RunInfo, null, size, color, TextAlignment.Left, "Line"), min: 7f);
        // A line with a key is bound to its translation. One without stays empty until ShowRun
        // writes to it.
        return key is null ? line : UIKit.Localize(line, key);
    }

    /// <summary>The settings can open over the menu.</summary>
    private void OnLanguageChanged()
    {
        // A closed menu can wait, because Present refreshes it. An open one cannot: the texts
        // written by ShowRun are finished strings and do not follow the language by themselves.
        if (ModalOpen)
            Refresh();
    }

    private void Refresh()
    {
        bool isGuest = CoopNetGuest.Playing;
        // IsInTown also requires a desktop, so on other platforms these three stay hidden in the
        // town as well.
        m_Bag.Rect.Active = m_Shop.Rect.Active = m_Missions.Rect.Active = IsInTown;
        m_Quit.Rect.Active = GamePlatform.IsDesktop;
        // A guest plays in the host's run and gets no button to end it.
        m_Abandon.Rect.Active = CoreRefs.InRun && !isGuest;
        m_Console.Rect.Active = m_Errors.Rect.Active = DevConsole.Available;
        m_RunInfo.Active = m_Separator.Rect.Active = CoreRefs.InRun;

        // The title depends on whether the game really stands still: a host in a run sees the
        // usual one, a guest the online one, and so does a host in the town while the friend is
        // online.
        UIKit.Localize(m_Title, StopsTheGame ? "ui.core.pause.title" : "ui.core.pause.title_online");
        // One button serves both cases: a guest sees it as the way to leave, in the style of a
        // dangerous action.
        UIKit.Localize(UIKit.LabelOf(m_Online)!, isGuest ? "ui.net.leave" : "ui.net.pause_button");
        UIKit.SetStyle(m_Online, isGuest ? ButtonStyle.Danger : ButtonStyle.Normal);
        RefreshDeveloperLabels();
        if (CoreRefs.RunState is { } run)
            ShowRun(run);
    }

    private void RefreshDeveloperLabels()
    {
        UIKit.Localize(UIKit.LabelOf(m_Console)!, DevConsole.Enabled ? "ui.core.pause.console_on" : "ui.core.pause.console_off");
        // The number goes in as an argument of the translated text, which needs the LocalizedText
        // that the button's label carries.
        UIKit.LabelOf(m_Errors)!.SceneObject.Get<LocalizedText>()!.SetArgs(ErrorLog.Count);
    }

    private void ShowRun(RunState run)
    {
        // A biome that ContentDB does not know is shown by a readable form of its id.
        m_Realm.Text = ContentDB.Biomes.TryGet(run.BiomeId, out var biome) ? CoreText.Name(biome) : CoreText.Humanize(run.BiomeId);
        m_Depth.Text = RunText.WithGloom(Loc.T("ui.core.act_floor", RunMath.Roman(run.Act), run.FloorInAct), run);
        m_Kills.Text = Stat("ui.core.stat.kills", Loc.Num(run.Kills));
        m_Time.Text = Stat("ui.core.stat.time", CoreText.Clock(run.ElapsedSeconds));

        // Each has a purse and boons of their own.
        using var turn = Party.Act(Party.Of(Asks));
        // Realm, depth, kills and time come from the run passed in, but the gold belongs to
        // whoever has the turn; the passed run stands in if they have none of their own.
        m_Gold.Text = Stat("ui.core.stat.gold", CoreText.Colorize(Loc.Num((Party.Acting.Run ?? run).Gold), UITheme.Gold));
        // The turn lasts until the method ends, so ActiveBoons is read for the same player as the
        // gold. Curses holds a list under each key; they are flattened into one for ShowBoons.
        ShowBoons(CoreRefs.ActiveBoons ?? run.Blessings, [.. run.Curses.Values.SelectMany(static curses => curses)]);

        // The label stands dimmed on the first line and the value on the second.
        static string Stat(string labelKey, string value) => $"{CoreText.Colorize(Loc.T(labelKey), UITheme.TextDim)}\n{value}";
    }
}
