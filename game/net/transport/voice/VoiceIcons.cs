/*
 * Turns small text maps into the sprites for the voice badge: X becomes an opaque white pixel, any
 * other character a transparent one. Keep gives each map's drawing to a Drawn as a function, and
 * the properties hand out its Value.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Net;

/// <summary>White, to be tinted.</summary>
internal static class VoiceIcons
{
    private static readonly Drawn<Sprite> s_Microphone = Keep("""
        ...XXXXX...
        ..XXXXXXX..
        ..XXXXXXX..
        ..XXXXXXX..
        ..XXXXXXX..
        ..XXXXXXX..
        X.XXXXXXX.X
        X..XXXXX..X
        .X.......X.
        ..XXXXXXX..
        .....X.....
        .....X.....
        ...XXXXX...
        """);

    private static readonly Drawn<Sprite> s_Slash = Keep("""
        ...........XX
        ..........XXX
        .........XXX.
        ........XXX..
        .......XXX...
        ......XXX....
        .....XXX.....
        ....XXX......
        ...XXX.......
        ..XXX........
        .XXX.........
        XXX..........
        XX...........
        """);

    private static readonly Drawn<Sprite> s_Speaker = Keep("""
        ....X.......
        ...XX...X...
        ..XXX....X..
        XXXXX.X...X.
        XXXXX..X..X.
        XXXXX..X..X.
        XXXXX.X...X.
        ..XXX....X..
        ...XX...X...
        ....X.......
        """);

    public static Sprite Microphone => s_Microphone.Value;

    public static Sprite Slash => s_Slash.Value;

    public static Sprite Speaker => s_Speaker.Value;

    private static Drawn<Sprite> Keep(string map) => new(() => Draw(map.Split('\n')));

    /// <summary>
    /// The first row sets the width, so no other row may be shorter. Rows are read from the end: in
    /// a map of 13 rows, y = 0 takes rows[12] and y = 12 takes rows[0].
    /// </summary>
    private static Sprite Draw(string[] rows) => new PixelCanvas(rows[0].Length, rows.Length)
        .Fill((x, y) => Color.White.WithAlpha(rows[^(y + 1)][x] == 'X' ? 1f : 0f))
        .ToSprite("VoiceIcon");
}
