/*
 * Keeps a grid of pixels, black at first, and saves it as a PNG file. Text draws its dots through
 * Fill, and Fill goes through Set, so the flip of rows and the clipping at the edges happen in one
 * place.
 */
namespace Veyldrift.SoundTool;

/// <summary>A picture to draw on from the top down, with small capital letters.</summary>
internal sealed class Picture(int width, int height)
{
    /// <summary>
    /// The position of a letter here is the index of its shape in s_Shapes, so both must grow
    /// together and in the same order.
    /// </summary>
    private const string Letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ.-_:/";
    private const int LetterWidth = 3, LetterHeight = 5;

    // One octal digit a row.
    private static readonly string[] s_Shapes =
    [
        "75557", "26227", "71747", "71717", "55711", "74717", "74757", "71122", "75757", "75717",
        "25755", "65656", "34443", "65556", "74647", "74644", "34553", "55755", "72227", "11153", "55655", "44447", "57755",
        "65555", "25552", "65644", "25573", "65655", "34216", "72222", "55557", "55552", "55775", "55255", "55222", "71247",
        "00002", "00700", "00007", "02020", "11244",
    ];

    private readonly Color32[] m_Pixels = [.. Enumerable.Repeat(new Color32(0, 0, 0), width * height)];

    public void Set(int x, int y, Color32 color)
    {
        // A negative coordinate becomes a huge unsigned number, so one comparison guards both
        // edges. Rows are stored from the bottom up: in a picture 10 high, y 0 lands in row 9.
        if ((uint)x < width && (uint)y < height)
            m_Pixels[(height - 1 - y) * width + x] = color;
    }

    public void Fill(int left, int top, int columns, int rows, Color32 color)
    {
        for (int y = top; y < top + rows; y++)
        {
            for (int x = left; x < left + columns; x++)
                Set(x, y, color);
        }
    }

    public void Text(int x, int y, string text, Color32 color, int size = 1)
    {
        foreach (char letter in text.ToUpperInvariant())
        {
            int index = Letters.IndexOf(letter);
            // A character without a shape, such as a space, draws nothing but still moves the pen
            // on.
            for (int dot = 0; index >= 0 && dot < LetterWidth * LetterHeight; dot++)
            {
                var (row, column) = Math.DivRem(dot, LetterWidth);
                // The highest of the three bits is the left column: digit 6 lights the left and
                // the middle dot.
                if ((((s_Shapes[index][row] - '0') >> (LetterWidth - 1 - column)) & 1) != 0)
                    Fill(x + column * size, y + row * size, size, size, color);
            }

            x += (LetterWidth + 1) * size;
        }
    }

    public void Save(string path) => File.WriteAllBytes(path, Png.Encode(new Vector2Int(width, height), m_Pixels));
}
