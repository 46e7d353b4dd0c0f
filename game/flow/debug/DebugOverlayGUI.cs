/*
 * Draws the panel and turns presses into calls on DebugTools. Bind must hand over the tools first;
 * until then OnDebugGui draws nothing. The commands are built on the first draw and kept, but
 * their labels are functions called again on each draw, so a toggle shows its present state
 * without a new list. A press goes through FlowLog.Safe with the label as its context.
 */
using Veyldrift.Data;

namespace Veyldrift.Flow;

/// <summary>The testers' panel: what state the game is in, and a list of buttons for all that the <see cref="DebugTools"/> can do.</summary>
public sealed partial class DebugOverlayGUI : Component
{
    /// <summary>
    /// The screen height at which the scale is 1; sizes and margins here are in units of that
    /// scale, not in pixels.
    /// </summary>
    private const float RefHeight = 540f;
    private const float PanelWidth = 430f;
    private const float Margin = 8f;

    private static readonly DebugStyle s_Button = DebugStyle.Button with { Size = 13f, Height = 30f };
    private static readonly DebugStyle s_Close  = s_Button with { Width = 80f };
    private static readonly DebugStyle s_Label  = DebugStyle.Label with { Size = 11f };
    private static readonly DebugStyle s_Header = DebugStyle.Label with { Size = 14f, IsBold = true };

    private DebugTools? m_Tools;
    /// <summary>
    /// Made once from the content as it is at the first draw, so bosses or biomes added later get
    /// no button.
    /// </summary>
    private List<Command[]>? m_Rows;
    /// <summary>
    /// Passed by reference to the scroll area, which updates it; it has to outlive the draw, or the
    /// list would jump back to the top.
    /// </summary>
    private float m_Scroll;

    public void Bind(DebugTools tools) => m_Tools = tools;

    protected override void OnDebugGui()
    {
        if (!m_Tools.Exists())
            return;

        // Each block is cut into pairs by itself, so an odd one ends in a row with a single button
        // and the next starts afresh. The last block has seven commands: three pairs, then the
        // profile reset alone.
        m_Rows ??= [.. Commands(m_Tools).SelectMany(static block => block.Chunk(2))];
        RefreshInfo();

        // At a height of 1080 the scale is 2 and the area 1080 / 2 - 16 = 524 units high. Below
        // 540 the scale stays 1 and the area shrinks instead: a height of 360 leaves 344.
        float scale = DebugGui.Scale = MathF.Max(1f, Screen.Height / RefHeight);
        using var area = DebugGui.Area(new Rect(Margin, Margin, PanelWidth, Screen.Height / scale - 2f * Margin));
        using (DebugGui.Row())
        {
            DebugGui.Label("<color=#ff9438>VEYLDRIFT QA</color>", s_Header);
            // Closing disables this component, yet the rest of this draw still runs to its end.
            if (DebugGui.Button("Close", s_Close))
                m_Tools.SetVisible(false);
        }

        DebugGui.Label(m_Info, s_Label);
        // Both this scroll area and the outer area close at the end of the method, the inner one
        // first, so all the rows below lie inside the two.
        using var list = DebugGui.Scroll(ref m_Scroll);
        foreach (var commands in m_Rows)
        {
            using var row = DebugGui.Row();
            foreach (var command in commands)
                Draw(command);
        }
    }

    private static void Draw(Command command)
    {
        // Read once, before the act runs, so the context names what the tester pressed: turning
        // god mode on is reported as "God mode: off".
        string label = command.Label();
        if (DebugGui.Button(label, s_Button))
            FlowLog.Safe(command.Act, "debug: " + label);
    }

    /// <summary>The commands in blocks, each of which begins a new row.</summary>
    private static IEnumerable<Command[]> Commands(DebugTools tools) =>
    [
        [
            new("+10k Gold", () => tools.AddCurrency("gold", 10000)),
            new("+10k Gems", () => tools.AddCurrency("gems", 10000)),
            new("+10k Shards", () => tools.AddCurrency("shards", 10000)),
            new("Unlock all classes", tools.UnlockAllClasses),
            new(() => tools.GodMode ? "God mode: ON" : "God mode: off", () => tools.SetGodMode(!tools.GodMode)),
            new("Heal + energy + flask", tools.HealPlayer),
            new("Kill all enemies", tools.KillAllEnemies),
            new("Kill boss", tools.KillBoss),
            new("Next floor", tools.NextFloor),
            new("Spawn biome boss", () => tools.SpawnBoss(miniBoss: false)),
            new("Spawn mini-boss", () => tools.SpawnBoss(miniBoss: true)),
            new("Kill hero", tools.KillPlayer),
            new("+1 level XP", () => tools.AddXp(fullLevel: true)),
            new("+250 XP", () => tools.AddXp(fullLevel: false)),
            new("Win run", () => tools.FinishRun(won: true)),
            new("Lose run", () => tools.FinishRun(won: false)),
            new(() => "Force room: " + DebugTools.ForcedRoomName, tools.CycleForcedRoom),
            new("Force room: off", tools.StopForcingRooms),
            new(() => "Secret next floor: " + DebugTools.SecretForceName, tools.CycleSecretForce),
            new("Secret: force off", () => tools.ForceSecretNextFloor("off")),
        ],
        [
            .. from boss in ContentDB.Bosses.All
               where boss.IsSecret
               select new Command("Secret: spawn " + boss.Id, () => tools.SpawnSecretHere(boss.Id)),
            new("Secret: clear flags", () => tools.ClearSecretFlags()),
        ],
        [
            new("Rift: force here", tools.ForceRiftHere),
            new("Rift: open portal here", () => tools.OpenRiftPortalHere()),
            .. from biome in ContentDB.Biomes.All
               where biome.IsRift
               select new Command("Rift: enter " + ShortRift(biome.Id), () => tools.EnterRift(biome.Id)),
            new("Rift: kill guardian", tools.KillBoss),
        ],
        [
            new("Rift: force next floor", tools.ForceRiftNextFloor),
            new("Rift: grant exclusives", () => tools.GrantRiftExclusives()),
        ],
        [
            new("Time x0.25", () => tools.SetTimeScale(0.25f)),
            new("Time x1", () => tools.SetTimeScale(1f)),
            new("Time x2", () => tools.SetTimeScale(2f)),
            new("Toggle FPS", tools.ToggleFps),
            new("Go to hub", tools.GoToHub),
            new("Go to title", tools.GoToTitle),
            new(() => tools.ResetArmed ? "TAP AGAIN TO RESET" : "Reset profile", tools.ResetProfile),
        ],
    ];

    /// <summary>
    /// An id such as "rift_x" gives "x"; one without the prefix is shown whole. The comparison is
    /// ordinal, so case matters.
    /// </summary>
    private static string ShortRift(string biomeId) =>
        biomeId.StartsWith("rift_", StringComparison.Ordinal) ? biomeId["rift_".Length..] : biomeId;

    /// <summary>
    /// The label is a function because some texts depend on state that changes between draws.
    /// </summary>
    private sealed record Command(Func<string> Label, Action Act)
    {
        /// <summary>
        /// Wraps a fixed text in a function, so that Draw can treat all commands alike.
        /// </summary>
        public Command(string label, Action act) : this(() => label, act) { }
    }
}
