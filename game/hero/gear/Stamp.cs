namespace Veyldrift.Player;

/// <summary>
/// A small picture that is set onto a hero with its anchor pixel on a point of the body. "#" is outline that never covers the body, "@"
/// outline that does; d, m, l and s are the material's shades, x and X its trim, and g glows.
/// </summary>
internal sealed class Stamp(int anchorX, int anchorY, string picture)
{
    private readonly string[] m_Rows = picture.Split('\n');

    public void Draw(GearFrame canvas, Vector2Int at, in Ramp material, Color32 glow = default, bool mirrored = false)
    {
        for (int row = 0; row < m_Rows.Length; row++)
        {
            for (int column = 0; column < m_Rows[row].Length; column++)
            {
                int x = at.X + (mirrored ? anchorX - column : column - anchorX), y = at.Y + row - anchorY;
                char mark = m_Rows[row][column];
                if (mark != '.' && (mark != '#' || !canvas.IsBody(x, y)))
                    canvas[x, y] = ColorOf(mark, material, glow);
            }
        }
    }

    private static Color32 ColorOf(char mark, in Ramp material, Color32 glow) => mark switch
    {
        'd' => material.Dark,
        'm' => material.Mid,
        'l' => material.Light,
        's' => material.Shine,
        'X' => material.AccentDark,
        'g' when glow.A > 0 => glow,
        'x' or 'g' => material.Accent,
        _ => GearFrame.Outline,
    };
}
