/*
 * Shows one row of text per language, with its own name, a biome, a floor and formatted numbers,
 * above a last row that keeps changing. Build sets the global Loc language before it fills each
 * row, because the texts and numbers are formatted in the language current at that moment.
 * Carousel goes on switching Loc afterwards, and the last row follows it.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Gallery;

internal static class LanguagesScene
{
    private const int Zoom = 2;
    private const float RowHeight = 34f;
    private const float TopRow = 345f;
    private const float PixelSharpSize = 6.25f;

    private static readonly Language[] s_Languages = Enum.GetValues<Language>();

    [Scene("languages", "a biome, a floor and numbers in all eight languages; the last line changes its language every second")]
    private static void Build()
    {
        _ = new ArtStage(Zoom);
        ContentDB.EnsureInitialized();
        LanguageFonts.Start();
        FontLibrary.Chinese.WaitForSearch();
        FontLibrary.Japanese.WaitForSearch();

        foreach (var language in s_Languages)
        {
            Loc.SetLanguage(language);
            Label((int)language, 16f, 0x8FD8FF).Text = Loc.NativeNames[(int)language];
            Label((int)language, 480f, 0xFFD070).Text = $"{Loc.Num(1234567)}  {Loc.Short(12345)}  {Loc.Percent(0.125f, signed: true)}";
            // Switched off once filled, these two keep their row's language when the next pass
            // calls SetLanguage.
            foreach (var text in Line((int)language))
                text.Enabled = false;
        }

        // Leaves a gap: eight languages take rows 0 to 7, and this is row 9, at height 345 - 9 *
        // 34 = 39.
        Line(s_Languages.Length + 1);
        new SceneObject("Languages").Add<Carousel>();
    }

    private static LocalizedText[] Line(int row)
    {
        var biome = Label(row, 130f, 0xFDF7ED).SceneObject.Add<LocalizedText>();
        biome.Key = ContentDB.Biomes.Get("cathedral")?.NameKey;

        var floor = Label(row, 330f, 0xB8B0A4).SceneObject.Add<LocalizedText>();
        floor.Key = "ui.core.act_floor";
        floor.SetArgs(4, 2);
        return [biome, floor];
    }

    private static WorldText Label(int row, float left, uint rgb)
    {
        var label = new SceneObject("Label", null, new Vector2(left, TopRow - row * RowHeight) / ArtStage.Cell).Add<WorldText>();
        (label.Size, label.Color, label.Wraps) = (PixelSharpSize, Color.FromRgb(rgb), false);
        (label.Pivot, label.Alignment) = (new Vector2(0f, 1f), TextAlignment.TopLeft);
        return label;
    }

    private sealed class Carousel : Component
    {
        protected override void OnTick(float deltaTime)
        {
            // Whole seconds wrapped by the count: with eight languages, 9.7 s gives 9 % 8 = 1, the
            // second entry.
            var language = s_Languages[(int)Clock.RealTime % s_Languages.Length];
            if (language != Loc.Current)
                Loc.SetLanguage(language);
        }
    }
}
