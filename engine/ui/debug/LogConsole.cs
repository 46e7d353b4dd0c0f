/*
 * Collects log entries in a bounded queue and draws them as a panel along the bottom of the
 * screen. ResetStatics subscribes Record to the log in development builds; Record runs on
 * whichever thread logs, while Draw shows the queue through DebugGui. Enabled gates IsShown, and
 * the first error recorded while enabled opens the panel.
 */
namespace Veyldrift.Engine;

/// <summary>The last lines of the log on the screen; development builds only.</summary>
public static class LogConsole
{
    private const int KeptLines = 200;
    private const int LongestLine = 400;
    private const float ScreenHeightPerScale = 360f;
    private const float ShareOfScreenHeight = 0.4f;

    private static readonly DebugStyle s_Title = DebugStyle.Label with { IsBold = true };
    private static readonly DebugStyle s_Button = DebugStyle.Button with { Width = 48f, Height = 16f };
    /// <summary>
    /// Stands before the warning and error styles, which copy it: static initializers run in
    /// textual order.
    /// </summary>
    private static readonly DebugStyle s_Plain = DebugStyle.Label with { Size = 8f, IsRich = false, Color = new(0.72f, 0.72f, 0.76f) };
    private static readonly DebugStyle s_Warning = s_Plain with { Color = new(1f, 0.82f, 0.35f) };
    private static readonly DebugStyle s_Error = s_Plain with { Color = new(1f, 0.42f, 0.38f) };

    // Any thread may log, so the lines and the two flags after them are only touched under this lock.
    private static readonly Lock s_Lock = new();
    private static readonly Queue<(string Text, DebugStyle Style)> s_Lines = [];
    private static bool s_Enabled;
    private static bool s_HasOpenedItself;
    private static float s_Scroll;

    /// <summary>Switched on but not shown, it opens itself at the first error; after "Clear" it does so again.</summary>
    public static bool Enabled
    {
        get => s_Enabled;
        set
        {
            lock (s_Lock)
            {
                (s_Enabled, s_HasOpenedItself) = (value && App.IsDevelopment, false);
                // Must follow the assignment above, because the IsShown setter reads s_Enabled.
                // Switching on leaves a hidden console hidden.
                IsShown &= value;
            }
        }
    }

    /// <summary>It cannot be shown while it is switched off.</summary>
    public static bool IsShown { get; set => field = value && s_Enabled; }

    internal static void ResetStatics()
    {
        Enabled = false;
        Clear();
        if (App.IsDevelopment)
            Log.Written += Record;
    }

    internal static void Draw()
    {
        if (!IsShown)
            return;

        // Whole scales keep the small pixel font sharp.
        DebugGui.Scale = MathF.Max(1f, MathF.Floor(Screen.Height / ScreenHeightPerScale));
        // A 1920 by 1080 screen gets scale 3, so the layout is 640 by 360 units and the panel 144
        // high.
        var screen = (Vector2)Screen.Size / DebugGui.Scale;
        float height = MathF.Round(screen.Y * ShareOfScreenHeight);
        using (DebugGui.Area(new Rect(0f, screen.Y - height, screen.X, height)))
        {
            DrawHeader();
            DrawLines();
        }
    }

    private static void DrawHeader()
    {
        using (DebugGui.Row())
        {
            DebugGui.Label("Console", s_Title);
            if (DebugGui.Button("Clear", s_Button))
                Clear();
            if (DebugGui.Button("Close", s_Button))
                IsShown = false;
        }
    }

    private static void DrawLines()
    {
        using (DebugGui.Scroll(ref s_Scroll))
        {
            lock (s_Lock)
            {
                foreach (var (text, style) in s_Lines)
                    DebugGui.Label(text, style);
            }
        }
    }

    /// <summary>
    /// The infinite scroll position keeps the view at the newest line until someone scrolls up.
    /// </summary>
    private static void Clear()
    {
        lock (s_Lock)
        {
            s_Lines.Clear();
            (s_HasOpenedItself, s_Scroll) = (false, float.PositiveInfinity);
        }
    }

    /// <summary>
    /// Lines are kept even while the console is switched off, so switching it on shows what came
    /// before.
    /// </summary>
    private static void Record(LogEntry entry)
    {
        // Every level other than Log and Warning counts as an error.
        var style = entry.Level switch { LogLevel.Log => s_Plain, LogLevel.Warning => s_Warning, _ => s_Error };
        lock (s_Lock)
        {
            s_Lines.Enqueue((entry.Message.Length > LongestLine ? entry.Message[..LongestLine] + "…" : entry.Message, style));
            // Each call adds one line, so removing one is enough to hold the limit.
            if (s_Lines.Count > KeptLines)
                s_Lines.Dequeue();
            // The flag keeps a console that was closed by hand from reopening at each further
            // error, until Clear or a write to Enabled resets it.
            if (style == s_Error && s_Enabled && !s_HasOpenedItself)
                IsShown = s_HasOpenedItself = true;
        }
    }
}
