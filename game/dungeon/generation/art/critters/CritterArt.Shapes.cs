/*
 * Holds the critters' bodies as text maps, one character for each pixel, and cuts them into
 * frames. Three spaces part the frames on a line, and Shape.Frames regroups the lines so that
 * Stamp gets one frame as a list of rows. Each line of a map needs the same number of frames, and
 * the rows of a frame the same width. Neither side may exceed the 12 pixels of a cell, as walkers
 * are also turned upright.
 */
namespace Veyldrift.Dungeon;

// Maps face right, top row first, with the frames of a loop side by side. B body, D dark, H light, K head, L leg, A accent;
// W wing, V its light part, w its dark part.
public static partial class CritterArt
{
    /// <summary>
    /// The second frame swaps the legs of the upper and lower side, which makes the step.
    /// </summary>
    private static readonly Shape s_Beetle = new(Gait.Walks, Fps: 9f, """
        ..L...L..   ....L....
        ..DDDD...   ..DDDD...
        .DHHBBK.L   .DHHBBK.L
        .DAABBKK.   .DAABBKK.
        .DBBBBK.L   .DBBBBK.L
        ..DDDD...   ..DDDD...
        ....L....   ..L...L..
        """);

    private static readonly Shape s_Roach = new(Gait.Walks, Fps: 13f, """
        .L...L...L   ...L.....L
        .DHHBBK.L.   .DHHBBK.L.
        DBBBBBKK..   DBBBBBKK..
        .DBBBBK.L.   .DBBBBK.L.
        ...L.....L   .L...L...L
        """);

    private static readonly Shape s_Spider = new(Gait.Walks, Fps: 10f, """
        L.L...L.L   .L.L.L.L.
        .L.L.L.L.   .L.L.L.L.
        ..DHBKK..   ..DHBKK..
        .DBBBBKK.   .DBBBBKK.
        ..DBBKK..   ..DBBKK..
        .L.L.L.L.   .L.L.L.L.
        .L.L.L.L.   L.L...L.L
        """);

    /// <summary>
    /// The legs move one column a frame, and the lower row is one frame ahead of the upper.
    /// </summary>
    private static readonly Shape s_Centipede = new(Gait.Walks, Fps: 9f, """
        L..L..L...L   .L..L..L..L   ..L..L....L
        HDHDHDHDKK.   HDHDHDHDKK.   HDHDHDHDKK.
        BDBDBDBDKK.   BDBDBDBDKK.   BDBDBDBDKK.
        .L..L..L..L   ..L..L....L   L..L..L...L
        """);

    /// <summary>
    /// The head stays in its column while the tail draws in by two.
    /// </summary>
    private static readonly Shape s_Maggot = new(Gait.Walks, Fps: 3f, """
        .HBHBH.   ...HBH.
        DBDBDBK   ..DBDBK
        .DDDDD.   ...DDD.
        """);

    /// <summary>
    /// The claws are on the bottom row and stay there, as a scuttler has only the unturned view.
    /// </summary>
    private static readonly Shape s_Crab = new(Gait.Scuttles, Fps: 9f, """
        .L.....L.   L.......L
        L.DBBBD.L   .LDBBBDL.
        .LBHHBBL.   L.BHHBB.L
        L.BBBBB.L   .LBBBBBL.
        ..DKDKD..   ..DKDKD..
        .AA...AA.   AA.....AA
        """);

    private static readonly Shape s_Mite = new(Gait.Scuttles, Fps: 11f, """
        L...L   .L.L.
        .BHB.   LBHBL
        LBABL   .BAB.
        .DBD.   LDBDL
        L...L   .L.L.
        """);

    /// <summary>
    /// Open, half, closed, half: the second and fourth frames must stay alike for an even beat.
    /// </summary>
    private static readonly Shape s_Moth = new(Gait.Flies, Fps: 15f, """
        ...L.L...   ...L.L...   ...L.L...   ...L.L...
        .WWWKWWW.   ..WWKWW..   ...WKW...   ..WWKWW..
        WVWwBwWVW   .VWwBwWV.   ...VBV...   .VWwBwWV.
        WWWwBwWWW   .WWwBwWW.   ...WBW...   .WWwBwWW.
        .wWWBWWw.   ..wWBWw..   ...wBw...   ..wWBWw..
        ..ww.ww..   ...w.w...   .........   ...w.w...
        """);

    /// <summary>
    /// Has no A in the closed frame, so a glowing butterfly's light goes out for that moment.
    /// </summary>
    private static readonly Shape s_Butterfly = new(Gait.Flies, Fps: 9f, """
        ...L.L...   ...L.L...   ...L.L...   ...L.L...
        wWWWKWWWw   .wWWKWWw.   ...WKW...   .wWWKWWw.
        WAVWBWVAW   .AVWBWVA.   ...VBV...   .AVWBWVA.
        wWWWBWWWw   .wWWBWWw.   ...WBW...   .wWWBWWw.
        .wWWBWWw.   ..wWBWw..   ...wBw...   ..wWBWw..
        ..wA.Aw..   ...w.w...   .........   ...w.w...
        ...w.w...   .........   .........   .........
        """);

    /// <summary>
    /// The tail is the same in both frames, so its glow holds steady while the wings beat.
    /// </summary>
    private static readonly Shape s_Firefly = new(Gait.Flies, Fps: 18f, """
        .L.L.   .L.L.
        W.K.W   ..K..
        VWBWV   .VBV.
        ..A..   ..A..
        ..A..   ..A..
        """);

    /// <summary>Only walkers turn to where they are heading.</summary>
    private enum Gait { Walks, Scuttles, Flies }

    /// <summary>
    /// Frames is cut once, on construction. A copy made by "with" and a new Map would keep the old
    /// frames.
    /// </summary>
    private sealed record Shape(Gait Gait, float Fps, string Map)
    {
        /// <summary>The rows of each frame.</summary>
        public string[][] Frames { get; } = TakeApart([.. Map.Split('\n').Select(line => line.TrimEnd().Split("   "))]);

        /// <summary>
        /// Turns lines of frames into frames of lines. The first line sets the number of frames: a
        /// shorter line throws, and extra frames on a later one are ignored.
        /// </summary>
        private static string[][] TakeApart(string[][] lines) =>
            [.. Enumerable.Range(0, lines[0].Length).Select(frame => Array.ConvertAll(lines, line => line[frame]))];
    }
}
