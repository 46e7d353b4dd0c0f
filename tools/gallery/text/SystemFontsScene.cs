/*
 * Compares Chinese and Japanese text drawn with fonts found on the computer. Build starts the
 * search, waits for both fonts and then draws one block for each language. Show switches the whole
 * game to its language, so the blocks must be drawn one after the other.
 */
using Veyldrift.Localization;

namespace Veyldrift.Gallery;

internal static class SystemFontsScene
{
    private const string Story = "effect.unique.cloak_of_shades.desc";

    [Scene("text-languages", "Chinese and Japanese from the installed fonts, or from --fonts FOLDER; an empty one shows the notice")]
    private static void Build()
    {
        LanguageFonts.Start();
        // Show reads the status of each font at once, so both searches must have ended.
        FontLibrary.Chinese.WaitForSearch();
        FontLibrary.Japanese.WaitForSearch();

        var sheet = new TextSheet(TextSheet.Night);
        sheet.Panel(new(8f, 8f, 116f, 344f));
        var list = sheet.Write(string.Join('\n', Loc.NativeNames), new(8f, 22f, 116f, 320f));
        (list.Alignment, list.LineSpacing) = (TextAlignment.Top, 100f);

        Show(sheet, Language.ChineseSimplified, FontLibrary.Chinese, 8f);
        Show(sheet, Language.Japanese, FontLibrary.Japanese, 184f);
    }

    private static void Show(TextSheet sheet, Language language, SystemFont font, float top)
    {
        // Comes before the calls of Loc.T and the reading of Notice, which depend on the language.
        LanguageFonts.Apply(language);
        sheet.Panel(new(132f, top, 500f, 168f));
        sheet.Caption($"{font.Name}: {font.Status} {font.FoundName}", 144f, top + 10f);

        // The game has one order of fallbacks at a time; to show both at once, each block names its font.
        Font? own = font.Status == SystemFontStatus.Found ? font : null;
        // Adds two characters whose shapes differ between Chinese and Japanese fonts, but only if
        // the font was found.
        string heading = Loc.T("ui.hub.keys.attack") + (own.Exists() ? " 骨直" : "");
        sheet.Write(heading, new(144f, top + 26f, 226f, 28f), 28f, Sketch.Gold, own).OutlineWidth = 0.18f;
        sheet.Title(Loc.T("ui.hub.keys.bag") + " 12", new(392f, top + 28f, 226f, 24f), 24f).OutlineWidth = 0.18f;
        sheet.Write(Loc.T(Story), new(144f, top + 64f, 226f, 60f), 12f, font: own);
        sheet.Write(Loc.T(Story), new(392f, top + 64f, 226f, 40f), 10f, font: own);
        sheet.Write(Loc.T(Story), new(392f, top + 104f, 226f, 30f), 8f, Sketch.DimInk, own);
        // Without a notice, this writes an empty text.
        sheet.Write(LanguageFonts.Notice ?? "", new(144f, top + 134f, 476f, 24f), 10f, Color.FromRgb(0xEB4848));
    }
}
