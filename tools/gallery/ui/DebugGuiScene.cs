/*
 * Puts a debug panel and a filled log console over an ordinary canvas. Build creates the canvas
 * and the Panel component, then writes the messages. Panel describes its whole content again in
 * each OnDebugGui call, and only the scroll position and Enabled last from one call to the next.
 */
namespace Veyldrift.Gallery;

internal static class DebugGuiScene
{
    [Scene("ui-debug", "a panel of the debug GUI over a canvas, and the log console that an error has opened")]
    private static void Build()
    {
        var page = Sketch.NewPage();
        page.Panel("A CANVAS", 240f, 30f, 220f, 120f).Button("Below the panel").Rect.At(20f, 52f, 180f, 24f);
        page.Add<Panel>();

        LogConsole.Enabled = true;
        for (int floor = 1; floor <= 12; floor++)
            Log.Info($"[Dungeon] Floor {floor} has {9 + floor} rooms.");
        // The name contains an open bold tag, so this message also shows how the console treats
        // markup.
        Log.Warning("[Art] There is no picture 'icon.<b>bell'; the placeholder stands in.");
        Log.Error("[Gallery] This error is part of the scene: it opens the console.");
    }

    private sealed class Panel : Component
    {
        private static readonly DebugStyle s_Header = DebugStyle.Label with { Size = 14f, IsBold = true };
        private static readonly DebugStyle s_Label = DebugStyle.Label with { Size = 11f };
        private static readonly DebugStyle s_Button = DebugStyle.Button with { Size = 13f, Height = 30f };
        /// <summary>
        /// Derived from s_Button, so it must stay below it: static fields are initialized in
        /// textual order.
        /// </summary>
        private static readonly DebugStyle s_Narrow = s_Button with { Width = 70f };

        private static readonly string[][] s_Commands =
        [
            ["+1000 gold", "+100 gems"], ["God mode", "Heal"], ["Kill all", "Next floor"], ["Spawn the lord of this act"],
            ["Time x0.25", "Time x4"], ["Win run", "Lose run"], ["To the hub", "To the title"], ["Reset profile"],
        ];

        /// <summary>
        /// Passed by reference to the scroll area, which is described anew in each call and needs
        /// its position kept here.
        /// </summary>
        private float m_Scroll;

        protected override void OnDebugGui()
        {
            // A height of 1080 gives scale 2; below 540 the scale stays 1.
            DebugGui.Scale = MathF.Max(1f, Screen.Height / 540f);
            using var area = DebugGui.Area(new Rect(8f, 8f, 430f, 300f));
            using (DebugGui.Row())
            {
                DebugGui.Label("<color=#ff9438>VEYLDRIFT QA</color>", s_Header);
                if (DebugGui.Button("Close", s_Narrow))
                    Enabled = false;
            }

            DebugGui.Label($"<b>Frame {Clock.Frame}.</b> Presses here reach neither the canvas below nor the game.", s_Label);
            // Disposed before the area, since using declarations close in reverse order; the list
            // must end inside the area that contains it.
            using var list = DebugGui.Scroll(ref m_Scroll);
            foreach (string[] commands in s_Commands)
            {
                // Closed at the end of each pass, which gives every group of commands a row of its
                // own.
                using var row = DebugGui.Row();
                foreach (string command in commands)
                {
                    if (DebugGui.Button(command, s_Button))
                        Log.Info($"[Gallery] {command}");
                }
            }
        }
    }
}
