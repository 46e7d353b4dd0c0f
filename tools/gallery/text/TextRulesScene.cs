/*
 * Lays out four independent groups of rich text samples on one sheet: a tooltip, a key table, a
 * speech that types itself, and texts too long for their room. Each helper draws its panel before
 * the text that lies on it, at fixed places on the page, so a group that grows has to be checked
 * against its neighbours. After Build only the Typewriter changes anything, driven by real time.
 */
namespace Veyldrift.Gallery;

internal static class TextRulesScene
{
    [Scene("text-rules", "Nested tags, columns, a typewriter, the ellipsis, shrinking labels and an escaped name", Time = 1.5f)]
    private static void Build()
    {
        var sheet = new TextSheet(TextSheet.Night);
        Tooltip(sheet);
        Keys(sheet);
        Speech(sheet);
        TightPlaces(sheet);
    }

    private static void Tooltip(TextSheet sheet)
    {
        sheet.Panel(new(8f, 8f, 200f, 190f));
        sheet.Title("Relic", new(8f, 20f, 200f, 12f)).Alignment = TextAlignment.Center;
        // The lines that hold just a space at size 2 act as thin gaps between the blocks. In the
        // orange sentence, the words after "fire" follow the inner closing tag but still belong to
        // the outer colour.
        sheet.Write(
            """
            <color=#BA78FF><b>Staff of the Veyl</b></color>
            <size=80%><color=#968E84>Epic · Level 14</color></size>
            <size=2> </size>
            +12% spell damage
            +40 energy
            <color=#FF9438>Bolts split in <b>two</b> when they pass through <color=#FFCE54>fire</color>, and each half burns on.</color>
            <size=2> </size>
            <color=#968E84><i>“It hums when it is dark.”</i></color>
            """,
            new(22f, 44f, 172f, 140f));
    }

    private static void Keys(TextSheet sheet)
    {
        (string Action, string Key, string Pad)[] rows =
        [
            ("Move", "WASD or arrows", "Left stick"), ("Attack", "Left mouse button", "RT"), ("Dash", "Space", "A"),
            ("Swap weapon", "Tab or wheel", "Y"), ("Действие", "E", "X"),
        ];

        sheet.Panel(new(216f, 8f, 416f, 100f));
        // Each row becomes one line with position tags at 36% and 73%, so the whole table is a
        // single text and needs no column objects.
        var lines = rows.Select(row => $"<color=#E8C9A0>{row.Action}</color><pos=36%>{row.Key}<pos=73%><color=#968E84>{row.Pad}</color>");
        sheet.Write(string.Join('\n', lines), new(232f, 20f, 384f, 80f)).LineSpacing = 40f;
    }

    private static void Speech(TextSheet sheet)
    {
        sheet.Panel(new(216f, 116f, 416f, 82f), "ui.panel_dark");
        const string Entry = "We sealed the gate and left the <color=#FFCE54>candles</color> burning. If you read this, they went out. " +
            "Do not follow the bells, whatever they may promise you.";
        var speech = sheet.Write(Entry, new(232f, 124f, 384f, 66f), 12f);
        speech.Alignment = TextAlignment.Center;
        // The component must sit on the same object as the text, because it looks the CanvasText
        // up there.
        speech.SceneObject.Add<Typewriter>();
    }

    private static void TightPlaces(TextSheet sheet)
    {
        sheet.Caption("ELLIPSIS", 8f, 212f);
        sheet.Panel(new(8f, 224f, 200f, 22f), "ui.panel_dark");
        // Without wrapping, the width of 184 units decides where this line is cut.
        var line = sheet.Write("The Sunless Cathedral of the Drowned Saints and Martyrs", new(16f, 224f, 184f, 22f));
        (line.Wraps, line.Overflow, line.Alignment) = (false, TextOverflow.Ellipsis, TextAlignment.MidlineLeft);
        sheet.Panel(new(8f, 252f, 200f, 36f), "ui.panel_dark");
        // More than twice as long and left with its own wrapping setting, in a place 22 high that
        // sits 7 units inside the panel at top and bottom.
        sheet.Write(line.Text + ", where " + line.Text, new(16f, 259f, 184f, 22f)).Overflow = TextOverflow.Ellipsis;

        sheet.Caption("LABELS OF 44 × 8", 216f, 212f);
        string[] labels = ["Меч", "Улучшить", "Снаряжение", "Перековывать", "Достопримечательность"];
        // Words grow from 3 to 21 letters while the room stays 44 × 8. The size may shrink from 10
        // to 6; the ellipsis is for what does not fit even at 6.
        for (int i = 0; i < labels.Length; i++)
        {
            sheet.Panel(new(216f + 60f * i, 224f, 56f, 22f), "ui.button");
            var label = sheet.Write(labels[i], new(222f + 60f * i, 230f, 44f, 8f));
            (label.AutoSizes, label.MinSize, label.MaxSize, label.Wraps) = (true, 6f, 10f, false);
            (label.Overflow, label.Alignment) = (TextOverflow.Ellipsis, TextAlignment.Midline);
        }

        sheet.Caption("A NAME FROM OUTSIDE", 216f, 262f);
        // Only the name is escaped. Escaping the whole string would turn the colour tags into
        // plain text too, and an unescaped name could change the size of the words after it.
        sheet.Write($"<color=#78DCFF>{RichText.Escape("<size=90>X")}</color> has joined the game.", new(216f, 276f, 300f, 10f));
    }

    private sealed class Typewriter : Component
    {
        private const float CharactersPerSecond = 70f;

        /// <summary>
        /// At 1.5 seconds 105 characters show. The count wraps at 200, about every 2.9 seconds; the
        /// entry has 137 characters without its tags, so it stands complete for the last 0.9
        /// seconds of each round.
        /// </summary>
        protected override void OnTick(float deltaTime) =>
            SceneObject.Get<CanvasText>()!.MaxVisibleCharacters = (int)(Clock.RealTime * CharactersPerSecond) % 200;
    }
}
