namespace Veyldrift.Net.Mirror;

/// <summary>How a text's style travels: bold and italic, and whether its tags are read.</summary>
public static class MirrorText
{
    private const int Plain = 1 << 8;
    private const int StyleBits = (int)(TextStyle.Bold | TextStyle.Italic);

    public static int StyleOf(WorldText text) => (int)text.Style | (text.IsRich ? 0 : Plain);

    public static void SetStyle(WorldText text, int code)
    {
        text.Style = (TextStyle)(code & StyleBits);
        text.IsRich = (code & Plain) == 0;
    }
}
