/*
 * Fills a form with text fields and works it through simulated input. Build creates the fields and
 * a readout, then starts Script, which enters one field after another and types, pastes, selects
 * or composes. Meanwhile the readout counts presses of the game keys that still get through to
 * Keyboard, so it shows whether an editing field keeps them to itself.
 */
namespace Veyldrift.Gallery;

internal static class FieldsScene
{
    /// <summary>
    /// Used both to type into the name field and to count, so the two always agree.
    /// </summary>
    private static readonly Key[] s_GameKeys = [Key.V, Key.I, Key.M];

    [Scene("ui-fields", "text fields under scripted typing; --then select or --then compose shows those marks", Time = 0.5f)]
    private static void Build(SceneOptions options)
    {
        var panel = Sketch.NewPage().Panel("ONLINE CO-OP", 150f, 70f, 340f, 220f);
        var name = AddField(panel, 0, "Your name", "");
        var code = AddField(panel, 1, "Join code (6)", "");
        var password = AddField(panel, 2, "Password", "none");
        AddField(panel, 3, "Address", "192.168.0.12");
        var game = AddField(panel, 4, "Game name", "");
        (code.CharacterLimit, password.IsMasked) = (6, true);

        int seenByGame = 0;
        var readout = panel.Caption("", TextAlignment.Midline);
        readout.Rect.At(0f, 192f, 340f, 12f);
        // The total lives in a captured local and grows by up to three in a frame, one for each
        // key pressed.
        panel.Animate(_ =>
        {
            seenByGame += s_GameKeys.Count(Keyboard.WasPressed);
            readout.Text = $"Presses of V, I and M that reached the game: {seenByGame}";
        });
        panel.Play(Script(name, code, password, game, options.Text("then", "")));
    }

    private static IEnumerator<Wait> Script(TextField name, TextField code, TextField password, TextField game, string ending)
    {
        yield return Enter(name);
        foreach (var key in s_GameKeys)
        {
            // The tap is the key press that the readout could count; the typed string is the
            // character meant for the field.
            SimulatedInput.Tap(key);
            SimulatedInput.Type(key.ToString());
        }

        yield return Enter(code);
        // The clipboard text has 15 characters against the field's limit of 6, and its first six
        // are K7Q2XF.
        Clipboard.Text = "K7Q2XF-and-more";
        Chord(Key.LeftControl, Key.V);
        yield return Enter(password);
        SimulatedInput.Type("candlewick");
        yield return Enter(game);
        SimulatedInput.Type("Down to the very last bell of the <b>Sunken Crypts");
        // Puts a frame between the typing and the selection or composition that builds on it.
        yield return Wait.NextFrame;
        if (ending == "select")
            Chord(Key.LeftControl, Key.LeftShift, Key.Left);
        else if (ending == "compose")
            SimulatedInput.Compose("mudi");
    }

    /// <summary>
    /// The caller must yield the result, or the next typing may come before the field is editing.
    /// </summary>
    private static Wait Enter(TextField field)
    {
        SimulatedInput.Click(field.Rect.ScreenRect.Center);
        return Wait.Until(() => field.IsEditing);
    }

    /// <summary>
    /// Keys go down in the given order, so modifiers come first and are still held when the last
    /// key is pressed.
    /// </summary>
    private static void Chord(params Key[] keys)
    {
        Array.ForEach(keys, key => SimulatedInput.SetKey(key, true));
        Array.ForEach(keys, key => SimulatedInput.SetKey(key, false));
    }

    private static TextField AddField(UIRect panel, int row, string caption, string placeholder)
    {
        // Rows are 30 apart: row 4 starts at 156 and ends at 180, above the readout at 192.
        float y = 36f + 30f * row;
        panel.Words(caption, Sketch.DimInk).Rect.At(22f, y, 90f, 24f);
        var field = panel.Picture("ui.panel_dark").Rect.At(112f, y, 206f, 24f).Add<TextField>();
        field.Viewport.Stretch(5f);
        (field.Label.Color, field.Placeholder.Text) = (Sketch.Ink, placeholder);
        return field;
    }
}
