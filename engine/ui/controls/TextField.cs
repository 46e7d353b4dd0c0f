namespace Veyldrift.Engine;

/// <summary>A control that edits one line of text. While it does, the game sees an empty keyboard.</summary>
[TemplateSettings]
public sealed class TextField : Selectable, IDraggable
{
    private const char MaskCharacter = '•';
    private const float BlinkSeconds = 0.53f;
    private const float MarkThickness = 1f;
    private const float SelectionAlpha = 0.3f;
    private const float PlaceholderAlpha = 0.3f;

    private readonly EditedLine m_Line = new();
    private string m_TextBeforeEditing = "";
    private int m_EditingSinceFrame;
    private float m_BlinkStart;
    private string m_Composition = "";
    private Image m_Selection = null!;
    private Image m_Underline = null!;
    private Image m_Caret = null!;

    public event Action<string>? Changed;

    /// <summary>By Enter, Escape, a pad's south button, a press elsewhere, deactivation or code; with the text as it then stands.</summary>
    public event Action<string>? EditingEnded;

    /// <summary>By Enter alone, after the editing has ended.</summary>
    public event Action? Entered;

    public event Action? Selected;

    public event Action? Deselected;

    /// <summary>The clipped rect that the text stands in; inset it to keep clear of the field's border.</summary>
    public UIRect Viewport { get; private set; } = null!;

    /// <summary>Shows the text: give it a font, a size and a colour, and leave the rest to the field.</summary>
    public CanvasText Label { get; private set; } = null!;

    /// <summary>Shown while the field is empty.</summary>
    public CanvasText Placeholder { get; private set; } = null!;

    public bool IsEditing { get; private set; }

    /// <summary>What is set loses its control characters and is cut to the limit, like what is typed.</summary>
    public string Text
    {
        get => Read(m_Line.Text);
        set
        {
            string old = m_Line.Text;
            SetWithoutNotice(value);
            AnnounceChange(old);
        }
    }

    /// <summary>0 means none.</summary>
    public int CharacterLimit
    {
        get => Read(m_Line.Limit);
        set
        {
            m_Line.Limit = CanWrite ? value : m_Line.Limit;
            Text = Text;
        }
    }

    /// <summary>Shows a dot for each character, and lets nothing be copied.</summary>
    public bool IsMasked
    {
        get => Read(m_Line.IsSecret);
        set
        {
            m_Line.IsSecret = CanWrite ? value : m_Line.IsSecret;
            ShowText();
        }
    }

    public void SetWithoutNotice(string text)
    {
        if (!CanWrite)
            return;

        m_Line.Replace(text);
        ShowText();
    }

    /// <summary>Selects the field and all its text.</summary>
    public void StartEditing()
    {
        if (IsEditing || !IsActiveAndEnabled || !Interactable)
            return;

        EventSystem.Ensure().Selected = this;
        if (!IsSelected)
            return;

        IsEditing = true;
        m_EditingSinceFrame = Clock.Frame;
        m_TextBeforeEditing = m_Line.Text;
        m_Line.SelectAll();
        ShowText();
        TextInput.Begin(Rect.ScreenRect);
    }

    public void StopEditing()
    {
        if (!IsEditing)
            return;

        IsEditing = false;
        m_Composition = "";
        TextInput.End();
        ShowText();
        PlaceMarks();
        Notice.Raise(EditingEnded, m_Line.Text);
    }

    void IDraggable.OnDrag(PointerEvent pointer)
    {
        if (IsEditing && IsHeldBy(pointer))
            MoveCaretTo(pointer, selects: true);
    }

    internal override void OnAttached()
    {
        base.OnAttached();
        Viewport = Rect.AddChild<RectClip>("Viewport").Rect.Stretch();
        Placeholder = AddLine("Placeholder");
        (Placeholder.Color, Placeholder.Style) = (Color.White.WithAlpha(PlaceholderAlpha), TextStyle.Italic);
        Label = AddLine("Text");
        (m_Selection, m_Underline, m_Caret) = (AddMark("Selection"), AddMark("Underline"), AddMark("Caret"));
    }

    internal override void OnSelected() => Notice.Raise(Selected);

    internal override void OnDeselected()
    {
        StopEditing();
        Notice.Raise(Deselected);
    }

    internal override void OnTyped(in InputEvent input)
    {
        if (!IsEditing)
            return;

        string old = m_Line.Text;
        if (input.Kind == InputEventKind.Text)
            m_Line.Insert(input.Text!);
        else if (input.Command == EditCommand.Escape)
            m_Line.Replace(m_TextBeforeEditing);
        else
            m_Line.Apply(input.Command, input.Selects, input.ByWord);

        ShowText();
        AnnounceChange(old);
        if (input.Command is EditCommand.Enter or EditCommand.Escape)
            StopEditing();
        if (input.Command == EditCommand.Enter)
            Notice.Raise(Entered);
    }

