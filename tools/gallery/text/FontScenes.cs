/*
 * Draws test sheets for the pixel fonts: every glyph they have, accents ready-made and composed,
 * and sentences at six sizes. Glyphs collects the characters with AllOf and builds accented
 * letters with Over; Sizes writes the same sentences in each block.
 */
namespace Veyldrift.Gallery;

internal static class FontScenes
{
    /// <summary>
    /// English, Spanish, Portuguese, Russian, Turkish and Indonesian, one line each.
    /// </summary>
    private static readonly string[] s_Sentences =
    [
        "Candles burn, yet give no light.",
        "¿Quién apagó tu vela, niño güero?",
        "A maldição não perdoa três irmãs.",
        "Съешь же ещё этих мягких булок.",
        "İğde ağacının gölgesinde düşündü.",
        "Arwah berbisik di hutan yang gelap.",
    ];

    [Scene("font-sheet", "Every glyph of the pixel fonts, and accents put together by tags: --bold 1", Size = "1920x1080")]
    private static void Glyphs(SceneOptions options)
    {
        var style = options.Number("bold", 0) == 1 ? TextStyle.Bold : TextStyle.Normal;
        var sheet = new TextSheet(TextSheet.Night);
        sheet.Caption("MAIN", 8f, 6f);
        Show(sheet.Write(AllOf(FontLibrary.Main), new(8f, 20f, 624f, 60f)));
        sheet.Caption("SMALL", 8f, 88f);
        Show(sheet.Write(AllOf(FontLibrary.Main), new(8f, 101f, 624f, 50f), 8f));
        sheet.Caption("NUMBERS", 8f, 154f);
        Show(sheet.Write(AllOf(FontLibrary.Numbers), new(8f, 166f, 624f, 10f), font: FontLibrary.Numbers));
        sheet.Caption("TITLE", 8f, 188f);
        Show(sheet.Title(AllOf(FontLibrary.Title), new(8f, 202f, 624f, 100f)));

        sheet.Caption("ACCENTS: READY-MADE, AND BY TAGS", 8f, 308f);
        sheet.Title("ÁÑÇĞİŞЁЙ", new(8f, 328f, 300f, 24f), 24f);
        // The same letters in the same order as the ready-made row, for comparison; Ç and Ş are
        // ready-made here too.
        string composed = Over("A", "´", 0.25f) + Over("N", "~", 0.75f) + "Ç" + Over("G", "<rotate=180>^</rotate>", 0.25f) +
            Over("I", "·", 0.75f) + "Ş" + Over("Е", "¨", 0.25f) + Over("И", "¯", 0.25f);
        sheet.Title(composed, new(220f, 328f, 300f, 24f), 24f);

        // Rich text is off because the glyphs include the angle brackets, which could be read as
        // tags. The composed row needs its tags and so does not pass through here.
        void Show(CanvasText text) => (text.IsRich, text.CharacterSpacing, text.LineSpacing, text.Style) = (false, 20f, 30f, style);
    }

    [Scene("font-sizes", "A sentence in six languages at the sizes 6, 8, 10, 12, 16 and 28")]
    private static void Sizes()
    {
        var sheet = new TextSheet(TextSheet.Night);
        (float Size, Vector2 At)[] blocks =
        [
            (6f, new(8f, 6f)), (8f, new(172f, 6f)), (10f, new(8f, 76f)),
            (12f, new(172f, 76f)), (16f, new(376f, 6f)), (28f, new(8f, 180f)),
        ];

        foreach (var (size, at) in blocks)
        {
            sheet.Caption($"{size}", at.X, at.Y);
            var text = sheet.Write(string.Join('\n', s_Sentences), new(at.X + 14f, at.Y, 600f, 200f), size);
            // Only the block of size 28 is above 20, and its lines move closer together.
            text.LineSpacing = size > 20f ? -16f : 0f;
        }
    }

    /// <summary>
    /// Tries the codes 0x21 to 0x2820, so it leaves out the space and stays below the surrogates,
    /// on which ConvertFromUtf32 would throw.
    /// </summary>
    private static string AllOf(Font font) =>
        string.Concat(Enumerable.Range('!', 0x2800).Where(code => font.GetCharacter(code) is not null).Select(char.ConvertFromUtf32));

    /// <summary>
    /// Writes the letter, steps back 1 em and draws the raised accent over it. Invariant keeps the
    /// point in 0.25, where some cultures would write a comma into the tag.
    /// </summary>
    private static string Over(string letter, string accent, float raiseEm) =>
        FormattableString.Invariant($"{letter}<space=-1em><voffset={raiseEm}em>{accent}</voffset>");
}
