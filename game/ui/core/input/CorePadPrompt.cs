using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Lets a label that names keys name the pad's buttons instead while a pad is in use, as they are printed on that pad.</summary>
public sealed class CorePadPrompt : Component
{
    private TextElement? m_Text;

    // With none the label keeps its words.
    private string[] m_Keys = [];
    private bool m_HidesForPad;
    private Func<Gamepad?> m_Pad = null!;
    private (PadSigns? Signs, Language Language, int Layout)? m_Shown;

    /// <summary>For a label whose words stand in the corner anyway while a pad is in use: see <see cref="PadHints"/>.</summary>
    public static void HideForPad(TextElement label) => On(label, static () => CoreKeys.ScreenPad).m_HidesForPad = true;

    /// <param name="pad">The gamepad of whoever reads it; none for keys and mouse. Unless given, that of whom the screen asks.</param>
    /// <param name="keys">Of the label's texts, between which stays a line free.</param>
    public static void Attach(TextElement label, Func<Gamepad?>? pad, params string[] keys)
    {
        var prompt = On(label, pad ?? (static () => CoreKeys.ScreenPad));
        prompt.m_Keys = keys;
        prompt.Refresh();
    }

    protected override void OnTick(float deltaTime) => Refresh();

    private static CorePadPrompt On(TextElement label, Func<Gamepad?> pad)
    {
        var prompt = label.SceneObject.GetOrAdd<CorePadPrompt>();
        prompt.m_Text = label;
        prompt.m_Pad = pad;
        prompt.m_Shown = null;
        return prompt;
    }

    private void Refresh()
    {
        var pad = m_Pad();
        if (!m_Text.Exists() || m_Shown == (pad?.Signs, Loc.Current, Keyboard.Layout))
            return;

        m_Shown = (pad?.Signs, Loc.Current, Keyboard.Layout);
        if (m_HidesForPad)
            m_Text.Enabled = pad is null;
        if (m_Keys.Length > 0)
            m_Text.Text = WordsFor(pad);
    }

    private string WordsFor(Gamepad? pad) => string.Join("\n\n", m_Keys.Select(key => PadWords.Of(key, pad)));
}