    protected override void OnLateTick(float deltaTime)
    {
        base.OnLateTick(deltaTime);

        // So late in the frame that whoever moves a pad's focus has seen the field still edited, and does not press it again.
        bool padConfirms = Clock.Frame > m_EditingSinceFrame && EventSystem.Current?.Pad() is { } pad && pad.WasPressed(pad.Signs.Confirm);
        if (IsEditing && (padConfirms || !Interactable))
            StopEditing();
        if (!IsEditing)
            return;

        TextInput.Begin(Rect.ScreenRect);
        if (m_Composition != TextInput.Composition)
        {
            m_Composition = TextInput.Composition;
            ShowText();
        }

        PlaceMarks();
    }

    protected override void OnDisabled()
    {
        StopEditing();
        base.OnDisabled();
    }

    private protected override void OnPressed(PointerEvent pointer)
    {
        StartEditing();
        MoveCaretTo(pointer, selects: false);
        if (pointer.ClickCount > 1)
            m_Line.SelectWord();
    }

    private CanvasText AddLine(string name)
    {
        var line = Viewport.AddChild<CanvasText>(name);
        (line.Alignment, line.Wraps, line.IsRich) = (TextAlignment.Left, false, false);
        line.Rect.Stretch();
        return line;
    }

    private Image AddMark(string name)
    {
        var mark = Label.Rect.AddChild<Image>(name);
        (mark.IsPointerTarget, mark.Enabled) = (false, false);
        return mark;
    }

    private void AnnounceChange(string old)
    {
        if (m_Line.Text != old)
            Notice.Raise(Changed, m_Line.Text);
    }

    private void MoveCaretTo(PointerEvent pointer, bool selects)
    {
        m_Line.MoveCaret(Label.IndexAt(Label.Rect.FromScreen(pointer.Position)), selects);
        m_BlinkStart = Clock.RealTime;
    }

    private void ShowText()
    {
        string shown = m_Line.Text.Insert(m_Line.Caret, m_Composition);
        Label.Text = m_Line.IsSecret ? new string(MaskCharacter, shown.Length) : shown;
        Placeholder.Enabled = shown.Length == 0;
        m_BlinkStart = Clock.RealTime;
    }

    private void PlaceMarks()
    {
        bool composes = m_Composition.Length > 0;
        bool isLit = Maths.Repeat(Clock.RealTime - m_BlinkStart, 2f * BlinkSeconds) < BlinkSeconds;
        m_Selection.Enabled = IsEditing && m_Line.HasSelection && !composes;
        m_Underline.Enabled = composes;
        m_Caret.Enabled = IsEditing && !m_Selection.Enabled && isLit;
        if (!IsEditing)
        {
            Label.Rect.AnchoredPosition = Vector2.Zero;
            return;
        }

        var caret = Label.CaretAt(m_Line.Caret + m_Composition.Length);
        var (start, end) = (Label.CaretAt(m_Line.SelectionStart).X, Label.CaretAt(m_Line.SelectionEnd).X);
        float composedFrom = Label.CaretAt(m_Line.Caret).X;
        PlaceMark(m_Caret, caret with { Width = MarkThickness }, 1f);
        PlaceMark(m_Selection, caret with { X = start, Width = end - start }, SelectionAlpha);
        PlaceMark(m_Underline, new Rect(composedFrom, caret.Y - MarkThickness, caret.X - composedFrom, MarkThickness), 1f);
        ScrollTo(caret.X);
    }

    private void PlaceMark(Image mark, Rect area, float alpha)
    {
        mark.Rect.Place(Vector2.Half, area.Size, area.Min, pivot: Vector2.Zero);
        mark.Color = Label.Color.WithAlpha(Label.Color.A * alpha);
    }

    /// <summary>Slides the text as little as keeps the caret in view, and never leaves room free behind its end.</summary>
    private void ScrollTo(float caretX)
    {
        var view = Label.Rect.Area;
        float right = view.XMax - MarkThickness;
        float end = Label.CaretAt(Label.Text.Length).X;
        float shift = Maths.Clamp(Label.Rect.AnchoredPosition.X, view.XMin - caretX, right - caretX);
        Label.Rect.AnchoredPosition = new Vector2(MathF.Min(0f, MathF.Max(shift, right - end)), 0f);
    }
}
