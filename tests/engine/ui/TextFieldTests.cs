/*
 * Checks typing, shortcuts, clipboard, caret and selection of a TextField, and when its editing
 * begins and ends. The constructor puts one field on the canvas and writes its events to m_Heard
 * in the order they are raised. Tests start editing by a click or StartEditing, then send keys and
 * text through SimulatedInput; Press handles one key with its modifiers and runs a frame. Results
 * are read from the value, from the label that shows it, and from the marks below that label.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TextFieldTests : CanvasTest
{
    private readonly TextField m_Field;
    private readonly List<string> m_Heard = [];

    public TextFieldTests()
    {
        m_Field = Plate(Root, 0f, 0f, 100f, 20f).Add<TextField>();
        m_Field.Changed += text => m_Heard.Add($"changed {text}");
        m_Field.EditingEnded += text => m_Heard.Add($"ended {text}");
        m_Field.Selected += () => m_Heard.Add("selected");
        m_Field.Deselected += () => m_Heard.Add("deselected");
    }

    [Fact]
    public void TheGameSeesNoKeyWhileANameIsTypedNorTheOneThatEndsIt()
    {
        ClickAt(10f, 10f);
        foreach (var key in new[] { Key.V, Key.I, Key.M })
        {
            SimulatedInput.Tap(key);
            // A real key press delivers both a key and its text, so both are simulated: the field
            // takes the text, and the game must not see the key.
            SimulatedInput.Type(key.ToString());
            Step();
            Assert.False(Keyboard.AnyPressed);
        }

        Press(Key.Enter);
        Assert.False(Keyboard.AnyPressed);
        // There is no "deselected" here: Enter ends the editing but leaves the field selected. The
        // V pressed next belongs to the game again.
        Assert.Equal(["selected", "changed V", "changed VI", "changed VIM", "ended VIM"], m_Heard);

        Press(Key.V);
        Assert.True(Keyboard.WasPressed(Key.V));
    }

    // "^" holds the shortcut key and "+" Shift; anything in quotes is typed.
    [Theory]
    [InlineData("End Left Left 'X'", "old stone gaXte")]
    [InlineData("'new'", "new")]
    [InlineData("Home ^Right ^Right Delete", "old stonegate")]
    [InlineData("End ^Backspace Backspace", "old stone")]
    [InlineData("End ^+Left ^X Home ^V", "gateold stone ")]
    [InlineData("Home +Right +Right ^C Right ^V", "olold stone gate")]
    [InlineData("End ^A Backspace 'a\tb\u0007'", "ab")]
    [InlineData("'a😀b' Left Backspace", "ab")]
    [InlineData("Home Backspace End Delete Right", "old stone gate")]
    [InlineData("'new' Escape", "old stone gate")]
    public void KeysEditTheLine(string script, string expected)
    {
        m_Field.Text = "old stone gate";
        m_Field.StartEditing();
        // Steps are split at spaces, so quoted text cannot contain one.
        foreach (string step in script.Split(' '))
        {
            if (step.StartsWith('\''))
                SimulatedInput.Type(step.Trim('\''));
            else
                Press(Enum.Parse<Key>(step.TrimStart('^', '+')), step.Contains('^'), step.Contains('+'));
        }

        Step();
        Assert.Equal((expected, expected), (m_Field.Text, m_Field.Label.Text));
    }

    /// <summary>
    /// Line breaks are removed before the limit counts, so four digits fit after "ab". An emoji
    /// takes two chars: with "ab123" only one of the six is left, and it is dropped rather than cut
    /// in half.
    /// </summary>
    [Theory]
    [InlineData("1\r\n23456789", "ab1234")]
    [InlineData("123😀", "ab123")]
    public void PasteStopsAtTheLimit(string pasted, string expected)
    {
        (m_Field.Text, m_Field.CharacterLimit, Clipboard.Text) = ("ab", 6, pasted);
        // A click to the right of the text puts the caret at its end without selecting anything,
        // so the paste is added to "ab".
        ClickAt(90f, 10f);
        Press(Key.V, shortcut: true);
        Assert.Equal(expected, m_Field.Text);
    }

    [Fact]
    public void APasswordStaysMaskedAndOffTheClipboard()
    {
        (m_Field.IsMasked, m_Field.Text, Clipboard.Text) = (true, "rune", "before");
        m_Field.StartEditing();
        Press(Key.C, shortcut: true);
        Press(Key.X, shortcut: true);
        SimulatedInput.Compose("s");
        Step();

        // Four dots stand for the value and one for the unfinished "s", which is masked too.
        // Cutting changes neither the text nor the clipboard.
        Assert.Equal(("rune", "•••••", "before"), (m_Field.Text, m_Field.Label.Text, Clipboard.Text));
    }

    [Theory]
    [InlineData("south")]
    [InlineData("press elsewhere")]
    [InlineData("deactivated")]
    [InlineData("destroyed")]
    [InlineData("not interactable")]
    public void EditingEndsOnceAndGivesTheKeyboardBack(string cause)
    {
        var pad = SimulatedInput.PlugPad();
        // Set without notice, so that no "changed" shows up among the notes.
        m_Field.SetWithoutNotice("name");
        ClickAt(10f, 10f);
        switch (cause)
        {
            case "south": SimulatedInput.Tap(pad, PadButton.South); break;
            case "press elsewhere": ClickAt(300f, 300f); break;
            case "deactivated": Root.Active = false; break;
            case "destroyed": m_Field.SceneObject.Destroy(); break;
            case "not interactable": m_Field.Interactable = false; break;
        }

        Step(2);
        // Deselection is left out of the comparison; what counts is that "ended" comes exactly
        // once, whatever the cause.
        Assert.Equal(["selected", "ended name"], m_Heard.Where(message => message != "deselected"));
        Assert.False(TextInput.IsActive);
        Assert.Empty(Errors);
    }

    [Fact]
    public void UnfinishedTextStandsUnderlinedAtTheCaretAndIsNoPartOfTheValue()
    {
        m_Field.Text = "ab";
        m_Field.StartEditing();
        Press(Key.End);
        Press(Key.Left);
        SimulatedInput.Compose("ni");
        Step();

        Assert.Equal(("ab", "anib"), (m_Field.Text, m_Field.Label.Text));
        // The caret is at 1 and the unfinished text is two characters long, so the line runs from
        // 1 to 3.
        Assert.Equal(m_Field.Label.CaretAt(3).X - m_Field.Label.CaretAt(1).X, Mark("Underline").Rect.Width);
        Assert.True(Mark("Underline").Enabled);
        Assert.Equal(m_Field.Rect.ScreenRect, TextInput.Area);
    }

    [Fact]
    public void LongTextScrollsToTheCaretAndTagsStayAsTyped()
    {
        const string Typed = "<size=90>a name far too long for its field";
        m_Field.StartEditing();
        SimulatedInput.Type(Typed);
        Step();
        // The label counts every typed character, so the tag is shown as text and not read as
        // markup.
        Assert.Equal((Typed.Length, false), (m_Field.Label.CharacterCount, m_Field.Placeholder.Enabled));
        // The field ends at 100 units, so the text has scrolled just far enough to keep the caret
        // inside.
        Assert.Equal(100f, OnCanvas(Mark("Caret").Rect).XMax, 0.01f);

        Press(Key.Home);
        Assert.Equal(0f, OnCanvas(Mark("Caret").Rect).XMin, 0.01f);
    }

    [Fact]
    public void ADoubleClickSelectsAWordAndADragWhatItPasses()
    {
        m_Field.Text = "old stone gate";
        ClickAt(PlaceOf(6), 10f);
        ClickAt(PlaceOf(6), 10f);
        Press(Key.C, shortcut: true);
        Assert.Equal("stone", Clipboard.Text);

        // Half a second of waiting keeps the next press from counting as a further click of the
        // double click.
        Step(30);
        PressAt(PlaceOf(12), 10f);
        MoveTo(PlaceOf(2), 10f);
        Press(Key.C, shortcut: true);
        Assert.Equal("d stone ga", Clipboard.Text);

        // Carets are measured in screen pixels, while the pointer helpers take canvas units.
        float PlaceOf(int index) => m_Field.Label.Rect.ToScreen(m_Field.Label.CaretAt(index).Min).X / Scale;
    }

    private Image Mark(string name) => m_Field.Label.SceneObject.FindChild(name)!.Get<Image>()!;

    private void Press(Key key, bool shortcut = false, bool shift = false)
    {
        // Both modifiers are set on each call, so one held for the last key is let go here if this
        // key does not want it.
        SimulatedInput.SetKey(Key.LeftControl, shortcut);
        SimulatedInput.SetKey(Key.LeftShift, shift);
        SimulatedInput.Tap(key);
        Step();
    }
}
