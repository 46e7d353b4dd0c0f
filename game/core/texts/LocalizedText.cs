namespace Veyldrift.Localization;

/// <summary>Keeps the text element on its object in the current language.</summary>
public sealed class LocalizedText : Component
{
    private TextElement? m_Text;
    private object?[]? m_Args;

    /// <summary>Without a key the label keeps whatever it shows.</summary>
    public string? Key
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>By the language's own rules, such as the two Turkish letters i.</summary>
    public bool UpperCase
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void SetArgs(params object?[]? args)
    {
        m_Args = args;
        Refresh();
    }

    public void Refresh()
    {
        if (!m_Text.Exists())
            m_Text = SceneObject.Get<TextElement>();
        if (!m_Text.Exists() || string.IsNullOrEmpty(Key))
            return;

        string text = Loc.T(Key, m_Args);
        m_Text.Text = UpperCase ? text.ToUpper(Loc.Culture) : text;
    }

    protected override void OnEnabled()
    {
        Loc.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => Loc.Changed -= Refresh;
}
